/*
 * Looks up the plural of an enemy type's name by a text key, with a placeholder for types out of
 * range.
 */
namespace Cindervale;

public static class ExtensionMethods_EnemyType
{
    extension(EnemyType type)
    {
        /// <summary>"Snipes", in the player's language.</summary>
        public string ToPlural() => type is EnemyType.Null or > EnemyType.Bloat ? "<EnemyType.ToPlural>" : GetString(type.PluralID);

        // Bloat gives EnemyNames_Bloats; Bushido takes no s.
        internal string PluralID => type == EnemyType.Bushido ? "EnemyNames_Bushido" : $"EnemyNames_{type}s";
    }
}
