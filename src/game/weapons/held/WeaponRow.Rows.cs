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
            Make = static () => new Axe(), reach = WeaponReach.Melee, elements = [Physical, Fire, Poison, Lightning, Arcane],
            extraDamage = CoreAttributeID.ExtraAxeDamage,
            picture = "weapon/axe", isForged = true, length = 0.98f, attackSound = new("axe_swing"), equipSound = new("equip_blade"), impact = 0.39f, kick = 0.16f, ground = 0.25f, stop = 0.1f, windUps = ["liftsAxe"], windUpsOfTheGreat = ["liftsAxe", "lowersAxe", "heavesAxe", "soarsWithBlade", "dragsBlade"], guard = "wavesAxe",
            contact = new("fx/contact_axe", 1f), mark = "axeHits", markBelow = "axeJarsFloor", push = "chopped", burst = new(up: -1.5f, apart: 4f), hitSound = new("axe_hit"), light = Color.Hex("#93a6ff"),
            swing = new(up: 10.58f, down: -81.826f), blows = [Blow.chop, Blow.rise, Blow.fell], blowsOfHeroes = [Blow.hew, Blow.hewUp, Blow.hewDown], arcOfHeroes = "heavy_axe", ai = new(bursts: 2) { jumpTowardsEnemyIfNeeded = true },
        },
        new(Weapon_Katana)
        {
            Make = static () => new Katana(), reach = WeaponReach.Melee, elements = [Physical, Fire, Poison, Lightning, Arcane],
            extraDamage = CoreAttributeID.ExtraKatanaDamage,
            picture = "weapon/katana", isForged = true, length = 1.15f, attackSound = new("katana_swing"), equipSound = new("equip_blade"), impact = 0.2f, kick = 0.04f, stop = 0f, windUps = ["gripsHilt"], windUpsOfTheGreat = ["raisesBlade", "gripsHilt", "leapsWithBlade", "soarsWithBlade", "dragsBlade"], guard = "circlesBlade",
            contact = new("fx/contact_katana", 1.1f, tilt: -24f), mark = "katanaHits", wound = "cut", push = "cutThrough", burst = new(along: -2.5f, up: -3.5f) { top = new(6f, 3f) }, hitSound = new("katana_hit"), light = Color.Hex("#7fbcff"), arc = "katana",
            // A flurry, then breath.
            swing = new(up: 16.655f, down: -81.826f), blows = [Blow.cut, Blow.cutBack], blowsOfHeroes = [Blow.cut, Blow.cutBack, Blow.cutDeep], ai = new(bursts: 3) { restDurationMultiplier = 1.25f, jumpTowardsEnemyIfNeeded = true },
        },
        new(Weapon_Scythe)
        {
            Make = static () => new ScytheWeapon(), reach = WeaponReach.Melee, elements = [Physical, Fire, Poison, Lightning, Arcane],
            extraDamage = CoreAttributeID.ExtraScytheDamage,
            picture = "weapon/scythe", isForged = true, length = 1.1f, delay = 0.4f, attackSound = new("scythe_swing"), equipSound = new("equip_blade"), impact = 0.4f, kick = 0.26f, ground = 0.55f, stop = 0.1f, windUps = ["reapsSoon"], windUpsOfTheGreat = ["raisesScythe", "reapsSoon", "leapsWithScythe", "soarsWithScythe", "dragsScythe"], guard = "rocksScythe",
            contact = new("fx/contact_scythe", 0.75f, tilt: -14f), mark = "scytheHits", push = "reaped", pushOfFoes = "hooked", burst = new(along: 2f, up: -2f) { top = new(-3f, 7f), spin = 500f }, hitSound = new("scythe_hit"), light = Color.Hex("#4fe0b4"), arc = "scythe", blowsOfHeroes = [Blow.chop, Blow.chop, Blow.reap],
            stroke = new(idle: 62f, up: 96f, down: -112f) { goingUp = 0.15f, goingUpOfReadyHeroes = 0.08f, goingDown = 0.11f, returningToIdle = 0.18f },
            ai = new(bursts: 2) { restDurationMultiplier = 1.4f, needsClearLineOfSight = true, jumpTowardsEnemyIfNeeded = true },
        },
        new(Weapon_Flail)
        {
            Make = static () => new Flail(), MakeStruct = static () => new WeaponStruct_Flail(), reach = WeaponReach.Melee,
            elements = [Physical, Fire, Poison, Lightning, Arcane], extraDamage = CoreAttributeID.ExtraFlailDamage,
            roar = "stampsAndRoars", pitchOfRoar = 0.74f, picture = "weapon/flail_ball", isForged = true, length = 0.5f, delay = 0.3f, attackSound = new("flail_swing"), equipSound = new("equip_chain"), impact = 0.5f, kick = 0.4f, ground = 0.4f, stop = 0.134f, windUps = ["liftsFlail", "trailsBall", "leapsWithBall"], guard = "rocksBall",
            light = Color.Hex("#cf8dff"), contact = new("fx/contact_flail", 1f), mark = "flailHits", markBelow = "flailDents", push = "slammed", blowsOfHeroes = [Blow.chop, Blow.chop, Blow.slam], burst = new(along: 5f, up: -2.5f) { spin = 300f },
            ai = new() { restDurationMultiplier = 1.7f, jumpTowardsEnemyIfNeeded = true }, // counted from when the ball begins to circle
        },
        new(Weapon_Bow)
        {
            Make = static () => new Bow(), reach = WeaponReach.Ranged, extraDamage = CoreAttributeID.ExtraBowDamage,
            elements = [(Physical, ProjectileID.ArrowBlade), (Poison, ProjectileID.ArrowBlade_Poison), (Arcane, ProjectileID.ArrowBlade_Arcane)],
            picture = "weapon/bow", isForged = true, length = 0.5f, delay = 0.2f, heldDelay = Option_HoldToAttack.Delay_Bow, attackSound = new("bow_shot"),
            equipSound = new("equip_string"), impact = 0.32f, ground = 0.25f, windUps = ["drawsBow", "kneelsWithBow", "leapsWithBow"], guard = "looksForGap",
            light = Color.Hex("#5cd2f7"), arc = "bow", kick = 0.15f, contact = new("fx/contact_bow", 1.15f, tilt: null), mark = "arrowHits", push = "pierced", pushOfFoes = "drivenBack", burst = new(along: 4f, up: -3f), blows = [Blow.loose, Blow.shotAtShoulder, Blow.drawnShot],
            ai = new(bursts: 3) { restDurationMultiplier = 1.2f, needsClearLineOfSight = true, missesBeforeComingCloser = 3 },
        },
        new(Weapon_Boomerang)
        {
            Make = static () => new BoomerangWeapon(), reach = WeaponReach.Ranged, extraDamage = CoreAttributeID.ExtraBoomerangDamage,
            elements = [(Physical, ProjectileID.Boomerang), (Poison, ProjectileID.Boomerang_Poison)],
            picture = "weapon/boomerang", length = 0.4f, delay = 0.2f, attackSound = new("boomerang_throw"), equipSound = new("equip_wood"), impact = 0.32f, ground = 0.3f, blows = [Blow.toss, Blow.tossRound, Blow.tossInLeap],
            contact = new("fx/contact_boomerang", 1f), mark = "boomerangHits", push = "grazed", burst = new(up: 1f, apart: 2f) { spin = 1400f }, light = Color.Hex("#b48cff"), arc = "boomerang",
            usesHunterMarkForClosestEnemy = true, ai = new() { restDurationMultiplier = 1.1f, needsClearLineOfSight = true, missesBeforeComingCloser = 2 },
        },
        new(Weapon_ElementalBall)
        {
            Make = static () => new FireballWeapon(), reach = WeaponReach.Ranged, extraDamage = CoreAttributeID.ExtraElementalBallDamage,
            elements = [(Fire, ProjectileID.Fireball_Fire), (Poison, ProjectileID.Fireball_Poison), (Arcane, ProjectileID.Fireball_Arcane)],
            roar = "roarsAtSky", pitchOfRoar = 1.22f, picture = "weapon/elemental_ball", length = 0.45f, delay = 0.2f, heldDelay = Option_HoldToAttack.Delay_Fireball, attackSound = new("ball_cast"),
            equipSound = new("equip_magic"), impact = 0.26f, ground = 0.25f, stop = 0.067f, windUps = ["castsSoon", "scoopsMagic", "castsInLeap"], guard = "warmsHands", blows = [Blow.shot, Blow.castAgain], blowsOfHeroes = [Blow.hurl, Blow.bowl, Blow.hurlLarge],
            arc = "ball", kick = 0.12f, contact = new("fx/bomb_fire_a", 1f), mark = "magicHits", push = "blownBack", pushOfFoes = "doubledUp", burst = new(up: 1f, apart: 6f),
            ai = new(bursts: 2) { needsClearLineOfSight = true, jumpTowardsEnemyIfNeeded = true },
        },
        new(Weapon_ElementalStaff)
        {
            Make = static () => new ElementalStaff(), reach = WeaponReach.Ranged, extraDamage = CoreAttributeID.ExtraElementalStaffDamage,
            elements = [(Fire, ProjectileID.Firewave_Fire), (Poison, ProjectileID.Firewave_Poison), (Arcane, ProjectileID.Firewave_Arcane)],
            roar = "roarsAtSky", pitchOfRoar = 1.1f, picture = "weapon/elemental_staff", isForged = true, length = 0.9f, delay = 0.4f, heldDelay = Option_HoldToAttack.Delay_ElementalStaff,
            attackSound = new("staff_cast"), equipSound = new("equip_magic"), impact = 0.24f, ground = 0.4f, stop = 0.067f, windUps = ["raisesStaff", "dragsStaff", "leapsWithStaff"], guard = "tapsStaff",
            arc = "staff", kick = 0.14f, blowsOfHeroes = [Blow.chop, Blow.chop, Blow.slam], contact = new("fx/contact_staff", 1.05f), mark = "waveBreaks", markBelow = "waveWashes", wound = "singed", push = "washedOver", pushOfFoes = "carriedOff", burst = new(along: 4f, up: 2f) { spin = -400f },
            stroke = new(idle: 62f, up: 118f, down: 0f) { goingUp = 0.13f, goingUpOfReadyHeroes = 0.07f, goingDown = 0.09f, restTime = 0.12f, returningToIdle = 0.14f },
            ai = new(bursts: 2) { restDurationMultiplier = 1.3f, needsClearLineOfSight = true },
        },
        new(Weapon_LightningOrb)
        {
            Make = static () => new LightningOrb(), reach = WeaponReach.Ranged, elements = [Lightning], extraDamage = CoreAttributeID.ExtraLightningOrbDamage,
            roar = "roarsAtSky", pitchOfRoar = 1.4f, picture = "weapon/lightning_orb", length = 0.45f, delay = 0.3f, heldDelay = Option_HoldToAttack.Delay_LightningOrb, attackSound = new("orb_cast"),
            equipSound = new("equip_magic"), impact = 0.12f, arc = "orb", kick = 0.07f, ground = 0.1f, windUps = ["castsSoon", "scoopsMagic", "castsInLeap"], guard = "warmsHands", blows = [Blow.discharge, Blow.discharge, Blow.thunder], blowsOfHeroes = [Blow.flingBolt, Blow.flingBolt, Blow.flingThunder],
            contact = new("fx/zap", 1.2f), push = "shocked", burst = new(along: -1f, up: -4.5f, apart: 1f),
            // Only a shield helps against it.
            usesHunterMarkForClosestEnemy = true, ai = new(bursts: 2)
            {
                restDurationMultiplier = 1.5f,
                needsClearLineOfSight = true,
                missesBeforeComingCloser = 2,
            },
        },
        new(Weapon_Grenade)
        {
            Make = static () => new GrenadeWeapon(), reach = WeaponReach.Ranged, extraDamage = CoreAttributeID.ExtraGrenadeDamage,
            elements = [(Fire, ProjectileID.Grenade), (Lightning, ProjectileID.Grenade_Lightning), (Poison, ProjectileID.Grenade_Poison)],
            roar = "stampsAndRoars", pitchOfRoar = 0.84f, picture = "weapon/grenade", length = 0.3f, delay = 0.35f, attackSound = new("bomb_throw"), equipSound = new("equip_bomb"), impact = 0.45f, arc = "bomb", kick = 0.14f, ground = 0.5f, stop = 0.075f, blows = [Blow.heave], blowsOfHeroes = [Blow.hurlBomb, Blow.hurlBomb, Blow.hurlLargeBomb],
            contact = new("fx/wound", 1.15f, tilt: null), markBelow = "bombLifts", push = "lifted", pushOfFoes = "blasted", burst = new(up: 5f, apart: 4f) { spin = 500f },
            usesHunterMarkForClosestEnemy = true, hunterMarkRequiresLineOfSight = false, ai = new(bursts: 3)
            {
                restDurationMultiplier = 1.4f,
                missesBeforeComingCloser = 2,
            },
        },
        new(Weapon_StunBomb)
        {
            Make = static () => new StunBombWeapon(), reach = WeaponReach.Ranged, elements = [(Arcane, ProjectileID.StunBomb)],
            extraDamage = CoreAttributeID.ExtraStunBombDamage,
            roar = "stampsAndRoars", pitchOfRoar = 0.84f, picture = "weapon/stun_bomb", length = 0.3f, delay = 0.35f, heldDelay = Option_HoldToAttack.Delay_StunBomb, attackSound = new("bomb_throw"),
            equipSound = new("equip_bomb"), impact = 0.36f, ground = 0.3f, stop = 0.075f, blows = [Blow.lob],
            markBelow = "bombPressesDown", push = "rungLikeABell", burst = new(up: -4f, apart: 7f),
            // Or nobody gets away between two stuns.
            usesHunterMarkForClosestEnemy = true, hunterMarkRequiresLineOfSight = false, ai = new()
            {
                restDurationMultiplier = 2f,
                missesBeforeComingCloser = 2,
            },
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
            ai = new(bursts: 0) { jumpTowardsEnemyIfNeeded = true },
        },
    ];

    /// <summary>Null for what is no weapon.</summary>
    public static WeaponRow? Get(InventoryItemID itemID) => byID.GetValueOrDefault(itemID);

    private static readonly OrderedMap<InventoryItemID, WeaponRow> byID = All.ToOrderedMap(static row => row.itemID);
}
