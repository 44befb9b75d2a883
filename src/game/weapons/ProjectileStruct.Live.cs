namespace Cindervale;

// What the live projectile asks of its record, and the other way round.
public partial class ProjectileStruct
{
    private const float FarAhead = 100f; // units

    private static readonly FreeList<ProjectileStruct> idle = new();

    /// <summary>Null until it is built, and again as soon as it vanishes.</summary>
    [NotSaved] public Projectile? projectile;

    private bool? belongsToAPlayer;

    public bool BelongsToAPlayer => belongsToAPlayer ??=
        parentCreatureNetID.HasValue && parentNetIDDatabase?.GetCreatureStruct(parentCreatureNetID) is { BelongsToAPlayer: true };

    public bool CanHitCreatureBasedOnFaction(Creature creature) =>
        !(IsBoomerang && creature.IsKitten) && (onlyHitCertainFactionID == FactionID.Null || creature.creatureStruct.factionID == onlyHitCertainFactionID);

    /// <summary>Heroes never hurt each other.</summary>
    public bool CanHitCreatureBasedOnCoop(Creature creature) =>
        !parentCreatureNetID.HasValue || !creature.BelongsToAPlayer || !BelongsToAPlayer || creature.NetID == parentCreatureNetID;

    public static Vector2 GetWorldSpawnPosition(Weapon? weapon, Trap? trap)
    {
        if (weapon?.creature is { } creature)
            return creature.ProjectileSpawnPosition;
        if (trap?.projectileSpawnPoint is { } point)
            return point.Position;
        Log.Error("ERROR: ProjectileStruct.GetWorldSpawnPosition - both weapon and trap are null");
        return Vector2.Zero;
    }

    /// <summary>Where it is by now, before the run is saved or sent.</summary>
    public void UpdateWithBehaviourValues()
    {
        if (projectile is not { } live || !live.Exists())
            return;
        position = live.Object.Position;
        velocity = live.Velocity;
        zRotation = live.Object.LocalAngle;
        destroyTimerData = live.destroyTimer.IsRunning ? live.destroyTimer.TimerData : null;
    }

    /// <summary>Right after it was built from this record.</summary>
    public void ApplyValuesToProjectile(Projectile live)
    {
        live.Object.Position = position;
        live.Object.LocalAngle = zRotation;
        live.Velocity = velocity;
        live.destroyTimer.ImportTimerData(destroyTimerData);
        live.ApplySize(facingWest && live.parentTrap is not { IsOnCeiling: true });
        live.circleCollider.Enabled = live.ColliderShouldBeEnabled;
        if (IsBoomerang)
        {
            var target = parentNetIDDatabase?.GetCreatureStruct(boomerang_targetCreatureNetID)?.creature?.body?.centerPoint;
            float ahead = position.X > boomerang_spawnPosition.X ? FarAhead : -FarAhead;
            BoomerangTrack.CreateBoomerangTrack(boomerang_spawnPosition, target, boomerang_spawnPosition + new Vector2(ahead, 0f), live);
        }

        live.SetBounciness(isBouncy);
    }

    #region Used again

    /// <summary>A record like a new one. Shots come and go all the time, so theirs are used again.</summary>
    internal static ProjectileStruct Take() => idle.Take() ?? new ProjectileStruct();

    /// <summary>Its flight is over. Nobody may use the record after this.</summary>
    public void Destroy()
    {
        if (projectile is { } live)
            live.ProjectileStruct = null;
        parentNetIDDatabase?.RemoveProjectileStruct(netID);
        Forget();
        idle.Return(this);
    }

    private void Forget()
    {
        ResetNetIDToZero();
        parentNetIDDatabase = null;
        projectile = null;
        belongsToAPlayer = null;
        id = ProjectileID.Null;
        position = velocity = default;
        destroyTimerData = null;
        parentDungeonRoomNetID = parentCreatureNetID = parentTrapNetID = parentWeaponNetID = default;
        seedFactory = null;
        facingWest = isBouncy = false;
        zRotation = 0f;
        ownerTimer.Reset();
        damageBlob = DamageBlob.empty;
        sizeID = ProjectileSizeID.Regular;
        speed = ProjectileSpeed.Default;
        onlyHitCertainFactionID = FactionID.Null;
        projectileShieldStruct = null;
        NullifyBoomerangStuff();
    }

    #endregion
}
