namespace Cindervale;

// Where the great bloat comes down, the floor throws back whoever stands on it; and it throws whoever is in its way when it charges.
public sealed partial class CreatureBody
{
    private const float ShakesWithin = 3.1f; // units from its feet: as far as one sees stones and dust run
    private const float PitchOfGreatBound = 0.55f;
    private const float Charges = 12f; // units a second to the side, at least
    private const float PassesWithin = 0.8f; // seconds

    private float rammedAt = float.NegativeInfinity; // game time

    /// <summary>Game time.</summary>
    internal float LandedAt { get; private set; } = float.NegativeInfinity;

    private void ComeDownHeavily()
    {
        if (IsBloat && creature is { IsElite: true, IsAlive: true })
            ShakeFloor();
    }

    /// <summary>
    /// The great bloat comes down, and throws back whoever is beside it, also a step below or in a low leap, unless his shield stands it, and does no harm. Each machine throws its own heroes.
    /// </summary>
    internal void ShakeFloor()
    {
        LandedAt = Clock.Time;
        if (!creature.ai.EndBound() && fallsAt >= HeavyFall)
            return;
        game.particles.Play("greatBlowLands", ColliderBottomWorldPosition);
        db.landingSoundProfile.PlaySofter(loudness: 1f, PitchOfGreatBound);
        game.FeelBlast(ColliderBottomWorldPosition);
        foreach (var hero in db.faction_light.CreaturesInFight)
        {
            if (MayThrowBack(hero) && hero.body is { wasGroundedPreviousFrame: true } or { IsHurled: false } && hero.body.ColliderBounds.IsWithin(ShakesWithin, ColliderBottomWorldPosition))
                hero.body.BeThrownByRoar(this);
        }
    }

    /// <summary>Likewise without harm, and on each machine its own heroes.</summary>
    private void RamHeroes()
    {
        if (!IsBoulder || MathF.Abs(thisRigidbody.Velocity.X) < Charges || tell is not { IsShowing: true })
            return;
        foreach (var hero in db.faction_light.CreaturesInFight)
        {
            if (!MayThrowBack(hero) || hero.body is not { IsHurled: false } body || Clock.Time - body.rammedAt < PassesWithin || !ColliderBounds.Overlaps(body.ColliderBounds))
                continue;
            body.rammedAt = Clock.Time;
            game.FeelBlast(body.CenterPointPosition);
            body.BeThrownByRoar(this);
        }
    }
}
