namespace Cindervale;

// The dungeon grows while it is played: an area is planned when its first room is needed, and each room is made when somebody is about to enter it.
public partial class GameStruct
{
    /// <summary>Makes the room with that number unless the run has it already.</summary>
    public void CreateRoomStructIfNeeded(ushort roomNumber, out bool homeMerchantRefreshedStock, out bool createdRoom)
    {
        homeMerchantRefreshedStock = createdRoom = !netIDDatabase.HasDungeonRoomStructWithRoomNumber(roomNumber);
        if (!createdRoom)
            return;
        if (highestRoomNumberReached < roomNumber)
            HighestRoomNumberReached = roomNumber;
        while (!dict_roomNumbers_roomParams.ContainsKey(roomNumber))
            InsertNewRoomNumbersAndRoomParams(seedFactory_roomCreation);
        var plan = dict_roomNumbers_roomParams[roomNumber];
        var room = new DungeonRoomStruct(roomNumber);
        netIDDatabase.InsertNewStruct(room, NetIDType.Master);
        try
        {
            (DungeonRoomProfile.Get(plan.roomProfileID) ?? DungeonRoomProfile.Generic).PopulateStructsWithStuff(this, room, plan);
        }
        catch (Exception exception)
        {
            // Half a room must not get into a file: nobody could ever leave it. Without its record it is made anew.
            netIDDatabase.RemoveDungeonRoomStruct(room.netID);
            Log.Exception(exception, $"making room {roomNumber}");
        }

        if (netIDDatabase.GetCreatureStruct(TagID.HomeRoomMerchant) is { } merchant)
            MerchantItemGenerator.GenerateItemsForMerchant(merchant, this);
    }

    /// <summary>Plans the rooms of one more area.</summary>
    public void InsertNewRoomNumbersAndRoomParams(SeedFactory seedFactory)
    {
        var area = DungeonRoomSequence.Get(cheats.forceRoomSequence.Decides(out var forced) ? forced : Ruleset.GetRandomArea(seedFactory, roomSequencesAdded))!;
        roomSequencesAdded.Add(area.id);
        area.PopulateRoomParamsForGameStruct(this);
    }
}
