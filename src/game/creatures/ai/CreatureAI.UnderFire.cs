namespace Cindervale;

// How it answers somebody who shoots at it from afar: the first shot stops it, the next ones don't, and whoever can't strike back from there leaps at the shooter. Now
// and then it leaps over a shot, or ducks where the ceiling is low.
public sealed partial class CreatureAI
{
    // Seconds.
    private const float RemembersShot = 1.5f;
    private const float LeapsAhead = 0.32f;
    private const float DucksAhead = 0.24f;
    private const float TooLate = 0.08f; // also for the shot that has just struck it
    private const float BetweenLeaps = 1.6f;
    public const float DuckingDuration = 0.42f; // of its motion

    private const float WidthOfShotAndBody = 0.8f; // units

    private const int ShotsItTakes = 2; // in a row

    private readonly Timer underFireTimer = new();
    private readonly Timer leapTimer = new();

    private bool IsUnderFire => underFireTimer.IsRunning;

    /// <returns>True if it has been shot just before: now it knows how to stand, and walks on.</returns>
    private bool FindsFooting()
    {
        if (!creature.creatureStruct.localLastHitInfo.itemID.IsRangedWeapon())
            return false;
        bool knows = IsUnderFire;
        underFireTimer.SetNewDuration(RemembersShot);
        if (!IsOnWayToGround)
            groundTimer.Reset(); // a target is no place to wait in
        return knows;
    }

    /// <summary>Nobody walks through fire until he is dead. Of those who stand in one line, the first one goes.</summary>
    private bool LeapsAtShooter(Vector2 centre)
    {
        if (!IsUnderFire || BlowsInARow < ShotsItTakes || !CanLeap || FightsFromAfar && IsCloseEnoughToAttack || visiblePlayerCreature is not { body: { } body } hero)
            return false;
        var target = body.CenterPointPosition;
        float distance = Vector2.Distance(centre, target);
        if (distance < SecondLine || HasFriendBetween(centre, target, isShot: false))
            return false;
        landingTimer.SetNewDuration(LooksForLandingAgain);
        if (FindLanding(centre, target, least: distance) is not { } place)
            return false;
        LeaveGround();
        hero.whoComesIn = creature.NetID;
        hero.comesInTimer.SetNewDuration(HasToArrive);
        LeapTo(centre, place);
        return true;
    }

    private void EvadeShots(Vector2 centre)
    {
        if (!IsUnderFire || !leapTimer.IsDone || !jumpTimer.IsDone || !bodyIs.Grounded)
            return;
        bool canLeap = Body.HasRoomToJump;
        float ahead = canLeap ? LeapsAhead : DucksAhead;
        if (!canLeap && IsCommitted)
            return;
        foreach (var shot in game.dungeonRoom.projectiles)
        {
            if (!shot.FactionIsLight || shot.isBeingDestroyed || shot.Velocity is var velocity && velocity.X == 0f)
                continue;
            var way = centre - shot.Object.Position;
            float seconds = way.X / velocity.X;
            if (seconds < TooLate || seconds > ahead || MathF.Abs(way.Y - velocity.Y * seconds) > WidthOfShotAndBody || !canLeap && !shot.PassesOverDuckers)
                continue;
            if (canLeap)
                Jump();
            else
                Duck();
            leapTimer.SetNewDuration(BetweenLeaps);
            return;
        }
    }

    private void Duck()
    {
        CreatureState.AffectCreature(db.creatureState_ducking, creature, DuckingDuration);
        Others.Hear(Network.message_affectCreatureWithCreatureState, new(creature.NetID, (ushort)CreatureStateID.Ducking, DuckingDuration));
    }
}
