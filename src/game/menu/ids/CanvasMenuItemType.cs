namespace Cindervale;

/// <summary>The kind of row that an action needs.</summary>
public enum CanvasMenuItemType : byte
{
    Null = 0,
    Basic = 1,
    Checkbox = 2,
    RadioButton = 3,
    ChunkyNewGame = 4,
    ChunkyLoadGame = 5,
    InventoryItem = 6,
    LeaderboardEntry = 7,
    Skill = 8,
    Changelog = 9,
    Task = 10,
}
