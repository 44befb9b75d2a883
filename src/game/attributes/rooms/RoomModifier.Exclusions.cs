/*
 * Decides which candidates drop out once a rule has been drawn, and which drawn rules go
 * unmentioned. The table of kinds hands the static Rule methods to the constructors;
 * RemoveIncompatibleModifiers calls them with the chosen rule and a candidate, and true strikes
 * the candidate out. Because this works in one direction, some pairs can still meet in the other
 * order of drawing, and IsOverruledIn deals with a number of those afterwards. A changed Rule
 * alters the list that later draws index into, and with it what a seed gives.
 */
namespace Cindervale;

// Which rules cannot follow which. A rule only looks at those that might be drawn after it: without healing there is no point in a rule that
// enemies drop no hearts, but not the other way round.
public partial class RoomModifier
{
    /// <summary>Whether a candidate is out once another rule has been chosen.</summary>
    public delegate bool Rule(RoomModifier chosen, RoomModifier candidate);

    private bool FillsRoom => FillHalfRoomWithCreatureTemplateID != CreatureTemplateID.Null || FillsWholeRoom;
    private bool FillsWholeRoom => FillWholeRoomWithCreatureTemplateID != CreatureTemplateID.Null;
    private bool ForcesWeapon => ForceWeaponID != InventoryItemID.Null;
    private bool ForcesElement => RequireElement != ElementID.Null;
    private bool ChangesSize => ProjectileSize != ProjectileSizeID.Null;
    private bool ChangesSpeed => ProjectileSpeed != ProjectileSpeed.Default;

    /// <summary>Null for those who need none.</summary>
    private static InventoryItemID WeaponOf(CreatureTemplateID templateID) => CreatureTemplate.Get(templateID)?.StartingWeapon ?? InventoryItemID.Null;

    /// <summary>
    /// False for a rule that fills no half. Otherwise it tests the starting weapon of the creature
    /// that fills it, or InventoryItemID.Null if that creature has none.
    /// </summary>
    private bool FillsHalfWithout(Predicate<InventoryItemID> weapon) =>
        FillHalfRoomWithCreatureTemplateID != CreatureTemplateID.Null && !weapon(WeaponOf(FillHalfRoomWithCreatureTemplateID));

    /// <summary>Nobody would shoot.</summary>
    private bool LeavesNoShots => MeleeOnly || FillsWholeRoom && !WeaponOf(FillWholeRoomWithCreatureTemplateID).IsRangedWeapon();

    /// <summary>
    /// Elements may still follow here, unlike after FillWholeRoom, so Bloatastic and a nightmare
    /// can share a room.
    /// </summary>
    private static bool FillHalfRoom(RoomModifier _, RoomModifier c) => c.FillsRoom || c.ForcesWeapon || c.RandomBodies;
    private static bool FillWholeRoom(RoomModifier _, RoomModifier c) => c.FillsRoom || c.ForcesWeapon || c.ForcesElement || c.RandomBodies;
    private static bool Bodies(RoomModifier _, RoomModifier c) => c.FillsRoom;
    /// <summary>
    /// The densities in the table end at 30, so DoubleTrouble leaves all three room sizes possible;
    /// a rule with 31 would go.
    /// </summary>
    private static bool Pairs(RoomModifier _, RoomModifier c) => c.ForceMonsterDensity > 30 || c.MobsSpawnInPairs;
    private static bool MonsterDensity(RoomModifier _, RoomModifier c) => c.ForceMonsterDensity > 0;
    private static bool HealthChanger(RoomModifier _, RoomModifier c) => c.TankyMonsters || c.SquishyMonsters;

    /// <summary>
    /// Spiky bars NoTraps but lets ManyTraps follow, and TrapNumbers likewise lets Spiky follow
    /// ManyTraps. NoTraps bars both through Traps.
    /// </summary>
    private static bool TrapGroup(RoomModifier _, RoomModifier c) => c.HighChanceTrap != DungeonRoomObjectID.Null || c.NoTraps;
    private static bool Traps(RoomModifier _, RoomModifier c) => c.HighChanceTrap != DungeonRoomObjectID.Null || c.ManyTraps;
    private static bool TrapNumbers(RoomModifier _, RoomModifier c) => c.NoTraps || c.ManyTraps;

    /// <summary>
    /// Speed is not asked about, so HugeProjectiles and SlowProjectiles can be drawn together in
    /// either order.
    /// </summary>
    private static bool Sizes(RoomModifier _, RoomModifier c) => c.ChangesSize || c.LeavesNoShots;
    private static bool Speeds(RoomModifier _, RoomModifier c) => c.ChangesSpeed || c.LeavesNoShots;
    private static bool Bursts(RoomModifier _, RoomModifier c) => c.FillWholeRoomWithCreatureTemplateID == CreatureTemplateID.Enemy_Bloat;
    private static bool Knockbacks(RoomModifier _, RoomModifier c) => c.KnockbackProfile != null;
    /// <summary>
    /// A forced weapon survives only if it is ranged, as extra shots need something that shoots.
    /// </summary>
    private static bool ManyShots(RoomModifier _, RoomModifier c) => c.MeleeOnly || c.ForcesWeapon && !c.ForceWeaponID.IsRangedWeapon();

    private static bool Elements(RoomModifier chosen, RoomModifier c)
    {
        if (c.ForcesElement || c.ForcesWeapon || c.FillsWholeRoom)
            return true;
        // Bloats pass for arcane whatever their weapon: after ArcaneNightmare, Bloatastic stays a
        // candidate without its weapon being asked. After PoisonNightmare it stays only if the
        // starting weapon of the bloats can be poison.
        bool isArcaneBloat = c.FillHalfRoomWithCreatureTemplateID == CreatureTemplateID.Enemy_Bloat && chosen.RequireElement == ElementID.Arcane;
        return !isArcaneBloat && c.FillsHalfWithout(weapon => weapon.CanBeElement(chosen.RequireElement));
    }

    private static bool MeleeFighters(RoomModifier _, RoomModifier c) =>
        c.RangedOnly || c.ChangesSize || c.FillsWholeRoom || c.FillsHalfWithout(InventoryItemID_WeaponKinds.IsMeleeWeapon);

    private static bool RangedFighters(RoomModifier _, RoomModifier c) =>
        c.MeleeOnly || c.FillsWholeRoom || c.FillsHalfWithout(InventoryItemID_WeaponKinds.IsRangedWeapon);

    /// <summary>
    /// The last line binds as one condition: projectile sizes and speeds go only if the chosen
    /// weapon is not ranged, while the rules named before it go after any forced weapon.
    /// </summary>
    private static bool OneWeapon(RoomModifier chosen, RoomModifier c) =>
        c.MeleeOnly || c.RangedOnly || c.FillsRoom || c.ForcesElement || c.ForcesWeapon ||
        !chosen.ForceWeaponID.IsRangedWeapon() && (c.ChangesSize || c.ChangesSpeed);

    private static bool NoGoldAllowed(RoomModifier _, RoomModifier c) => c.DropGoldOnReceiveDamage || c.MoreGoldOnDeath;
    /// <summary>
    /// The two gold rules do not bar each other, so FullPockets and Wealth can meet in one room.
    /// </summary>
    private static bool GoldIsAllowed(RoomModifier _, RoomModifier c) => c.NoGoldFromEnemies;
    private static bool Healing(RoomModifier _, RoomModifier c) => c.NoHeartsFromEnemies || c.MobsAlwaysDropHearts || c.NoHealing;
    private static bool Hearts(RoomModifier _, RoomModifier c) => c.NoHeartsFromEnemies || c.NoHealing || c.MobsAlwaysDropHearts;

    /// <summary>Another rule of the room leaves next to nothing of this one, so players aren't told of it.</summary>
    /// <remarks>To draw such rules apart would change what old seeds hold.</remarks>
    public bool IsOverruledIn(DungeonRoomStruct room)
    {
        // The default if no rule of the room forces a weapon. The search covers the whole room, so
        // it also finds a weapon forced by this rule itself.
        var onlyWeapon = room.FromModifiers(static rule => rule.ForceWeaponID);
        bool fightersAreChosen = room.HasModifier(static rule => rule.MeleeOnly || rule.RangedOnly);
        // Each line is a pair that one order of drawing lets through. MeleeFighters does not bar
        // forced weapons, so MeleeOnly may be followed by a ranged one; Heartless excludes
        // nothing, so Hearty may follow it and then has no hearts to give. A new Rule that leaves
        // such a gap needs its line here.
        return MeleeOnly && onlyWeapon.IsRangedWeapon()
            || RangedOnly && (onlyWeapon.IsMeleeWeapon() || room.HasModifier(static rule => rule.FillsWholeRoom))
            || ForcesElement && fightersAreChosen
            || FillHalfRoomWithCreatureTemplateID != CreatureTemplateID.Null && (fightersAreChosen || room.HasModifier(static rule => rule.ForcesElement))
            || MobsAlwaysDropHearts && room.HasModifier(static rule => rule.NoHeartsFromEnemies);
    }
}
