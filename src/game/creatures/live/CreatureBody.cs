namespace Cindervale;

/// <summary>
/// What is seen and pushed of a creature. This part holds what the others share; the order of one frame stands in <c>CreatureBody.Frame.cs</c>. Its
/// object stands on the floor, under the middle of the creature. Players, the AI and other machines only write its requests, the next frame answers
/// them.
/// </summary>
public sealed partial class CreatureBody : InteractableObject
{
    public const float BaseMovementSpeed = 4.12f; // units per second
    public const float BaseJumpForce = 9.4f; // units per second: 2.25 units high
    public const float BellyOffset = 1f;

    public CreatureBodyProfile profile = null!;
    [Own] public Creature creature = null!;

    public Engine.Body thisRigidbody = null!;

    /// <summary>The first one is the main one.</summary>
    public CreatureCollider[] creatureColliders = [];

    /// <summary>Only areas, for particles.</summary>
    public CircleCollider[] fakeCirclesForGlobalParticles = [];

    #region Places on the body

    // In front of it or behind it, whichever way it looks.
    public SceneObject exclamationPoint = null!;
    public SceneObject nameLabelPoint = null!;
    public SceneObject centerPoint = null!;
    public SceneObject eyePoint = null!;
    public SceneObject zeroPoint = null!;
    public SceneObject groundedCheckPoint = null!;
    public SceneObject wallCheckPoint = null!;
    public SceneObject floorCheckPoint = null!;
    public SceneObject backWallClearancePoint = null!;
    public SceneObject soulGroupPoint = null!;
    public SceneObject drinkingPotionMouthPoint = null!;
    public SceneObject temporaryItemPoint = null!;
    public SceneObject shieldPointFront = null!;
    public SceneObject shieldPointBack = null!;

    // Where the hand holds a weapon, and between which places it moves it.
    public SceneObject? customWeaponPoint;
    public SceneObject projectileSpawnPoint = null!;
    public SceneObject bowSpawnPoint = null!;
    public SceneObject fireballSpawnPoint = null!;
    public SceneObject axeUpPoint = null!;
    public SceneObject axeDownPoint = null!;
    public SceneObject flailPoint = null!;
    public SceneObject scythe_idlePoint = null!;
    public SceneObject scythe_upPoint = null!;
    public SceneObject scythe_downPoint = null!;
    public SceneObject staff_idlePoint = null!;
    public SceneObject staff_upPoint = null!;
    public SceneObject staff_downPoint = null!;

    /// <summary>Only elites have one.</summary>
    [Own] public SceneObject? eliteHealthbarTargetPoint;

    [Own] public EliteHealthbar? eliteHealthbar;

    #endregion
    #region Parts that move it

    public Puppet? puppet;
    public BodyMotion motion = null!;
    public Sprite? headRenderer;
    public Flipper flipper = null!;
    public Spinner spinner = null!;
    public Shaker shaker = null!;
    public CreatureBodyHopper hopper = null!;
    public Squisher squisher = null!;
    public Waddler? waddler;
    public NeckRotator? neckRotator;
    public Updater? landingLerperUpdater;
    public LocalPositionLerper? bodyLandingLerper;
    public LocalPositionLerper? neckLandingLerper;
    public SpriteHitFlasher spriteHitFlasher = null!;
    public Throat? throat;
    public Kitten? kitten;
    public VoiceBox? voiceBox;
    public CreatureTell? tell;

    public HeroRim? rim;
    public BloatModule? bloatModule;
    public ZavivuArm? zavivuArm;

    /// <summary>Null for all but the small flyers of a room.</summary>
    public FlyerBrood? brood;
    [Own] public CreatureReviveTrigger? reviveTrigger;

    #endregion
    #region What is asked of it

    public bool IsBoss => profile.bossID != BossID.Null;

    [Own] public CreatureRequests requests;

    // These hold until somebody says otherwise.
    [Own] public Direction pendingMovementDirection;
    [Own] public bool network_attackIsHeld;

    /// <summary>One more stroke as soon as this one is done.</summary>
    [Own] public bool attackAgain;

    #endregion

    /// <summary>Its pictures; it is only wholly seen if all of them are.</summary>
    public List<Sprite> visiblitySpriteRenderers = [];

    [Own] public int online_frameNumber_messageSentToThrowKey;
    [Own] public int online_frameNumber_messageReceivedToThrowKey;

    /// <summary>Until the server has said where a thrown key lands, the hand is not free, and who presses again means the same throw.</summary>
    public bool WaitsForKeyToFly =>
        creature.instantiatedTemporaryItem.Exists() && online_frameNumber_messageSentToThrowKey > online_frameNumber_messageReceivedToThrowKey;

    // Whoever leapt behind a foe turns to it once he stands clear of the walls.
    [Own] public bool katana_teleportedThisFrame;
    [Own] public float katana_facePositionX;

    public CreatureBodyID id => profile.id;
    public BloodType bloodType => profile.bloodType;
    public MovementSpeedRank movementSpeedRank => profile.movementSpeedRank;
    public bool IsSmall => profile.isSmall;
    public bool IsKitten => id == CreatureBodyID.Kitten;
    public bool IsBloat => id == CreatureBodyID.Bloat;
    public bool IsZavivu => zavivuArm.Exists();

    public CreatureStruct CreatureStruct => creature.creatureStruct;
    public NetID CreatureNetID => CreatureStruct.netID;
    public bool BelongsToAPlayer => creature.BelongsToAPlayer;
    public float CurrentRoomTiltedAngle => game.dungeonRoom.CurrentAngle;
    public bool IsDoingBloatSequence => bloatModule.Exists() && creature.StateStackContains(CreatureStateID.DoingBloatSequence);
    public bool CanAttackAgainForAttackIsHeld => hopper.timer.IsDone && hopper.timer_holdToAttackCooldown.IsDone;

    public CreatureCollider[] CreatureColliders => creatureColliders;
    public CreatureCollider MainCreatureCollider => creatureColliders[0];
    public Box ColliderBounds => MainCreatureCollider.thisCollider.Bounds;
}
