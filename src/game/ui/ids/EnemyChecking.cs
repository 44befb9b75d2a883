namespace Cindervale;

/// <summary>Which enemies count as a fight.</summary>
public enum EnemyChecking : byte
{
    LeftSideOfScreen = 0,
    WholeScreen = 1,
}
