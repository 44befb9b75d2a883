namespace Cindervale;

/// <summary>The drawn figure of a creature: a folder of parts, and the colours exchanged in it.</summary>
/// <param name="folder">Below assets/pictures.</param>
/// <param name="colors">Null for those in which it was drawn.</param>
/// <param name="scale">Of the size in which it was drawn.</param>
public sealed record CreatureFigure(string folder, Recolouring? colors = null, float scale = 1f)
{
    /// <summary>In its head only: eye white and pupils of a hero who has changed sides.</summary>
    public static readonly Recolouring hostileEyes = new("hostile", ("fffdf4", "ff4a2e"), ("1a0f23", "ffe98a"));

    /// <summary>The lids of somebody who blinks.</summary>
    public static readonly Recolouring closedEyes = new("closed", ("fffdf4", Lid), ("1a0f23", Lid), ("ff4a2e", Lid), ("ffe98a", Lid));

    /// <summary>The head of whoever was slain: no light is left in the eyes, and nobody takes it for a foe.</summary>
    public static Picture Lifeless(Picture head) => Pictures.Recolour(head, lifelessEyes);

    private static readonly Recolouring lifelessEyes = new("lifeless", ("ff4a2e", Lid), ("ffe98a", Lid));

    private const string Lid = "6e3350";

    /// <summary>The other way round, for heroes whose body was drawn for a foe.</summary>
    public static readonly Recolouring heroesEyes = new("heroes", ("ff4a2e", "fffdf4"), ("ffe98a", "1a0f23"));

    // Heroes whose body is worn by common foes, too: nobody strikes at a friend, or lets a foe come near.
    internal static readonly Recolouring
        heroic_warrior = Heroic("warrior", ("ffc145", "c9d6ea"), ("fff0a8", "fffdf4"), ("7a4fc0", "2456c8"), ("b58cff", "6fc0ff")),
        heroic_mage = Heroic(
            "mage", ("cf3338", "2456c8"), ("ff8a4e", "6fc0ff"), ("ff7a2e", "6fd8ff"), ("ffd27a", "eafcff"), ("86a33a", "c98a5a"), ("d3e26a", "f0d9b0")),
        heroic_outlander = Heroic("outlander", ("1f9c8c", "c87a1e"), ("7ff0cf", "ffd84a"), ("14677a", "7a3a18"), ("cf3338", "2456c8"), ("ff8a4e", "6fc0ff"));

    // What some kinds have in place of the colours in which their figure was drawn.
    internal static readonly Recolouring
        friendlyEyes = new("friendly", ("ff4a2e", "7ff0cf"), ("ffe98a", "fffdf4")),
        friendlyEyes_wisp = new("friendly wisp", ("ff4a2e", "1f9c8c"), ("ffe98a", "fffdf4")),
        poison = new("poison", ("cf3338", "3b7a3a"), ("ff8a4e", "7ccf3a"), ("ff7a2e", "7ccf3a"), ("ffd27a", "e6ff9a")),
        arcane = new("arcane", ("cf3338", "7a1fb8"), ("ff8a4e", "e14bff"), ("ff7a2e", "e14bff"), ("ffd27a", "ffd9ff")),
        poison_mage = new(
            "poison mage", ("cf3338", "3b7a3a"), ("ff8a4e", "7ccf3a"), ("ff7a2e", "7ccf3a"), ("ffd27a", "e6ff9a"), ("86a33a", "a8566a"), ("d3e26a", "e39a8a")),
        arcane_mage = new(
            "arcane mage", ("cf3338", "7a1fb8"), ("ff8a4e", "e14bff"), ("ff7a2e", "e14bff"), ("ffd27a", "ffd9ff"), ("86a33a", "5b4680"), ("d3e26a", "9a86b8")),
        lightning_grenadier = new("lightning grenadier", ("cf3338", "3f5bd8"), ("ff8a4e", "8aa4ff")),
        poison_grenadier = new("poison grenadier", ("cf3338", "3b7a3a"), ("ff8a4e", "7ccf3a")),
        poison_outlander = new(
            "poison outlander", ("cf3338", "3b7a3a"), ("ff8a4e", "7ccf3a"), ("1f9c8c", "7a4fc0"), ("7ff0cf", "b58cff"), ("14677a", "43154a")),
        fire_warrior = Warrior("fire", "ff7a2e", "ffd27a", "7d2346", "cf3338"),
        poison_warrior = Warrior("poison", "7ccf3a", "e6ff9a", "3b7a3a", "7ccf3a"),
        arcane_warrior = Warrior("arcane", "e14bff", "ffd9ff", "7a1fb8", "e14bff"),
        lightning_warrior = Warrior("lightning", "8aa4ff", "fffdf0", "3f5bd8", "ffe14a"),
        poison_archer = Archer("poison", "3b7a3a", "7ccf3a", "5f7a2c", "d3e26a"),
        arcane_archer = Archer("arcane", "7a1fb8", "e14bff", "5b4680", "9a86b8");

    /// <summary>Who wears a body that his kind does not usually have looks like that body.</summary>
    public static CreatureFigure Of(CreatureTemplateID templateID, CreatureBodyProfile body) =>
        CreatureTemplate.Get(templateID) is { } template && template.creatureBodyID == body.id ? (template.figure ?? body.figure).AsDressedHere
        : body.figure;

    /// <summary>Common foes have other colours in each landscape.</summary>
    private CreatureFigure AsDressedHere =>
        game.dungeonRoom?.skin is not { } skin ? this
        : folder == "enemy/zavivu" ? this with { colors = skin.coloursOfFlyers }
        : skin.dressOfFoes?.On(this) ?? this;

    private static Recolouring Heroic(string name, params ReadOnlySpan<(string From, string To)> colors) =>
        new("heroic " + name, [("ff4a2e", "fffdf4"), ("ffe98a", "1a0f23"), .. colors]);

    private static Recolouring Warrior(string element, string moon, string shine, string cloth, string lining) =>
        new(element + " warrior", ("ffc145", moon), ("fff0a8", shine), ("7a4fc0", cloth), ("b58cff", lining));

    private static Recolouring Archer(string element, string cloth, string lining, string skin, string shine) =>
        new(element + " archer", ("1f9c8c", cloth), ("7ff0cf", lining), ("b0623a", skin), ("ffb066", shine));
}
