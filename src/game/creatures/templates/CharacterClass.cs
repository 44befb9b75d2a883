/*
 * Lists the classes a creature can fight as, and finds one by its id. Each row of All goes through
 * the primary constructor, whose parameters do nothing but fill the get-only properties; byID is
 * built from All once, and Get reads it. Creature templates name a class by id, so changing a row
 * touches each template that names it: AxeMaster stands behind Custom, Enemy_CrescentWarrior and
 * Friendly_Skeleton.
 */
using static Cindervale.ElementID;
using static Cindervale.InventoryItemID;

namespace Cindervale;

/// <summary>How a creature fights at first: its weapon, the weapon's element, and what kind of enemy that makes it.</summary>
public sealed partial class CharacterClass(
    CharacterClassID id, EnemyType enemyType, InventoryItemID startingWeapon, ElementID startingWeaponElement, TaskID weaponUnlock = TaskID.Null) : CinderClass
{
    /// <summary>
    /// The key in byID, so a new row needs an id that no other row has; Get could not tell two
    /// apart.
    /// </summary>
    public CharacterClassID id { get; } = id;
    /// <summary>
    /// Not unique: the five axe rows are all CrescentWarrior, so the class cannot be found from the
    /// enemy type alone.
    /// </summary>
    public EnemyType enemyType { get; } = enemyType;

    /// <summary>Null for those that need none.</summary>
    public InventoryItemID startingWeapon { get; } = startingWeapon;

    /// <summary>
    /// Kept apart from the weapon because one weapon comes in several elements: Weapon_Bow has a
    /// Physical, a Poison and an Arcane row.
    /// </summary>
    public ElementID startingWeaponElement { get; } = startingWeaponElement;

    /// <summary>What a player must have done to begin like this; Null for nothing.</summary>
    public TaskID relatedTaskID_weaponUnlock { get; } = weaponUnlock;

    /// <summary>
    /// Asked of the account at each read and not stored, so the answer is not fixed when the table
    /// is built. Rows without a task ask about TaskID.Null, and the account's answer to that
    /// decides whether they are open.
    /// </summary>
    public bool IsUnlockedForWeaponSelection => Account.HasCompletedTask(relatedTaskID_weaponUnlock);

    /// <summary>
    /// A row that leaves out the last argument gets TaskID.Null, as AxeMaster, Buzzsaw and Bloat
    /// do.
    /// </summary>
    public static readonly CharacterClass[] All =
    [
        new(CharacterClassID.AxeMaster,               EnemyType.CrescentWarrior, Weapon_Axe,            Physical),
        new(CharacterClassID.AxeMaster_Fire,          EnemyType.CrescentWarrior, Weapon_Axe,            Fire,      TaskID.UnlockWeapon_Axe_Fire),
        new(CharacterClassID.AxeMaster_Poison,        EnemyType.CrescentWarrior, Weapon_Axe,            Poison,    TaskID.UnlockWeapon_Axe_Poison),
        new(CharacterClassID.AxeMaster_Lightning,     EnemyType.CrescentWarrior, Weapon_Axe,            Lightning, TaskID.UnlockWeapon_Axe_Lightning),
        new(CharacterClassID.AxeMaster_Arcane,        EnemyType.CrescentWarrior, Weapon_Axe,            Arcane,    TaskID.UnlockWeapon_Axe_Arcane),
        new(CharacterClassID.ScytheMaster,            EnemyType.Leaper,          Weapon_Scythe,         Physical,  TaskID.UnlockWeapon_Scythe),
        new(CharacterClassID.KatanaMaster,            EnemyType.Bushido,         Weapon_Katana,         Physical,  TaskID.UnlockWeapon_Katana),
        new(CharacterClassID.FlailMaster,             EnemyType.FlailKnight,     Weapon_Flail,          Physical,  TaskID.UnlockWeapon_Flail),
        new(CharacterClassID.GrenadeMaster,           EnemyType.Grenadier,       Weapon_Grenade,        Fire,      TaskID.UnlockWeapon_Grenades),
        new(CharacterClassID.GrenadeMaster_Poison,    EnemyType.Grenadier,       Weapon_Grenade,        Poison,    TaskID.UnlockWeapon_Grenades_Poison),
        new(CharacterClassID.GrenadeMaster_Lightning, EnemyType.Grenadier,       Weapon_Grenade,        Lightning, TaskID.UnlockWeapon_Grenades_Lightning),
        new(CharacterClassID.LightningOrbMaster,      EnemyType.Conductor,       Weapon_LightningOrb,   Lightning, TaskID.UnlockWeapon_LightningOrb),
        new(CharacterClassID.StunBombMaster,          EnemyType.Bandit,          Weapon_StunBomb,       Arcane,    TaskID.UnlockWeapon_StunBomb),
        new(CharacterClassID.BoomerangMaster,         EnemyType.Outlander,       Weapon_Boomerang,      Physical,  TaskID.UnlockWeapon_Boomerang),
        new(CharacterClassID.BoomerangMaster_Poison,  EnemyType.Outlander,       Weapon_Boomerang,      Poison,    TaskID.UnlockWeapon_Boomerang_Poison),
        new(CharacterClassID.BowMaster,               EnemyType.Archer,          Weapon_Bow,            Physical,  TaskID.UnlockWeapon_Bow),
        new(CharacterClassID.BowMaster_Poison,        EnemyType.Archer,          Weapon_Bow,            Poison,    TaskID.UnlockWeapon_Bow_Poison),
        new(CharacterClassID.BowMaster_Arcane,        EnemyType.Archer,          Weapon_Bow,            Arcane,    TaskID.UnlockWeapon_Bow_Arcane),
        new(CharacterClassID.BallMaster_Fire,         EnemyType.Mage,            Weapon_ElementalBall,  Fire,      TaskID.UnlockWeapon_Fireball),
        new(CharacterClassID.BallMaster_Poison,       EnemyType.Mage,            Weapon_ElementalBall,  Poison,    TaskID.UnlockWeapon_PoisonBall),
        new(CharacterClassID.BallMaster_Arcane,       EnemyType.Mage,            Weapon_ElementalBall,  Arcane,    TaskID.UnlockWeapon_ArcaneBall),
        new(CharacterClassID.StaffMaster_Fire,        EnemyType.ElementalLord,   Weapon_ElementalStaff, Fire,      TaskID.UnlockWeapon_FireStaff),
        new(CharacterClassID.StaffMaster_Poison,      EnemyType.ElementalLord,   Weapon_ElementalStaff, Poison,    TaskID.UnlockWeapon_PoisonStaff),
        new(CharacterClassID.StaffMaster_Arcane,      EnemyType.ElementalLord,   Weapon_ElementalStaff, Arcane,    TaskID.UnlockWeapon_ArcaneStaff),
        new(CharacterClassID.Buzzsaw,                 EnemyType.Zavivu,          Weapon_Buzzsaw,        Physical),
        new(CharacterClassID.Bloat,                   EnemyType.Bloat,           Weapon_Empty,          Physical),
    ];

    /// <summary>
    /// Must stay below All: static fields are initialized in the order they are written, and
    /// further up this would read All while it is still null.
    /// </summary>
    private static readonly OrderedMap<CharacterClassID, CharacterClass> byID = All.ToOrderedMap(static characterClass => characterClass.id);

    /// <summary>
    /// CharacterClassID.Null has no row and gives null, so whoever looks up the class of a kitten
    /// or a resident must expect that.
    /// </summary>
    public static CharacterClass? Get(CharacterClassID id) => byID.GetValueOrDefault(id);
}
