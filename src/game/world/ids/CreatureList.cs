namespace Cindervale;

/// <summary>Among which creatures to look for a target.</summary>
public enum CreatureList : byte
{
    Auto = 0,
    OnScreen = 1,
    InRoom = 2,
}
