namespace Cindervale;

/// <summary>What a creature owns. The items themselves live in the run's database; here stand only their names, in the order in which they are shown.</summary>
public sealed partial class InventoryStruct : CinderClass
{
    public readonly List<NetID> itemNetIDs = [];

    /// <summary>The weapon in hand; zero for none.</summary>
    public NetID currentMainItemNetID;

    /// <summary>Zero for none.</summary>
    public NetID currentShieldNetID;

    public InventoryStruct() { }

    public IReadOnlyList<NetID> ItemNetIDs_Readonly => itemNetIDs;

    public bool ContainsItemNetID(NetID netID) => itemNetIDs.Contains(netID);
}
