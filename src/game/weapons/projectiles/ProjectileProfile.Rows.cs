/*
 * Builds the table of all kinds of shot and finds a row by its ID. Rows that behave alike come
 * from a recipe method such as Arrow or Bomb, which fills in what they share; the odd ones are
 * written out in place. What neither sets keeps the default of its property in the record. Static
 * fields are set from top to bottom, so the sounds must stand above All, and All above byID, which
 * Get reads.
 */
using static Cindervale.ElementID;
using static Cindervale.ProjectileID;
using Flight = Cindervale.ProjectileFlightID;

namespace Cindervale;

public sealed partial record ProjectileProfile
{
    /// <summary>
    /// An arrow has no upward part, so with LifeOfLostShots its way ends after 17 × 4 = 68 units at
    /// the latest.
    /// </summary>
    private const float ArrowSpeed = 17f; // units a second
    /// <summary>
    /// Only the part along the floor: Ball adds 2 upward, drawn between 2 × 0.85 = 1.7 and 2 × 1.15
    /// = 2.3.
    /// </summary>
    private const float BallSpeed = 9.5f;
    /// <summary>
    /// With LifeOfLostShots a wave that finds no wall ends after 8 × 4 = 32 units.
    /// </summary>
    private const float WaveSpeed = 8f;
    /// <summary>
    /// A straight shot that leaves this out keeps maxTimeAlive at 0 and does not end by age, as
    /// with Thrown.
    /// </summary>
    private const float LifeOfLostShots = 4f; // seconds; nothing flies for ever past an open door

    /// <summary>
    /// Each is one object that several rows share. Below All they would still be null while the
    /// rows are built, and since the sound properties allow null, nothing would report it.
    /// </summary>
    private static readonly SoundEffectProfile fire = new("fire_hit"), poison = new("poison_hit"), arcane = new("arcane_hit"), wall = new("arrow_in_wall"),
        flesh = new("arrow_in_body"),
        bomb = new("bomb_bounce"), dark = new("dark_hit");

    /// <summary>
    /// Each row needs an ID of its own, as byID is keyed by it. Some behaviour hangs on the ID, not
    /// on the recipe: a new bomb belongs in ActsLikeGrenade too, or one of Fire or Lightning gets
    /// scorch marks as its decal, and a new Thrown belongs in IsBoomerang. The stun bomb has no
    /// initialVelocity: it is lobbed, and at the default durationPerDistanceBlock of 0.2 a throw
    /// over 5 units takes 1 second.
    /// </summary>
    public static readonly ProjectileProfile[] All =
    [
        Ball(Fireball_Fire, Fire, "shot/fireball", "fireball_launch", fire),
        Arrow(ArrowBlade, Physical, "shot/arrow"),
        new(ProjectileID.StunBomb, Arcane, Flight.CurvesThroughAir, "shot/stun_bomb")
        {
            radius = 0.16f, rotationSpeed = -540f, totalGibsToSpawnOnDestroy = 5, onBounceSoundProfile = bomb, onDealDamage_sound = new("stun_burst"),
        },
        Bomb(Canister, Fire, "shot/canister", life: 2f),
        Ball(Fireball_Poison, Poison, "shot/fireball_poison", "poison_spit", poison),
        Bomb(Grenade, Fire, "shot/grenade"),
        Wave(Firewave_Fire, Fire, "shot/firewave", "fire_wave", fire),
        Wave(Firewave_Poison, Poison, "shot/firewave_poison", "poison_wave", poison),
        Ball(Fireball_Arcane, Arcane, "shot/orb_arcane", "arcane_launch", arcane),
        Wave(Firewave_Arcane, Arcane, "shot/firewave_arcane", "arcane_wave", arcane),
        Thrown(Boomerang, Physical, "shot/boomerang"),
        Arrow(ArrowBlade_Arcane, Arcane, "shot/arrow_arcane"),
        Arrow(ArrowBlade_Poison, Poison, "shot/arrow_poison"),
        DarkBolt(DarkEruptionBolt, "shot/dark_eruption_bolt"),
        new(MasterBeamSwirl, Holy, Flight.FliesStraight, "shot/master_beam_swirl")
        {
            initialVelocity = new(11f, 0f), maxTimeAlive = LifeOfLostShots, rotationSpeed = -720f, onSpawnSoundProfile = new("beam"),
            onBounceSoundProfile = new("bounce_back"),
            onDealDamage_sound = arcane,
        },
        Thrown(Boomerang_Poison, Poison, "shot/boomerang_poison"),
        new(Leaf, Physical, Flight.FliesStraight, "shot/leaf")
        {
            initialVelocity = new(10f, 0f), maxTimeAlive = LifeOfLostShots, glowRadius = 0f, trailWidth = 0.07f, onSpawnSoundProfile = new("leaf_throw"),
            onBounceSoundProfile = new("leaf_hit"), onDealDamage_sound = new("leaf_hit"),
        },
        new(Temperament, Holy, Flight.FliesStraight, "shot/temperament")
        {
            initialVelocity = new(13f, 0f), maxTimeAlive = LifeOfLostShots, onSpawnSoundProfile = new("beam"), onBounceSoundProfile = new("bounce_back"),
            onDealDamage_sound = arcane,
        },
        new(PorcupineQuill, Physical, Flight.FliesStraight, "shot/porcupine_quill")
        {
            initialVelocity = new(14f, 0f), maxTimeAlive = LifeOfLostShots, radius = 0.08f, glowRadius = 0f, trailWidth = 0.06f,
            onSpawnSoundProfile = new("quill"),
            onBounceSoundProfile = wall, onDealDamage_sound = flesh,
        },
        Bomb(Grenade_Lightning, Lightning, "shot/grenade_lightning"),
        Bomb(Grenade_Poison, Poison, "shot/grenade_poison"),
        DarkBolt(DarkEruptionBolt_AlternateLook, "shot/dark_eruption_bolt_alternate"),
    ];

    /// <summary>
    /// The blade does more than fall before a shield: as it is not Null, onHitBlock_decalGroup
    /// picks the arrow blades and onHitBlock_puddleDecalGroup gives null. So ArrowBlade_Poison
    /// leaves a blade in the wall but no puddle, though its element is Poison. Elements without an
    /// arm of their own get the plain blade.
    /// </summary>
    private static ProjectileProfile Arrow(ProjectileID id, ElementID elementID, string picture) => new(id, elementID, Flight.FliesStraight, picture)
    {
        initialVelocity = new(ArrowSpeed, 0f),
        maxTimeAlive = LifeOfLostShots,
        radius = 0.08f,
        glowRadius = elementID == Physical ? 0f : 0.5f,
        trailWidth = 0.13f,
        onBounceSoundProfile = wall,
        onDealDamage_sound = flesh,
        onHitShield_gibToSpawn = elementID switch { Arcane => GibID.ArrowBlade_Arcane, Poison => GibID.ArrowBlade_Poison, _ => GibID.ArrowBlade },
    };

    /// <summary>Leaps along the floor and back from walls, until its time is over and it touches one once more.</summary>
    private static ProjectileProfile Ball(ProjectileID id, ElementID elementID, string picture, string sound, SoundEffectProfile hit) =>
        new(id, elementID, Flight.Bounces, picture)
        {
            initialVelocity = new(BallSpeed, 2f),
            velocityYVariance = new(0.85f, 1.15f),
            maxTimeAlive = 2f,
            onlyDestroyUponCollision = true,
            destroyOnBlockCollision = false,
            looksAhead = true,
            physicsMaterial_default = new(Friction: 0f, Bounce: 0.9f),
            physicsMaterial_bouncy = new(Friction: 0f, Bounce: 1f),
            radius = 0.2f,
            glowRadius = 0.9f,
            trailWidth = 0.18f,
            flickers = true,
            numberOfBounceParticlesToEmit = 3,
            emitFinaleParticlesOnBlockHit = false,
            makeGibsFlyOnDestroy = true,
            onLaunchParticles = "onLaunchParticles_fireball",
            onSpawnSoundProfile = new(sound),
            onBounceSoundProfile = hit,
        };

    /// <summary>Rolls over everybody and ends at a wall.</summary>
    private static ProjectileProfile Wave(ProjectileID id, ElementID elementID, string picture, string sound, SoundEffectProfile hit) =>
        new(id, elementID, Flight.FliesStraight, picture)
        {
            initialVelocity = new(WaveSpeed, 0f),
            maxTimeAlive = LifeOfLostShots,
            radius = 0.32f,
            glowRadius = 1f,
            flickers = true,
            growingDuration = 0.12f,
            isElementalStaffProjectile = true,
            destroyOnCreatureCollision = false,
            tracksHitCreatureNetIDs = true,
            onLaunchParticles = "onLaunchParticles_firewave",
            onSpawnSoundProfile = new(sound),
            onDealDamage_sound = hit,
        };

    /// <summary>Bounces about until its time is over.</summary>
    private static ProjectileProfile Bomb(ProjectileID id, ElementID elementID, string picture, float life = 1.35f) =>
        new(id, elementID, Flight.Bounces, picture)
        {
            initialVelocity = new(5f, 5f),
            velocityYVariance = new(0.85f, 1.15f),
            durationPerDistanceBlock = 0.12f, // low enough for tunnels
            physicsMaterial_default = new(Friction: 0.6f, Bounce: 0.3f),
            maxTimeAlive = life,
            radius = 0.15f,
            glowRadius = 0.5f,
            destroyOnBlockCollision = false,
            destroyOnCreatureCollision = false,
            destroyOnShieldCollision = false,
            dealDamageOnCreatureCollision = false,
            emitFinaleParticlesOnBlockHit = false,
            pinwheelInteraction = ProjectilePinwheelInteraction.ProjectileBounces,
            numberOfBounceParticlesToEmit = 3,
            onBounceSoundProfile = bomb,
        };

    /// <summary>
    /// Neither age nor anything it strikes ends it; Projectile_Boomerang turns it round and brings
    /// it home. Since it passes through creatures, tracksHitCreatureNetIDs has to stay on, or one
    /// victim could be hurt repeatedly. The spin of 1080 degrees is three turns a second.
    /// </summary>
    private static ProjectileProfile Thrown(ProjectileID id, ElementID elementID, string picture) => new(id, elementID, Flight.FliesStraight, picture)
    {
        initialVelocity = new(11f, 0f),
        radius = 0.2f,
        rotationSpeed = -1080f,
        glowRadius = elementID == Physical ? 0f : 0.5f,
        trailWidth = 0.24f,
        ignoreCollisionWithParentCreature = true,
        destroyOnBlockCollision = false,
        destroyOnCreatureCollision = false,
        destroyOnShieldCollision = false,
        tracksHitCreatureNetIDs = true,
        pinwheelInteraction = ProjectilePinwheelInteraction.ProjectileGoesThrough,
        onBounceSoundProfile = new("weapon_on_wood"),
        onDealDamage_sound = new("gore_punch"),
    };

    /// <summary>
    /// The destroy flags keep their default true, so the first block, creature or shield ends it.
    /// Being Dark and without a blade, it gets null from both decal properties and leaves no mark.
    /// </summary>
    private static ProjectileProfile DarkBolt(ProjectileID id, string picture) => new(id, Dark, Flight.FliesStraight, picture)
    {
        initialVelocity = new(12f, 0f),
        maxTimeAlive = LifeOfLostShots,
        radius = 0.15f,
        onSpawnSoundProfile = new("dark_bolt"),
        onBounceSoundProfile = dark,
        onDealDamage_sound = dark,
    };

    /// <summary>
    /// Above All it would be built from null instead of the rows.
    /// </summary>
    private static readonly OrderedMap<ProjectileID, ProjectileProfile> byID = All.ToOrderedMap(static profile => profile.projectileID);

    /// <summary>Null if nothing flies under that name.</summary>
    public static ProjectileProfile? Get(ProjectileID id) => byID.GetValueOrDefault(id);
}
