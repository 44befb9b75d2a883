/*
 * Builds the achievements as one table, which Database.Rebuild_Tasks reads and indexes. A row
 * gives id, type, the count to reach and a menu group; the required fields it sets are the
 * conditions the Process methods test later, and those it leaves out ask for nothing in most of
 * these tests. Helpers fill in what similar rows share. Those that return lists step through
 * consecutive TaskID members from a first one, so the order of that enum matters as much as the
 * order of the rows here.
 */
using static Cindervale.CreatureBodyID;
using static Cindervale.ElementID;
using static Cindervale.GameModeID;
using static Cindervale.GameSetupMode;
using static Cindervale.InventoryItemID;
using static Cindervale.TaskID;
using static Cindervale.TaskType;

namespace Cindervale;

public sealed partial class Task
{
    /// <summary>
    /// The room that ends a series, completes the body and challenge tasks, and picks the
    /// "reach_last_room" icon. Raising it to 70 would make EveryTenthDoor produce seven tasks per
    /// party, so each party would need a seventh TaskID right after its sixth.
    /// </summary>
    private const ushort LastDoor = 60;

    /// <summary>
    /// These instances are shared on purpose: the subtitle in the texts is chosen by comparing a
    /// task's Group with kittens, enemyChallenges and weaponChallenges. A challenge row given
    /// another group would get the subtitle of its task type instead.
    /// </summary>
    private static readonly TaskGroup
        general = new("General"),
        weapons = new("UnlockWeapons"),
        characters = new("UnlockCharacters"),
        singleplayer = new("Singleplayer", hasWordForOne: false),
        couchCoop = new("CouchCoop", hasWordForOne: false),
        onlineCoop = new("OnlineCoop", hasWordForOne: false),
        loot = new("Loot"),
        suicide = new("Suicide"),
        everyBody = new("Characters", hasWordForOne: false),
        kittens = new("Kittens", hasWordForOne: false),
        enemyChallenges = new("EnemyChallenges"),
        weaponChallenges = new("WeaponChallenges");

    /// <summary>In the order of the menu. Their texts begin with "Task_" and their ID.</summary>
    internal static Task[] CreateAll() =>
    [
        new(ShieldMastery, BlockIncomingDamage, 1000, general),
        new(OneOff_HealFromLadyC, OneOff, 1, general),
        new(OneOff_Rescue9Kittens, OneOff, 1, general) { requiredGameModeID = ClassicEndless },

        Kills(UnlockWeapon_Axe_Fire,           Weapon_Axe,            100, Fire),
        Kills(UnlockWeapon_Axe_Poison,         Weapon_Axe,            250, Poison,    fromRoom: 10),
        Kills(UnlockWeapon_Axe_Lightning,      Weapon_Axe,            500, Lightning, fromRoom: 15),
        Kills(UnlockWeapon_Axe_Arcane,         Weapon_Axe,            750, Arcane,    fromRoom: 20),
        Kills(UnlockWeapon_Scythe,             Weapon_Scythe,         100),
        Kills(UnlockWeapon_Katana,             Weapon_Katana,         100),
        Kills(UnlockWeapon_Flail,              Weapon_Flail,          100),
        Kills(UnlockWeapon_Grenades,           Weapon_Grenade,        100),
        Kills(UnlockWeapon_Grenades_Poison,    Weapon_Grenade,        250, Poison,    fromRoom: 10),
        Kills(UnlockWeapon_Grenades_Lightning, Weapon_Grenade,        500, Lightning, fromRoom: 15),
        Kills(UnlockWeapon_LightningOrb,       Weapon_LightningOrb,   500),
        Kills(UnlockWeapon_StunBomb,           Weapon_StunBomb,       750),
        Kills(UnlockWeapon_Boomerang,          Weapon_Boomerang,      100),
        Kills(UnlockWeapon_Boomerang_Poison,   Weapon_Boomerang,      250, Poison,    fromRoom: 10),
        Kills(UnlockWeapon_Bow,                Weapon_Bow,            100),
        Kills(UnlockWeapon_Bow_Poison,         Weapon_Bow,            250, Poison,    fromRoom: 10),
        Kills(UnlockWeapon_Bow_Arcane,         Weapon_Bow,            750, Arcane,    fromRoom: 20),
        Kills(UnlockWeapon_Fireball,           Weapon_ElementalBall,  100),
        Kills(UnlockWeapon_PoisonBall,         Weapon_ElementalBall,  250, Poison,    fromRoom: 10),
        Kills(UnlockWeapon_ArcaneBall,         Weapon_ElementalBall,  750, Arcane,    fromRoom: 20),
        Kills(UnlockWeapon_FireStaff,          Weapon_ElementalStaff, 100),
        Kills(UnlockWeapon_PoisonStaff,        Weapon_ElementalStaff, 250, Poison,    fromRoom: 10),
        Kills(UnlockWeapon_ArcaneStaff,        Weapon_ElementalStaff, 750, Arcane,    fromRoom: 20),

        Kills(UnlockCharacter_BushidoGirl, BushidoGirl),
        Kills(UnlockCharacter_Bandit, Bandit),
        Kills(UnlockCharacter_Goatlord, GoatLord),
        Kills(UnlockCharacter_Outlander, Outlander),
        Kills(UnlockCharacter_Ghoul, Ghoul),
        Kills(UnlockCharacter_Leaper, Leaper2),

        new(GameOver_100Deaths_Singleplayer, GameOver, 50, singleplayer) { requiredGameSetupMode = Singleplayer },
        .. EveryTenthDoor(ReachRoom10_Singleplayer, Singleplayer, singleplayer),

        new(RevivePlayers_CouchCoop, ReviveTeammate, 25, couchCoop) { requiredGameSetupMode = CouchCoop },
        new(GameOver_100Deaths_CouchCoop, GameOver, 50, couchCoop) { requiredGameSetupMode = CouchCoop },
        .. EveryTenthDoor(ReachRoom10_CouchCoop, CouchCoop, couchCoop),

        new(RevivePlayers_Online, ReviveTeammate, 25, onlineCoop) { requiredGameSetupMode = NetworkCoop },
        new(BeRevived_Online, BeRevivedByTeammate, 25, onlineCoop) { requiredGameSetupMode = NetworkCoop },
        new(GameOver_100Deaths_OnlineCoop, GameOver, 50, onlineCoop) { requiredGameSetupMode = NetworkCoop },
        .. EveryTenthDoor(ReachRoom10_OnlineCoop, NetworkCoop, onlineCoop),

        .. Finds(AcquireLoot_Weapon_Rarity4, AcquireLoot_Weapon, RarityID.Rarity4_Fabled),
        .. Finds(AcquireLoot_Shield_Rarity4, AcquireLoot_Shield, RarityID.Rarity4_Fabled),
        .. Finds(AcquireLoot_Weapon_ItemTier2, AcquireLoot_Weapon, ItemTierID.Tier2_Demonic_Skull),
        .. Finds(AcquireLoot_Shield_ItemTier2, AcquireLoot_Shield, ItemTierID.Tier2_Demonic_Skull),

        new(Suicide_Grenade, Suicide, 1, suicide) { requiredInventoryItemID = Weapon_Grenade },
        new(Suicide_Fireball, Suicide, 1, suicide) { requiredInventoryItemID = Weapon_ElementalBall },
        new(Suicide_StunBomb, Suicide, 1, suicide) { requiredInventoryItemID = Weapon_StunBomb },
        new(Suicide_LightningOrb, Suicide, 1, suicide) { requiredInventoryItemID = Weapon_LightningOrb },
        new(GenericKill_Key, GenericKill, 100, general) { requiredInventoryItemID = InventoryItemID.Key },
        new(GameOver_1000Deaths, GameOver, 1000, general),

        SixtyDoorsAs(ReachRoom60_Catbeast, Catbeast),
        SixtyDoorsAs(ReachRoom60_Bandit, Bandit),
        SixtyDoorsAs(ReachRoom60_BushidoGirl, BushidoGirl),
        SixtyDoorsAs(ReachRoom60_Ghoul, Ghoul),
        SixtyDoorsAs(ReachRoom60_Goatlord, GoatLord),
        SixtyDoorsAs(ReachRoom60_Outlander, Outlander),
        SixtyDoorsAs(ReachRoom60_CrescentWarrior, CrescentWarrior2),
        SixtyDoorsAs(ReachRoom60_RedMage, FireMage2),
        SixtyDoorsAs(ReachRoom60_Knight, FlailKnight2),
        SixtyDoorsAs(ReachRoom60_Leaper, Leaper2),

        new(OneOff_PrideAndAccomplishment, OneOff, 1, general),
        new(KittenCollectathon_Enthusiast, OneOff, 1, kittens) { requiredGameModeID = KittenCollectathon },
        new(KittenCollectathon_Master, OneOff, 1, kittens) { requiredGameModeID = KittenCollectathon },

        .. Challenges(TaskID.EnemyChallenge_Archers, TaskID.EnemyChallenge_Zavivus, enemyChallenges),
        .. Challenges(TaskID.WeaponChallenge_Axe, TaskID.WeaponChallenge_StunBomb, weaponChallenges),
    ];

    /// <summary>
    /// Without an element, a kill with any element of that weapon counts, and without fromRoom the
    /// minimum is room 0. So one Poison kill with Weapon_ElementalBall in room 12 moves both
    /// UnlockWeapon_Fireball, which names no element, and UnlockWeapon_PoisonBall, which asks for
    /// Poison from room 10. In room 9 it moves just the first.
    /// </summary>
    private static Task Kills(TaskID id, InventoryItemID weapon, int kills, ElementID element = ElementID.Null, ushort fromRoom = 0) =>
        new(id, UnlockWeapon, kills, weapons)
        {
            requiredInventoryItemID = weapon,
            requiredElementID = element,
            minRoomNumber = fromRoom,
            requiredGameModeID = ClassicEndless,
        };

    /// <summary>
    /// The body is that of the enemy killed, whereas in SixtyDoorsAs it is that of the player. The
    /// weapon is left open, so 100 kills of this body from room 10 on will do, however they are
    /// made.
    /// </summary>
    private static Task Kills(TaskID id, CreatureBodyID body) =>
        new(id, UnlockCharacter, 100, characters) { requiredCreatureBodyID = body, minRoomNumber = 10, requiredGameModeID = ClassicEndless };

    /// <summary>
    /// Makes six tasks, for rooms 10, 20, 30, 40, 50 and 60, each done with a single arrival. They
    /// differ in id and room; the party is what keeps the three series apart when the same room is
    /// reached.
    /// </summary>
    private static List<Task> EveryTenthDoor(TaskID first, GameSetupMode party, TaskGroup group)
    {
        var tasks = new List<Task>();
        // The id is handed out before it is raised: room 10 gets the first id itself and room 60
        // the first plus 5. A TaskID member slipped in between would shift the ids of the later
        // rooms, and with them their texts and saved identity in the lookup.
        for (ushort room = 10; room <= LastDoor; room += 10)
            tasks.Add(new(first++, ReachRoom, 1, group) { minRoomNumber = room, requiredGameSetupMode = party, requiredGameModeID = ClassicEndless });
        return tasks;
    }

    /// <summary>
    /// The party is left open, so reaching room 60 with this body counts alone or in company. The
    /// same arrival can also complete the room 60 task of the current party.
    /// </summary>
    private static Task SixtyDoorsAs(TaskID id, CreatureBodyID body) =>
        new(id, ReachRoom, 1, everyBody) { requiredCreatureBodyID = body, minRoomNumber = LastDoor, requiredGameModeID = ClassicEndless };

    /// <summary>
    /// The lowest rarity is where the series starts, not a threshold: each task asks for exactly
    /// one rarity. The tier stays unset, so IsAsGoodAs ignores it.
    /// </summary>
    private static List<Task> Finds(TaskID first, TaskType type, RarityID lowest)
    {
        var tasks = new List<Task>();
        // Both ends are included, and the id and the rarity climb together. The TaskID members
        // must therefore stand in the same order as the rarities, without gaps; a new rarity
        // inside the range needs an id at the matching place.
        for (var rarity = lowest; rarity <= RarityID.Rarity7_Otherworldly; rarity++)
            tasks.Add(new(first++, type, 1, loot) { requiredRarityID = rarity, requiredGameModeID = ClassicEndless });
        return tasks;
    }

    /// <summary>
    /// The type of the last argument chooses between the two overloads. Here the rarity stays
    /// unset, which makes IsAsGoodAs look at the tier alone and FindOf choose a tier icon.
    /// </summary>
    private static List<Task> Finds(TaskID first, TaskType type, ItemTierID lowest)
    {
        var tasks = new List<Task>();
        for (var tier = lowest; tier <= ItemTierID.Tier5_Celestial_Sun; tier++)
            tasks.Add(new(first++, type, 1, loot) { requiredItemTierID = tier, requiredGameModeID = ClassicEndless });
        return tasks;
    }

    /// <summary>They bear the names of their modes.</summary>
    private static List<Task> Challenges(TaskID first, TaskID last, TaskGroup group)
    {
        var tasks = new List<Task>();
        // Each id between the two, ends included, becomes a task, and its name must also be a
        // member of GameModeID: EnemyChallenge_Archers is parsed into the mode of that name. A
        // name without such a mode makes Enum.Parse throw, and then CreateAll yields no tasks at
        // all. A gap in the numbers would not throw so readily, because the id then prints as a
        // number, which Enum.Parse accepts.
        for (var id = first; id <= last; id++)
            tasks.Add(new(id, ReachRoom, 1, group) { minRoomNumber = LastDoor, requiredGameModeID = Enum.Parse<GameModeID>(id.ToString()) });
        return tasks;
    }
}
