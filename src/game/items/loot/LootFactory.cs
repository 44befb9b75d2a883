#pragma warning disable IDE0060 // What stands in for a neutral body reads nothing yet.

namespace Cindervale;

/// <summary>Makes what is found.</summary>
public static partial class LootFactory
{
    /// <summary>A chest with something in it, not filed yet.</summary>
    public static DungeonRoomObjectStruct_TreasureChest CreateTreasureChestStructWithRandomItem(
        DungeonRoomStruct room, SeedFactory seedFactory, Vector2 cell, in LootRollParams lootRollParams)
    {
        Unfinished.Note("items in chests");
        return new DungeonRoomObjectStruct_TreasureChest(cell, NetID.zero);
    }
}
