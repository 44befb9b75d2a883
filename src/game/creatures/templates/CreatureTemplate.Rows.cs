using static Cindervale.CreatureTemplateID;
using Body = Cindervale.CreatureBodyID;
using Class = Cindervale.CharacterClassID;

namespace Cindervale;

public sealed partial class CreatureTemplate
{
    /// <summary>Seeded rooms draw from parts of this list: its order is fixed for ever.</summary>
    public static readonly CreatureTemplate[] All =
    [
        new(Custom, Body.Catbeast, Class.AxeMaster, FactionID.Light) { usesAI = false },

        Enemy(Enemy_FireSpitter,               Body.FireMage2,           Class.BallMaster_Fire,         health: 0.9f),
        Enemy(Enemy_CrescentWarrior,           Body.CrescentWarrior2,    Class.AxeMaster),
        Enemy(Enemy_Conductor,                 Body.Skeleton,            Class.LightningOrbMaster,      health: 0.9f, damage: 0.9f),
        Enemy(Enemy_Bushido,                   Body.BushidoGirl,         Class.KatanaMaster),
        Enemy(Enemy_Archer,                    Body.Ghoul,               Class.BowMaster,               health: 0.8f),
        Enemy(Enemy_Bandit,                    Body.Bandit,              Class.StunBombMaster,          health: 0.8f, damage: 0.8f),
        Flyer(Enemy_Zavivu,                    Body.Zavivu,              flyingSpeed: 2.6f,             health: 0.35f, damage: 0.5f),
        new(Enemy_TrainingDummy, Body.TrainingDummy, Class.Null, FactionID.Dark) { usesAI = false, spawnStartingWeapon = false },
        Enemy(Enemy_Leaper,                    Body.Leaper,              Class.ScytheMaster,            health: 0.9f),
        Enemy(Enemy_FlailKnight,               Body.FlailKnight,         Class.FlailMaster,             health: 1.2f),
        Enemy(Enemy_FlameLord,                 Body.HydraCultist,        Class.StaffMaster_Fire,        health: 1.1f),
        Enemy(Enemy_PoisonSpitter,             Body.FireMage2,           Class.BallMaster_Poison,       health: 0.9f),
        Enemy(Enemy_ArcaneSpitter,             Body.FireMage2,           Class.BallMaster_Arcane,       health: 0.9f),
        Enemy(Enemy_PoisonLord,                Body.HydraCultist,        Class.StaffMaster_Poison,      health: 1.1f),
        Enemy(Enemy_Grenadier,                 Body.Blacksmith_Jeremiah, Class.GrenadeMaster),
        Enemy(Enemy_ArcaneLord,                Body.HydraCultist,        Class.StaffMaster_Arcane,      health: 1.1f),
        Enemy(Enemy_Outlander,                 Body.Outlander,           Class.BoomerangMaster,         health: 0.9f),
        Enemy(Enemy_Bloat,                     Body.Bloat,               Class.Bloat,                   health: 0.7f),
        Enemy(Enemy_ArcaneArcher,              Body.Ghoul,               Class.BowMaster_Arcane,        health: 0.8f),
        Enemy(Enemy_PoisonArcher,              Body.Ghoul,               Class.BowMaster_Poison,        health: 0.8f),
        Flyer(Enemy_GoldenZavivu,              Body.GoldenZavivu,        flyingSpeed: 3.2f,             health: 0.7f, damage: 0.7f, isCommon: false),
        Enemy(Enemy_Outlander_Poison,          Body.Outlander,           Class.BoomerangMaster_Poison,  health: 0.9f),
        Enemy(Enemy_CrescentWarrior_Arcane,    Body.CrescentWarrior2,    Class.AxeMaster_Arcane),
        Enemy(Enemy_CrescentWarrior_Fire,      Body.CrescentWarrior2,    Class.AxeMaster_Fire),
        Enemy(Enemy_CrescentWarrior_Lightning, Body.CrescentWarrior2,    Class.AxeMaster_Lightning),
        Enemy(Enemy_CrescentWarrior_Poison,    Body.CrescentWarrior2,    Class.AxeMaster_Poison),
        Enemy(Enemy_Grenadier_Lightning,       Body.Blacksmith_Jeremiah, Class.GrenadeMaster_Lightning),
        Enemy(Enemy_Grenadier_Poison,          Body.Blacksmith_Jeremiah, Class.GrenadeMaster_Poison),

        Boss(Boss_Bushido, Body.Boss_Bushido, Class.KatanaMaster),

        new(Neutral_Kitten,    Body.Kitten,   Class.Null,      FactionID.Neutral) { spawnStartingWeapon = false },
        new(LockedAreaKitten,  Body.Kitten,   Class.Null,      FactionID.Light)   { spawnStartingWeapon = false },
        new(BackerKitten,      Body.Kitten,   Class.Null,      FactionID.Neutral) { spawnStartingWeapon = false },
        new(Friendly_Skeleton, Body.Skeleton, Class.AxeMaster, FactionID.Light),

        Resident(NPC_LadyCindervale,     Body.LadyCindervale),
        Resident(NPC_MrBigguns,          Body.MrBigguns),
        Resident(NPC_Kitten,             Body.Kitten),
        Resident(NPC_Guard,              Body.Guard),
        Resident(NPC_BlacksmithVedevare, Body.Blacksmith_Vedevare),
        Resident(NPC_Punisher,           Body.Punisher),
        Resident(NPC_Raven,              Body.Boss_Raven),
        Resident(NPC_Merchant,           Body.Merchant),
        Resident(NPC_OldManMazaar,       Body.OldManMazaar),
        Resident(NPC_HydraCultist,       Body.HydraCultist),
        Resident(NPC_Wisp,               Body.Wisp),

        Boss(Boss_Rozeradu, Body.Rozeradu,   Class.StaffMaster_Arcane),
        Boss(Boss_Raven,    Body.Boss_Raven, Class.Null),
        Boss(Boss_Hydra,    Body.Boss_Hydra, Class.Null),
        Boss(Boss_Wisp,     Body.Boss_Wisp,  Class.Null),
    ];

    /// <summary>Null for no creature.</summary>
    public static CreatureTemplate? Get(CreatureTemplateID id) => byID.GetValueOrDefault(id);

    private static readonly OrderedMap<CreatureTemplateID, CreatureTemplate> byID = All.ToOrderedMap(static template => template.id);

    private static CreatureTemplate Enemy(CreatureTemplateID id, Body body, Class characterClass, float health = 1f, float damage = 1f) =>
        new(id, body, characterClass, FactionID.Dark) { healthFactor = health, damageFactor = damage, isMainEnemy = true, canBeChosenAsRandomMob = true };

    /// <param name="isCommon">Rooms may draw it.</param>
    private static CreatureTemplate Flyer(CreatureTemplateID id, Body body, float flyingSpeed, float health, float damage, bool isCommon = true) =>
        new(id, body, Class.Buzzsaw, FactionID.Dark)
        {
            healthFactor = health,
            damageFactor = damage,
            isMinor = true,
            canBeChosenAsRandomMob = isCommon,
            canSpawnOnGround = false,
            canSpawnInAir = true,
            fliesTowardsTarget = true,
            flyingSpeed = flyingSpeed,
        };

    /// <summary>Bosses are led by their scenes.</summary>
    private static CreatureTemplate Boss(CreatureTemplateID id, Body body, Class characterClass) =>
        new(id, body, characterClass, FactionID.Dark) { isBoss = true, usesAI = false, spawnStartingWeapon = characterClass != Class.Null };

    /// <summary>They turn to whoever comes.</summary>
    private static CreatureTemplate Resident(CreatureTemplateID id, Body body) =>
        new(id, body, Class.Null, FactionID.Light) { isNPC = true, spawnStartingWeapon = false };
}
