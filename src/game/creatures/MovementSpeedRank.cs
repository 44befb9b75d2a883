namespace Cindervale;

/// <summary>What "slow" or "fast" means for a creature.</summary>
public sealed record MovementSpeedRank(MovementSpeedRankType type, float movementSpeed);
