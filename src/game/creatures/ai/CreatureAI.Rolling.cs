namespace Cindervale;

// The great bloat also tucks itself in, spins where it stands, and rolls along the floor: through whoever doesn't leap over it, as far as the next wall. That throws it back, as does a shield,
// and it lies on its back.
public sealed partial class CreatureAI
{
    private const float SpinsFor = 0.75f, IsGoldBefore = 0.12f; // seconds; the second one longer than others: whoever stands beside it has no time after that
    private const float LiesFor = 1.7f; // likewise: nothing that it takes meanwhile is answered

    // Units.
    private const float FarthestRoll = 13f, LeastRoll = 3f;
    private const float OverHeadOfRoll = 2.5f; // the middle of a hero who leaps
    private const float DeepestStep = 1f; // below its feet
    private const int WidestGap = 2; // likewise: it leaps over it
    private const float WallAhead = 1.4f;

    private const float LiftOfRoll = 2.5f, LiftOverGap = 5.5f; // units a second

    private static readonly Vector2 thrownBack = new(3.2f, 6.5f); // units a second, by a wall

    private bool rolls, hasRolled, meetsShield;
    private float rollsWay; // to the west if negative

    /// <summary>It spins where it stands, or is on its way.</summary>
    internal bool Rolls => rolls;

    /// <summary>With its feet in the air.</summary>
    internal bool LiesOnItsBack => hasRolled && IsOutOfBreath && Body.IsBoulder;

    private bool CanRoll(Vector2 hero)
    {
        float way = hero.X - Centre.X;
        return FindWayOfRoll(MathF.Sign(way), out float floor) is var free && free >= MathF.Max(LeastRoll, MathF.Min(FarthestRoll, MathF.Abs(way) + RushesPast)) && hero.Y - floor is > -BlockHeight and < OverHeadOfRoll;
    }

    /// <summary>Along its own floor, also if that leans: up to a wall, a trap, or a wide gap.</summary>
    /// <param name="floor">Y of its middle at the end.</param>
    /// <returns>Units.</returns>
    private float FindWayOfRoll(float side, out float floor)
    {
        var at = Centre;
        float free = 0f;
        int gap = 0;
        for (; free < FarthestRoll; free += RoomOfRush)
        {
            var next = at.PlusX(side * RoomOfRush);
            if (game.TotalBlocksInPath(at, next.PlusX(side * HalfABody)) > 0)
            {
                free += RoomOfRush; // against it
                break;
            }

            if (MeetsTrap(at, next))
                break;
            if (FloorBelow(next) is { } below)
                (gap, at) = (0, next with { Y = below + HalfABodyOnGround });
            else if (++gap <= WidestGap)
                at = next;
            else
                break;
        }

        floor = at.Y;
        return MathF.Max(0f, free - Math.Min(gap, WidestGap) * RoomOfRush);
    }

    /// <returns>Y.</returns>
    private static float? FloorBelow(Vector2 place) =>
        Physics.LineCast(place, place.PlusY(-HalfABodyOnGround - DeepestStep), Layer.Block_Bitmask).First is { Point.Y: var floor } ? floor : null;

    private void LeapOverGap()
    {
        if (Body.HasAFootOnRock && FloorBelow(Centre.PlusX(rollsWay * RoomOfRush)) == null)
            Body.Hop(new Vector2(rollsWay * SpeedOfRush, LiftOverGap));
    }

    /// <summary>Until it is at the hero, wherever he goes meanwhile.</summary>
    private float SecondsUntilRoll => MathF.Max(0f, crouchedAt + SpinsFor - IsGoldBefore - Clock.Time)
        + ((visiblePlayerCreature ?? opponent)?.body is { } hero && hero.Exists() ? MathF.Max(0f, MathF.Abs(hero.CenterPointPosition.X - Centre.X) - LandsBesideHero) / SpeedOfRush : 0f);

    private void TuckIn()
    {
        (rolls, meetsShield) = (true, false);
        Body.motion.Play("tucksIn");
    }

    private void RollOn()
    {
        rollsWay = Body.IsFacingWest ? -1f : 1f;
        float way = FindWayOfRoll(rollsWay, out _), seconds = way / SpeedOfRush;
        if (way < LeastRoll)
        {
            comesDownWithBlow = false;
            StopTell(sendNetworkMessage: true);
            return;
        }

        (rushesTo, rushesUntil, rushedAt) = (Centre.X + rollsWay * way, Clock.Time + seconds + RushedIn, Clock.Time);
        jumpTimer.SetNewDuration(JumpPause);
        jumpedAt = Clock.Time;
        Body.Leap(new Vector2(rollsWay * SpeedOfRush, LiftOfRoll));
        Body.tell?.Lasts = MathF.Max(SpinsFor + seconds, CreatureTell.FlameDuration);
        TellOthers(SecondsUntilRam, isHeld: false);
    }

    /// <summary>On each machine.</summary>
    /// <returns>Whether it has rolled.</returns>
    internal bool EndRoll()
    {
        if (!rolls)
            return false;
        (rolls, hasRolled, comesDownWithBlow, crouchedAt, blowsTaken) = (false, true, false, float.NegativeInfinity, 0);
        ForgetBlow();
        GoDark();
        Body.tell?.FadeOut();
        if (!Enabled)
            return true;
        if (meetsShield || game.TotalBlocksInPath(Centre, Centre.PlusX(rollsWay * WallAhead)) > 0)
            Body.Hop(thrownBack * new Vector2(-rollsWay, 1f));
        BeOpen(LiesFor);
        return true;
    }

    /// <summary>That stands it.</summary>
    internal void RollAgainstShield()
    {
        if (Enabled && rolls)
            (meetsShield, rushesUntil) = (true, Clock.Time);
    }
}
