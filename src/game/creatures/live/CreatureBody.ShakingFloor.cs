namespace Cindervale;

// Where the great bloat comes down, the floor strikes whoever stands on it, and throws him back; so does its head whoever is in its way when it charges.
public sealed partial class CreatureBody
{
    private const float ShakesWithin = 3.7f; // units from its feet: as far as its ring runs out (slamRing in particles.md)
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
    /// The great bloat comes down, and strikes whoever is beside it, also a step below or in a low leap, unless his shield stands it. Each machine strikes its own heroes.
    /// </summary>
    internal void ShakeFloor()
    {
        LandedAt = Clock.Time;
        bool wasAnnounced = creature.ai.EndBound(), meetsHero = false;
        if (!wasAnnounced && fallsAt >= HeavyFall)
            return;
        game.particles.Play(wasAnnounced ? "greatBloatLands" : "greatBlowLands", ColliderBottomWorldPosition);
        db.landingSoundProfile.PlaySofter(loudness: 1f, PitchOfGreatBound);
        game.FeelBlast(ColliderBottomWorldPosition);
        foreach (var hero in db.faction_light.CreaturesInFight)
        {
            if (!MayThrowBack(hero) || hero.body is not ({ wasGroundedPreviousFrame: true } or { IsHurled: false }) || !hero.body.ColliderBounds.IsWithin(ShakesWithin, ColliderBottomWorldPosition))
                continue;
            meetsHero = true;
            if (wasAnnounced)
                hero.body.BeStruckByWeightOf(this);
            else
                hero.body.BeThrownByRoar(this);
        }

        if (wasAnnounced)
            creature.ai.RestAfterBound(meetsHero);
    }

    /// <summary>It has swollen until it bursts: whoever still stands in its ring has seen it blink for long enough.</summary>
    internal void BurstAtHeroes()
    {
        foreach (var hero in db.faction_light.CreaturesInFight)
        {
            if (MayThrowBack(hero) && !hero.CannotStepAside && hero.body!.ColliderBounds.IsWithin(BloatModule.Reach, CenterPointPosition))
                hero.body.BeStruckByWeightOf(this);
        }
    }

    private void BeStruckByWeightOf(CreatureBody great)
    {
        if (!creature.CanBlockDamageFromXPosition(great.CenterPointPosition.X))
        {
            var blow = new DamageBlob(great.CreatureStruct.AlterantTracker, InventoryItemID.Null, ElementID.Physical, DamageSource.Generic);
            creature.creatureStruct.ReceiveDamage(great.creature, great.CenterPointPosition, blow, trap: null, new LastHitInfo(InventoryItemID.Null, ElementID.Physical, FactionID.Dark));
        }

        if (creature.Exists() && creature.IsAlive)
            BeThrownByRoar(great);
    }

    /// <summary>Likewise, once it is gold.</summary>
    private void RamHeroes()
    {
        if (!IsBoulder || MathF.Abs(thisRigidbody.Velocity.X) < Charges || tell is not { IsShowing: true, HasFlashed: true })
            return;
        foreach (var hero in db.faction_light.CreaturesInFight)
        {
            if (!MayThrowBack(hero) || hero.body is not { IsHurled: false } body || Clock.Time - body.rammedAt < PassesWithin || !ColliderBounds.Overlaps(body.ColliderBounds))
                continue;
            body.rammedAt = Clock.Time;
            game.FeelBlast(body.CenterPointPosition);
            body.BeStruckByWeightOf(this);
            creature.ai.HasRammedHero();
        }
    }
}
