namespace Cindervale;

// A fight with many is a relay: as soon as one has struck or fallen, the next one of those who wait is seen to take over, unless somebody threatens that hero already. When one has fallen, all start back first. He leaps up, shouts, runs in,
// and stands in full light from then on; his rest is over soon after that.
public sealed partial class CreatureAI
{
    // Seconds.
    private const float TakesOverAfter = 0.1f, TakesOverAfterDeath = 0.45f, ForgetsToTakeOverIn = 0.5f;
    private const float RestsAfterTakingOver = 0.35f, NoLongerToRest = 2f; // whoever has longer to rest isn't next

    private const float TakesOverWithin = 9f; // units from the hero
    private const float RunsIn = 7f; // units a second

    private float takesOverAt = float.PositiveInfinity; // game time

    /// <summary>Somebody has struck a hero, or fallen before him.</summary>
    internal void HandOn(bool hasFallen = false)
    {
        if ((visiblePlayerCreature ?? opponent) is not { IsAlive: true, HasDuel: false, IsAffectedByStunDebuff: false, body.CenterPointPosition: var there } hero || !hero.Exists())
            return;
        CreatureAI? next = null;
        foreach (var friend in db.faction_dark.CreaturesInFight)
        {
            if (friend == creature || !friend.Exists() || friend is not { IsAlive: true, body: { } body, ai: { Enabled: true } other } || other.visiblePlayerCreature != hero)
                continue;
            if (body.tell is { IsShowing: true })
                return; // one sees already who comes next
            if (other is { OnlyLooksOn: true, ThrowsBombs: false } && other.restTimer.SecondsRemaining < NoLongerToRest && Vector2.Distance(other.Centre, there) < TakesOverWithin && (next == null || other.InLineSince < next.InLineSince))
                next = other;
        }

        if (next != null)
            (next.takesOverAt, next.surgesAt) = (Clock.Time + (hasFallen ? TakesOverAfterDeath : TakesOverAfter), float.PositiveInfinity); // all others give ground
    }

    /// <returns>True if he runs.</returns>
    private bool TakesOver(Vector2 centre, Vector2 hero)
    {
        if (Clock.Time < takesOverAt)
            return false;
        bool isLate = Clock.Time > takesOverAt + ForgetsToTakeOverIn;
        takesOverAt = shrinksAt = float.PositiveInfinity;
        if (isLate)
            return false;
        Body.inCrowd?.ComeForward();
        Body.motion.TakeOver();
        if (restTimer.SecondsRemaining > RestsAfterTakingOver)
            restTimer.SetNewDuration(RestsAfterTakingOver);
        leavesSpotAt = Clock.Time + StaysOnSpot; // he doesn't leap off again
        return RunsAside(hero.X < centre.X ? -1f : 1f, hero, RunsIn);
    }
}
