namespace Cindervale;

/// <summary>What is chosen, and where.</summary>
public enum QuasiModalMode : byte
{
    /// <summary>At a demon statue, after a new level.</summary>
    Reward,
    /// <summary>At the weapon rack, before the dungeon.</summary>
    StartingWeapon,
    /// <summary>At the mirror, which shows each body at once.</summary>
    Character,
    /// <summary>At the terminal, before the dungeon.</summary>
    Difficulty,
}
