namespace Cindervale;

/// <summary>
/// Something that flies through the room and hurts whom it meets. Each has a record, which is what is saved; the live one waits in the pool of its kind
/// between two flights. This part holds what the others share: <c>Making</c> and <c>Launching</c> begin a flight, <c>Flight</c> is its step,
/// <c>Collisions</c> is what a contact does, <c>Ending</c> brings it back to its pool.
/// </summary>
public partial class Projectile : CinderBehaviour
{
    public const float TinyExplosionRadius = 1f; // units
    public const float GrenadeExplosionRadius = 1.25f;

    #region Its parts

    public ProjectileProfile profile = null!;

    /// <summary>Only of what bounces; everything else moves itself.</summary>
    public Engine.Body? thisRigidbody;

    public CircleCollider circleCollider = null!;

    /// <summary>Scaled to its size, and mirrored when it flies west. All that is seen of it hangs here.</summary>
    public SceneObject transformToScaleForSize = null!;

    /// <summary>A point ahead of it: what flies straight flies there.</summary>
    public SceneObject? carrot;

    public Sprite look = null!;
    public Sprite glow = null!;

    /// <summary>Behind its glow.</summary>
    public Sprite night = null!;

    /// <summary>Softly lights the wall behind it.</summary>
    public Sprite roomLight = null!;

    public Trail? trail, trailCore;
    public ParticleSystem? trailParticles;
    public ProjectileParentCollisionEnabler parentCollisionEnabler = null!;

    #endregion
    #region This flight

    /// <summary>Its owner's; the dark one for traps; null for what belongs to nobody.</summary>
    [Own] public Faction? faction;

    /// <summary>How long it still flies, and then how long its last sparks stay in the air.</summary>
    public readonly Timer destroyTimer = new();

    [Own] public bool isBeingDestroyed;
    [Own] public ProjectileSize size = null!;
    [Own] public Creature? parentCreature;
    [Own] public Trap? parentTrap;
    [Own] public Vector2 spawnPosition;
    [Own] public Creature? targetCreature;

    /// <summary>Until it reaches what it was lobbed at.</summary>
    public readonly Timer timer = new();

    public readonly Timer pinwheelCooldownTimer = new();

    /// <summary>(0, 0) if there is none yet.</summary>
    [Own] public Vector2 positionPreviousFrame;

    [Own] public readonly List<NetID> hitCreatureNetIDs = [];
    [Own] public float stunBomb_targetYPosition;
    [Own] public InventoryItemID parentWeaponItemID;

    private ProjectileStruct? _projectileStruct;
    private DamageBlob _damageBlobBackup; // still strikes after the record is gone
    private float timeLaunched;
    private int frameLastUpdated = -1;
    private Vector2 velocity;

    #endregion

    public ProjectileID projectileID => profile.projectileID;

    /// <summary>Null as soon as it begins to vanish.</summary>
    public ProjectileStruct? ProjectileStruct
    {
        get => _projectileStruct;
        set
        {
            _projectileStruct = value;
            if (value != null)
                _damageBlobBackup = value.damageBlob;
        }
    }

    public ref readonly DamageBlob DamageBlob => ref _damageBlobBackup;
    public Creature? Owner => parentCreature.Exists() ? parentCreature : null;
    public bool BelongsToAHumanPlayer => Owner is { player: { } player } && player.Exists();
    public bool FactionIsLight => faction is { IsLight: true };
    public bool Bounces => profile.Bounces;
    public bool CurvesThroughAir => profile.CurvesThroughAir;
    public bool ColliderShouldBeEnabled => !IsBoomerang;
    public bool CreaturesCanReceiveDamage => game.dungeonRoomTransitioner.CreaturesCanReceiveDamage;
    public bool ActsLikeBoomerangOrIsElementalStaffProjectile => IsBoomerang || profile.isElementalStaffProjectile;

    #region What grenades and boomerangs answer

    public virtual bool ActsLikeGrenade => false;
    public virtual bool IsBoomerang => false;

    /// <summary>It is back at the hand that threw it.</summary>
    public virtual bool IsCloseEnoughToBeAbsorbedByOwner => false;

    protected virtual void _ReturnToPool() { }

    /// <summary>Up to where it strikes in this step.</summary>
    protected virtual Vector2 PositionForSweep => Object.Position;

    /// <summary>For what does not fly by its own speed.</summary>
    protected virtual void StepTrack() { }

    /// <summary>Nobody stood in its way in this step.</summary>
    protected virtual void OnMetNobody(Vector2 from, Vector2 to) { }

    protected virtual void MakeBoomerangAboutFaceOrKeepGoingForMultishot(Vector2 point) { }

    /// <summary>Only boomerangs do; false also if it was on its way back already.</summary>
    public virtual bool MakeBoomerangAboutFace() => false;

    #endregion

    public bool BelongsToParentCreatureNetID(NetID netID) => ProjectileStruct is { } record && record.parentCreatureNetID == netID;

    /// <summary>Units a second.</summary>
    public Vector2 Velocity
    {
        get => thisRigidbody?.Velocity ?? velocity;
        set
        {
            velocity = value;
            if (thisRigidbody != null)
                thisRigidbody.Velocity = value;
        }
    }

    /// <summary>Degrees a second; only of what bounces.</summary>
    public float Spin
    {
        set
        {
            if (thisRigidbody != null)
                thisRigidbody.Spin = value;
        }
    }

    /// <summary>Grenades go off at once; nothing else cares.</summary>
    public void Explode()
    {
        if (ActsLikeGrenade && !isBeingDestroyed)
            destroyTimer.SetNewDuration(0.01f);
    }

    public static float GetRadius(CircleCollider collider) => collider.Radius * MathF.Abs(collider.Object.WorldScale.X);

    /// <summary>Of length 1; (0, 0) between two points that are the same.</summary>
    public static Vector2 GetDirection(Vector2 from, Vector2 to)
    {
        var way = to - from;
        float length = way.Length();
        return length <= 1e-5f ? Vector2.Zero : way / length;
    }
}

/// <summary>Goes off after a while, or when another shot strikes it.</summary>
public sealed class Projectile_Grenade : Projectile
{
    public override bool ActsLikeGrenade => true;
}
