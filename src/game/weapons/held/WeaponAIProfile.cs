namespace Cindervale;

/// <summary>How somebody fights with a weapon whom no player leads.</summary>
/// <param name="bursts">Blows or shots before it rests; 0 for no limit of its own.</param>
public sealed record WeaponAIProfile(byte bursts = 1) : IShared
{
    /// <summary>Of the usual rest.</summary>
    public float restDurationMultiplier { get; init; } = 1f;

    /// <summary>Jumps at a target above it. Whoever lobs need not.</summary>
    public bool jumpTowardsEnemyIfNeeded { get; init; } = true;
}
