/*
 * Makes the skins of DungeonRoomSkin.All available through the database, as a list in their order
 * and as a map by ID, both filled by one rebuild step.
 */
namespace Cindervale;

public partial class Database
{
    public readonly List<DungeonRoomSkin> roomSkins = [];

    /// <summary>
    /// Must hold Generic, which the default below reads without a check; other lookups go through
    /// TryGetValue.
    /// </summary>
    public readonly OrderedMap<DungeonRoomSkinID, DungeonRoomSkin> dict_roomSkins = new();

    /// <summary>Of every room that has no other.</summary>
    public DungeonRoomSkin dungeonRoomSkin_default => dict_roomSkins[DungeonRoomSkinID.Generic];

    partial void Rebuild_DungeonRoomSkins()
    {
        // The list is filled first, as the map is built from it.
        roomSkins.AddRange(DungeonRoomSkin.All);
        foreach (var skin in roomSkins)
            dict_roomSkins.Register(skin.id, skin);
    }

    /// <summary>Null for the ID Null.</summary>
    public DungeonRoomSkin? GetDungeonRoomSkin(DungeonRoomSkinID id) => dict_roomSkins.TryGetValue(id, out var skin) ? skin : null;
}
