namespace Cindervale;

/// <summary>
/// Everything about one creature that outlives its body in the scene: a hero, an enemy, a kitten, a merchant. This part holds what is saved, in
/// <c>CreatureStruct.Record.cs</c> stands how; each rule that changes it has a part of its own.
/// </summary>
public partial class CreatureStruct : NetworkedCinderClass
{
    public const int MaximumSkills = 30;

    // Who it is.
    public CreatureTemplateID creatureTemplateID;
    public CreatureBodyID creatureBodyID;
    public CharacterClassID characterClassID;
    public FactionID factionID;

    /// <summary>Only players' creatures have a name of their own.</summary>
    public string name = "";

    public ushort level = 1;
    public bool isElite;
    public bool isBoss;
    public CreatureSpawnType spawnType;

    /// <summary>Pairs an elite with its chest while a room is made; 0 for none.</summary>
    [NotSaved] public byte eliteID;

    /// <summary>0 for none.</summary>
    public byte backerKittenNumber;

    public KittenStyle kittenStyle;

    // Where it is.
    public Vector2 SpawnVector { get; set; } // in cells
    public Vector2 CurrentBodyWorldPosition { get; set; }
    public Vector2 velocity;
    public bool facingWest;
    public Direction movementDirection;

    /// <summary>Only bodies that tumble use these two; in degrees.</summary>
    public float rigidbodyRotation;

    /// <inheritdoc cref="rigidbodyRotation"/>
    public float rigidbodyAngularVelocity;

    /// <summary>Names the live creature in the scene for others.</summary>
    public TagID tagID;

    // To whom it belongs.
    public NetID parentDungeonRoomNetID;

    /// <summary>Zero if it belongs to no player.</summary>
    public NetID parentPlayerNetID;

    /// <summary>The chest that opens when this elite dies.</summary>
    public NetID eliteChestNetID;

    /// <summary>A key or the like that it carries.</summary>
    public NetID holdingImportantGibNetID;

    /// <summary>How runs of old versions remembered a carried key; the reader of the run turns it into <see cref="holdingImportantGibNetID"/>.</summary>
    [NotSaved] public TemporaryItemID currentTemporaryItemID_DEPRECATED;

    /// <summary>Online only.</summary>
    [NotSaved] public readonly NetID[] aimTargetNetIDs = new NetID[2];

    /// <summary>Only known to the server, where nobody has a live <see cref="Shield"/> to ask.</summary>
    [NotSaved] public bool holdsUpShield;

    // How it fares. The largest number is a fresh creature: the first look at its maximum corrects it.
    public uint CurrentHealth
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (device is { isOnline: true } && BelongsToAHumanPlayer)
                HealthFromServer_IncreaseTimerToNow(); // what the server said before counts less than what happened here
        }
    } = uint.MaxValue;

    public uint Gold { get; set; }

    /// <summary>Towards the next level.</summary>
    public uint Souls { get; set; }

    public byte soulGroups;
    public uint keys;
    public uint kittensRescued;
    public ushort deaths;
    public byte treasuresDroppedFromFullPockets;
    public readonly Timer healthRegenCooldownTimer = new();
    public readonly Timer pinwheelDamageCooldownTimer = new();
    public readonly Timer elementalSpinnerTrapCooldownTimer = new();
    public BloatState bloatState;
    public readonly Timer bloatTimer = new();
    public readonly OrderedMap<DebuffID, Debuff> debuffs = new();
    public readonly OrderedMap<SkillID, Skill> skills = new();

    // What it does.
    public CreatureAIState creatureAIState;
    public CreatureAIOverride aiOverride;
    public bool isGuardingKitten;
    public ConversationID conversationID;
    public BlessingID blessingIDToGrant;
    public ThroatMode throatMode;

    // What it has.
    public InventoryStruct inventoryStruct = new();
    public readonly List<GibID> gibIDsToSpawnOnDeath = [];
    public HealthPotionTicker healthPotionTicker = new();
    public readonly List<Reward> rewards = [];

    /// <summary>Choices from level-ups that the player has not made yet.</summary>
    public readonly List<RewardSet> pendingRewardSets = [];

    /// <summary>The creature's own stream, from which its rewards are rolled; only players' creatures have one.</summary>
    public SeedFactory? seedFactory_rewards;

    /// <summary>Null until there is something to note.</summary>
    public Journal? journal;

    // What is forgotten when the program ends.
    [NotSaved] public LastHitInfo localLastHitInfo;

    /// <summary>Who has already had a chance to slay this creature at one blow.</summary>
    [NotSaved] public readonly HashSet<NetID> hashSet_creatureNetIDDeathstrikes = [];

    /// <summary>Below 0 for none.</summary>
    [NotSaved] public float movementSpeedOverride = -1f;

    [NotSaved] public KittenFurColorID forceKittenFurColorID;
    [NotSaved] public bool eliteIsNearby;

    // What the server last said about the health; a maximum of 0 means that it said nothing.
    public const float TIME_RECEIVED_NULL = -1f;
    [NotSaved] public uint currentHealth_fromServer;
    [NotSaved] public uint maxHealth_fromServer;
    [NotSaved] public float healthFromServer_timeReceived = TIME_RECEIVED_NULL;

    public CreatureStruct() { }

    public bool IsAlive => CurrentHealth != 0;
    public bool BelongsToAPlayer => parentPlayerNetID.HasValue;
    public bool IsKitten => creatureBodyID == CreatureBodyID.Kitten;
    public bool IsMerchant => creatureBodyID == CreatureBodyID.Merchant;

    /// <summary>A body that tumbles through the air.</summary>
    public bool IsZavivu => creatureBodyID is CreatureBodyID.Zavivu or CreatureBodyID.GoldenZavivu;

    /// <summary>Whether both records speak of the same creature.</summary>
    public bool IsRoughlySameAs(CreatureStruct other) => netID == other.netID && creatureBodyID == other.creatureBodyID;
}
