namespace Cindervale;

// Where the great bloat comes down, it strikes whoever is right there, and the floor heaves from there to both sides; so does it whoever is in its way when it rolls.
public sealed partial class CreatureBody
{
    private const float StrikesWithin = 1.2f, ThrowsWithin = 3.7f; // units from its feet; the second one where it has only fallen
    private const float PitchOfGreatBound = 0.55f;
    private const float Charges = 12f; // units a second to the side, at least
    private const float PassesWithin = 0.8f; // seconds
    private const float BeforeShield = 0.4f; // units

    private FloorWave? floorWave;
    private float rammedAt = float.NegativeInfinity; // game time

    /// <summary>Game time.</summary>
    internal float LandedAt { get; private set; } = float.NegativeInfinity;

    private void ComeDownHeavily()
    {
        if (IsBloat && creature is { IsElite: true, IsAlive: true, ai.Rolls: false })
            ShakeFloor();
    }

    /// <summary>
    /// The great bloat comes down, and strikes whoever is right there, unless his shield stands it. Where it has only fallen, it throws whoever is near. Each machine strikes its own heroes.
    /// If it has rolled, that is over.
    /// </summary>
    internal void ShakeFloor()
    {
        LandedAt = Clock.Time;
        if (creature.ai.EndRoll())
        {
            game.particles.Play("greatBloatStops", ColliderBottomWorldPosition);
            db.landingSoundProfile.PlaySofter(loudness: 1f, PitchOfGreatBound);
            game.FeelBlast(ColliderBottomWorldPosition);
            return;
        }

        bool wasAnnounced = creature.ai.EndBound();
        if (!wasAnnounced && fallsAt >= HeavyFall)
            return;
        game.particles.Play(wasAnnounced ? "greatBloatLands" : "greatBlowLands", ColliderBottomWorldPosition);
        db.landingSoundProfile.PlaySofter(loudness: 1f, PitchOfGreatBound);
        game.FeelBlast(ColliderBottomWorldPosition);
        if (wasAnnounced)
        {
            creature.ai.RestAfterBound();
            (floorWave ??= FloorWave.Of(this)).Begin();
        }

        foreach (var hero in db.faction_light.CreaturesInFight)
        {
            if (!MayThrowBack(hero) || hero.body is not ({ wasGroundedPreviousFrame: true } or { IsHurled: false }) || !hero.body.ColliderBounds.IsWithin(wasAnnounced ? StrikesWithin : ThrowsWithin, ColliderBottomWorldPosition))
                continue;
            if (wasAnnounced)
                BeatHero(hero);
            else
                hero.body.BeThrownByRoar(this);
        }
    }

    private void BeatHero(Creature hero)
    {
        floorWave!.Spare(hero);
        creature.ai.HasStruckHero();
        hero.body!.BeStruckByWeightOf(this);
    }

    /// <summary>The floor heaves below him.</summary>
    /// <returns>Whether that throws him.</returns>
    internal bool BeatFromBelow(Creature hero, in Box floor)
    {
        if (!MayThrowBack(hero) || hero.body is not { IsHurled: false } body || !body.ColliderBounds.Overlaps(floor))
            return false;
        creature.ai.HasStruckHero();
        body.BeStruckByWeightOf(this);
        return true;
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
            if (!MayThrowBack(hero) || hero.body is not { IsHurled: false } body || Clock.Time - body.rammedAt < PassesWithin)
                continue;
            bool isShielded = hero.ShieldIsRaised && hero.CanBlockDamageFromXPosition(CenterPointPosition.X);
            if (!ColliderBounds.Enlarged(isShielded ? BeforeShield : 0f).Overlaps(body.ColliderBounds))
                continue;
            if (isShielded)
                creature.ai.RollAgainstShield();
            body.rammedAt = Clock.Time;
            game.FeelBlast(body.CenterPointPosition);
            body.BeStruckByWeightOf(this);
        }
    }
}
