using static Cindervale.ElementID;
using static Cindervale.InventoryItemID;

namespace Cindervale;

/// <summary>One kind of weapon: its values, and how it is put together.</summary>
/// <param name="itemID">Saved in its records.</param>
/// <param name="Make">An empty one of its class; null for what nobody can hold yet.</param>
/// <param name="picture">Below assets/pictures.</param>
/// <param name="length">Units from the hand to the tip.</param>
public sealed record WeaponRow(InventoryItemID itemID, Func<Weapon>? Make, string picture, float length)
{
    private const float SweptFrom = -12f; // degrees from where the blade ends its stroke...
    private const float SweptTo = 100f; // ...back to where it came from
    private const int SweptCorners = 6;
    private const float SweptFurther = 0.12f; // units beyond the tip: what looks like a hit is one

    /// <summary>The element of the picture that has none in its name.</summary>
    public ElementID plainElement { get; init; } = Physical;

    public required InventoryItemProfile profile { get; init; }

    /// <summary>Aims at somebody, though the weapon itself does not turn to him.</summary>
    public bool usesHunterMarkForClosestEnemy { get; init; }

    public bool hunterMarkRequiresLineOfSight { get; init; } = true;

    public static readonly WeaponRow[] All =
    [
        new(Weapon_Axe, static () => new Axe(), "weapon/axe", length: 0.98f)
        {
            profile = Profile(Weapon_Axe, delay: 0f, "axe_swing", "equip_blade", new() { jumpTowardsEnemyIfNeeded = true }, [new(Physical), new(Fire), new(Poison), new(Lightning), new(Arcane)]),
        },
        new(Weapon_Bow, static () => new Bow(), "weapon/bow", length: 0.5f)
        {
            profile = Profile(Weapon_Bow, delay: 0.2f, "bow_shot", "equip_string", new() { needsClearLineOfSight = true },
                [new(Physical, ProjectileID.ArrowBlade), new(Poison, ProjectileID.ArrowBlade_Poison), new(Arcane, ProjectileID.ArrowBlade_Arcane)]),
        },
        new(Weapon_ElementalBall, static () => new FireballWeapon(), "weapon/elemental_ball", length: 0.45f)
        {
            plainElement = Fire,
            profile = Profile(Weapon_ElementalBall, delay: 0.2f, "ball_cast", "equip_magic", new() { needsClearLineOfSight = true, ownerNeedsToJumpCloseToTarget = true },
                [new(Fire, ProjectileID.Fireball_Fire), new(Poison, ProjectileID.Fireball_Poison), new(Arcane, ProjectileID.Fireball_Arcane)]),
        },
        new(Weapon_Flail, null, "weapon/flail_handle", length: 1f)
        {
            profile = Profile(Weapon_Flail, delay: 0.3f, "flail_swing", "equip_chain", new(), [new(Physical), new(Fire), new(Poison), new(Lightning), new(Arcane)]),
        },
        new(Weapon_Katana, static () => new Katana(), "weapon/katana", length: 1.15f)
        {
            profile = Profile(Weapon_Katana, delay: 0f, "katana_swing", "equip_blade", new(bursts: 2), [new(Physical), new(Fire), new(Poison), new(Lightning), new(Arcane)]),
        },
        new(Weapon_LightningOrb, static () => new LightningOrb(), "weapon/lightning_orb", length: 0.45f)
        {
            plainElement = Lightning, usesHunterMarkForClosestEnemy = true,
            profile = Profile(Weapon_LightningOrb, delay: 0.3f, "orb_cast", "equip_magic", new() { needsClearLineOfSight = true }, [new(Lightning)]),
        },
        new(Weapon_StunBomb, static () => new StunBombWeapon(), "weapon/stun_bomb", length: 0.3f)
        {
            plainElement = Arcane, usesHunterMarkForClosestEnemy = true, hunterMarkRequiresLineOfSight = false,
            profile = Profile(Weapon_StunBomb, delay: 0.35f, "bomb_throw", "equip_bomb", new(), [new(Arcane, ProjectileID.StunBomb)]),
        },
        new(Weapon_Scythe, null, "weapon/scythe", length: 1.6f)
        {
            profile = Profile(Weapon_Scythe, delay: 0.4f, "scythe_swing", "equip_blade", new() { ownerMustBeGroundedToAttack = true }, [new(Physical), new(Fire), new(Poison), new(Lightning), new(Arcane)]),
        },
        new(Weapon_Grenade, static () => new GrenadeWeapon(), "weapon/grenade", length: 0.3f)
        {
            plainElement = Fire, usesHunterMarkForClosestEnemy = true, hunterMarkRequiresLineOfSight = false,
            profile = Profile(Weapon_Grenade, delay: 0.35f, "bomb_throw", "equip_bomb", new() { restDurationMultiplier = 1.2f },
                [new(Fire, ProjectileID.Grenade), new(Lightning, ProjectileID.Grenade_Lightning), new(Poison, ProjectileID.Grenade_Poison)]),
        },
        new(Weapon_ElementalStaff, static () => new ElementalStaff(), "weapon/elemental_staff", length: 0.9f)
        {
            plainElement = Fire,
            profile = Profile(Weapon_ElementalStaff, delay: 0.4f, "staff_cast", "equip_magic", new() { ownerMustBeGroundedToAttack = true },
                [new(Fire, ProjectileID.Firewave_Fire), new(Poison, ProjectileID.Firewave_Poison), new(Arcane, ProjectileID.Firewave_Arcane)]),
        },
        new(Weapon_Boomerang, static () => new BoomerangWeapon(), "weapon/boomerang", length: 0.4f)
        {
            usesHunterMarkForClosestEnemy = true,
            profile = Profile(Weapon_Boomerang, delay: 0.2f, "boomerang_throw", "equip_wood", new() { needsClearLineOfSight = true },
                [new(Physical, ProjectileID.Boomerang), new(Poison, ProjectileID.Boomerang_Poison)]),
        },
        new(Weapon_Empty, static () => new EmptyWeapon(), "", length: 0f) { profile = new(Weapon_Empty) },
        new(Weapon_Buzzsaw, null, "weapon/buzzsaw_blade", length: 0.5f) { profile = Profile(Weapon_Buzzsaw, delay: 0f, "buzzsaw", "equip_blade", new(), [new(Physical)]) },
    ];

    private static InventoryItemProfile Profile(InventoryItemID itemID, float delay, string attackSound, string equipSound, WeaponAIProfile ai, ItemNameElementPair[] pairs) => new(itemID)
    {
        weapon_delayBetweenAttacks = delay,
        weapon_swingSoundProfile = new(attackSound),
        onEquipSound = new(equipSound),
        weaponAI = ai,
        itemNameElementPairs = pairs,
    };

    public static WeaponRow? Get(InventoryItemID itemID) => Array.Find(All, row => row.itemID == itemID);

    #region Building

    /// <summary>A new weapon that nobody holds. Null for what nobody can hold yet.</summary>
    public Weapon? Build(SceneObject into)
    {
        if (Make == null)
            return null;
        var root = new SceneObject(itemID.ToString(), into, active: false);
        var weapon = Make();
        weapon.itemID = itemID;
        weapon.profile = profile;
        weapon.picture = picture;
        weapon.plainElement = plainElement;
        weapon.usesHunterMarkForClosestEnemy = usesHunterMarkForClosestEnemy;
        weapon.hunterMarkRequiresLineOfSight = hunterMarkRequiresLineOfSight;
        var pose = root.AddChild("Pose");
        var hold = pose.AddChild("Hold");
        var popper = hold.AddChild("Popper");
        weapon.equipScaler = popper.Add(new Popper());
        var look = popper.AddChild("Look");
        weapon.look = look.Add(new Sprite { SortingLayer = SortingLayers.HeldItems });
        weapon.glow = look.AddChild("Glow").Add(new Sprite { SortingLayer = SortingLayers.HeldItems, SortingOrder = -1, Enabled = false });
        weapon.projectileSpawnPoint = pose.AddChild("ProjectileSpawnPoint", length);
        if (weapon is MeleeWeapon melee)
            BuildBlade(root, pose, hold, look, melee);
        else if (weapon is RangedWeapon ranged)
            BuildHand(root, pose, popper, look, ranged);
        root.Add(weapon);
        weapon.Awake();
        return weapon;
    }

    /// <summary>Drawn lying to the right; held upright.</summary>
    private void BuildBlade(SceneObject root, SceneObject pose, SceneObject hold, SceneObject look, MeleeWeapon melee)
    {
        look.LocalAngle = 90f;
        melee.transformForMeleeManipulation = pose;
        melee.hold = hold;
        melee.meleeWeaponTopPoint = pose.AddChild("Tip", 0f, length);
        var head = pose.AddChild("Head", 0f, length * 0.75f);
        melee.circleCollider = head.Add(new CircleCollider { Radius = 0.25f, Enabled = false });
        melee.meleeHitBlockCollider = pose.AddChild("Edge", 0f, length * 0.9f).Add(new CircleCollider { Radius = 0.2f, Enabled = false });
        melee.trail = hold.AddChild("Trail", 0f, length * 0.8f).Add(new Trail
        {
            Width = 0.24f, Seconds = 0.07f, Color = Physical.LightColor.WithAlpha(0.6f), EndColor = Physical.LightColor.WithAlpha(0f), SortingLayer = SortingLayers.WeaponTrail,
        });
        melee.trail.Hide();
        melee.swoosh = root.AddChild("Swoosh").Add(new Slash { Layer = SortingLayers.HeldItems, Order = 5 });

        Span<Vector2> corners = stackalloc Vector2[SweptCorners + 1];
        corners[0] = new Vector2(0f, -0.1f);
        for (int i = 0; i < SweptCorners; i++)
            corners[i + 1] = Turn.Direction(90f + float.Lerp(SweptFrom, SweptTo, i / (SweptCorners - 1f))) * (length + SweptFurther);
        melee.hitDetectionCollider = pose.AddChild("Sweep").Add(new PolygonCollider { Corners = corners, Enabled = false });
        if (melee is Katana)
            melee.hunterMarkAoeModule = root.Add(new HunterMarkAoeModule { parentWeapon = melee });
    }

    private static void BuildHand(SceneObject root, SceneObject pose, SceneObject popper, SceneObject look, RangedWeapon ranged)
    {
        ranged.containerToRotateForAutoAim = pose;
        ranged.fakeProjectile = look.Add(new FakeProjectile());
        if (ranged is not Bow bow)
            return;
        var lift = root.AddChild("Lift");
        pose.SetParent(lift, keepWorldPlacement: false);
        lift.Add(new BowPositioner { bow = bow });
        bow.bowRotator = pose.Add(new BowRotator { bow = bow });
        bow.autoAimRotationVariance = 1.5f;
        var arrow = popper.AddChild("Arrow");
        arrow.Add(new Sprite { Picture = Pictures.Get("shot/arrow"), SortingLayer = SortingLayers.HeldItems, SortingOrder = 1 });
        bow.secondaryFakeProjectileToScale = arrow.Add(new FakeProjectile());
    }

    #endregion
}

public partial class Database
{
    private readonly Dictionary<InventoryItemID, Weapon> weaponTemplates = [];

    partial void Rebuild_Weapons()
    {
        foreach (var row in WeaponRow.All)
            database2.itemProfileGroup_weapons.inventoryItemProfiles.Add(row.profile);
    }

    /// <summary>One weapon of each kind that nobody ever holds, for questions about its kind.</summary>
    public Weapon? GetWeaponTemplate(InventoryItemID itemID)
    {
        if (weaponTemplates.TryGetValue(itemID, out var template))
            return template;
        template = WeaponRow.Get(itemID)?.Build(game.weaponPoolContainer);
        if (template == null)
            Log.Error($"ERROR: db.GetWeaponTemplateByID - itemID {itemID} is not in the dictionary.");
        else
            weaponTemplates.Add(itemID, template);
        return template;
    }
}
