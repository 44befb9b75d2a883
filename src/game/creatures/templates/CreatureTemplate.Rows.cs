/*
 * Lists the creature templates, one row for each id, and finds them by that id. Rows are made by
 * Enemy, Flyer, Boss and Resident, which fix the faction and flags of their kind, or by a plain
 * constructor call where none of these fits, as for Custom, the training dummy and Boss_Rozeradu.
 * What neither row nor helper sets keeps the class's own default. When the type is initialized All
 * is filled first and byID is built from it, and Get answers from that map. Variants share a body
 * and differ in class and figure: the three spitters are all FireMage2.
 */
using static Cindervale.CreatureFigure;
using static Cindervale.CreatureTemplateID;
using Body = Cindervale.CreatureBodyID;
using Class = Cindervale.CharacterClassID;

namespace Cindervale;

public sealed partial class CreatureTemplate
{
    /// <summary>Who is met in rooms stands in a ruleset: see <see cref="RulesetParams.MainEnemies"/>.</summary>
    public static readonly CreatureTemplate[] All =
    [
        new(Custom, Body.Catbeast, Class.AxeMaster, FactionID.Light) { usesAI = false },

        Enemy(Enemy_FireSpitter,               Body.FireMage2,           Class.BallMaster_Fire,         health: 0.7f, damage: 1.3f, figure: new("enemy/fire_mage")),
        Enemy(Enemy_CrescentWarrior,           Body.CrescentWarrior2,    Class.AxeMaster,               damage: 1.4f, figure: new("enemy/crescent_warrior")),
        Enemy(Enemy_Conductor,                 Body.GoatLord,            Class.LightningOrbMaster,      health: 0.8f, damage: 0.6f, figure: new("enemy/conductor")),
        Enemy(Enemy_Bushido,                   Body.BushidoGirl,         Class.KatanaMaster,            health: 0.9f, figure: new("enemy/bushido")),
        Enemy(Enemy_Archer,                    Body.Ghoul,               Class.BowMaster,               health: 0.6f, figure: new("enemy/archer")),
        Enemy(Enemy_Bandit,                    Body.Bandit,              Class.StunBombMaster,          health: 0.7f, damage: 0.8f, figure: new("hero/bandit_foe")),
        Flyer(Enemy_Zavivu,                    Body.Zavivu,              flyingSpeed: 2.2f,             health: 0.25f, damage: 0.5f),
        new(Enemy_TrainingDummy, Body.TrainingDummy, Class.Null, FactionID.Dark) { usesAI = false, spawnStartingWeapon = false },
        Enemy(Enemy_Leaper,                    Body.Leaper2,             Class.ScytheMaster,            health: 0.8f, damage: 1.4f, figure: new("enemy/leaper")),
        Enemy(Enemy_FlailKnight,               Body.FlailKnight,         Class.FlailMaster,             health: 1.4f, damage: 1.6f),
        Enemy(Enemy_FlameLord,                 Body.HydraCultist,        Class.StaffMaster_Fire,        health: 1.1f, damage: 1.4f, figure: new("enemy/flame_lord")),
        Enemy(Enemy_PoisonSpitter,             Body.FireMage2,           Class.BallMaster_Poison,       health: 0.7f, damage: 1.3f, figure: new("enemy/fire_mage", poison_mage)),
        Enemy(Enemy_ArcaneSpitter,             Body.FireMage2,           Class.BallMaster_Arcane,       health: 0.7f, damage: 1.3f, figure: new("enemy/fire_mage", arcane_mage)),
        Enemy(Enemy_PoisonLord,                Body.HydraCultist,        Class.StaffMaster_Poison,      health: 1.1f, damage: 1.4f, figure: new("enemy/flame_lord", poison)),
        Enemy(Enemy_Grenadier,                 Body.Blacksmith_Jeremiah, Class.GrenadeMaster,           health: 0.9f, damage: 1.3f, figure: new("enemy/grenadier")),
        Enemy(Enemy_ArcaneLord,                Body.HydraCultist,        Class.StaffMaster_Arcane,      health: 1.1f, damage: 1.4f, figure: new("enemy/flame_lord", arcane)),
        Enemy(Enemy_Outlander,                 Body.Outlander,           Class.BoomerangMaster,         health: 0.8f, damage: 1.3f),
        Enemy(Enemy_Bloat,                     Body.Bloat,               Class.Bloat,                   health: 0.7f),
        Enemy(Enemy_ArcaneArcher,              Body.Ghoul,               Class.BowMaster_Arcane,        health: 0.6f, figure: new("enemy/archer", arcane_archer)),
        Enemy(Enemy_PoisonArcher,              Body.Ghoul,               Class.BowMaster_Poison,        health: 0.6f, figure: new("enemy/archer", poison_archer)),
        Flyer(Enemy_GoldenZavivu,              Body.GoldenZavivu,        flyingSpeed: 3f,               health: 0.7f, damage: 0.7f),
        Enemy(Enemy_Outlander_Poison,          Body.Outlander,           Class.BoomerangMaster_Poison,  health: 0.8f, damage: 1.3f, figure: new("enemy/outlander", poison_outlander)),
        Enemy(Enemy_CrescentWarrior_Arcane,    Body.CrescentWarrior2,    Class.AxeMaster_Arcane,        damage: 1.4f, figure: new("enemy/crescent_warrior", arcane_warrior)),
        Enemy(Enemy_CrescentWarrior_Fire,      Body.CrescentWarrior2,    Class.AxeMaster_Fire,          damage: 1.4f, figure: new("enemy/crescent_warrior", fire_warrior)),
        Enemy(Enemy_CrescentWarrior_Lightning, Body.CrescentWarrior2,    Class.AxeMaster_Lightning,     damage: 1.4f, figure: new("enemy/crescent_warrior", lightning_warrior)),
        Enemy(Enemy_CrescentWarrior_Poison,    Body.CrescentWarrior2,    Class.AxeMaster_Poison,        damage: 1.4f, figure: new("enemy/crescent_warrior", poison_warrior)),
        Enemy(Enemy_Grenadier_Lightning,       Body.Blacksmith_Jeremiah, Class.GrenadeMaster_Lightning, health: 0.9f, damage: 1.3f, figure: new("enemy/grenadier", lightning_grenadier)),
        Enemy(Enemy_Grenadier_Poison,          Body.Blacksmith_Jeremiah, Class.GrenadeMaster_Poison,    health: 0.9f, damage: 1.3f, figure: new("enemy/grenadier", poison_grenadier)),

        Boss(Boss_Bushido, Body.Boss_Bushido, Class.KatanaMaster),

        new(Neutral_Kitten,    Body.Kitten,   Class.Null,      FactionID.Neutral) { spawnStartingWeapon = false },
        new(LockedAreaKitten,  Body.Kitten,   Class.Null,      FactionID.Light)   { spawnStartingWeapon = false },
        new(CreatureTemplateID.BackerKitten, Body.Kitten,   Class.Null,      FactionID.Neutral) { spawnStartingWeapon = false },
        new(Friendly_Skeleton, Body.Skeleton, Class.AxeMaster, FactionID.Light) { figure = new("enemy/friendly_skeleton") },

        Resident(NPC_LadyCindervale,     Body.LadyCindervale),
        Resident(NPC_MrBigguns,          Body.MrBigguns),
        Resident(NPC_Kitten,             Body.Kitten),
        Resident(NPC_Guard,              Body.Guard),
        Resident(NPC_BlacksmithVedevare, Body.Blacksmith_Vedevare),
        Resident(NPC_Punisher,           Body.Punisher),
        Resident(NPC_Raven,              Body.Boss_Raven,   new("enemy/boss_raven", friendlyEyes, scale: 0.7f)),
        Resident(NPC_Merchant,           Body.Merchant),
        Resident(NPC_OldManMazaar,       Body.OldManMazaar),
        Resident(NPC_HydraCultist,       Body.HydraCultist, new("enemy/hydra_cultist", friendlyEyes)),
        Resident(NPC_Wisp,               Body.Wisp,         new("enemy/wisp", friendlyEyes_wisp)),

        new(Boss_Rozeradu, Body.Rozeradu, Class.StaffMaster_Arcane, FactionID.Dark), // he thinks like everybody else
        Boss(Boss_Raven,    Body.Boss_Raven, Class.Null),
        Boss(Boss_Hydra,    Body.Boss_Hydra, Class.Null),
        Boss(Boss_Wisp,     Body.Boss_Wisp,  Class.Null),
    ];

    /// <summary>Null for no creature.</summary>
    public static CreatureTemplate? Get(CreatureTemplateID id) => byID.GetValueOrDefault(id);

    /// <summary>
    /// Built once from All with each template's own id as key, so a new row is found by Get without
    /// a second entry elsewhere, provided its id is not taken. It must stay below All, because
    /// static fields are initialized in the order they are written and All would otherwise still be
    /// null. Both belong in the same file, since C# sets no such order between the parts of a
    /// partial class. The map holds the same objects as All, not copies, so a change to a template
    /// would reach everybody who uses it.
    /// </summary>
    private static readonly OrderedMap<CreatureTemplateID, CreatureTemplate> byID = All.ToOrderedMap(static template => template.id);

    /// <summary>
    /// Makes a foe of the dark faction and marks it as a main enemy, which Flyer and Boss do not.
    /// Health and damage are factors that default to 1, so a row names only what differs:
    /// Enemy_CrescentWarrior sets damage to 1.4 and keeps health at 1, Enemy_Archer sets health to
    /// 0.6 and keeps damage at 1. Pass them by name, because both are floats and would swap places
    /// without an error. Rows without a figure, such as Enemy_FlailKnight and Enemy_Bloat, get null
    /// there. AI and starting weapon are not touched and follow the class's defaults.
    /// </summary>
    private static CreatureTemplate Enemy(
        CreatureTemplateID id, Body body, Class characterClass, float health = 1f, float damage = 1f, CreatureFigure? figure = null) =>
        new(id, body, characterClass, FactionID.Dark)
        {
            healthFactor = health,
            damageFactor = damage,
            figure = figure,
            isMainEnemy = true,
        };

    /// <summary>
    /// Gives its creatures Class.Buzzsaw, so a row names no class, and marks them as minor instead
    /// of main. Flying towards the target and not spawning on the ground are set together here, so
    /// a row cannot have one without the other. Speed, health and damage have no defaults, unlike
    /// in Enemy, and a row that forgets one does not compile. Enemy_Zavivu takes 2.2, 0.25 and 0.5,
    /// Enemy_GoldenZavivu 3, 0.7 and 0.7, which is 2.8 times the health factor. A flyer with
    /// another class or a figure would need a new parameter.
    /// </summary>
    private static CreatureTemplate Flyer(CreatureTemplateID id, Body body, float flyingSpeed, float health, float damage) =>
        new(id, body, Class.Buzzsaw, FactionID.Dark)
        {
            healthFactor = health,
            damageFactor = damage,
            isMinor = true,
            canSpawnOnGround = false,
            fliesTowardsTarget = true,
            flyingSpeed = flyingSpeed,
        };

    /// <summary>They are led by their scenes.</summary>
    private static CreatureTemplate Boss(CreatureTemplateID id, Body body, Class characterClass) =>
        new(id, body, characterClass, FactionID.Dark) { usesAI = false, spawnStartingWeapon = characterClass != Class.Null };

    /// <summary>They turn to whoever comes.</summary>
    private static CreatureTemplate Resident(CreatureTemplateID id, Body body, CreatureFigure? figure = null) =>
        new(id, body, Class.Null, FactionID.Light) { isNPC = true, spawnStartingWeapon = false, figure = figure };
}
