#pragma warning disable IDE0060 // What stands in for a neutral body reads nothing yet.

namespace Cindervale;

public partial class Pedestal
{
    /// <summary>A pedestal with an offering on it, not filed yet.</summary>
    /// <param name="offeringIDsRolledInRoomSoFar">Some come only once in a room.</param>
    public static PedestalStruct RollNewPedestalStruct(
        Vector2 cell, DungeonRoomStruct room, SeedFactory seedFactory, byte luck, GameStruct gameStruct, List<OfferingID> offeringIDsRolledInRoomSoFar)
    {
        Unfinished.Note("offerings on pedestals");
        return new PedestalStruct(cell, default, NetID.zero, maskCurse: false);
    }
}
