namespace Cindervale;

/// <summary>Saved in runs and high scores.</summary>
public enum DifficultyID : byte
{
    Null = 0,
    Feral = 1,
    Cuddly = 2,
}
