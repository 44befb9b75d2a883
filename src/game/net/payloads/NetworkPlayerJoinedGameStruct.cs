/*
 * Brings a joining player's record, his creature and that creature's items across as one message;
 * the reader takes them in the order in which they were put, the items last behind a ushort count.
 */
namespace Cindervale;

/// <summary>Somebody who joins, with his hero and everything that he carries.</summary>
public readonly record struct NetworkPlayerJoinedGameStruct(
    PlayerStruct playerStruct, CreatureStruct creatureStruct, IReadOnlyList<InventoryItemStruct> itemStructs)
    : INetworkMessageStruct<NetworkPlayerJoinedGameStruct>
{
    /// <summary>
    /// Looks the items up through the creature's parentNetIDDatabase. OfType leaves out nulls, so
    /// the list that is written holds real items.
    /// </summary>
    public NetworkPlayerJoinedGameStruct(PlayerStruct playerStruct, CreatureStruct creatureStruct)
        : this(playerStruct, creatureStruct,
            [.. creatureStruct.inventoryStruct.GetAllInventoryItemStructs(creatureStruct.parentNetIDDatabase).OfType<InventoryItemStruct>()])
    { }

    public void AddBytesToWriter(DataWriter writer)
    {
        playerStruct.AddBytesToWriter(writer);
        creatureStruct.AddBytesToWriter(writer);
        writer.PutList(itemStructs, ushort.MaxValue, static (to, it) => it.AddBytesToWriter(to));
    }

    public static NetworkPlayerJoinedGameStruct NewFromReader(DataReader reader) => new(
        new PlayerStruct(reader, nameof(NetworkPlayerJoinedGameStruct)), new CreatureStruct(reader),
        reader.GetList(reader.GetUShort(), 2, InventoryItemStruct.NewFromReader));
}
