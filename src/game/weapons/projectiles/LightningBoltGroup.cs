/*
 * Grows a lightning stroke out of short pieces, deals its damage once and fades it out.
 * CreateLightningBoltGroup takes an idle group from the room or builds one, refills its fields and
 * lays the first piece; Frame lays the others as the timer runs out. Growth ends when a piece
 * touches a creature, the target is gone or maxBolts is reached, and SetState_WaitingToFadeOut is
 * the one way from there into the fade. It frees the casting creature at once, while the pieces
 * stay visible until ReturnToPool hides them and hands the group back.
 */
namespace Cindervale;

/// <summary>
/// A stroke of lightning: grows piece by piece towards its target until a piece touches somebody. All whom that piece touches are struck together, once;
/// then the stroke fades.
/// </summary>
public sealed class LightningBoltGroup : CinderBehaviour
{
    // Seconds.
    private const float delayBetweenBolts = 0.025f;
    private const float waitDuration = 0.15f;
    private const float fadeOutDuration = 0.2f;

    private const int maxBolts = 20;
    private const float MostDegreesAside = 25f;
    private const float explosionRadius = 1.5f; // units, like the next ones
    private const float BacklashRadius = 2f;
    private const float TouchRadius = 0.4f;
    private const float GlowRadius = 0.9f;

    private static readonly string[] pictures = ["shot/lightning_segment_a", "shot/lightning_segment_b", "shot/lightning_segment_c"];
    private static readonly float[] touchesAt = [0.35f, 0.8f]; // shares of a piece

    private readonly List<(SceneObject Piece, Sprite Look, Sprite Glow)> bolts = []; // also those of earlier strokes
    /// <summary>
    /// Pieces below this index are visible, the rest are hidden spares; it never exceeds
    /// bolts.Count.
    /// </summary>
    private int shownBolts;
    private readonly List<Creature> hitCreatures = [];
    private readonly SeedFactory seedFactory = new();
    private readonly Timer timer = new();
    private LightningBoltGroupState state;
    private DamageBlob damageBlob;
    private SceneObject? target;
    private Vector2 endPoint; // where the next piece begins
    private CreatureState? castingState;
    /// <summary>
    /// Remembered apart from the state, so that ReturnCastingState can tell whether the state still
    /// belongs to the same creature.
    /// </summary>
    private Creature? caster; // of the state
    private Weapon? parentWeapon;
    private Trap? parentTrap;
    private Creature? thirdPartyCastingCreature;
    private float size;

    /// <summary>Another stroke of the same cast strikes this one.</summary>
    public Creature? creatureToExclude;

    private Creature? Wielder => parentWeapon?.creature is { } creature && creature.Exists() ? creature : null;

    /// <param name="castingState">Ends with the stroke.</param>
    /// <param name="weapon">What it is cast with, if anything.</param>
    /// <param name="from">Where it begins.</param>
    /// <param name="target">Where it grows to.</param>
    /// <param name="seed">Every machine draws the same stroke.</param>
    /// <param name="trap">What casts it, if nobody does.</param>
    /// <param name="otherCaster">Somebody who casts without a weapon.</param>
    /// <param name="boltSize">Of each piece.</param>
    /// <param name="damageSource">Remembered with the damage.</param>
    public static LightningBoltGroup CreateLightningBoltGroup(
        CreatureState? castingState, Weapon? weapon, Vector2 from, SceneObject? target, int seed, Trap? trap, Creature? otherCaster, ProjectileSizeID boltSize,
        DamageSource damageSource)
    {
        db.lightningCastSoundProfile.PlaySoundEffect();
        game.particles["lightningGlowParticleSystem"].Emit(1, from);
        // The state's creature comes first, then the trap, then the other caster. If none has a
        // tracker, the damage blob below is built from a plain 1.
        var tracker = castingState?.creature?.creatureStruct.AlterantTracker ?? trap?.trapStruct?.AlterantTracker
            ?? otherCaster?.creatureStruct.AlterantTracker;
        var group = game.dungeonRoom.idleLightning.Take()
            ?? new SceneObject("Lightning", game.dungeonRoom.projectileContainer, active: false).Add<LightningBoltGroup>();
        group.Object.Position = from;
        (group.castingState, group.caster, group.thirdPartyCastingCreature) = (castingState, castingState?.creature, otherCaster);
        (group.parentWeapon, group.parentTrap, group.creatureToExclude) = (weapon, trap, null);
        (group.size, group.endPoint, group.target) = (ProjectileSize.Get(boltSize).scale, from, target);
        group.damageBlob = tracker == null ? new DamageBlob(1, InventoryItemID.Null, ElementID.Lightning)
            : new DamageBlob(tracker, trap == null ? weapon?.itemID ?? InventoryItemID.Null : InventoryItemID.Null, ElementID.Lightning, damageSource);
        group.state = LightningBoltGroupState.CreatingLightningBolts;
        group.Object.Active = true;
        // Seeding has to come before the first piece, which already draws from it.
        group.seedFactory.InitSeedFactory(seed);
        group.CreateLightningBolt();
        return group;
    }

    public override void Frame()
    {
        switch (state)
        {
            case LightningBoltGroupState.CreatingLightningBolts when timer.IsDone:
                if (shownBolts < maxBolts)
                    CreateLightningBolt();
                else
                    SetState_WaitingToFadeOut();
                break;
            case LightningBoltGroupState.WaitingToFadeOut when timer.IsDone:
                state = LightningBoltGroupState.FadingOut;
                timer.SetNewDuration(fadeOutDuration);
                break;
            case LightningBoltGroupState.FadingOut:
                float left = 1f - timer.PercentageDoneSmoothStep;
                for (int i = 0; i < shownBolts; i++)
                    (bolts[i].Look.Tint, bolts[i].Glow.Tint) = (Color.White.WithAlpha(left), GlowColor(left));
                if (timer.IsDone)
                    ReturnToPool();
                break;
        }
    }

    private void ReturnToPool()
    {
        for (int i = 0; i < shownBolts; i++)
            bolts[i].Piece.Active = false;
        // The pieces stay in bolts for the next stroke, which overwrites them from index 0.
        shownBolts = 0;
        state = LightningBoltGroupState.Null;
        (caster, parentWeapon, parentTrap, thirdPartyCastingCreature, creatureToExclude, target) = (null, null, null, null, null, null);
        Object.Active = false;
        game.dungeonRoom.idleLightning.Return(this);
    }

    /// <summary>Whoever casts is free again, however the stroke ends.</summary>
    public override void OnDestroyed() => ReturnCastingState();

    private static Color GlowColor(float strength) => ElementID.Lightning.LightColor.WithAlpha(0.6f * strength);

    private void SetState_WaitingToFadeOut()
    {
        ReturnCastingState();
        state = LightningBoltGroupState.WaitingToFadeOut;
        timer.SetNewDuration(waitDuration);
    }

    private void ReturnCastingState()
    {
        // Ends the state only while it still holds the creature this stroke began with; a state
        // that has passed to another creature is left alone. Clearing the field afterwards makes a
        // second call, as from OnDestroyed, do nothing.
        if (castingState is { creature: { } held } && held == caster)
            castingState.ReturnCreatureStateToPool();
        castingState = null;
    }

    private void CreateLightningBolt()
    {
        if (!target.Exists())
        {
            SetState_WaitingToFadeOut();
            return;
        }

        var from = endPoint;
        // Thickness is 0.5 to 0.8 of the size, and a negative sign mirrors the picture across its
        // length. The draws here and for the angle must keep their order, or the same seed would
        // give another shape.
        float thickness = size * seedFactory.GetRandomFloat(0.5f, 0.8f) * (seedFactory.GetRandomInt(0, 2) == 0 ? -1f : 1f);
        // Each piece aims anew from the end of the last, so a stray of up to 25 degrees doesn't
        // add up and the stroke still closes in on its target.
        float angle = Turn.AngleOf(target.Position - from) + seedFactory.GetRandomFloat(-MostDegreesAside, MostDegreesAside);
        var way = Turn.Direction(angle) * size;
        endPoint = from + way;
        Show(from, angle, thickness);

        // Both circles fill one list before anybody is struck, so a creature in both is hurt once.
        // With size 1 and thickness 0.6 they lie 0.35 and 0.8 units along and reach 0.24 units.
        hitCreatures.Clear();
        foreach (float share in touchesAt)
            Touch(from + way * share, TouchRadius * MathF.Abs(thickness));
        if (hitCreatures.Count == 0)
        {
            timer.SetNewDuration(delayBetweenBolts);
            return;
        }

        AddBacklash();
        for (int i = 0; i < hitCreatures.Count; i++)
            Strike(hitCreatures[i], from);
        SetState_WaitingToFadeOut();
    }

    private void Show(Vector2 from, float angle, float thickness)
    {
        if (shownBolts == bolts.Count)
            bolts.Add(MakePiece());
        var (piece, look, glow) = bolts[shownBolts++];
        (piece.Position, piece.LocalAngle, piece.LocalScale) = (from, angle, new Vector2(size, thickness));
        (look.Tint, glow.Tint) = (Color.White, GlowColor(1f));
        piece.Active = true;
    }

    private (SceneObject Piece, Sprite Look, Sprite Glow) MakePiece()
    {
        var piece = new SceneObject("Bolt", Object, active: false);
        var look = piece.Add(new Sprite { Picture = Pictures.Get(pictures[bolts.Count % pictures.Length]), SortingLayer = SortingLayers.Projectiles });
        var disc = Pictures.Get("fx/glow");
        // Divided by the disc's own width to make it 1.8 units wide: a disc of 3 units is scaled
        // by 0.6. The piece's scale then stretches it further.
        var glow = new SceneObject("Glow", piece) { LocalPosition = new Vector2(0.5f, 0f), LocalScale = new Vector2(GlowRadius * 2f / disc.WorldSize.X) }
            .Add(new Sprite { Picture = disc, Blend = Blend.Additive, SortingLayer = SortingLayers.WeaponTrail });
        return (piece, look, glow);
    }

    /// <summary>
    /// Creatures are only gathered here, for CreateLightningBolt to strike; projectiles go off at
    /// once and don't stop the stroke.
    /// </summary>
    private void Touch(Vector2 place, float radius)
    {
        foreach (var collider in Physics.InCircle(place, radius, Layer.Creature_Bitmask | Layer.Projectile_Bitmask))
        {
            if (collider.Owner is Projectile projectile)
            {
                if (OkayToMakeProjectileExplode(projectile))
                    projectile.Explode();
            }
            else if (collider.Creature is { IsAlive: true } creature && CanTouch(creature) && !hitCreatures.Contains(creature))
            {
                hitCreatures.Add(creature);
            }
        }
    }

    /// <summary>
    /// Neither the state's caster nor the excluded creature is touched, and a third-party caster
    /// reaches only the opposing faction. A player's weapon passes players by unless their shield
    /// is raised; Strike then decides whether it blocks.
    /// </summary>
    private bool CanTouch(Creature creature) => creature.Exists() && creature.body.Exists() && creature != caster && creature != creatureToExclude &&
        (!thirdPartyCastingCreature.Exists() || creature.Faction == thirdPartyCastingCreature.OpposingFaction) &&
        !(Wielder is { BelongsToAPlayer: true } && creature.BelongsToAPlayer && !creature.ShieldIsRaised);

    /// <summary>Nobody sets off the bombs of his own side.</summary>
    public bool OkayToMakeProjectileExplode(Projectile? projectile) =>
        projectile.Exists() && !(projectile.FactionIsLight && (thirdPartyCastingCreature ?? Wielder)?.Faction is { IsLight: true });

    /// <summary>Lightning also strikes whoever casts it from too near.</summary>
    private void AddBacklash()
    {
        // A wielder whom CanTouch left out is added here if a touched creature's middle is within
        // 2 units of his own: 1.8 adds him, 2.5 doesn't.
        if (Wielder is not { body: { } body } wielder || wielder == thirdPartyCastingCreature || hitCreatures.Contains(wielder))
            return;
        foreach (var creature in hitCreatures)
        {
            if (Vector2.Distance(creature.body!.CenterPointPosition, body.CenterPointPosition) > BacklashRadius)
                continue;
            hitCreatures.Add(wielder);
            // Leaving at once is needed: the list has just changed, and the foreach would throw on
            // its next step.
            return;
        }
    }

    private void Strike(Creature creature, Vector2 from)
    {
        // Checked again because an earlier strike in the same loop may have removed this creature.
        if (!creature.Exists() || creature.body is not { } body || !body.Exists())
            return;
        // The side is judged from where the whole stroke began, not from the piece that touched.
        if (creature.CanBlockDamageFromXPosition(Object.Position.X))
        {
            if (creature.CurrentShield is not { } shield)
                return;
            game.MakeGibsFly(shield.Object.Position, explosionRadius);
            shield.DoOnBlockedLightningBoltCosmeticEffects();
            shield.OnBlockedDamage(damageBlob.amount);
            return;
        }

        // Centre and blood type are read before the damage, since the body may be gone afterwards.
        var centre = body.CenterPointPosition;
        game.MakeGibsFly(centre, explosionRadius);
        if (parentTrap.Exists() && !creature.CanReceiveDamageFromTrap(parentTrap))
            return;
        var lastHit = Wielder is { } wielder
            ? new LastHitInfo(InventoryItemID.Weapon_LightningOrb, ElementID.Lightning, wielder.Faction?.id ?? FactionID.Null)
            : new LastHitInfo(InventoryItemID.Null, ElementID.Lightning, FactionID.Dark);
        var bloodType = body.bloodType;
        if (!creature.creatureStruct.ReceiveDamage(Wielder, from, damageBlob, parentTrap, lastHit))
            return;
        game.SplashBloodAndCreateDecal(centre, bloodType);
        if (creature.Exists() && creature.body.Exists())
            creature.DoElectricDamageCosmeticEffects(createBloodDecal: false, createScorchMark: true);
    }
}

/// <summary>
/// Runs in the order of its numbers and returns to Null in the pool, where Frame matches no case.
/// </summary>
public enum LightningBoltGroupState : byte
{
    Null = 0,
    CreatingLightningBolts = 1,
    WaitingToFadeOut = 2,
    FadingOut = 3,
}

public sealed partial class DungeonRoom
{
    /// <summary>
    /// Groups are built under the room's projectileContainer, so the idle ones are kept with the
    /// room too.
    /// </summary>
    internal readonly FreeList<LightningBoltGroup> idleLightning = new();
}
