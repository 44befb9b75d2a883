namespace Cindervale;

/// <summary>Lets developers choose the rules of new rooms.</summary>
public static class Cheat_ForceRoomModifiers
{
    public static bool isEnabled { get; set; }

    /// <summary>How many are rolled while <see cref="specificModifiers"/> is empty.</summary>
    public static byte totalModifiers { get; set; }

    public static readonly List<RoomModifierID> specificModifiers = [];
}

/// <summary>Lets developers choose how far crooked rooms lean.</summary>
public static class Cheat_ForceTiltedAngle
{
    public static bool isEnabled { get; set; }
    public static float angle { get; set; } // degrees
}

/// <summary>Lets developers choose where the next door leads, once.</summary>
public static class Cheat_ForceRoomNumber
{
    public static bool isEnabled { get; set; }
    public static ushort roomNumber { get; set; }
}
