#pragma warning disable IDE0060 // What stands in for a neutral body reads nothing yet.

namespace Cindervale;

public sealed partial class SimpleItemStruct
{
    /// <summary>Runes are either there or not.</summary>
    public bool UsesQuantity => !IsRune;

    /// <summary>Drinks one of them.</summary>
    public void ConsumeVessel() => Unfinished.Note("potions that are drunk");

    /// <summary>The display and the attributes of its new owner follow.</summary>
    public void OnAcquiredByCreatureStruct(CreatureStruct owner)
    {
        if (IsRune)
            owner.QueueAlterantsForRebuilding(AlterantRebuildFilter.empty);
        else if (IsPotion)
            Unfinished.Note("the display counts potions");
    }
}
