namespace Cindervale;

// Which room it is: its kind, its area, its look and its name.
public partial class DungeonRoomStruct
{
    /// <summary>Who made it; null for a room that is still empty.</summary>
    public DungeonRoomProfile? RoomProfile => DungeonRoomProfile.Get(roomID);

    public DungeonRoomSegment? GetDungeonRoomSegment(GameStruct? gameStruct) => DungeonRoomSegment.Get(PlanIn(gameStruct).dungeonRoomSegmentID);
    public DungeonRoomSequence? GetSequence(GameStruct? gameStruct) => DungeonRoomSequence.Get(PlanIn(gameStruct).roomSequenceID);

    private DungeonRoomParams PlanIn(GameStruct? gameStruct) =>
        gameStruct != null && gameStruct.dict_roomNumbers_roomParams.TryGetValue(roomNumber, out var plan) ? plan : default;

    /// <summary>A set piece decides first, then the area, then chance.</summary>
    public DungeonRoomSkin? GetSkin(GameStruct? gameStruct) =>
        DungeonRoomSkin.Get(GetDungeonRoomSegment(gameStruct)?.roomSkinOverride ?? DungeonRoomSkinID.Null) ??
        DungeonRoomSkin.Get(GetSequence(gameStruct)?.skinOverride ?? DungeonRoomSkinID.Null) ??
        DungeonRoomSkin.Get(randomRoomSkinIDOverride) ??
        RoomProfile?.Skin;

    /// <summary>"Room 12: The Kiln Caves"</summary>
    public string GetLocalisedRoomName(GameStruct? gameStruct)
    {
        string name = RoomProfile?.GetRoomProfileName(roomNumber) ?? "<RoomName>";
        string? place = roomID == DungeonRoomID.GenericRoom ? PlaceIn(gameStruct) : null; // rooms with a name of their own are no place among others
        return place == null ? name : name + Language.Current.ColonAndSpace + place;
    }

    private string? PlaceIn(GameStruct? gameStruct) => GetDungeonRoomSegment(gameStruct)?.LocalisedName ?? GetSequence(gameStruct)?.AreaName;

    public Color BigRoomNameBackgroundColor => Color.Black;
}
