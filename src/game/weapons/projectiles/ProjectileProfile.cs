namespace Cindervale;

/// <summary>
/// Everything that all projectiles of one kind share: how they fly, what they do to whom they meet, how they look and sound. The rows stand in
/// <c>ProjectileProfile.Rows.cs</c>.
/// </summary>
/// <param name="projectileID">Saved in each record.</param>
/// <param name="elementID">What its hits are made of if no weapon says so, and how it shines.</param>
/// <param name="flightID">How it flies.</param>
/// <param name="picture">Below assets/pictures.</param>
public sealed partial record ProjectileProfile(ProjectileID projectileID, ElementID elementID, ProjectileFlightID flightID, string picture) : IShared
{
    #region Flight

    /// <summary>Units a second along the way it is launched; y is the upward part of what bounces.</summary>
    public Vector2 initialVelocity { get; init; }

    /// <summary>Between which factors the upward part of what bounces is drawn.</summary>
    public Vector2 velocityYVariance { get; init; } = Vector2.One;

    /// <summary>Seconds; 0 for no end.</summary>
    public float maxTimeAlive { get; init; }

    /// <summary>Age alone does not end it.</summary>
    public bool onlyDestroyUponCollision { get; init; }

    /// <summary>Seconds in the air for each unit of the way, for what is lobbed.</summary>
    public float durationPerDistanceBlock { get; init; } = 0.2f;

    /// <summary>Degrees a second about itself.</summary>
    public float rotationSpeed { get; init; }

    public float radius { get; init; } = 0.12f; // units

    /// <summary>Of what bounces.</summary>
    public PhysicsMaterial physicsMaterial_default { get; init; } = new(Friction: 0.1f, Bounce: 0.3f);

    /// <summary>The same for whoever has bouncing shots.</summary>
    public PhysicsMaterial physicsMaterial_bouncy { get; init; } = new(Friction: 0.1f, Bounce: 0.85f);

    /// <summary>Its front is always where it flies to.</summary>
    public bool looksAhead { get; init; }

    /// <summary>Looks the same from both sides.</summary>
    public bool isSymmetrical { get; init; }

    public bool rotateWhileInMotion => rotationSpeed != 0f;

    /// <summary>Looks for victims along its whole way, or it would fly past them.</summary>
    public bool checksForEnemyCollisionEveryFrame => flightID == ProjectileFlightID.FliesStraight;

    #endregion
    #region What it does to whom it meets

    public bool isElementalStaffProjectile { get; init; }
    public bool ignoreCollisionWithParentCreature { get; init; }
    public bool destroyOnBlockCollision { get; init; } = true;
    public bool destroyOnCreatureCollision { get; init; } = true;
    public bool dealDamageOnCreatureCollision { get; init; } = true;
    public bool destroyOnShieldCollision { get; init; } = true;

    /// <summary>What falls to the floor before a shield. Null for what leaves nothing.</summary>
    public GibID onHitShield_gibToSpawn { get; init; }
    public bool ignoreParentShieldForAMoment { get; init; } = true;

    /// <summary>Flies through everybody and hurts each only once.</summary>
    public bool tracksHitCreatureNetIDs { get; init; }

    public ProjectilePinwheelInteraction pinwheelInteraction { get; init; } = ProjectilePinwheelInteraction.ProjectileGetsDestroyed;

    /// <summary>Loose things fly away from where it ends.</summary>
    public bool makeGibsFlyOnDestroy { get; init; }

    /// <summary>Of glass, which fly apart where it ends.</summary>
    public byte totalGibsToSpawnOnDestroy { get; init; }

    #endregion
    #region Looks and sounds

    public string? onLaunchParticles { get; init; }

    /// <summary>What flies off wherever it bounces or strikes.</summary>
    public string bounceParticles { get; init; } = "meleeWeaponHitBlockParticles";

    public int numberOfBounceParticlesToEmit { get; init; } = 6;
    public int onHitBlock_numberOfTimesToEmitBounceParticles { get; init; } = 1;
    public bool emitFinaleParticlesOnBlockHit { get; init; } = true;
    public bool emitFinaleParticlesOnShieldHit { get; init; } = true;
    public int onDealDamage_yellowHitSparksCount { get; init; } = 12;

    /// <summary>What stays on the wall where it ends.</summary>
    public DecalGroup? onHitBlock_decalGroup => projectileID switch
    {
        ProjectileID.StunBomb => db.decalGroup_stunBombSplats,
        _ when onHitShield_gibToSpawn != GibID.Null => db.decalGroup_arrowBlades,
        _ when elementID is ElementID.Fire or ElementID.Lightning && !ActsLikeGrenade => db.decalGroup_scorchMarks,
        _ => null,
    };

    public bool onHitBlock_decalGroup_matchRotationAndScale => onHitBlock_decalGroup == db.decalGroup_arrowBlades;

    /// <summary>What drips from there.</summary>
    public DecalGroup? onHitBlock_puddleDecalGroup =>
        elementID == ElementID.Poison && onHitShield_gibToSpawn == GibID.Null ? db.decalGroup_poisonPuddles : null;

    /// <summary>A moment, on the blade of a pinwheel.</summary>
    public string? onHitPinwheel_explosionProfile =>
        pinwheelInteraction == ProjectilePinwheelInteraction.ProjectileGoesThrough ? null : "pinwheelMeetsShot";

    public SoundEffectProfile? onSpawnSoundProfile { get; init; }
    public SoundEffectProfile? onBounceSoundProfile { get; init; }
    public SoundEffectProfile? onDealDamage_sound { get; init; }

    /// <summary>A ribbon behind it; most magic leaves sparks instead.</summary>
    public float trailWidth { get; init; }

    /// <summary>How far it shines, in units; 0 for not at all.</summary>
    public float glowRadius { get; init; } = 0.7f;

    public bool flickers { get; init; }

    /// <summary>Seconds in which it grows to its size.</summary>
    public float growingDuration { get; init; }

    #endregion

    public bool IsBoomerang => projectileID is ProjectileID.Boomerang or ProjectileID.Boomerang_Poison;
    public bool ActsLikeGrenade =>
        projectileID is ProjectileID.Grenade or ProjectileID.Grenade_Lightning or ProjectileID.Grenade_Poison or ProjectileID.Canister;
    public bool Bounces => flightID == ProjectileFlightID.Bounces;
    public bool FliesStraight => flightID == ProjectileFlightID.FliesStraight;
    public bool CurvesThroughAir => flightID == ProjectileFlightID.CurvesThroughAir;

    // The name of its recipe, put together once.
    internal string? TrailParticles { get; } = elementID == ElementID.Physical ? null : $"trail_{elementID.ToString().ToLowerInvariant()}";
}

/// <summary>How large something flies.</summary>
/// <param name="scale">Of the usual size.</param>
public sealed record ProjectileSize(ProjectileSizeID id, float scale) : IShared
{
    public static readonly ProjectileSize[] All =
    [
        new(ProjectileSizeID.Tiny,    scale: 0.5f),
        new(ProjectileSizeID.Small,   scale: 0.75f),
        new(ProjectileSizeID.Regular, scale: 1f),
        new(ProjectileSizeID.Large,   scale: 1.5f),
        new(ProjectileSizeID.Huge,    scale: 2.2f),
    ];

    private static readonly OrderedMap<ProjectileSizeID, ProjectileSize> byID = All.ToOrderedMap(static size => size.id);

    public static ProjectileSize Regular => byID[ProjectileSizeID.Regular];

    /// <summary>Whatever has no size of its own is of the usual one.</summary>
    public static ProjectileSize Get(ProjectileSizeID id) => byID.GetValueOrDefault(id) ?? Regular;
}

public enum ProjectileFlightID : byte
{
    Null = 0,
    Bounces = 1,
    FliesStraight = 2,
    CurvesThroughAir = 3,
}
