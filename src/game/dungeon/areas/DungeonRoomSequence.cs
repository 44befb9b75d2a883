using static Cindervale.DungeonRoomID;

namespace Cindervale;

/// <summary>One room of an area: who makes it, and the set piece in it.</summary>
public readonly record struct DungeonRoomSequencePart(DungeonRoomID roomProfileID, DungeonRoomSegmentID segmentID = DungeonRoomSegmentID.Null);

/// <summary>An area of the dungeon. Runs are planned one area at a time.</summary>
/// <param name="id">Saved with the plan of each room.</param>
/// <param name="skinOverride">How its rooms look; Null for each room as chance has it.</param>
/// <param name="roomProfileIDs">Its rooms in order.</param>
public sealed class DungeonRoomSequence(
    DungeonRoomSequenceID id, DungeonRoomSkinID skinOverride, params DungeonRoomID[] roomProfileIDs) : CinderClass
{
    public DungeonRoomSequenceID id { get; } = id;
    public DungeonRoomSkinID skinOverride { get; } = skinOverride;
    public IReadOnlyList<DungeonRoomSequencePart> parts { get; } = Array.ConvertAll(roomProfileIDs, static room => new DungeonRoomSequencePart(room));

    public string AreaName => GetString($"Area_{id}");

    /// <summary>Plans its rooms behind the last one that is planned already.</summary>
    public void PopulateRoomParamsForGameStruct(GameStruct gameStruct)
    {
        var plans = gameStruct.dict_roomNumbers_roomParams;
        foreach (var part in parts)
            gameStruct.gameMode.PopulateGenericRoomParams((ushort)plans.Count, plans, part.roomProfileID, part.segmentID, id, gameStruct.Ruleset);
    }

    public static readonly DungeonRoomSequence[] All =
    [
        Area(DungeonRoomSequenceID.Sewers,      DungeonRoomSkinID.Sewers),
        Area(DungeonRoomSequenceID.Graveyard,   DungeonRoomSkinID.RavenLair),
        Area(DungeonRoomSequenceID.FireGrotto,  DungeonRoomSkinID.FireGrotto),
        Area(DungeonRoomSequenceID.BlueDungeon, DungeonRoomSkinID.BlueDungeon),
        Area(DungeonRoomSequenceID.Sanctuary,   DungeonRoomSkinID.Sanctuary),
        Area(DungeonRoomSequenceID.Cells,       DungeonRoomSkinID.RozeraduLair),
        new(DungeonRoomSequenceID.SuperSecretDevArea, DungeonRoomSkinID.Null,
            SuperSecretDevRoom_Treasure, TrainingRoom, SuperSecretDevRoom_Treasure, SuperSecretDevRoom_Treasure, SuperSecretDevRoom_Treasure,
            ILikeTurtles, ACurseHasBeenCast, KittenSeemsSpooky, DungeonRoomID.YouHaveDied, RozeraduBossRoom, HydraBossRoom),
    ];

    private static readonly OrderedMap<DungeonRoomSequenceID, DungeonRoomSequence> byID = All.ToOrderedMap(static sequence => sequence.id);

    /// <summary>Null for the ID Null.</summary>
    public static DungeonRoomSequence? Get(DungeonRoomSequenceID id) => byID.GetValueOrDefault(id);

    private static DungeonRoomSequence Area(DungeonRoomSequenceID id, DungeonRoomSkinID skin) =>
        new(id, skin, GenericRoom, GenericRoom, GenericRoom, GenericRoom, GenericRoom);
}
