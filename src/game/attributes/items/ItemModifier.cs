namespace Cindervale;

/// <summary>One bonus of an item. It counts while the item is in the hand or on the arm, and never changes once rolled.</summary>
/// <param name="amount">Many kinds count something; some name a knockback, a size or a strength, and some need no amount.</param>
public sealed partial class ItemModifier(ItemModifierID itemModifierID, long amount) : Alterant
{
    public ItemModifierID ItemModifierID { get; } = itemModifierID;
    public long Amount { get; } = amount;
}
