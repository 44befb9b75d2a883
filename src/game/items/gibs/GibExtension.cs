namespace Cindervale;

public static class GibExtension
{
    /// <summary>What the piece becomes when somebody picks it up and carries it; null for most.</summary>
    public static TemporaryItemID ToTemporaryItemID(this GibID id) => id switch
    {
        GibID.Key_Yellow => TemporaryItemID.Key,
        GibID.Key_White => TemporaryItemID.Key_White,
        _ => TemporaryItemID.Null,
    };
}
