namespace Cindervale;

/// <summary>The bag from which one player's chests draw what kind of item they hold, so that nobody finds five shields in a row.</summary>
public sealed partial class ChestItemTypeRoller : CinderClass
{
    public readonly List<InventoryItemType> itemTypes = [];

    public ChestItemTypeRoller() { }
}
