namespace Cindervale;

/// <summary>What a creature can carry above its head.</summary>
public enum TemporaryItemID : ushort
{
    Null = 0,
    Key = 1,
    Kitten = 2,
    Key_White = 3,
}
