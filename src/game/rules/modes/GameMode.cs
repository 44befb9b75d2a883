namespace Cindervale;

/// <summary>
/// What kind of run is played. Nobody asks which mode it is; they ask the mode for the rule that they need. It holds nothing of a run.
/// </summary>
public abstract partial class GameMode(GameModeID id, string icon) : CinderClass
{
    /// <summary>Where the gentle difficulty ends a run that has no end of its own.</summary>
    public const ushort RoomCapInclusive_Cuddly = 60;

    public GameModeID id { get; } = id;

    public Picture iconSprite => Pictures.Get(icon);

    // Which mode it is.
    public virtual bool IsStandardDungeon => false;
    public virtual bool IsKittenCollectathon => false;
    public virtual bool IsWeaponChallenge => false;
    public virtual bool IsEnemyChallenge => false;

    // What is in the rooms.
    public virtual bool AllowKittenChambers => true;
    public virtual bool AllowPedestals => true;
    public virtual bool RoomsCreateDemonStatues => true;
    public virtual bool EnemiesDropGold => true;
    public virtual bool EnemiesDropSouls => true;

    /// <summary>Kittens that bear the names of people, one by one.</summary>
    public virtual byte GetNumberOfBackerKittensForRoom(ushort roomNumber) => 0;

    /// <summary>Null where all kinds of enemies may come. The first is the one by which the mode is judged.</summary>
    public virtual CreatureTemplateID[]? EnemyChallenge_EnemyCreatureTemplateIDs => null;

    /// <summary>Null where players may fight with anything.</summary>
    public virtual InventoryItemID WeaponChallenge_WeaponTemplateItemID => InventoryItemID.Null;

    protected virtual byte GetTotalEnemies(ushort roomNumber, Ruleset ruleset) => ruleset.GetTotalEnemiesForRoom(roomNumber);

    // How far it goes, and how hard it gets.

    /// <summary>The last room; 0 for no end.</summary>
    public virtual ushort GetRoomCapInclusive(DifficultyMode difficultyMode) => difficultyMode.IsFeral ? (ushort)0 : RoomCapInclusive_Cuddly;

    public ushort MinRoomNumberForRoomMods => 5;
    public virtual int GetMaxRoomModsForRoomNumber(ushort roomNumber) => Math.Min(roomNumber / 5, 5);
    public virtual float EnemyExtraHealthPerLevelUpMultiplier => 1f;
    public virtual float EnemyExtraDamagePerLevelUpMultiplier => 1f;

    /// <summary>Whether rooms may be forgotten that nobody will see again.</summary>
    public virtual bool AllowVacuuming => true;

    // What counts for the leaderboards.
    public virtual bool AllowsMidGameSpeedrunLeaderboardEntries => true;
    public virtual bool AllowsPartyDeathLeaderboardEntries => true;

    /// <summary>Plans a room. Nobody may have planned it before.</summary>
    public void PopulateGenericRoomParams(
        ushort roomNumber, OrderedMap<ushort, DungeonRoomParams> dict_roomNumbers_roomParams, DungeonRoomID roomProfileID,
        DungeonRoomSegmentID segmentID, DungeonRoomSequenceID roomSequenceID, Ruleset ruleset) =>
        dict_roomNumbers_roomParams.Add(
            roomNumber,
            new(roomNumber, roomProfileID, GetTotalEnemies(roomNumber, ruleset), isSafeRoom: false, segmentID, roomSequenceID));
}
