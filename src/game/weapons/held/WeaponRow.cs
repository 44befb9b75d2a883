using static Cindervale.ElementID;
using static Cindervale.InventoryItemID;

namespace Cindervale;

/// <summary>One kind of weapon: its values, and how it is put together.</summary>
/// <param name="itemID">Saved in its records.</param>
/// <param name="Make">An empty one of its class; null for what nobody can hold yet.</param>
/// <param name="picture">Below assets/pictures.</param>
/// <param name="length">Units from the hand to the tip.</param>
/// <param name="delay">Seconds from one attack to the next. Blades that swing simply have their own.</param>
/// <param name="attackSound">Of each blow or shot.</param>
/// <param name="equipSound">When a hero takes it in hand.</param>
public sealed record WeaponRow(InventoryItemID itemID, Func<Weapon>? Make, string picture, float length, float delay, string attackSound, string equipSound)
{
    private const float SweptFrom = -95f; // degrees from below where the blade ends its stroke (in narrow shafts one fights whoever stands under one's feet)...
    private const float SweptTo = 100f; // ...back to where it came from
    private const int SweptCorners = 6;
    private const float SweptFurther = 0.12f; // units beyond the tip: what looks like a hit is one

    /// <summary>The element of the picture that has none in its name.</summary>
    public ElementID plainElement { get; init; } = Physical;

    /// <summary>How those fight with it whom no player leads.</summary>
    public WeaponAIProfile ai { get; init; } = new();

    /// <summary>Aims at somebody, though the weapon itself does not turn to him.</summary>
    public bool usesHunterMarkForClosestEnemy { get; init; }

    public bool hunterMarkRequiresLineOfSight { get; init; } = true;

    public static readonly WeaponRow[] All =
    [
        new(Weapon_Axe,           static () => new Axe(),             "weapon/axe",             0.98f, 0f,    "axe_swing",       "equip_blade") { ai = new() { jumpTowardsEnemyIfNeeded = true } },
        new(Weapon_Katana,        static () => new Katana(),          "weapon/katana",          1.15f, 0f,    "katana_swing",    "equip_blade") { ai = new(bursts: 2) { jumpTowardsEnemyIfNeeded = true } },
        new(Weapon_Bow,           static () => new Bow(),             "weapon/bow",             0.5f,  0.2f,  "bow_shot",        "equip_string") { ai = new() { needsClearLineOfSight = true } },
        new(Weapon_ElementalBall, static () => new FireballWeapon(),  "weapon/elemental_ball",  0.45f, 0.2f,  "ball_cast",       "equip_magic")
            { plainElement = Fire, ai = new() { needsClearLineOfSight = true, ownerNeedsToJumpCloseToTarget = true, jumpTowardsEnemyIfNeeded = true } },
        new(Weapon_ElementalStaff, static () => new ElementalStaff(), "weapon/elemental_staff", 0.9f,  0.4f,  "staff_cast",      "equip_magic")
            { plainElement = Fire, ai = new() { ownerMustBeGroundedToAttack = true } },
        new(Weapon_LightningOrb,  static () => new LightningOrb(),    "weapon/lightning_orb",   0.45f, 0.3f,  "orb_cast",        "equip_magic")
            { plainElement = Lightning, usesHunterMarkForClosestEnemy = true, ai = new() { needsClearLineOfSight = true } },
        new(Weapon_StunBomb,      static () => new StunBombWeapon(),  "weapon/stun_bomb",       0.3f,  0.35f, "bomb_throw",      "equip_bomb")
            { plainElement = Arcane, usesHunterMarkForClosestEnemy = true, hunterMarkRequiresLineOfSight = false },
        new(Weapon_Grenade,       static () => new GrenadeWeapon(),   "weapon/grenade",         0.3f,  0.35f, "bomb_throw",      "equip_bomb")
            { plainElement = Fire, usesHunterMarkForClosestEnemy = true, hunterMarkRequiresLineOfSight = false, ai = new() { restDurationMultiplier = 1.2f } },
        new(Weapon_Boomerang,     static () => new BoomerangWeapon(), "weapon/boomerang",       0.4f,  0.2f,  "boomerang_throw", "equip_wood")
            { usesHunterMarkForClosestEnemy = true, ai = new() { needsClearLineOfSight = true } },
        new(Weapon_Empty,         static () => new EmptyWeapon(),     "",                       0f,    0f,    "",                "") { ai = new(bursts: 0) { jumpTowardsEnemyIfNeeded = true } },
        new(Weapon_Flail,         static () => new Flail(),           "weapon/flail_ball",      1f,    0.3f,  "flail_swing",     "equip_chain") { ai = new() { jumpTowardsEnemyIfNeeded = true } },
        new(Weapon_Scythe,        static () => new ScytheWeapon(),    "weapon/scythe",          1.1f,  0.4f,  "scythe_swing",    "equip_blade") { ai = new() { ownerMustBeGroundedToAttack = true, jumpTowardsEnemyIfNeeded = true } },
        new(Weapon_Buzzsaw,       null,                               "weapon/buzzsaw_blade",   0.5f,  0f,    "buzzsaw",         "equip_blade"),
    ];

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
        weapon.profile = InventoryItemProfile.Get(itemID);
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
        weapon.OnAwake();
        return weapon;
    }

    /// <summary>Drawn lying to the right; held upright.</summary>
    private void BuildBlade(SceneObject root, SceneObject pose, SceneObject hold, SceneObject look, MeleeWeapon melee)
    {
        look.LocalAngle = 90f;
        if (melee is Flail)
        {
            look.LocalPosition = new Vector2(0f, length * 0.8f);
            look.Parent!.AddChild("Handle").Add(new Sprite { Picture = Pictures.Get("weapon/flail_handle"), SortingLayer = SortingLayers.HeldItems }).Object.LocalAngle = 90f;
        }

        melee.transformForMeleeManipulation = pose;
        melee.hold = hold;
        melee.meleeWeaponTopPoint = pose.AddChild("Tip", 0f, length);
        var head = pose.AddChild("Head", 0f, length * 0.75f);
        melee.circleCollider = head.Add(new CircleCollider { Radius = 0.25f, Enabled = false });
        melee.meleeHitBlockCollider = pose.AddChild("Edge", 0f, length * 0.9f).Add(new CircleCollider { Radius = 0.2f, Enabled = false });
        melee.trail = hold.AddChild("Trail", 0f, length * 0.8f).Add(new Trail
        {
            Width = 0.24f,
            Seconds = 0.07f,
            Color = Physical.LightColor.WithAlpha(0.6f),
            EndColor = Physical.LightColor.WithAlpha(0f),
            SortingLayer = SortingLayers.WeaponTrail,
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
        arrow.Add(new Sprite { SortingLayer = SortingLayers.HeldItems, SortingOrder = 1 });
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
        {
            var profile = dict_itemProfiles[row.itemID];
            profile.weapon_delayBetweenAttacks = row.delay;
            profile.weapon_swingSoundProfile = row.attackSound.Length > 0 ? new(row.attackSound) : null;
            profile.onEquipSound = row.equipSound.Length > 0 ? new(row.equipSound) : null;
            profile.weaponAI = row.ai;
        }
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
