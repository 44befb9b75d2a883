namespace Cindervale;

// The great weigh something. A blow drives one of them back on his heels and jolts his figure, but nothing lifts him, holds him up or ends his own leap: whoever strikes him in any other
// flight only sends him down.
public sealed partial class CreatureBody
{
    private const float FallsLikeStone = 10f; // units a second, at least
    private const float LeastWayToSkid = 0.3f; // units

    private const float Heaviness = 1.7f; // times as fast as others he falls
    private static readonly float springOfHeavy = MathF.Sqrt(Heaviness); // so he gets as high as they do, and is down sooner

    private const float WayOfBoulder = 0.3f; // of what others give

    private Vector2? heavyFlight; // units a second, before somebody has struck him in this frame

    private bool IsHeavy => creature.IsElite && !IsBoss && !profile.IsFlyer && !BelongsToAPlayer;

    /// <summary>The great bloat only leans: a blow neither carries it along nor tips it over.</summary>
    internal bool IsBoulder => IsHeavy && IsBloat;

    /// <summary>Units a second, each second.</summary>
    internal float Fall => IsHeavy ? Physics.Gravity * Heaviness : Physics.Gravity;

    /// <summary>Times the usual speed with which it leaps off.</summary>
    internal float Spring => IsHeavy ? springOfHeavy : 1f;

    /// <summary>Somebody is about to throw him.</summary>
    internal void BraceForBlow()
    {
        if (IsHeavy && thisRigidbody.Kind == BodyKind.Dynamic)
            heavyFlight ??= thisRigidbody.Velocity;
    }

    /// <summary>Whatever has thrown him since the last frame: on the floor he skids as far as he would have flown.</summary>
    internal void StayHeavy()
    {
        if (heavyFlight is not { } before)
            return;
        heavyFlight = null;
        var thrown = thisRigidbody.Velocity;
        if (thrown == before || !creature.IsAlive)
            return;
        if (creature.ai.HoldsItsWay)
        {
            thisRigidbody.Velocity = before;
            return;
        }

        if (!HasAFootOnRock)
        {
            thisRigidbody.Velocity = new Vector2(0f, MathF.Min(before.Y, -FallsLikeStone)); // and not into the pit behind him
            return;
        }

        thisRigidbody.Velocity = new Vector2(0f, MathF.Min(before.Y, 0f));
        float way = thrown.X * 2f * MathF.Max(0f, thrown.Y) / Physics.Gravity * (IsBoulder ? WayOfBoulder : 1f);
        if (MathF.Abs(way) > MathF.Max(LeastWayToSkid, MathF.Abs(ground)))
            (ground, skids) = (way, true);
    }
}
