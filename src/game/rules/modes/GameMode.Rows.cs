/*
 * Lists the playable modes and finds them by ID. The helpers Enemies and Weapon build the
 * challenge rows, each from an ID, the end of an icon path and the enemies or weapon it is about,
 * while the first two modes have classes of their own and give their icon path in full. A mode
 * without a row in All is missing from the lookup as well, so Get returns null for it.
 */
using static Cindervale.CreatureTemplateID;
using static Cindervale.GameModeID;
using static Cindervale.InventoryItemID;

namespace Cindervale;

public partial class GameMode
{
    /// <summary>In the order of the menus.</summary>
    public static readonly GameMode[] All =
    [
        new GameMode_ClassicEndless("icon/task_reach_room"),
        new GameMode_KittenCollectathon("icon/task_all_kittens"),

        Enemies(EnemyChallenge_Mages,        "mages",             Enemy_FireSpitter, Enemy_PoisonSpitter, Enemy_ArcaneSpitter),
        Enemies(EnemyChallenge_Warriors,     "crescent_warriors", Enemy_CrescentWarrior, Enemy_CrescentWarrior_Fire,
            Enemy_CrescentWarrior_Lightning, Enemy_CrescentWarrior_Poison, Enemy_CrescentWarrior_Arcane),
        Enemies(EnemyChallenge_Conductors,   "conductors",        Enemy_Conductor),
        Enemies(EnemyChallenge_Bushido,      "bushido",           Enemy_Bushido),
        Enemies(EnemyChallenge_Archers,      "archers",           Enemy_Archer, Enemy_PoisonArcher, Enemy_ArcaneArcher),
        Enemies(EnemyChallenge_Bandits,      "bandits",           Enemy_Bandit),
        Enemies(EnemyChallenge_Zavivus,      "zavivus",           Enemy_Zavivu),
        Enemies(EnemyChallenge_Leapers,      "leapers",           Enemy_Leaper),
        Enemies(EnemyChallenge_FlailKnights, "flail_knights",     Enemy_FlailKnight),
        Enemies(EnemyChallenge_FlameLords,   "elemental_lords",   Enemy_FlameLord, Enemy_PoisonLord, Enemy_ArcaneLord),
        Enemies(EnemyChallenge_Grenadiers,   "grenadiers",        Enemy_Grenadier, Enemy_Grenadier_Lightning, Enemy_Grenadier_Poison),
        Enemies(EnemyChallenge_Outlanders,   "outlanders",        Enemy_Outlander, Enemy_Outlander_Poison),
        Enemies(EnemyChallenge_Bloats,       "bloats",            Enemy_Bloat),

        Weapon(WeaponChallenge_Axe,            "axe",             Weapon_Axe),
        Weapon(WeaponChallenge_Bow,            "bow",             Weapon_Bow),
        Weapon(WeaponChallenge_ElementalBall,  "elemental_ball",  Weapon_ElementalBall),
        Weapon(WeaponChallenge_Flail,          "flail",           Weapon_Flail),
        Weapon(WeaponChallenge_Katana,         "katana",          Weapon_Katana),
        Weapon(WeaponChallenge_LightningOrb,   "lightning_orb",   Weapon_LightningOrb),
        Weapon(WeaponChallenge_StunBomb,       "stun_bomb",       Weapon_StunBomb),
        Weapon(WeaponChallenge_Scythe,         "scythe",          Weapon_Scythe),
        Weapon(WeaponChallenge_Grenade,        "grenade",         Weapon_Grenade),
        Weapon(WeaponChallenge_ElementalStaff, "elemental_staff", Weapon_ElementalStaff),
        Weapon(WeaponChallenge_Boomerang,      "boomerang",       Weapon_Boomerang),
    ];

    /// <summary>
    /// Must stay below All, as static fields are initialised in the order of the text. The rows are
    /// constructed before this map exists, so their constructors must not call Get.
    /// </summary>
    private static readonly OrderedMap<GameModeID, GameMode> byID = All.ToOrderedMap(static gameMode => gameMode.id);

    /// <summary>
    /// Callers have to expect null, for instance for GameModeID.Null, which has no row.
    /// </summary>
    public static GameMode? Get(GameModeID id) => byID.GetValueOrDefault(id);

    /// <summary>
    /// The icon is only the end of the path: "mages" becomes "icon/task_challenge_mages". It need
    /// not match the ID, as the flame lords show with "elemental_lords". Several enemies may
    /// follow, so that variants of one kind share a challenge.
    /// </summary>
    private static GameMode_EnemyChallenge Enemies(GameModeID id, string icon, params CreatureTemplateID[] enemies) =>
        new(id, "icon/task_challenge_" + icon, enemies);
    /// <summary>
    /// Takes exactly one weapon, unlike the enemy rows, and completes the icon path with the same
    /// prefix.
    /// </summary>
    private static GameMode_WeaponChallenge Weapon(GameModeID id, string icon, InventoryItemID weapon) => new(id, "icon/task_challenge_" + icon, weapon);
}
