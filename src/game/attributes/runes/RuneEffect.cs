namespace Cindervale;

/// <summary>What a rune does for whoever carries it.</summary>
public sealed partial class RuneEffect : Alterant
{
    public RuneEffect(InventoryItemID runeID)
    {
        this.runeID = runeID;
        Unfinished.Note("effects of runes");
    }

    public readonly InventoryItemID runeID;

    public override string ToString() => $"RuneEffect of {runeID}";
}

public sealed partial class SimpleItemStruct
{
    public bool IsRune => itemID.IsRune();

    /// <summary>Null for everything but runes.</summary>
    public RuneEffect? RuneEffect => IsRune ? field ??= new RuneEffect(itemID) : null;
}
