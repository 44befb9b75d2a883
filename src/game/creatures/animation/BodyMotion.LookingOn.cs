namespace Cindervale;

// Whoever looks on while another of the great has the duel is with it: he laughs when the hero is wounded, and starts when his rival goes down on his knee.
public sealed partial class BodyMotion
{
    private const string LaughsAtWounded = "laughsAtWounded";
    private const float SeesWoundAfter = 0.1f; // seconds

    private static readonly string[] waysToLookOn = ["looksOn", "treadsOnSpot"];

    private bool heroWasWounded, rivalWasDown; // in the frame before
    private float laughsAt = float.PositiveInfinity; // game time

    private string WayToLookOn => waysToLookOn[creatureBody.CreatureNetID.ushortValue % waysToLookOn.Length];

    private void FollowDuel(bool waits)
    {
        if (creatureBody.creature.ai is not { IsSecond: true, visiblePlayerCreature: { body.motion: { } hero, duellist.body: { motion: { } rival } there } })
        {
            (heroWasWounded, rivalWasDown, laughsAt) = (false, false, float.PositiveInfinity);
            if (Plays(LaughsAtWounded))
                player = default; // now it is his fight
            return;
        }

        bool isWounded = hero.winces.IsRunning, isDown = rival.Kneels;
        if (isWounded && !heroWasWounded)
            laughsAt = Clock.Time + SeesWoundAfter;
        if (isDown && !rivalWasDown)
            SeeFriendFall(there.CenterPointPosition);
        (heroWasWounded, rivalWasDown) = (isWounded, isDown);
        if (Clock.Time < laughsAt)
            return;
        laughsAt = float.PositiveInfinity;
        if (waits && !player.IsPlaying)
            Play(LaughsAtWounded);
    }
}
