namespace Cindervale;

public static partial class ExtensionMethods
{
    /// <summary>"Snipes", in the player's language.</summary>
    public static string ToPlural(this EnemyType type) => type switch
    {
        EnemyType.Bushido => GetString("EnemyNames_Bushido"),
        > EnemyType.Null and <= EnemyType.Bloat => GetString($"EnemyNames_{type}s"),
        _ => "<EnemyType.ToPlural>",
    };
}
