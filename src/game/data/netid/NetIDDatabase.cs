namespace Cindervale;

/// <summary>Owns all records of one run and finds them by their <see cref="NetID"/>s.</summary>
public sealed partial class NetIDDatabase : CinderClass
{
    public GameStruct? parentGameStruct;

    public readonly OrderedMap<NetID, CreatureStruct> creatureStructs = new();
    public readonly OrderedMap<NetID, DungeonRoomObjectStruct> dungeonRoomObjectStructs = new();
    public readonly OrderedMap<NetID, GameStruct> gameStructs = new();
    public readonly OrderedMap<NetID, GibStruct> gibStructs = new();
    public readonly OrderedMap<NetID, PlayerStruct> playerStructs = new();
    public readonly OrderedMap<NetID, ProjectileStruct> projectileStructs = new();
    public readonly OrderedMap<NetID, DungeonRoomStruct> dungeonRoomStructs = new();
    public readonly OrderedMap<NetID, InventoryItemStruct> inventoryItemStructs = new();
}
