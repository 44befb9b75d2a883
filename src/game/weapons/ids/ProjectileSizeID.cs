namespace Cindervale;

/// <summary>A larger number is a larger size.</summary>
public enum ProjectileSizeID : byte
{
    Null = 0,
    Tiny = 1,
    Small = 2,
    Regular = 3,
    Large = 4,
    Huge = 5,
}
