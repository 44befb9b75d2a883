namespace Cindervale;

/// <summary>A potion, a rune or a material: things that lie in stacks and are not worn.</summary>
public sealed partial class SimpleItemStruct : InventoryItemStruct
{
    public ushort quantity;

    /// <summary>Null for everything but potions.</summary>
    public VesselStruct? vesselStruct;

    public SimpleItemStruct(InventoryItemID itemID) : base(itemID)
    {
        if (IsPotion)
            vesselStruct = new VesselStruct();
    }

    /// <summary>A potion.</summary>
    public SimpleItemStruct(VesselStruct vesselStruct) : base(InventoryItemID.Vessel) => this.vesselStruct = vesselStruct;

    public override SimpleItemStruct ThisSimpleItemStruct => this;

    /// <summary>Skull tokens belong to the account, not to a run.</summary>
    public bool IsAccountBased => itemID == InventoryItemID.SimpleItem_SkullToken;

    public override bool UsesRarities => IsPotion;
}
