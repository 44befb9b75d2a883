/*
 * Holds the table of all room modifiers and finds them by ID. Each row sets the properties that
 * make the rule what it is, names the Rule methods that strike out later candidates, and may limit
 * the game modes through FitsTo. The static fields depend on their textual order: the shared
 * conditions come first because the rows read them, then All, then byID, which is sized from All.
 * The static constructor runs after these and fills byID, from which Get answers. Rooms store IDs
 * and share these objects, so a row must hold nothing that belongs to a single room.
 */
namespace Cindervale;

public partial class RoomModifier
{
    /// <summary>
    /// Must stand above All. Static fields are set from top to bottom, so further down it would
    /// still be null when the rows copy it, and IsCompatibleWithGameMode takes a null FitsTo as
    /// fitting all modes: KatanasOnly would then pass that test in an enemy challenge without any
    /// error.
    /// </summary>
    private static readonly Func<GameMode, bool> noEnemyChallenge = static mode => !mode.IsEnemyChallenge;
    /// <summary>
    /// Shared by the rules that give gold and by Penniless, which takes it away: where enemies drop
    /// none, neither kind would change anything.
    /// </summary>
    private static readonly Func<GameMode, bool> whereEnemiesDropGold = static mode => mode.EnemiesDropGold;
    /// <summary>
    /// Read by the rows for large and huge projectiles. It is a function because the table is built
    /// once, while the answer depends on the ruleset of the run being asked about. A null here
    /// would mean that players are not affected.
    /// </summary>
    private static readonly Func<Ruleset, bool> projectileSizesAffectPlayers = static ruleset => ruleset.RoomMods_ProjectileSizesAffectPlayers;

    /// <summary>By ID. Draws pick by index, among those that the ruleset knows.</summary>
    public static readonly RoomModifier[] All =
    [
        new(RoomModifierID.Bloatastic, FillHalfRoom)
        {
            // Half the room becomes bloats and the other half stays as it was. This row needs its
            // own condition because it also stays out of weapon challenges, which noEnemyChallenge
            // does not look at; BloatsOnly, which uses that one, can appear there.
            FillHalfRoomWithCreatureTemplateID = CreatureTemplateID.Enemy_Bloat,
            FitsTo = static mode => !mode.IsEnemyChallenge && !mode.IsWeaponChallenge,
        },
        new(RoomModifierID.Spiky, TrapGroup) { HighChanceTrap = DungeonRoomObjectID.Trap_Spikes },
        new(RoomModifierID.DoubleTrouble, Pairs) { MobsSpawnInPairs = true },
        new(RoomModifierID.LargeProjectiles, Sizes) { ProjectileSize = ProjectileSizeID.Large, AlsoAffectsPlayersBy = projectileSizesAffectPlayers },
        new(RoomModifierID.HugeProjectiles, Sizes) { ProjectileSize = ProjectileSizeID.Huge, AlsoAffectsPlayersBy = projectileSizesAffectPlayers },
        new(RoomModifierID.ExtraAttacks, Bursts) { ExtraAttacks = true },
        new(RoomModifierID.ExtraKnockback, Knockbacks) { KnockbackProfile = KnockbackProfile.Get(KnockbackProfileID.Strong) },
        new(RoomModifierID.TankyMonsters, HealthChanger) { TankyMonsters = true },
        new(RoomModifierID.SquishyMonsters, HealthChanger) { SquishyMonsters = true },
        new(RoomModifierID.ManyElites) { ManyElites = true },
        new(RoomModifierID.ExtraChests) { ExtraChests = true },
        new RoomModifier_DropGoldOnReceiveDamage(RoomModifierID.DropGoldOnReceiveDamage, GoldIsAllowed)
            { DropGoldOnReceiveDamage = true, IsRelatedToGold = true, StringID = "FullPockets", FitsTo = whereEnemiesDropGold },
        new(RoomModifierID.MoreGoldOnDeath, GoldIsAllowed)
            { MoreGoldOnDeath = true, IsRelatedToGold = true, StringID = "Wealth", FitsTo = whereEnemiesDropGold },
        new(RoomModifierID.NoHealing, Healing) { NoHealing = true },
        new(RoomModifierID.NoTraps, Traps) { NoTraps = true },
        new(RoomModifierID.ManyTraps, TrapNumbers) { ManyTraps = true, StringID = "Traptastic" },
        new(RoomModifierID.ArcaneNightmare, Elements)
        {
            RequireElement = ElementID.Arcane,
            FitsTo = static mode => AnyEnemy(mode, static enemy =>
                enemy == CreatureTemplateID.Enemy_Bloat || WeaponOf(enemy).CanBeElement(ElementID.Arcane)),
        },
        new(RoomModifierID.MeleeOnly, MeleeFighters) { MeleeOnly = true, StringID = "MeleePractice", FitsTo = noEnemyChallenge },
        new(RoomModifierID.RangedOnly, RangedFighters) { RangedOnly = true, StringID = "RangedPractice", FitsTo = noEnemyChallenge },
        OnlyWeapon(RoomModifierID.KatanasOnly, InventoryItemID.Weapon_Katana, "KatanaParty"),
        OnlyWeapon(RoomModifierID.AxesOnly, InventoryItemID.Weapon_Axe, "AxeParty"),
        OnlyWeapon(RoomModifierID.ElementalBallsOnly, InventoryItemID.Weapon_ElementalBall, "SimplySpitting"),
        OnlyWeapon(RoomModifierID.ElementalStaffsOnly, InventoryItemID.Weapon_ElementalStaff, "CastingParty"),
        OnlyWeapon(RoomModifierID.BowsOnly, InventoryItemID.Weapon_Bow, "ArcheryPractice"),
        OnlyWeapon(RoomModifierID.StunBombsOnly, InventoryItemID.Weapon_StunBomb, "StunBombsGalore"),
        new(RoomModifierID.BloatsOnly, FillWholeRoom)
            { FillWholeRoomWithCreatureTemplateID = CreatureTemplateID.Enemy_Bloat, StringID = "BloatParty", FitsTo = noEnemyChallenge },
        OnlyWeapon(RoomModifierID.ScythesOnly, InventoryItemID.Weapon_Scythe, "ScytheParty"),
        OnlyWeapon(RoomModifierID.LightningOrbsOnly, InventoryItemID.Weapon_LightningOrb, "Electrifying"),
        OnlyWeapon(RoomModifierID.BoomerangsOnly, InventoryItemID.Weapon_Boomerang, "BoomerangParty"),
        OnlyWeapon(RoomModifierID.GrenadesOnly, InventoryItemID.Weapon_Grenade, "GrenadeParty"),
        new(RoomModifierID.PoisonNightmare, Elements)
        {
            RequireElement = ElementID.Poison,
            FitsTo = static mode => AnyEnemy(mode, static enemy => WeaponOf(enemy).CanBeElement(ElementID.Poison)),
        },
        new(RoomModifierID.NoWaypoint) { NoWaypoint = true },
        new(RoomModifierID.SlowProjectiles, Speeds)
            { ProjectileSpeed = ProjectileSpeed.Slow, AlsoAffectsPlayersBy = static ruleset => ruleset.RoomMods_ProjectileSpeedsAffectPlayers },
        new(RoomModifierID.SmallRoom, MonsterDensity) { ForceMonsterDensity = 10 },
        new(RoomModifierID.MediumRoom, MonsterDensity) { ForceMonsterDensity = 20 },
        new(RoomModifierID.LargeRoom, MonsterDensity) { ForceMonsterDensity = 30 },
        new(RoomModifierID.LovelyLoot) { LovelyLoot = true },
        new(RoomModifierID.RandomBodies, Bodies) { RandomBodies = true, StringID = "BodyScramble", FitsTo = noEnemyChallenge },
        new(RoomModifierID.HealthRegen) { EnemyHealthRegen = true, StringID = "HealthyMonsters" },
        new(RoomModifierID.BulletHell, ManyShots, RangedFighters, Bursts)
        {
            MultishotChanceBy = static _ => 100,
            ExtraAttacks = true,
            RangedOnly = true,
            FitsTo = static mode => AnyEnemy(mode, static enemy => WeaponOf(enemy).LaunchesProjectiles()),
        },
        OnlyWeapon(RoomModifierID.FlailsOnly, InventoryItemID.Weapon_Flail, "FlailParty"),
        new(RoomModifierID.Penniless, NoGoldAllowed) { NoGoldFromEnemies = true, FitsTo = whereEnemiesDropGold },
        new(RoomModifierID.Heartless) { NoHeartsFromEnemies = true },
        new(RoomModifierID.Hearty, Hearts) { MobsAlwaysDropHearts = true },
        new RoomModifier_FromTheGrave(RoomModifierID.FromTheGrave) { FitsTo = static mode => !mode.IsKittenCollectathon },
        new RoomModifier_Tilted(RoomModifierID.Tilted),
        new RoomModifier_Bouncy(RoomModifierID.Bouncy),
    ];

    /// <summary>
    /// Gives the weapon rules the same exclusions and the same limit on modes, so that they differ
    /// only in ID, weapon and name. Two of them cannot share a room: OneWeapon strikes out every
    /// candidate that forces a weapon, so after KatanasOnly, AxesOnly and the rest are gone.
    /// </summary>
    private static RoomModifier OnlyWeapon(RoomModifierID id, InventoryItemID weaponID, string stringID) =>
        new(id, OneWeapon) { ForceWeaponID = weaponID, StringID = stringID, FitsTo = noEnemyChallenge };

    /// <summary>Always true where all kinds of enemies come.</summary>
    private static bool AnyEnemy(GameMode mode, Predicate<CreatureTemplateID> can) =>
        mode.EnemyChallenge_EnemyCreatureTemplateIDs is not { } enemies || Array.Exists(enemies, can);

    /// <summary>
    /// Has to stand below All, which would otherwise still be null here. One slot more than the
    /// highest ID, because the ID itself is the index: with 7 as the highest there are eight slots,
    /// 0 to 7. An ID without a row leaves its slot null, and Get checks the length before it reads,
    /// so 8 gives null as well.
    /// </summary>
    private static readonly RoomModifier?[] byID = new RoomModifier?[All.Max(static modifier => (int)modifier.ID) + 1];

    /// <summary>
    /// Runs once, after the static fields of the class have been set, so both All and byID exist by
    /// now.
    /// </summary>
    static RoomModifier()
    {
        // IDs have to be unique. If two rows had the same one, the later would take the slot,
        // while the earlier could still be drawn from All and would then be looked up as the
        // other.
        foreach (var modifier in All)
            byID[(int)modifier.ID] = modifier;
    }

    /// <summary>Null for an ID without a rule. Very large rooms have an ID but were never built.</summary>
    public static RoomModifier? Get(RoomModifierID id) => (int)id < byID.Length ? byID[(int)id] : null;
}
