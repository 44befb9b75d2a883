namespace Cindervale;

/// <summary>
/// A loose piece in the room: a part of a body, a coin, a heart, a key. Its record is saved with the room and outlives it. It is lent by a
/// <see cref="GibContainer"/>, given a record, started, thrown, and returned when somebody has collected it or the room is left.
/// </summary>
public abstract partial class Gib : InteractableObject
{
    private const float NoContactAtFirst = 0.00001f; // seconds
    private const float LoudSpeed = 4f; // units per second
    private const float SoftestLanding = 0.15f;

    public GibProfile profile = null!;
    public GibContainer container = null!;

    /// <summary>Null for what floats.</summary>
    public Engine.Body? thisRigidbody;

    public Collider thisCollider = null!;

    /// <summary>Sits on an object of its own, so that it can turn, grow and shrink without moving the shape that lies on the floor.</summary>
    public Sprite spriteRenderer = null!;

    public readonly Timer collisionTimer = new();

    private GibPositionFixer? positionFixer;
    private GibFade? fade;

    /// <summary>Null while it waits to be used again.</summary>
    public GibStruct? gibStruct;

    public bool isInPool = true;

    public GibID id => profile.id;

    /// <summary>Where effects come from.</summary>
    public Vector2 CenterPoint => thisCollider.Bounds.Centre;

    #region What kinds differ in

    /// <summary>It is worth nothing, and makes room when too much lies around.</summary>
    protected virtual bool MayFade => false;

    /// <summary>The piece lies behind the creatures when it has come to rest.</summary>
    public virtual bool SortingLayerCanChange => false;

    public virtual bool CanRotate => false;
    public virtual bool CanFlipSideToSide => false;

    /// <summary>It flies on with what it was a part of.</summary>
    public virtual bool VelocityInheritsFromParent => false;

    public virtual float VelocityXMultiplier => FloatConsts.Gib_DefaultVelocityXMultiplier;
    public virtual float VelocityYMultiplier => FloatConsts.Gib_DefaultVelocityYMultiplier;

    /// <summary>Adds what falls, bumps and is seen.</summary>
    protected abstract void Assemble();

    protected virtual void _OnGibStart() { }
    protected virtual void _OnGibResume() { }

    /// <summary>As if it had never been used.</summary>
    protected virtual void OnReturnToGibContainer() { }

    /// <summary>The record is new, and the piece takes over what only its kind knows.</summary>
    public virtual void OnValuesAreBeingAppliedFromGibStruct(GibStruct record) { }

    #endregion

    internal void Build(GibProfile newProfile, GibContainer newContainer, SceneObject parent)
    {
        (profile, container) = (newProfile, newContainer);
        var thing = new SceneObject(newProfile.id.ToString(), parent, active: false) { Layer = newProfile.layer };
        thing.Add(this);
        spriteRenderer = new SceneObject("look", thing).Add(new Sprite { SortingLayer = SortingLayers.GibsFront });
        ShowPicture(newProfile.Picture, newProfile.size, newProfile.isMirrored);
        Assemble();
        if (MayFade)
            fade = spriteRenderer.Object.Add(new GibFade { gib = this });
        if (thisRigidbody != null) // what floats may pass through rock
            positionFixer = thing.Add(new GibPositionFixer { gib = this });
        foreach (var recipe in (ReadOnlySpan<string?>)[newProfile.idleParticles, newProfile.pulseParticleSystem, newProfile.onCollectedParticles,
            newProfile.onCollectedCircleParticle])
        {
            if (recipe != null)
                _ = game.particles[recipe]; // made now, and not when something glints for the first time
        }
    }

    /// <summary>A piece of a body looks like whoever lost it; others keep the picture of their kind.</summary>
    public virtual void ShowPicture(Picture picture, float size, bool isMirrored = false)
    {
        spriteRenderer.Picture = picture;
        spriteRenderer.FlipX = isMirrored;
        spriteRenderer.Object.LocalScale = new Vector2(size);
    }

    /// <summary>Gives it a record of where it is. The record still has to be filed in the run.</summary>
    /// <param name="parentCreatureBodyCenterPoint">The middle of the body from which it burst: surely not inside a wall.</param>
    public GibStruct CreateNewGibStruct(Vector2? parentCreatureBodyCenterPoint = null)
    {
        var record = GibStruct.New(id);
        gibStruct = record;
        record.gib = this;
        record.UpdateWithBehaviourValues();
        if (parentCreatureBodyCenterPoint is { } centre)
            (record.positionFixer_usesParentCreatureBodyData, record.positionFixer_parentCreatureBodyCenterPointWorldPosition) = (true, centre);
        return record;
    }

    /// <summary>A new piece appears.</summary>
    public void OnGibStart()
    {
        collisionTimer.SetNewDuration(NoContactAtFirst);
        Enabled = true;
        if (gibStruct is { isImportant: true } key && !device.isOnline)
            game.importantGibPoller.OnGibSpawned(key);
        Object.Active = true;
        positionFixer?.InitFixer(BurstFrom);
        _OnGibStart();
    }

    /// <summary>A piece lies there again when its room is entered.</summary>
    public void OnGibResume()
    {
        if (gibStruct is { isImportant: true } key && !device.isOnline)
            game.importantGibPoller.OnGibSpawned(key);
        Object.Active = true;
        positionFixer?.InitFixer(BurstFrom);
        _OnGibResume();
        gibStruct?.ApplyRigidbodyValuesToGib(this);
    }

    /// <summary>The last hops of a coin are hardly heard.</summary>
    protected void BeHeardLanding()
    {
        if (game.CanPlayMinorSoundEffects)
            profile.onHitBlockSoundProfile?.PlaySofter(Math.Clamp(thisRigidbody!.Velocity.Length() / LoudSpeed, SoftestLanding, 1f));
    }

    private Vector2? BurstFrom =>
        gibStruct is { positionFixer_usesParentCreatureBodyData: true } record ? record.positionFixer_parentCreatureBodyCenterPointWorldPosition : null;

    /// <summary>Spreads the order numbers of records over those that sprites can have.</summary>
    public void SetSpriteRendererOrders(NetID netID)
    {
        const int Highest = 32766;

        int order = netID.ushortValue;
        while (order > Highest)
            order -= Highest;
        spriteRenderer.SortingOrder = order;
    }

    #region Back to where it waits

    /// <summary>Its record stays.</summary>
    public void ReturnGibToContainer()
    {
        if (isInPool)
            return;
        isInPool = true;
        if (gibStruct?.gib == this)
            gibStruct.gib = null;
        gibStruct = null;
        fade?.Stop();
        OnReturnToGibContainer();
        thisCollider.ForgetPairs();
        container.Keep(this);
    }

    /// <summary>It is gone for good.</summary>
    public void RemoveFromNetIDDatabaseAndReturnToPool()
    {
        if (gibStruct is { parentNetIDDatabase: { } database } record)
            database.RemoveGibStruct(record.netID);
        ReturnToPoolDueToBeingPickedUp();
    }

    /// <summary>Somebody carries it now: the record says who.</summary>
    public void ReturnToPoolDueToBeingPickedUp()
    {
        game.dungeonRoom.RemoveGibFromInstantiatedGibs(this);
        ReturnGibToContainer();
    }

    internal void OnRemovedFromPool()
    {
        isInPool = false;
        if (thisRigidbody == null)
            return;
        thisRigidbody.Velocity = Vector2.Zero;
        thisRigidbody.Spin = 0f;
    }

    #endregion
}
