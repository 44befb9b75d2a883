namespace Cindervale;

/// <summary>
/// How a party goes from room to room in step: devices tell how far they are, and the server leads. What follows the first byte depends on it.
/// </summary>
/// <param name="desire">One of the constants of <see cref="NetworkMessage_DungeonRoomTransitionHelper"/>.</param>
/// <param name="loadType">Only from a device that stands before a black screen.</param>
/// <param name="netID">The corridor, the waypoint or the player that it is about.</param>
/// <param name="fractionBlob">The new room; only from the server, and not for those who have just got the whole run.</param>
public readonly record struct DungeonRoomTransitionDesire(
    byte desire, DungeonRoomLoadType loadType = DungeonRoomLoadType.Null, NetID netID = default, NetworkedRoomStructBlob? fractionBlob = null)
    : INetworkMessageStruct<DungeonRoomTransitionDesire>
{
    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(desire);
        switch (desire)
        {
            case NetworkMessage_DungeonRoomTransitionHelper.Desire_PlayerHasFadedToBlack:
                writer.Put(loadType);
                netID.AddBytesToWriter(writer);
                break;
            case NetworkMessage_DungeonRoomTransitionHelper.Desire_BeginLoadingRoom:
                fractionBlob?.AddBytesToWriter(writer);
                break;
            case NetworkMessage_DungeonRoomTransitionHelper.Desire_RevealRoom:
                break;
            default:
                netID.AddBytesToWriter(writer);
                break;
        }
    }

    public static DungeonRoomTransitionDesire NewFromReader(DataReader reader)
    {
        byte desire = reader.GetByte();
        return desire switch
        {
            NetworkMessage_DungeonRoomTransitionHelper.Desire_PlayerHasFadedToBlack => new(desire, reader.GetKnown<DungeonRoomLoadType>(), reader.GetNetID()),
            NetworkMessage_DungeonRoomTransitionHelper.Desire_BeginLoadingRoom =>
                new(desire, fractionBlob: reader.AvailableBytes > 0 ? new NetworkedRoomStructBlob(reader) : null),
            NetworkMessage_DungeonRoomTransitionHelper.Desire_EnterCorridor or
                NetworkMessage_DungeonRoomTransitionHelper.Desire_EnterWaypoint or
                NetworkMessage_DungeonRoomTransitionHelper.Desire_PlayerFinishedLoadingRoom => new(desire, netID: reader.GetNetID()),
            _ => new(desire),
        };
    }
}
