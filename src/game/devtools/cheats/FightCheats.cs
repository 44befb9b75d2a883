namespace Cindervale;

// Let developers stay alive.

/// <summary>Nobody is hurt.</summary>
public static class Cheat_NullifyAllDamage
{
    public static bool isEnabled { get; set; }
}

/// <summary>Enemies neither walk nor jump.</summary>
public static class Cheat_EnemiesStandStill
{
    public static bool isEnabled { get; set; }
}

/// <summary>Players feel hits, but lose nothing.</summary>
public static class Cheat_UnlimitedHealth
{
    public static bool isEnabled { get; set; }
}
