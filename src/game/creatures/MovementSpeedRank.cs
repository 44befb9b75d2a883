namespace Cindervale;

/// <summary>What "slow" or "fast" means for a creature.</summary>
/// <param name="type">Its name.</param>
/// <param name="movementSpeed">Of the usual speed.</param>
public sealed record MovementSpeedRank(MovementSpeedRankType type, float movementSpeed)
{
    public static readonly MovementSpeedRank Slow = new(MovementSpeedRankType.Slow, 0.85f);
    public static readonly MovementSpeedRank Average = new(MovementSpeedRankType.Average, 1f);
    public static readonly MovementSpeedRank Fast = new(MovementSpeedRankType.Fast, 1.15f);
}

public enum MovementSpeedRankType : byte
{
    Null = 0,
    VerySlow = 1,
    Slow = 2,
    Average = 3,
    Fast = 4,
    VeryFast = 5,
}
