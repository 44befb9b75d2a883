namespace Cindervale;

/// <summary>
/// One run, from its seed to its last room: what a saved game holds. This part holds what is saved, <c>GameStruct.Record.cs</c> how; what can be
/// done with a run stands in parts of its own.
/// </summary>
/// <remarks>
/// A run is always played on a record that was read from bytes. A new field therefore needs a tag, or it is lost between set-up and play.
/// </remarks>
public partial class GameStruct : NetworkedCinderClass
{
    public const int TotalKittenShelves = 9;

    /// <summary>Of online games, in chars.</summary>
    public const int MaxNameLength = 32;

    // What was chosen.
    public GameModeID gameModeID;
    public DifficultyID difficultyID = DifficultyID.Feral;
    public RulesetID rulesetID;
    public GameSetupMode gameSetupMode;
    public byte playerLimit = 4;
    public bool permadeath;

    // Chance. What is drawn from one stream never changes what the others draw.
    public SeedFactory seedFactory_roomCreation = new();
    public SeedFactory seedFactory_inventoryItemNames = new();
    public SeedFactory seedFactory_levelUpEnemies = new();
    public SeedFactory seedFactory_itemRolling = new();
    public SeedFactory seedFactory_playerCreatureCreation = new();

    // The dungeon.
    public NetIDDatabase netIDDatabase = new();
    public NetID currentDungeonRoomNetID;
    public readonly OrderedMap<ushort, DungeonRoomParams> dict_roomNumbers_roomParams = new();
    public readonly List<DungeonRoomSequenceID> roomSequencesAdded = [];
    public ushort highestRoomNumberReached;

    // Enemies grow stronger.
    public readonly List<ushort> roomNumbersToMakeEnemiesGrowStronger = [];
    public readonly List<EnemyLevelUpResult> enemyLevelUpResults = [];
    public ushort highestPlayerCreatureLevel = 1;
    public ushort roomNumberEnemiesLastLeveledUpIn = 1;
    public ushort numberOfTimesEnemiesHaveLeveledUp;

    // Blessings, offerings, kittens.
    public readonly List<BlessingID> spawnedBlessings = []; // placed in the dungeon, not yet received
    public readonly List<BlessingID> acquiredBlessings = [];
    public readonly List<OfferingStruct> offeringStructs = [];
    public readonly OrderedMap<WorldEventID, WorldEvent> dict_worldEvents = new();
    public readonly KittenShelfStruct[] kittenShelfStructs = new KittenShelfStruct[TotalKittenShelves];
    public BackerKittenData? backerKittenData;
    public byte totalKittensSlain;
    public ushort healsFromCindervale;

    // The file.
    public byte savefileID; // 1 to 20
    public int timestamp_created;
    public int timestamp_lastSaved;
    public ushort gameStructVersion;
    public ushort version_bigNumber;
    public ushort version_mediumNumber;
    public ushort version_littleNumber;
    public string version_letter = "";
    public ushort screenshotWidth;
    public ushort screenshotHeight;
    public byte[] screenshotBytes = [];

    // Online.
    public string gameName = "";
    public string onlineGameID = "";
    public NetID captainPlayerNetID;

    // What is forgotten when the program ends.
    [NotSaved] public int partyDiedInRoomNumber = -1;
    [NotSaved] public bool partyTouchedKittenStatue;
    [NotSaved] public readonly HashSet<ushort> hashSet_onlineOnly_roomNumbersWeHaveShownIntermissionFor = [];
    [NotSaved] public readonly List<NetID> playerNetIDsThatWantToSkipCutscene = [];

    public GameStruct() => netIDDatabase.parentGameStruct = this;

    public DungeonRoomStruct? CurrentDungeonRoomStruct => netIDDatabase.GetDungeonRoomStruct(currentDungeonRoomNetID);

    public bool WorldEventHasHappened(WorldEventID id) => dict_worldEvents.TryGetValue(id, out var worldEvent) && worldEvent.hasHappened;

    public string VersionString => $"{version_bigNumber}.{version_mediumNumber}.{version_littleNumber}{version_letter}";

    /// <summary>Whether both records speak of the same run.</summary>
    public bool IsRoughlySameAs(GameStruct other) =>
        netID == other.netID && timestamp_created == other.timestamp_created && gameSetupMode == other.gameSetupMode;
}
