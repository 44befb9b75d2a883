/*
 * Files the creature templates for lookup: a list in the order of CreatureTemplate.All, a map by
 * ID and a list of the bosses alone. The rebuild only adds, so it expects all three to be empty
 * when it runs.
 */
namespace Cindervale;

public partial class Database
{
    public readonly List<CreatureTemplate> creatureTemplates = [];
    public readonly OrderedMap<CreatureTemplateID, CreatureTemplate> dict_creatureTemplates = new();
    public readonly List<CreatureTemplate> bossCreatureTemplates = [];

    partial void Rebuild_CreatureTemplates()
    {
        creatureTemplates.AddRange(CreatureTemplate.All);
        foreach (var template in creatureTemplates)
        {
            dict_creatureTemplates.Register(template.id, template);
            if (template.isBoss)
                bossCreatureTemplates.Add(template);
        }
    }

    /// <summary>
    /// Null for an ID under which nothing is registered.
    /// </summary>
    public CreatureTemplate? GetCreatureTemplateByID(CreatureTemplateID id) => dict_creatureTemplates.TryGetValue(id, out var template) ? template : null;

    /// <inheritdoc cref="Ruleset.AllEnemies"/>
    public IEnumerable<CreatureTemplate> GetAllDarkCreatureTemplates() => db.DefaultRuleset.AllEnemies;
}
