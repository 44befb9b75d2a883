namespace Cindervale;

/// <summary>
/// Owns all records of one run and finds them by their <see cref="NetID"/>s. Every part of the game asks here; records themselves only know the
/// numbers of others. Where several records fit a question, the one that was inserted first counts.
/// </summary>
public sealed partial class NetIDDatabase : CinderClass
{
    public GameStruct? parentGameStruct;

    public readonly OrderedMap<NetID, CreatureStruct> creatureStructs = new();
    public readonly OrderedMap<NetID, DungeonRoomObjectStruct> dungeonRoomObjectStructs = new();
    public readonly OrderedMap<NetID, GibStruct> gibStructs = new();
    public readonly OrderedMap<NetID, PlayerStruct> playerStructs = new();
    public readonly OrderedMap<NetID, ProjectileStruct> projectileStructs = new();
    public readonly OrderedMap<NetID, DungeonRoomStruct> dungeonRoomStructs = new();
    public readonly OrderedMap<NetID, InventoryItemStruct> inventoryItemStructs = new();

    public NetIDDatabase() => hasFinishedConstructing = true;

    private static T? Find<T>(OrderedMap<NetID, T> table, NetID netID) where T : class => table.TryGetValue(netID, out var found) ? found : null;

    public CreatureStruct? GetCreatureStruct(NetID netID) => Find(creatureStructs, netID);
    public DungeonRoomObjectStruct? GetDungeonRoomObjectStruct(NetID netID) => Find(dungeonRoomObjectStructs, netID);
    public GibStruct? GetGibStruct(NetID netID) => Find(gibStructs, netID);
    public PlayerStruct? GetPlayerStruct(NetID netID) => Find(playerStructs, netID);
    public ProjectileStruct? GetProjectileStruct(NetID netID) => Find(projectileStructs, netID);
    public DungeonRoomStruct? GetDungeonRoomStruct(NetID netID) => Find(dungeonRoomStructs, netID);
    public InventoryItemStruct? GetInventoryItemStruct(NetID netID) => Find(inventoryItemStructs, netID);

    /// <summary>Whatever has that number.</summary>
    private NetworkedCinderClass? FindAny(NetID netID) =>
        GetCreatureStruct(netID) ??
        GetDungeonRoomObjectStruct(netID) ??
        GetGibStruct(netID) ??
        GetProjectileStruct(netID) ??
        GetInventoryItemStruct(netID) ??
        GetDungeonRoomStruct(netID) ??
        (NetworkedCinderClass?)GetPlayerStruct(netID);

    public CreatureStruct? GetCreatureStruct(TagID tagID) => creatureStructs.Values.FirstOrDefault(creature => creature.tagID == tagID);

    public PlayerStruct? GetFirstPlayerStruct() => playerStructs.Count == 0 ? null : playerStructs.At(0).Value;
}
