/*
 * Lists each kind of weapon as one row of data: how it is made, which elements it can have, its
 * picture, sounds, size, timing and blows, and how an AI paces its attacks. WeaponRow.Get looks a
 * row up by item ID in a dictionary made from the list, and the weapon pool and the database's
 * templates then call Build on it. Build hands the row itself to the weapon, so all weapons of a
 * kind read the same object, and a number changed here changes them all. Rows whose Make is null
 * can be looked up but never become a weapon in a hand.
 */
using static Cindervale.ElementID;
using static Cindervale.InventoryItemID;

namespace Cindervale;

public sealed partial class WeaponRow
{
    /// <summary>In the order in which players see them.</summary>
    public static readonly WeaponRow[] All =
    [
        new(Weapon_Axe)
        {
            // Make runs anew for each weapon built, and the type it returns decides which parts
            // Build adds. An element may stand alone, as here, or in a pair with the projectile it
            // launches, as in the bow's row. A length of 0.98 sets the tip there and the sweep at
            // 0.98 + 0.34 = 1.32. With three blows a hero's row goes 0, 1, 2 and, by (2 + 1) % 3,
            // back to 0, as long as each comes before the row's timer ends; later ones start at 0.
            // A foe's blow follows its way to strike, at most 2.
            Make = static () => new Axe(), reach = WeaponReach.Melee, elements = [Physical, Fire, Poison, Lightning, Arcane],
            extraDamage = CoreAttributeID.ExtraAxeDamage,
            picture = "weapon/axe", isForged = true, length = 0.98f, attackSound = new("axe_swing"), equipSound = new("equip_blade"), impact = 0.32f,
            windUp = "liftsAxe", mark = "axeHits", push = "chopped", hitSound = new("axe_hit"), light = Color.Hex("#ffb066"),
            blows = [Blow.chop, Blow.rise, Blow.fell], ai = new() { restDurationMultiplier = 1.5f },
        },
        new(Weapon_Katana)
        {
            Make = static () => new Katana(), reach = WeaponReach.Melee, elements = [Physical, Fire, Poison, Lightning, Arcane],
            extraDamage = CoreAttributeID.ExtraKatanaDamage,
            picture = "weapon/katana", isForged = true, length = 1.15f, attackSound = new("katana_swing"), equipSound = new("equip_blade"), impact = 0.2f,
            windUp = "gripsHilt", mark = "katanaHits", push = "cutThrough", hitSound = new("katana_hit"), light = Color.Hex("#cfe4ff"),
            blows = [Blow.chop, Blow.rise with { push = null, mark = null }],
            ai = new(bursts: 3) { restDurationMultiplier = 2f }, // a flurry, then breath
        },
        new(Weapon_Scythe)
        {
            Make = static () => new ScytheWeapon(), reach = WeaponReach.Melee, elements = [Physical, Fire, Poison, Lightning, Arcane],
            extraDamage = CoreAttributeID.ExtraScytheDamage,
            picture = "weapon/scythe", isForged = true, length = 1.1f, delay = 0.4f, attackSound = new("scythe_swing"), equipSound = new("equip_blade"),
            impact = 0.4f, windUp = "reapsSoon", mark = "scytheHits", push = "reaped", hitSound = new("scythe_hit"), light = Color.Hex("#7ff0cf"),
            stroke = new(idle: 62f, up: 96f, down: -112f) { goingUp = 0.15f, goingDown = 0.11f, returningToIdle = 0.18f },
            ai = new() { restDurationMultiplier = 1.7f },
        },
        new(Weapon_Flail)
        {
            Make = static () => new Flail(), MakeStruct = static () => new WeaponStruct_Flail(), reach = WeaponReach.Melee,
            elements = [Physical, Fire, Poison, Lightning, Arcane], extraDamage = CoreAttributeID.ExtraFlailDamage,
            picture = "weapon/flail_ball", isForged = true, length = 0.5f, delay = 0.3f, attackSound = new("flail_swing"), equipSound = new("equip_chain"),
            impact = 0.5f, windUp = "liftsFlail", mark = "flailHits", markBelow = "flailDents", push = "slammed",
            ai = new() { restDurationMultiplier = 2f }, // counted from when the ball begins to circle
        },
        new(Weapon_Bow)
        {
            Make = static () => new Bow(), reach = WeaponReach.Ranged, extraDamage = CoreAttributeID.ExtraBowDamage,
            elements = [(Physical, ProjectileID.ArrowBlade), (Poison, ProjectileID.ArrowBlade_Poison), (Arcane, ProjectileID.ArrowBlade_Arcane)],
            picture = "weapon/bow", length = 0.5f, delay = 0.19f, heldDelay = Option_HoldToAttack.Delay_Bow, attackSound = new("bow_shot"),
            equipSound = new("equip_string"), impact = 0.22f, windUp = "drawsBow", launch = "shoots",
            mark = "arrowHits", push = "pierced",
            ai = new(bursts: 2) { restDurationMultiplier = 1.8f },
        },
        new(Weapon_Boomerang)
        {
            Make = static () => new BoomerangWeapon(), reach = WeaponReach.Ranged, extraDamage = CoreAttributeID.ExtraBoomerangDamage,
            elements = [(Physical, ProjectileID.Boomerang), (Poison, ProjectileID.Boomerang_Poison)],
            picture = "weapon/boomerang", length = 0.4f, delay = 0.2f, attackSound = new("boomerang_throw"), equipSound = new("equip_wood"), impact = 0.14f,
            mark = "boomerangHits", push = "grazed",
            usesHunterMarkForClosestEnemy = true, ai = new() { restDurationMultiplier = 1.7f },
        },
        new(Weapon_ElementalBall)
        {
            Make = static () => new FireballWeapon(), reach = WeaponReach.Ranged, extraDamage = CoreAttributeID.ExtraElementalBallDamage,
            elements = [(Fire, ProjectileID.Fireball_Fire), (Poison, ProjectileID.Fireball_Poison), (Arcane, ProjectileID.Fireball_Arcane)],
            picture = "weapon/elemental_ball", length = 0.45f, delay = 0.19f, heldDelay = Option_HoldToAttack.Delay_Fireball, attackSound = new("ball_cast"),
            equipSound = new("equip_magic"), impact = 0.26f, windUp = "castsSoon", launch = "shoots",
            mark = "magicHits", push = "blownBack",
            ai = new() { restDurationMultiplier = 1.5f },
        },
        new(Weapon_ElementalStaff)
        {
            Make = static () => new ElementalStaff(), reach = WeaponReach.Ranged, extraDamage = CoreAttributeID.ExtraElementalStaffDamage,
            elements = [(Fire, ProjectileID.Firewave_Fire), (Poison, ProjectileID.Firewave_Poison), (Arcane, ProjectileID.Firewave_Arcane)],
            picture = "weapon/elemental_staff", isForged = true, length = 0.9f, delay = 0.4f, heldDelay = Option_HoldToAttack.Delay_ElementalStaff,
            attackSound = new("staff_cast"), equipSound = new("equip_magic"), impact = 0.24f, windUp = "raisesStaff",
            mark = "magicHits", markBelow = "waveWashes", push = "washedOver",
            stroke = new(idle: 62f, up: 118f, down: 0f) { goingUp = 0.13f, goingDown = 0.09f, restTime = 0.12f, returningToIdle = 0.14f },
            ai = new() { restDurationMultiplier = 1.6f },
        },
        new(Weapon_LightningOrb)
        {
            Make = static () => new LightningOrb(), reach = WeaponReach.Ranged, elements = [Lightning], extraDamage = CoreAttributeID.ExtraLightningOrbDamage,
            picture = "weapon/lightning_orb", length = 0.45f, delay = 0.19f, heldDelay = Option_HoldToAttack.Delay_LightningOrb, attackSound = new("orb_cast"),
            equipSound = new("equip_magic"), impact = 0.12f, windUp = "castsSoon", launch = "shoots",
            push = "shocked",
            // Only a shield helps against it.
            usesHunterMarkForClosestEnemy = true, ai = new() { restDurationMultiplier = 1.8f },
        },
        new(Weapon_Grenade)
        {
            Make = static () => new GrenadeWeapon { fakeProjectileScaleDuration = 0.35f }, // how fast a held button throws
            reach = WeaponReach.Ranged, extraDamage = CoreAttributeID.ExtraGrenadeDamage,
            elements = [(Fire, ProjectileID.Grenade), (Lightning, ProjectileID.Grenade_Lightning), (Poison, ProjectileID.Grenade_Poison)],
            picture = "weapon/grenade", length = 0.3f, delay = 0.19f, attackSound = new("bomb_throw"), equipSound = new("equip_bomb"), impact = 0.45f,
            markBelow = "bombLifts", push = "lifted",
            usesHunterMarkForClosestEnemy = true, hunterMarkRequiresLineOfSight = false,
            ai = new(bursts: 2) { restDurationMultiplier = 2f, jumpTowardsEnemyIfNeeded = false },
        },
        new(Weapon_StunBomb)
        {
            Make = static () => new StunBombWeapon(), reach = WeaponReach.Ranged, elements = [(Arcane, ProjectileID.StunBomb)],
            extraDamage = CoreAttributeID.ExtraStunBombDamage,
            picture = "weapon/stun_bomb", length = 0.3f, delay = 0.19f, heldDelay = Option_HoldToAttack.Delay_StunBomb, attackSound = new("bomb_throw"),
            equipSound = new("equip_bomb"), impact = 0.36f,
            markBelow = "bombLifts", push = "lifted",
            usesHunterMarkForClosestEnemy = true, hunterMarkRequiresLineOfSight = false,
            ai = new() { restDurationMultiplier = 3f, jumpTowardsEnemyIfNeeded = false }, // or nobody gets away between two stuns
        },

        // Nobody finds these.
        new(Weapon_Canister)
        {
            Make = null, reach = WeaponReach.None, elements = [(Physical, ProjectileID.Canister)], isLoot = false,
            picture = "weapon/canister", length = 0f, attackSound = null, equipSound = null,
        },
        new(Weapon_Buzzsaw)
        {
            Make = static () => new MeleeWeapon(), reach = WeaponReach.None, elements = [Physical], isLoot = false,
            picture = "weapon/buzzsaw_blade", length = 0f, attackSound = new("buzzsaw"), equipSound = new("equip_blade"),
        },
        new(Weapon_CindervaleWand)
        {
            Make = null, reach = WeaponReach.None, elements = [Fire], isLoot = false,
            picture = "weapon/cindervale_wand", length = 0f, attackSound = null, equipSound = null,
        },
        new(Weapon_Empty)
        {
            Make = static () => new EmptyWeapon(), reach = WeaponReach.None, elements = [Physical], isLoot = false,
            picture = "", length = 0f, attackSound = null, equipSound = null,
            ai = new(bursts: 0),
        },
    ];

    /// <summary>Null for what is no weapon.</summary>
    public static WeaponRow? Get(InventoryItemID itemID) => byID.GetValueOrDefault(itemID);

    /// <summary>
    /// Must stay below All: static fields are set in the order of the text, and further up All
    /// would still be null here. Two rows with the same itemID make ToDictionary throw, and as that
    /// happens while the class is being initialised, each later use of WeaponRow would fail too,
    /// not only the lookup. An ID without a row gives null from Get, which the pool and the
    /// templates pass on with ?. before Build. Weapon_Canister does have a row, so Get finds it,
    /// and it is Build that returns null.
    /// </summary>
    private static readonly Dictionary<InventoryItemID, WeaponRow> byID = All.ToDictionary(static row => row.itemID);
}
