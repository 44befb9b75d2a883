namespace Cindervale;

/// <summary>What the number keys do during play.</summary>
public enum WeaponShortcutMode : byte
{
    /// <summary>They draw the weapons in the order of the selector.</summary>
    Automatic = 0,

    /// <summary>Players give each weapon its key.</summary>
    Manual = 1,
    Off = 2,
}
