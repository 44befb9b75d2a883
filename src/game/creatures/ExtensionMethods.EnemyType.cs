namespace Cindervale;

public static partial class ExtensionMethods
{
    /// <summary>"Snipes", in the player's language.</summary>
    public static string ToPlural(this EnemyType type) => type switch
    {
        EnemyType.Bushido => Database.TextOf("EnemyNames_Bushido"),
        > EnemyType.Null and <= EnemyType.Bloat => Database.TextOf($"EnemyNames_{type}s"),
        _ => "<EnemyType.ToPlural>",
    };
}
