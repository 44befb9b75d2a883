namespace Cindervale;

public static class GibExtension
{
    /// <summary>Null for what does not exist.</summary>
    public static GibProfile? Template(this GibID id) => db.GetGibTemplateByID(id);

    /// <summary>Nobody gets further without it.</summary>
    public static bool IsImportant(this GibID id) => id is GibID.Key_Yellow or GibID.Key_White;

    /// <summary>What the piece becomes when somebody picks it up and carries it; null for most.</summary>
    public static TemporaryItemID ToTemporaryItemID(this GibID id) => id switch
    {
        GibID.Key_Yellow => TemporaryItemID.Key,
        GibID.Key_White => TemporaryItemID.Key_White,
        _ => TemporaryItemID.Null,
    };
}
