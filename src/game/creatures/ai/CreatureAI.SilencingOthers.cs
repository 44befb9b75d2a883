namespace Cindervale;

// After his roar, the next blow is that of one of the great: it blows out the flame of everybody small who has not flashed yet. Else he would wait for them, and be struck meanwhile.
public sealed partial class CreatureAI
{
    private const float SilentFor = 1f; // seconds

    private void SilenceOthers()
    {
        if (!FightsDuel)
            return;
        foreach (var friend in db.faction_dark.CreaturesInFight)
        {
            if (friend == creature || !friend.Exists() || friend is not { IsAlive: true, IsElite: false, IsBoss: false, body.tell: { IsBurning: true, HasFlashed: false } tell, ai: { Enabled: true, IsBloat: false } other }
                || Vector2.Distance(other.Centre, Centre) > EndOfFight)
            {
                continue;
            }

            if (tell.Threatens)
                tell.Burst();
            other.LoseStep(SilentFor);
            other.SendTellState(NetworkMessage_SetCreatureTellState.Stopped, sendNetworkMessage: true);
        }
    }
}
