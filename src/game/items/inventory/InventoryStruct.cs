namespace Cindervale;

/// <summary>What a creature owns. The items themselves live in the run's database; here stand only their names, in the order in which they are shown.</summary>
public sealed partial class InventoryStruct : CinderClass
{
    public readonly List<NetID> itemNetIDs = [];

    /// <summary>The weapon in hand; zero for none.</summary>
    public NetID currentMainItemNetID;

    /// <summary>Zero for none.</summary>
    public NetID currentShieldNetID;

    /// <summary>Another one after each change: of what is in it, in hand, or how many there are.</summary>
    [NotSaved] public int Version { get; private set; } = Versions.Next();

    public InventoryStruct() { }

    public void OnChanged() => Version = Versions.Next();

    public IReadOnlyList<NetID> ItemNetIDs_Readonly => itemNetIDs;

    public bool ContainsItemNetID(NetID netID) => itemNetIDs.Contains(netID);
}
