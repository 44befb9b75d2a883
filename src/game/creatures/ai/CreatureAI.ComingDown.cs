namespace Cindervale;

// One of the great who has seen a hero is no spectator: from where he can neither strike him nor gets any closer, as on a perch or behind a wall, he is gone in one leap, straight up, and comes down beside him with
// an entrance, as whoever has waited for his duel does.
public sealed partial class CreatureAI
{
    private const float OnlyLooksOnFor = 2f, BetweenDescents = 8f; // seconds
    private const float GetsNearerBy = 2f; // units, meanwhile: who only creeps up looks on as well

    private float looksOnSince, cameDownAt = float.NegativeInfinity; // game time
    private float lookedOnFrom = float.PositiveInfinity; // units from the hero

    /// <returns>True if he leaves his ground now.</returns>
    private bool ComesDownToHero()
    {
        if (!ComesOn || !TakesPartInDuels || opponent is not { IsAlive: true, IsAffectedByStunDebuff: false, body: { CenterPointPosition: var there } hero } || !opponent.Exists() || opponent.duellist != creature
            || IsCommitted || Body.IsHelpless || Flies || Rushes || HandIsEmpty || HasJustBeenHit || CanStrikeFromHere || Vector2.Distance(Centre, there) is var distance && distance < SecondLine)
        {
            (looksOnSince, lookedOnFrom) = (Clock.Time, float.PositiveInfinity);
            return false;
        }

        if (distance < lookedOnFrom - GetsNearerBy)
            (looksOnSince, lookedOnFrom) = (Clock.Time, distance);
        if (Clock.Time - looksOnSince < OnlyLooksOnFor || Clock.Time - cameDownAt < BetweenDescents || !Body.IsGrounded || !hero.HasAFootOnRock || cheats.enemiesStandStill.isEnabled
            || !(device.isOnline ? WayOut(Centre, there) < 1f : CreatureTracker.IsSeen(Centre)) || FindPlaceToComeDown(there) == null)
        {
            return false;
        }

        cameDownAt = Clock.Time;
        LeaveInOneLeap();
        return true;
    }
}
