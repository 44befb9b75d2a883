namespace Cindervale;

/// <summary>Presents an offering, and the curse that comes with it.</summary>
public sealed partial class PedestalStruct(Vector2 spawnVector, OfferingStruct offeringStruct, NetID itemNetID, bool maskCurse)
    : DungeonRoomObjectStruct(DungeonRoomObjectID.Pedestal, spawnVector)
{
    public OfferingStruct offeringStruct = offeringStruct;
    public NetID inventoryItemNetID = itemNetID;
    public bool offeringHasBeenAccepted;

    /// <summary>The player does not see which curse it is.</summary>
    public bool maskCurse = maskCurse;

    public override PedestalStruct ThisPedestalStruct => this;
}
