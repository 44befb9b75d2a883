namespace Cindervale;

// A hero's heavy blow breaks up a pack: whoever is struck flies into the next one, and all who stand behind go down, one after the other. So does what is left of the slain.
// Nobody is harmed by it, nor thrown into a pit or a trap.
public sealed partial class CreatureBody
{
    internal const float HeavyImpact = 0.5f; // as of a weapon: from there on, each blow does it, and not only one that throws him back anyway
    internal const float LastOfRow = 1.9f; // times that of the weapon
    private const float ReachOfImpact = 5f, FarthestInPack = 4.5f; // units for each of it, and at most
    private const float HeightOfPack = 1.7f; // units, up or down
    private const float InHeap = 0.6f; // units: they stand in one place
    private const float ShareOfReach = 0.7f, LeastFlight = 1.2f; // as far they fly, and units
    private const float SpeedOfFlung = 7.5f, SpeedInArc = 4.8f; // units a second
    private const float FallsOnSpot = 2.4f; // units a second, up
    private const float FurtherInHeap = 0.2f; // times that way, for each who was struck with him and was nearer to the blow
    private const float LiesFor = 0.8f, StandsAtLeastFor = 3f; // seconds: nobody only falls
    private const float StruckItself = 0.4f; // seconds: by the same blow, and one sees how that throws him
    private const float PitchOfFall = 0.7f;

    private float flungAt = float.PositiveInfinity, lastFlungAt = float.NegativeInfinity; // game time
    private float wayToFly; // units, to the west if negative

    /// <summary>A hero's blow has thrown or slain it.</summary>
    /// <param name="fromX">Where it came from.</param>
    /// <param name="impact">As of a weapon: an axe clears a space, a katana only parts two.</param>
    /// <param name="stop">Seconds for which it stands still first.</param>
    /// <param name="reels">The blow throws it itself: other heavy ones only those behind it.</param>
    internal void FlyIntoPack(float fromX, float impact, float stop, bool reels = false)
    {
        if (profile.IsFlyer)
            return;
        var from = CenterPointPosition;
        float side = from.X < fromX ? -1f : 1f, reach = MathF.Min(FarthestInPack, ReachOfImpact * impact), toNext = float.PositiveInfinity;
        foreach (var friend in db.faction_dark.CreaturesInFight)
        {
            if (friend == creature || !friend.Exists() || friend.body is not { } other || !other.MayBeFlung && !other.IsAboutToFly)
                continue;
            var way = other.CenterPointPosition - from;
            float ahead = way.X * side;
            if (ahead < -InHeap || ahead > reach || MathF.Abs(way.Y) > HeightOfPack || Physics.LineCast(from, other.CenterPointPosition, Layer.Block_Bitmask).Any)
                continue;
            toNext = MathF.Min(toNext, MathF.Max(ahead, 0f));
            if (!other.IsAboutToFly)
                other.FlyIn(stop + MathF.Max(ahead, 0f) / SpeedOfFlung, side * reach * ShareOfReach);
        }

        if (reels)
            FlyIn(stop, side * MathF.Max(LeastFlight, MathF.Min(toNext, reach * ShareOfReach)));
    }

    private bool IsAboutToFly => !float.IsPositiveInfinity(flungAt);

    private bool MayBeFlung => CanBeFlung && !IsAboutToFly && Clock.Time - lastFlungAt > StandsAtLeastFor;

    /// <summary>Neither one of the great, nor whoever strikes in a moment, or leaps.</summary>
    private bool CanBeFlung => (KeepsDistance || profile.IsFlyer && IsFoe) && CreatureStruct.IsAlive && !IsGreat && !IsDoingBloatSequence && !creature.ai.Flies
        && tell is not { Threatens: true } && !creature.ai.IsCommitted && creature.CurrentWeapon is not Flail { IsOnItsWay: true } && creature.Template is not { usesAI: false };

    private void FlyIn(float seconds, float way) => (flungAt, wayToFly) = (Clock.Time + seconds, way);

    private void BeFlung()
    {
        if (pendingMovementDirection != Direction.None && Clock.Time - lastFlungAt < LiesFor && isGrounded && motion.IsOffHisFeet)
            motion.HurryToHisFeet(); // nobody walks on his back
        if (Clock.Time < flungAt)
            return;
        flungAt = float.PositiveInfinity;
        bool hasReeled = Clock.Time - reeledAt < LiesFor;
        if (!CanBeFlung || !hasReeled && Clock.Time - struckAt < StruckItself)
            return;
        lastFlungAt = Clock.Time;
        float side = MathF.Sign(wayToFly);
        game.EmitDustClouds(Object.Position, this);
        db.landingSoundProfile.PlaySofter(loudness: 1f, PitchOfFall);
        motion.Recoil(Object.Position.X - side, impact: 0f, profile.IsFlyer ? "tumbles" : "bowledOver");
        wayToFly *= 1f + FurtherInHeap * motion.PlaceInHeap;
        if (!hasReeled) // or he has lost his turn by it already, and owes an answer
            creature.ai.BeBowledOver(LiesFor);
        if (creature.IsControlledByDevice)
            Fly(side);
    }

    /// <summary>As far as there is a safe floor, flat or in an arc over a step; else it falls where it stands.</summary>
    private void Fly(float side)
    {
        ground = 0f;
        foreach (float share in (ReadOnlySpan<float>)[1f, 0.7f, 0.4f])
        {
            foreach (float speed in (ReadOnlySpan<float>)[SpeedOfFlung, SpeedInArc])
            {
                float way = MathF.Abs(wayToFly) * share;
                var velocity = new Vector2(side * speed, way / speed * Physics.Gravity * 0.5f);
                if (!MayFly(velocity, way))
                    continue;
                Hop(velocity);
                return;
            }
        }

        if (isGrounded)
            Hop(new Vector2(0f, FallsOnSpot));
    }

    private bool MayFly(Vector2 velocity, float way) => profile.IsFlyer
        ? game.dungeonRoom.FindTrapInWay(Moved(ColliderBounds, new Vector2(MathF.CopySign(way, velocity.X), 0f))) == null
        : FindSafeLanding(velocity, way, ColliderBounds.Min.Y - DeeperThanGreat) != null;
}
