namespace Cindervale;

/// <summary>Lets developers choose the rules of new rooms.</summary>
public static class Cheat_ForceRoomModifiers
{
    public static bool isEnabled;

    /// <summary>How many are rolled while <see cref="specificModifiers"/> is empty.</summary>
    public static byte totalModifiers;

    public static readonly List<RoomModifierID> specificModifiers = [];
}

/// <summary>Lets developers choose how far crooked rooms lean.</summary>
public static class Cheat_ForceTiltedAngle
{
    public static bool isEnabled;
    public static float angle; // degrees
}
