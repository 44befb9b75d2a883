namespace Cindervale;

/// <summary>Which form of a name is wanted.</summary>
public enum NameScope : byte
{
    Generic = 0,
    Player = 1,
    Enemy = 2,
}
