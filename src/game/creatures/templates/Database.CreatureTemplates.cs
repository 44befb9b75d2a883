using static Cindervale.CreatureTemplateID;

namespace Cindervale;

/// <summary>Enemies that are one kind, only in other elements. The first is the plain one.</summary>
public sealed record CreatureTemplateGroup(string name, IReadOnlyList<CreatureTemplate> creatureTemplates)
{
    internal CreatureTemplateGroup(string name, params CreatureTemplateID[] members)
        : this(name, Array.ConvertAll(members, static id => CreatureTemplate.Get(id)!)) { }
}

// Draws pick by index.
public partial class Database
{
    public readonly List<CreatureTemplate> creatureTemplates = [];
    public readonly OrderedMap<CreatureTemplateID, CreatureTemplate> dict_creatureTemplates = new();
    public readonly List<CreatureTemplate> bossCreatureTemplates = [];

    /// <summary>Who fills the rooms. Each kind is met equally often, however many elements it comes in.</summary>
    public readonly List<CreatureTemplateGroup> darkCreatureTemplateGroups_main = [];

    /// <summary>Small things that hang in the air of deeper rooms.</summary>
    public readonly List<CreatureTemplate> darkCreatureTemplates_minor_airborne = [];

    partial void Rebuild_CreatureTemplates()
    {
        creatureTemplates.AddRange(CreatureTemplate.All);
        foreach (var template in creatureTemplates)
        {
            dict_creatureTemplates.Register(template.id, template);
            if (template.isBoss)
                bossCreatureTemplates.Add(template);
            else if (template is { factionID: FactionID.Dark, isMinor: true, canSpawnInAir: true, canBeChosenAsRandomMob: true })
                darkCreatureTemplates_minor_airborne.Add(template);
        }

        darkCreatureTemplateGroups_main.AddRange(
        [
            new("crescent warriors", Enemy_CrescentWarrior, Enemy_CrescentWarrior_Fire, Enemy_CrescentWarrior_Lightning, Enemy_CrescentWarrior_Poison,
                Enemy_CrescentWarrior_Arcane),
            new("mages",             Enemy_FireSpitter, Enemy_PoisonSpitter, Enemy_ArcaneSpitter),
            new("conductors",        Enemy_Conductor),
            new("bushido",           Enemy_Bushido),
            new("archers",           Enemy_Archer, Enemy_PoisonArcher, Enemy_ArcaneArcher),
            new("bandits",           Enemy_Bandit),
            new("leapers",           Enemy_Leaper),
            new("flail knights",     Enemy_FlailKnight),
            new("elemental lords",   Enemy_FlameLord, Enemy_PoisonLord, Enemy_ArcaneLord),
            new("grenadiers",        Enemy_Grenadier, Enemy_Grenadier_Lightning, Enemy_Grenadier_Poison),
            new("outlanders",        Enemy_Outlander, Enemy_Outlander_Poison),
            new("bloats",            Enemy_Bloat),
        ]);
    }

    public CreatureTemplate? GetCreatureTemplateByID(CreatureTemplateID id) => dict_creatureTemplates.TryGetValue(id, out var template) ? template : null;
}

public sealed partial class Database2
{
    private const ushort LastRoomOfFewElements = 5;

    private readonly List<CreatureTemplate> allowedTemplates = [];

    /// <summary>All that a room may be filled with, kind by kind, the small ones last.</summary>
    public IEnumerable<CreatureTemplate> GetAllDarkCreatureTemplates() =>
        db.darkCreatureTemplateGroups_main.SelectMany(static group => group.creatureTemplates).Concat(db.darkCreatureTemplates_minor_airborne);

    /// <summary>Two draws: the kind, then its element. The first rooms keep some elements back.</summary>
    public CreatureTemplate GetRandomDarkCreatureTemplate(SeedFactory seedFactory, ushort roomNumber)
    {
        var groups = db.darkCreatureTemplateGroups_main;
        var templates = groups[seedFactory.GetRandomInt(0, groups.Count)].creatureTemplates;
        if (roomNumber <= LastRoomOfFewElements)
        {
            allowedTemplates.Clear();
            for (int i = 0; i < templates.Count; i++)
            {
                if (i == 0 || db.GetElementByID(templates[i].StartingWeaponElement)?.IsAllowedInRoomNumberAsSecondaryElement(roomNumber) != false)
                    allowedTemplates.Add(templates[i]);
            }

            templates = allowedTemplates;
        }

        return templates[seedFactory.GetRandomInt(0, templates.Count)];
    }
}
