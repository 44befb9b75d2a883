namespace Cindervale;

// The great bloat doesn't stand beside a hero until it bursts: it comes at him in heavy bounds, each unlike the one before, and where it comes down, the floor throws him back. After two
// of them it is out of breath. So it fights on until little health is left, or until it has had enough of him: only then does it swell.
public sealed partial class CreatureAI
{
    private const int BoundsInARow = 2;

    // Seconds.
    private const float CrouchesFor = 0.42f, BetweenBounds = 0.35f; // one sees each of them come
    private const float PantsAfterBounds = 3f; // from when it takes off for the last one
    private const float LongestFightOfBloat = 35f; // from its first bound on

    private const float FarthestBound = 11f, FarthestStamp = 2.8f; // units
    private const float HighBound = 12.5f, Stamp = 8.5f; // units a second, where there is room
    private const float SwellsAt = 0.25f; // of its health

    private int boundsDone;
    private float boundsSince = float.PositiveInfinity, crouchedAt = float.NegativeInfinity; // game time
    private bool hasNoRoomToBound;

    private bool HasYetToBound => IsBloat && creature.IsElite && !Body.IsDoingBloatSequence && Body.bloatModule is { MayFallSoon: false }
        && creature.creatureStruct.GetHealthPercentage > SwellsAt && Clock.Time - boundsSince < LongestFightOfBloat;

    /// <returns>It crouches or pants, and does nothing else.</returns>
    private bool BoundsAtHero()
    {
        if (!HasYetToBound || IsSecond || state != CreatureAIState.Pursuing || visiblePlayerCreature is not { IsAlive: true, IsAffectedByStunDebuff: false, body: { } hero } || !hero.Exists()
            || Vector2.Distance(hero.CenterPointPosition, Centre) > (hasNoRoomToBound ? FarthestStamp : FarthestBound))
        {
            return false;
        }

        if (IsOutOfBreath)
            return true;
        float crouchedFor = Clock.Time - crouchedAt;
        if (crouchedFor < CrouchesFor)
            return true;
        if (crouchedFor > CrouchesFor + LooksForLandingAgain) // what came between has ended the last one
        {
            if (!CanLeap || !Body.wasGroundedPreviousFrame || Clock.Time - Body.LandedAt < BetweenBounds)
                return false;
            (crouchedAt, boundsSince) = (Clock.Time, MathF.Min(boundsSince, Clock.Time));
            Body.FlipTowardsPositionX(hero.CenterPointPosition.X);
            Body.motion.Play("crouches");
            return true;
        }

        crouchedAt = float.NegativeInfinity;
        Bound(hero.CenterPointPosition);
        return true;
    }

    /// <summary>In turn at him, over his head, and down from high above. In a passage it stamps, as soon as it stands before him.</summary>
    private void Bound(Vector2 hero)
    {
        bool isBeyond = boundsDone % 3 == 1, isHigh = boundsDone % 3 == 2 && HasRoomToRise(HighBound * Body.Spring);
        if (LeapBesideHero(isBeyond, FarthestBound) || LeapBesideHero(!isBeyond, FarthestBound))
        {
            hasNoRoomToBound = false;
            if (isHigh && Body.thisRigidbody.Velocity is var velocity && velocity.Y < HighBound * Body.Spring)
                Body.Hop(velocity with { Y = HighBound * Body.Spring });
        }
        else if (Vector2.Distance(hero, Centre) > FarthestStamp)
        {
            if (FindLanding(Centre, hero, least: Vector2.Distance(hero, Centre) - ComesNearerBy, lowest: -CellsBelow) is { } place)
            {
                LeapTo(Centre, place, CreatureBody.BaseJumpForce); // as near as it can, and from there at him
                getsOut = Flies;
                return;
            }

            hasNoRoomToBound = true;
            return;
        }
        else
        {
            jumpTimer.SetNewDuration(JumpPause);
            Body.Leap(new Vector2(0f, Stamp * Body.Spring));
        }

        getsOut = Flies; // no blow ends that
        if (++boundsDone % BoundsInARow != 0)
            return;
        isLongPause = true;
        restTimer.SetNewDuration(PantsAfterBounds + FindsBreath);
        SendTellState(NetworkMessage_SetCreatureTellState.BreathesFor(PantsAfterBounds), sendNetworkMessage: true);
    }
}
