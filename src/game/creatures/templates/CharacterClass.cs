using static Cindervale.ElementID;
using static Cindervale.InventoryItemID;

namespace Cindervale;

/// <summary>How a creature fights at first: its weapon, the weapon's element, and what kind of enemy that makes it.</summary>
public sealed partial class CharacterClass(CharacterClassID id, EnemyType enemyType, InventoryItemID startingWeapon, ElementID startingWeaponElement) : CinderClass
{
    public CharacterClassID id { get; } = id;
    public EnemyType enemyType { get; } = enemyType;

    /// <summary>Null for those that need none.</summary>
    public InventoryItemID startingWeapon { get; } = startingWeapon;

    public ElementID startingWeaponElement { get; } = startingWeaponElement;

    public static readonly CharacterClass[] All =
    [
        new(CharacterClassID.AxeMaster,               EnemyType.CrescentWarrior, Weapon_Axe,            Physical),
        new(CharacterClassID.AxeMaster_Fire,          EnemyType.CrescentWarrior, Weapon_Axe,            Fire),
        new(CharacterClassID.AxeMaster_Poison,        EnemyType.CrescentWarrior, Weapon_Axe,            Poison),
        new(CharacterClassID.AxeMaster_Lightning,     EnemyType.CrescentWarrior, Weapon_Axe,            Lightning),
        new(CharacterClassID.AxeMaster_Arcane,        EnemyType.CrescentWarrior, Weapon_Axe,            Arcane),
        new(CharacterClassID.ScytheMaster,            EnemyType.Leaper,          Weapon_Scythe,         Physical),
        new(CharacterClassID.KatanaMaster,            EnemyType.Bushido,         Weapon_Katana,         Physical),
        new(CharacterClassID.FlailMaster,             EnemyType.FlailKnight,     Weapon_Flail,          Physical),
        new(CharacterClassID.GrenadeMaster,           EnemyType.Grenadier,       Weapon_Grenade,        Fire),
        new(CharacterClassID.GrenadeMaster_Poison,    EnemyType.Grenadier,       Weapon_Grenade,        Poison),
        new(CharacterClassID.GrenadeMaster_Lightning, EnemyType.Grenadier,       Weapon_Grenade,        Lightning),
        new(CharacterClassID.LightningOrbMaster,      EnemyType.Conductor,       Weapon_LightningOrb,   Lightning),
        new(CharacterClassID.StunBombMaster,          EnemyType.Bandit,          Weapon_StunBomb,       Arcane),
        new(CharacterClassID.BoomerangMaster,         EnemyType.Outlander,       Weapon_Boomerang,      Physical),
        new(CharacterClassID.BoomerangMaster_Poison,  EnemyType.Outlander,       Weapon_Boomerang,      Poison),
        new(CharacterClassID.BowMaster,               EnemyType.Archer,          Weapon_Bow,            Physical),
        new(CharacterClassID.BowMaster_Poison,        EnemyType.Archer,          Weapon_Bow,            Poison),
        new(CharacterClassID.BowMaster_Arcane,        EnemyType.Archer,          Weapon_Bow,            Arcane),
        new(CharacterClassID.BallMaster_Fire,         EnemyType.Mage,            Weapon_ElementalBall,  Fire),
        new(CharacterClassID.BallMaster_Poison,       EnemyType.Mage,            Weapon_ElementalBall,  Poison),
        new(CharacterClassID.BallMaster_Arcane,       EnemyType.Mage,            Weapon_ElementalBall,  Arcane),
        new(CharacterClassID.StaffMaster_Fire,        EnemyType.ElementalLord,   Weapon_ElementalStaff, Fire),
        new(CharacterClassID.StaffMaster_Poison,      EnemyType.ElementalLord,   Weapon_ElementalStaff, Poison),
        new(CharacterClassID.StaffMaster_Arcane,      EnemyType.ElementalLord,   Weapon_ElementalStaff, Arcane),
        new(CharacterClassID.Buzzsaw,                 EnemyType.Zavivu,          Weapon_Buzzsaw,        Physical),
        new(CharacterClassID.Bloat,                   EnemyType.Bloat,           Weapon_Empty,          Physical),
    ];

    public static CharacterClass? Get(CharacterClassID id) => Array.Find(All, characterClass => characterClass.id == id);
}

public partial class Database
{
    public readonly List<CharacterClass> characterClasses = [];
    public readonly OrderedMap<CharacterClassID, CharacterClass> dict_characterClasses = new();

    partial void Rebuild_CharacterClasses()
    {
        characterClasses.AddRange(CharacterClass.All);
        foreach (var characterClass in characterClasses)
            dict_characterClasses.Register(characterClass.id, characterClass);
    }

    public CharacterClass? GetCharacterClassByID(CharacterClassID id) => dict_characterClasses.TryGetValue(id, out var found) ? found : null;
}
