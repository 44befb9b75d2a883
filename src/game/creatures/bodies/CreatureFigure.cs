using static Cindervale.CreatureTemplateID;

namespace Cindervale;

/// <summary>The drawn figure of a creature: a folder of parts, and the colours exchanged in it.</summary>
/// <param name="folder">Below assets/pictures.</param>
/// <param name="colors">Null for those in which it was drawn.</param>
/// <param name="scale">Of the size in which it was drawn.</param>
public sealed record CreatureFigure(string folder, Recolouring? colors = null, float scale = 1f)
{
    /// <summary>In its head only: eye white and pupils of a hero who has changed sides.</summary>
    public static readonly Recolouring hostileEyes = new("hostile", ("fffdf4", "ff4a2e"), ("1a0f23", "ffe98a"));

    private static readonly Recolouring friendlyEyes = new("friendly", ("ff4a2e", "7ff0cf"), ("ffe98a", "fffdf4"));
    private static readonly Recolouring friendlyEyes_wisp = new("friendly wisp", ("ff4a2e", "1f9c8c"), ("ffe98a", "fffdf4"));

    private static readonly Recolouring poison = new("poison", ("cf3338", "3b7a3a"), ("ff8a4e", "7ccf3a"), ("ff7a2e", "7ccf3a"), ("ffd27a", "e6ff9a"));
    private static readonly Recolouring arcane = new("arcane", ("cf3338", "7a1fb8"), ("ff8a4e", "e14bff"), ("ff7a2e", "e14bff"), ("ffd27a", "ffd9ff"));

    private static readonly Recolouring poison_mage =
        new("poison mage", ("cf3338", "3b7a3a"), ("ff8a4e", "7ccf3a"), ("ff7a2e", "7ccf3a"), ("ffd27a", "e6ff9a"), ("86a33a", "a8566a"), ("d3e26a", "e39a8a"));

    private static readonly Recolouring arcane_mage =
        new("arcane mage", ("cf3338", "7a1fb8"), ("ff8a4e", "e14bff"), ("ff7a2e", "e14bff"), ("ffd27a", "ffd9ff"), ("86a33a", "5b4680"), ("d3e26a", "9a86b8"));

    /// <summary>Kinds that have a figure of their own, whoever else wears their body.</summary>
    private static readonly Dictionary<CreatureTemplateID, CreatureFigure> byTemplate = new()
    {
        [Enemy_FireSpitter] = new("enemy/fire_mage"),
        [Enemy_PoisonSpitter] = new("enemy/fire_mage", poison_mage),
        [Enemy_ArcaneSpitter] = new("enemy/fire_mage", arcane_mage),
        [Enemy_CrescentWarrior] = new("enemy/crescent_warrior"),
        [Enemy_CrescentWarrior_Fire] = Warrior("fire", "ff7a2e", "ffd27a", "7d2346", "cf3338"),
        [Enemy_CrescentWarrior_Poison] = Warrior("poison", "7ccf3a", "e6ff9a", "3b7a3a", "7ccf3a"),
        [Enemy_CrescentWarrior_Arcane] = Warrior("arcane", "e14bff", "ffd9ff", "7a1fb8", "e14bff"),
        [Enemy_CrescentWarrior_Lightning] = Warrior("lightning", "8aa4ff", "fffdf0", "3f5bd8", "ffe14a"),
        [Enemy_Conductor] = new("enemy/conductor"),
        [Enemy_Bushido] = new("enemy/bushido"),
        [Enemy_Archer] = new("enemy/archer"),
        [Enemy_PoisonArcher] = Archer("poison", "3b7a3a", "7ccf3a", "5f7a2c", "d3e26a"),
        [Enemy_ArcaneArcher] = Archer("arcane", "7a1fb8", "e14bff", "5b4680", "9a86b8"),
        [Enemy_Bandit] = new("hero/bandit_foe"),
        [Enemy_FlameLord] = new("enemy/flame_lord"),
        [Enemy_PoisonLord] = new("enemy/flame_lord", poison),
        [Enemy_ArcaneLord] = new("enemy/flame_lord", arcane),
        [Enemy_Grenadier] = new("enemy/grenadier"),
        [Enemy_Grenadier_Lightning] = new("enemy/grenadier", new("lightning grenadier", ("cf3338", "3f5bd8"), ("ff8a4e", "8aa4ff"))),
        [Enemy_Grenadier_Poison] = new("enemy/grenadier", new("poison grenadier", ("cf3338", "3b7a3a"), ("ff8a4e", "7ccf3a"))),
        [Enemy_Outlander_Poison] = new("enemy/outlander", new("poison outlander",
            ("cf3338", "3b7a3a"), ("ff8a4e", "7ccf3a"), ("1f9c8c", "7a4fc0"), ("7ff0cf", "b58cff"), ("14677a", "43154a"))),
        [Friendly_Skeleton] = new("enemy/friendly_skeleton"),
        [NPC_Raven] = new("enemy/boss_raven", friendlyEyes, scale: 0.7f),
        [NPC_HydraCultist] = new("enemy/hydra_cultist", friendlyEyes),
        [NPC_Wisp] = new("enemy/wisp", friendlyEyes_wisp),
    };

    /// <summary>Who wears a body that his kind does not usually have looks like that body.</summary>
    public static CreatureFigure Of(CreatureTemplateID templateID, CreatureBodyProfile body) =>
        CreatureTemplate.Get(templateID)?.creatureBodyID == body.id && byTemplate.TryGetValue(templateID, out var figure) ? figure : body.figure;

    private static CreatureFigure Warrior(string element, string moon, string shine, string cloth, string lining) =>
        new("enemy/crescent_warrior", new(element + " warrior", ("ffc145", moon), ("fff0a8", shine), ("7a4fc0", cloth), ("b58cff", lining)));

    private static CreatureFigure Archer(string element, string cloth, string lining, string skin, string shine) =>
        new("enemy/archer", new(element + " archer", ("1f9c8c", cloth), ("7ff0cf", lining), ("b0623a", skin), ("ffb066", shine)));
}
