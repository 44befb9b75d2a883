namespace Cindervale;

/// <summary>
/// Hurts whoever is careless. This class does what all traps have in common, and all of what those do that look along a line before they shoot. It stands in
/// the middle of its cell; what can be seen of it hangs on the block on which it is mounted.
/// </summary>
public partial class Trap : DungeonRoomObject, IStrikable
{
    private const float HeightOfHangingSpikes = 0.6f; // of those on a floor

    private const float SlipOfFallen = 0.02f; // units, with each touch

    private const float delayAfterBeingBlockedByDarkCreature = 0.75f; // seconds

    public TrapProfile profile = null!;

    /// <summary>All that is mounted, and turns with the place where it is.</summary>
    public SceneObject containerToRotate = null!;

    public AlterantRebuilder alterantRebuilder = null!;
    public SceneObject? linecastPoint_start;
    public SceneObject? linecastPoint_end;
    public SceneObject? projectileSpawnPoint;

    /// <summary>What nobody can see does nothing.</summary>
    public Sprite visibilitySprite = null!;

    public SceneObject? spikes;

    /// <summary>Glows while it waits for somebody.</summary>
    public CreatureTell? tell;

    [Own] public TrapStruct? trapStruct;
    [Own] private TrapPositionID positionID;
    private readonly Timer linecastTimer = new();
    private readonly Timer blockedByDarkCreatureCooldownTimer = new();

    /// <summary>It hangs on a block to the east.</summary>
    public bool IsFacingWest => positionID == TrapPositionID.EastBlock;
    public bool IsOnCeiling => positionID == TrapPositionID.Ceiling;

    public virtual Element Element => profile.element;

    /// <summary>The angle of what turns.</summary>
    public virtual float CurrentZRotation => 0f;

    /// <summary>Shots break on the points of spikes as they do on rock.</summary>
    bool IStrikable.StopsShots => id == DungeonRoomObjectID.Trap_Spikes;

    public override void OnInstantiatedAfterReceivingStructValues()
    {
        trapStruct = (TrapStruct)objectStruct!;
        trapStruct.trap = this;
        SetRuntimeVars(trapStruct.positionID);
    }

    /// <summary>Mounts it.</summary>
    public virtual void SetRuntimeVars(TrapPositionID newPositionID)
    {
        positionID = newPositionID;
        var (angle, isMirrored) = positionID switch
        {
            TrapPositionID.Ceiling => (-90f, false),
            TrapPositionID.Floor => (90f, false),
            TrapPositionID.EastBlock => (0f, true), // light falls from above on both walls
            _ => (0f, false),
        };
        containerToRotate.LocalPosition = -positionID.IntoTheRoom();
        containerToRotate.LocalAngle = angle;
        containerToRotate.LocalScale = new Vector2(isMirrored ? -1f : 1f, 1f);
        if (spikes != null && positionID != TrapPositionID.Floor)
            spikes.LocalScale = new Vector2(1f, HeightOfHangingSpikes);
    }

    public override void Frame()
    {
        if (Clock.Scale <= 0f)
            SetLastFramePositionsAsCurrentPosition();
        else if (profile.performsLinecasts)
            WatchLine();
        else
            OnTrapUpdate();
    }

    protected virtual void OnTrapUpdate() { }
    protected virtual void SetLastFramePositionsAsCurrentPosition() { }

    #region Those that watch a line

    private void WatchLine()
    {
        if (tell is { } glow && linecastTimer.IsDone)
        {
            if (!glow.IsShowing)
            {
                if (visibilitySprite.IsVisible)
                {
                    glow.StartTell(profile.tellProfile);
                    profile.tellSound?.PlaySoundEffect();
                }

                return;
            }
            if (!glow.IsFullyPrimedForTrap)
                return;
        }

        if (!linecastTimer.IsDone || !visibilitySprite.IsVisible || game.dungeonRoomTransitioner.IsLoadingOrRevealingRoom || FirstInLine is not { } creature)
            return;
        if (!creature.TriggersTraps)
            blockedByDarkCreatureCooldownTimer.SetNewDuration(delayAfterBeingBlockedByDarkCreature);
        if (!blockedByDarkCreatureCooldownTimer.IsDone || IsHeldOffByItemOf(creature))
            return;

        linecastTimer.SetNewDuration(profile.timeBetweenAttacks);
        profile.attackSound?.PlaySoundEffect();
        profile.shoot!(this, creature);
        tell?.FadeOut();
    }

    /// <summary>What he carries before him is between him and a trap in the wall that he faces.</summary>
    private bool IsHeldOffByItemOf(Creature creature) =>
        positionID is TrapPositionID.EastBlock or TrapPositionID.WestBlock
            && creature is { instantiatedTemporaryItem: { blocksHorizontalLineOfSightTraps: true } item, body: { } body }
            && item.Exists() && (IsFacingWest ? body.IsFacingEast : body.IsFacingWest);

    /// <summary>Who stands in the way of the next shot, behind his shield or not.</summary>
    private Creature? FirstInLine =>
        Physics.LineCast(
            linecastPoint_start!.Position, linecastPoint_end!.Position, Layer.Block_Bitmask | Layer.CreaturesAndShields).First is { Collider.Body: { } body } &&
        body.Object.Get<CreatureBody>() is { } creatureBody
            ? creatureBody.creature
            : null;

    #endregion

    /// <summary>Somebody touches its points.</summary>
    internal void ProcessCollision(in Contact contact)
    {
        if (game.dungeonRoomTransitioner.IsLoadingOrRevealingRoom || contact.PointCount == 0 || contact.Other.Creature is not { } creature)
            return;
        if (!creature.IsAlive && creature.body is { } fallen)
            fallen.Object.Position += positionID.IntoTheRoom() with { Y = 0f } * SlipOfFallen; // on a wall they would hold him where no friend can reach him
        var at = contact.Point0;
        if (creature.CanReceiveDamageFromTrap(this) && !creature.CanBlockDamageFromXPosition(at.X))
            Hurt(creature, NewDamageBlob(), at, at, FactionID.Neutral);
    }

    protected DamageBlob NewDamageBlob() => new(trapStruct!.AlterantTracker, InventoryItemID.Null, Element.id, DamageSource.Generic);

    /// <returns>Whether it counts.</returns>
    protected bool Hurt(Creature creature, in DamageBlob blob, Vector2 from, Vector2 wound, FactionID by)
    {
        var bloodType = creature.body!.bloodType; // afterwards, he may have none
        if (!creature.creatureStruct.ReceiveDamage(null, from, blob, this, new LastHitInfo(InventoryItemID.Null, blob.elementID, by)))
            return false;
        game.SplashBloodAndCreateDecal(wound, bloodType);
        return true;
    }
}

/// <summary>Tells its trap of every touch.</summary>
public sealed class TrapCollider : CinderBehaviour
{
    public Trap parentTrap = null!;

    public override void OnTouchBegan(in Contact contact) => parentTrap.ProcessCollision(contact);
    public override void OnTouchLasts(in Contact contact) => parentTrap.ProcessCollision(contact);
}
