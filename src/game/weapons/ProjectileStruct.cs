namespace Cindervale;

/// <summary>One projectile in flight. Position, velocity and timer are those of its launch until they are refreshed before a save.</summary>
public partial class ProjectileStruct : NetworkedCinderClass
{
    public ProjectileID id;
    public Vector2 position;
    public Vector2 velocity;

    /// <summary>What is left of its life; null if it has no end.</summary>
    public TimerData? destroyTimerData;

    public NetID parentDungeonRoomNetID;

    /// <summary>Zero if a trap launched it.</summary>
    public NetID parentCreatureNetID;

    /// <summary>Zero if a creature launched it.</summary>
    public NetID parentTrapNetID;

    /// <summary>The stream of whoever launched it.</summary>
    [NotSaved] public SeedFactory? seedFactory;

    public bool facingWest;
    public float zRotation; // degrees

    /// <summary>While this runs the projectile cannot hit whoever launched it.</summary>
    public readonly Timer ownerTimer = new();

    public DamageBlob damageBlob = DamageBlob.empty;
    public ProjectileSizeID sizeID = ProjectileSizeID.Regular;

    public NetID boomerang_targetCreatureNetID;

    /// <summary>Where the present leg of its way began.</summary>
    public Vector2 boomerang_spawnPosition;

    public float boomerang_timeElapsed; // seconds on this leg
    public BoomerangProjectileState boomerang_projectileState;

    /// <summary>The weapon that threw a boomerang and waits for it.</summary>
    public NetID parentWeaponNetID;

    public float boomerang_aboutFacePositionX;
    public ProjectileShieldStruct? projectileShieldStruct;
    public ProjectileSpeed speed;
    public bool isBouncy;

    /// <summary>Null if it hits everybody.</summary>
    public FactionID onlyHitCertainFactionID;

    public ProjectileStruct() { }

    public bool IsBoomerang => id is ProjectileID.Boomerang or ProjectileID.Boomerang_Poison;
    public bool IsReturningToOwner => boomerang_projectileState == BoomerangProjectileState.ReturningToOwner;

    /// <summary>Whether both records speak of the same projectile.</summary>
    public bool IsRoughlySameAs(ProjectileStruct other) => netID == other.netID && id == other.id;

    public void NullifyBoomerangStuff()
    {
        boomerang_targetCreatureNetID = NetID.zero;
        boomerang_timeElapsed = 0f;
        boomerang_projectileState = BoomerangProjectileState.Null;
        boomerang_aboutFacePositionX = 0f;
        boomerang_spawnPosition = default;
    }
}
