namespace Cindervale;

// How it answers somebody who shoots at it from afar: the first shot stops it, the next ones don't, and where there is room it leaps over them.
public sealed partial class CreatureAI
{
    // Seconds.
    private const float RemembersShot = 1.5f;
    private const float SeesShotAhead = 0.32f;
    private const float BetweenLeaps = 1.3f;

    private const float WidthOfShotAndBody = 0.8f; // units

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

    private void LeapOverShots(Vector2 centre)
    {
        if (!IsUnderFire || !leapTimer.IsDone || !jumpTimer.IsDone || !bodyIs.Grounded || !Body.HasRoomToJump)
            return;
        foreach (var shot in game.dungeonRoom.projectiles)
        {
            if (!shot.FactionIsLight || shot.isBeingDestroyed || shot.Velocity is var velocity && velocity.X == 0f)
                continue;
            var way = centre - shot.Object.Position;
            float seconds = way.X / velocity.X;
            if (seconds is < 0f or > SeesShotAhead || MathF.Abs(way.Y - velocity.Y * seconds) > WidthOfShotAndBody)
                continue;
            Jump();
            leapTimer.SetNewDuration(BetweenLeaps);
            return;
        }
    }
}
