/*
 * Holds static switches for what new rooms contain, one class for each thing that can be forced.
 * Setting a value does not switch its cheat on, and switching it off does not clear the value, so
 * a command has to see to both.
 */
namespace Cindervale;

// Let developers choose what new rooms hold.

public static class Cheat_ForceLockedArea
{
    public static bool isEnabled { get; set; }
    public static LockedAreaID lockedAreaID { get; set; }
}

public static class Cheat_MonsterDensity
{
    public static bool isEnabled { get; set; }
    public static byte monsterDensity { get; set; }
}

public static class Cheat_ForceEnemy
{
    public static bool isEnabled { get; set; }
    public static CreatureTemplateID creatureTemplateID { get; set; } = CreatureTemplateID.Enemy_CrescentWarrior;
}

public static class Cheat_ForceElites
{
    public static bool isEnabled { get; set; }
}

public static class Cheat_ForceTrapGroup
{
    public static bool isEnabled { get; set; }
    /// <summary>
    /// Null until something sets it, even while isEnabled is true.
    /// </summary>
    public static TrapGroup? trapGroup { get; set; }
}

public static class Cheat_ForceRoomSkin
{
    public static bool isEnabled { get; set; }
    public static DungeonRoomSkin? skin { get; set; }
}

public static class Cheat_ForceRoomSequence
{
    public static bool isEnabled { get; set; }
    public static DungeonRoomSequenceID sequenceID { get; set; }
}
