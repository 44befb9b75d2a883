namespace Cindervale;

/// <summary>One bonus of an item. It counts while the item is in the hand or on the arm, and never changes once rolled.</summary>
/// <remarks>What the kinds give, how they are rolled and who may have them are rows of <c>ItemModifier.Kinds.cs</c>.</remarks>
public sealed partial class ItemModifier : Alterant
{
    private Kind kind = null!;

    private ItemModifier() { }

    public ItemModifierID ItemModifierID => kind.ID;

    /// <summary>Many kinds count something; some name a knockback, a size or a strength, and some need no amount.</summary>
    public long Amount { get; private set; }

    /// <param name="itemModifierID">Not Null.</param>
    /// <param name="amount">0 for kinds that have none.</param>
    public static ItemModifier New(ItemModifierID itemModifierID, long amount = 0) => KindOf(itemModifierID).New(amount);

    /// <summary>Not to be had where enemies drop no gold.</summary>
    public bool IsRelatedToGold => ItemModifierID == ItemModifierID.ExtraGoldFind;

    public bool CanBeAddedTo(InventoryItemStruct? item, Ruleset ruleset) => kind.Fits(item, ruleset);

    /// <summary>Another one of this kind, as strong as befits an item of that quality. Null if the rules name a strength that does not exist.</summary>
    public ItemModifier? NewFromRolling(RarityTierCombo combo, SeedFactory seedFactory, Ruleset ruleset)
    {
        if (kind.Width == Width.None)
            return kind.New(0);
        long amount = kind.Roll(new Dice(combo, seedFactory, ruleset));
        if (amount <= kind.Highest)
            return kind.New(amount);
        Log.Error($"ERROR: {this}.NewFromRolling: roll {amount} is out of range");
        return null;
    }

    public override string ShortStringForInventoryItem => kind.Text(this);

    public override string ToString() => $"ItemModifier_{ItemModifierID}";
}
