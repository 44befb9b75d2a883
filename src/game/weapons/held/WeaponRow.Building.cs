/*
 * Turns a row of the table into a weapon with all its scene objects, and keeps one template of
 * each kind. Build makes the skeleton that the kinds share, then goes by the type that Make
 * returned to BuildBlade, BuildChain or BuildHand for colliders, trails and modules. The root
 * starts inactive under the given container. Weapon.CreateWeaponFromStruct builds there when the
 * pool has no idle weapon left, and Database.GetWeaponTemplate at the first question about a kind.
 */
namespace Cindervale;

// From a row to something that a hand can hold.
public sealed partial class WeaponRow
{
    private const float SweptFrom = -95f; // degrees from below where the blade ends its stroke (in narrow shafts one fights whoever stands under one's feet)...
    private const float SweptTo = 100f; // ...back to where it came from
    private const int SweptCorners = 6;
    private const float SweptFurther = 0.34f; // units beyond the tip, as far as the arc of light: what looks like a hit is one

    // Units.
    private const float RadiusOfBall = 0.3f;
    private const float RadiusOfSaw = 0.34f;

    private const float SizeOfFlames = 0.8f; // of a foe's

    private const float SpeedOfSaw = -720f; // degrees a second

    private const float SizeOfHeldBoomerang = 0.75f;
    private static readonly Vector2 lowBoomerang = new(-0.08f, -0.36f);

    /// <summary>Its pole, and the arc from the tip back to the hand, a little wider than it is drawn.</summary>
    private static readonly Vector2[] bladeOfScythe = [new(-0.05f, 0.1f), new(-0.05f, 1.35f), new(0.45f, 1.5f), new(1.05f, 1.1f), new(1.15f, 0.5f)];

    /// <summary>Units from the hand, of what is simply swung.</summary>
    public float ReachOfSweep => length + SweptFurther;

    /// <summary>A new weapon that nobody holds. Null for what is no thing of its own.</summary>
    public Weapon? Build(SceneObject into)
    {
        // Rows without Make, such as Weapon_Canister, end here, so callers must be ready for null.
        if (Make == null)
            return null;
        var root = new SceneObject(itemID.ToString(), into, active: false);
        var weapon = Make();
        weapon.itemID = itemID;
        weapon.profile = InventoryItemProfile.Get(itemID);
        weapon.row = this;
        // Each child moves with all above it: root, Pose, Hold, Wrist, Popper, Look, Glow. What
        // turns Pose carries the whole weapon along, while a turn of Wrist moves the picture but
        // neither the spawn point nor a blade's colliders, which hang from Pose.
        var pose = root.AddChild("Pose");
        var hold = pose.AddChild("Hold");
        weapon.wrist = hold.AddChild("Wrist");
        var popper = weapon.wrist.AddChild("Popper");
        weapon.equipScaler = popper.Add(new Popper());
        var look = popper.AddChild("Look");
        weapon.look = look.Add(new Sprite { SortingLayer = SortingLayers.HeldItems });
        weapon.glow = look.AddChild("Glow").Add(new Sprite { SortingLayer = SortingLayers.HeldItems, SortingOrder = -1, Enabled = false });
        // Lies length units along the pose's x axis, whereas a blade reaches up its y axis, with
        // its tip at (0, length).
        weapon.projectileSpawnPoint = pose.AddChild("ProjectileSpawnPoint", length);
        // The type decides, not the row. A weapon of none of these three types keeps the bare
        // skeleton.
        if (weapon is Flail flail)
            BuildChain(popper, look, flail);
        else if (weapon is MeleeWeapon melee)
            BuildBlade(root, pose, hold, look, melee);
        else if (weapon is RangedWeapon ranged)
            BuildHand(root, pose, hold, popper, look, ranged);
        // Last of all, so that OnAwake finds the row, the profile, the colliders and the modules
        // in place.
        root.Add(weapon);
        weapon.OnAwake();
        return weapon;
    }

    /// <summary>Drawn lying to the right; held upright.</summary>
    private void BuildBlade(SceneObject root, SceneObject pose, SceneObject hold, SceneObject look, MeleeWeapon melee)
    {
        look.LocalAngle = 90f;
        melee.transformForMeleeManipulation = pose;
        melee.hold = hold;
        melee.meleeWeaponTopPoint = pose.AddChild("Tip", 0f, length);
        // With a katana's length of 1.15, the head lies about 0.86 above the hand, the edge at
        // 1.035 and the tip at 1.15. The colliders start disabled, so that a weapon merely carried
        // hits nobody until they are turned on.
        var head = pose.AddChild("Head", 0f, length * 0.75f);
        melee.circleCollider = head.Add(new CircleCollider { Radius = 0.25f, Enabled = false });
        melee.meleeHitBlockCollider = pose.AddChild("Edge", 0f, length * 0.9f).Add(new CircleCollider { Radius = 0.2f, Enabled = false });
        melee.trail = AddTrail(hold.AddChild("Edge", 0f, length * 0.8f), width: 0.24f, seconds: 0.07f, alpha: 0.6f);
        melee.swoosh = root.AddChild("Swoosh").Add(new Slash { Layer = SortingLayers.HeldItems, Order = 5 });

        // Its row has length 0, so tip, head and edge all lie at the hand, and the circle there is
        // widened from 0.25 to 0.34. At -720 degrees a second it makes two turns in that time. The
        // return comes before the sweep, so a saw gets no hitDetectionCollider here.
        if (itemID == InventoryItemID.Weapon_Buzzsaw)
        {
            melee.circleCollider.Radius = RadiusOfSaw;
            melee.zavivuBuzzsawModule = new ZavivuBuzzsawModule(melee);
            look.Add(new Rotator { speed = new(0f, 0f, SpeedOfSaw) });
            (melee.look.SortingLayer, melee.look.SortingOrder) = (SortingLayers.Creatures, -1); // the arm holds it from both sides
            return;
        }

        if (melee is ScytheWeapon scythe)
        {
            // The row must have a stroke, as that of Weapon_Scythe does: the ! only quiets the
            // compiler, and a null would go on into the module.
            scythe.scytheModule = new ScytheModule(scythe, pose, stroke!);
            scythe.trail = AddTrail(pose.AddChild("Belly", 0.55f, 1.15f), width: 0.55f, seconds: 0.12f, alpha: 0.5f);
            scythe.swoosh.Object.LocalScale = new Vector2(1.5f);
            // These corners are fixed and do not follow length. Whoever changes the scythe's
            // length in its row has to adapt them by hand.
            scythe.hitDetectionCollider = pose.AddChild("Blade").Add(new PolygonCollider { Corners = bladeOfScythe, Enabled = false });
            return;
        }

        // A fan with its point just behind the hand. Its six outer corners lie 195 / 5 = 39
        // degrees apart, at -5, 34, 73, 112, 151 and 190 degrees, where 90 is straight up. For an
        // axe of 0.98 they are 1.32 units away. They must go around the outline in order, or its
        // sides would cross.
        Span<Vector2> corners = stackalloc Vector2[SweptCorners + 1];
        corners[0] = new Vector2(0f, -0.1f);
        for (int i = 0; i < SweptCorners; i++)
            corners[i + 1] = Turn.Direction(90f + float.Lerp(SweptFrom, SweptTo, i / (SweptCorners - 1f))) * (length + SweptFurther);
        melee.hitDetectionCollider = pose.AddChild("Sweep").Add(new PolygonCollider { Corners = corners, Enabled = false });
        if (melee is Katana)
            melee.hunterMarkAoeModule = root.Add(new HunterMarkAoeModule { parentWeapon = melee });
    }

    /// <summary>A stick in the hand; from its end the chain runs to the ball.</summary>
    private void BuildChain(SceneObject popper, SceneObject look, Flail flail)
    {
        // The stick needs a sprite of its own, since look, which other kinds show in the hand,
        // moves to the ball below.
        popper.AddChild(
            "Stick").Add(new Sprite { Picture = Pictures.Get("weapon/flail_handle"), SortingLayer = SortingLayers.HeldItems }).Object.LocalAngle = 90f;
        // Sits at the end of the stick and carries links and ball, so that turning it swings them
        // all together.
        flail.rotator = popper.AddChild("Rotator", 0f, length);
        flail.chains = new SceneObject[Flail.ChainLinks];
        for (int i = 0; i < flail.chains.Length; i++)
        {
            // Links get no place here and all start where the rotator is. Even and odd ones take
            // different pictures, so that the two alternate along the chain.
            var link = flail.chains[i] = flail.rotator.AddChild("Link");
            link.LocalAngle = 90f;
            link.Add(new Sprite
            {
                Picture = Pictures.Get(i % 2 == 0 ? "weapon/flail_link_a" : "weapon/flail_link_b"),
                SortingLayer = SortingLayers.HeldItems,
                SortingOrder = 1,
            });
        }

        flail.ball = flail.rotator.AddChild("Ball");
        // From here the flail's picture, and the glow beneath it, go wherever the ball goes.
        // Keeping the world placement instead would hold on to the old distance from the hand.
        // Order 2 draws it over links and flames, which have 1.
        look.SetParent(flail.ball, keepWorldPlacement: false);
        look.Get<Sprite>()!.SortingOrder = 2;
        flail.flames =
        [
            AddFlame("fx/tell_aura", CreatureTellProfile.Red.glowColor),
            AddFlame("fx/tell_rim", CreatureTellProfile.Red.eyeColor),
        ];
        flail.ballCollider = flail.ball.Add(new CircleCollider { Radius = RadiusOfBall, Enabled = false });
        flail.trail = AddTrail(flail.ball, width: 0.5f, seconds: 0.16f, alpha: 0.3f);
        flail.fancyTrail = AddTrail(flail.ball, width: 0.12f, seconds: 0.28f, alpha: 0.7f);

        Sprite AddFlame(string picture, Color color)
        {
            var flame = flail.ball.AddChild("Flame");
            flame.LocalScale = new Vector2(SizeOfFlames);
            return flame.Add(new Sprite
            {
                Picture = Pictures.Get(picture),
                Tint = color,
                SortingLayer = SortingLayers.HeldItems,
                SortingOrder = 1,
                Enabled = false,
            });
        }
    }

    /// <summary>
    /// Runs out from the given alpha to 0 in the same colour, so that its end shows no edge. It is
    /// hidden at once, or a new weapon could draw one before its first blow.
    /// </summary>
    private static Trail AddTrail(SceneObject to, float width, float seconds, float alpha)
    {
        var trail = to.AddChild("Trail").Add(new Trail
        {
            Width = width,
            Seconds = seconds,
            Color = ElementID.Physical.LightColor.WithAlpha(alpha),
            EndColor = ElementID.Physical.LightColor.WithAlpha(0f),
            SortingLayer = SortingLayers.WeaponTrail,
        });
        trail.Hide();
        return trail;
    }

    private void BuildHand(SceneObject root, SceneObject pose, SceneObject hold, SceneObject popper, SceneObject look, RangedWeapon ranged)
    {
        ranged.containerToRotateForAutoAim = pose;
        ranged.fakeProjectile = look.Add(new FakeProjectile());
        if (ranged is BoomerangWeapon)
            hold.SetLocalPlacement(lowBoomerang, 0f, new Vector2(SizeOfHeldBoomerang)); // it is as large as a face
        // As with the scythe, the row has to bring a stroke.
        if (ranged is ElementalStaff staff)
            staff.staffModule = new StaffModule(staff, pose, stroke!);
        if (ranged is not Bow bow)
            return;
        var lift = root.AddChild("Lift");
        // Puts the lift between root and pose, so that the positioner and the rotator each have an
        // object of their own. The pose keeps its local placement and takes everything beneath it
        // along.
        pose.SetParent(lift, keepWorldPlacement: false);
        lift.Add(new BowPositioner { bow = bow });
        bow.bowRotator = pose.Add(new BowRotator { bow = bow });
        bow.autoAimRotationVariance = 1.5f;
        // Hangs beside the bow's picture and not under it: it pops along with the bow, yet can be
        // scaled alone.
        var arrow = popper.AddChild("Arrow");
        arrow.Add(new Sprite { SortingLayer = SortingLayers.HeldItems, SortingOrder = 1 });
        bow.secondaryFakeProjectileToScale = arrow.Add(new FakeProjectile());
    }
}

public partial class Database
{
    /// <summary>
    /// Kept apart from the pool's lists, so CreateWeaponFromStruct does not hand these out. Each
    /// question about a kind gets the same object, and a change to it would show in all later
    /// answers.
    /// </summary>
    private readonly Dictionary<InventoryItemID, Weapon> weaponTemplates = [];

    /// <summary>One weapon of each kind that nobody ever holds, for questions about its kind.</summary>
    public Weapon? GetWeaponTemplate(InventoryItemID itemID)
    {
        if (weaponTemplates.TryGetValue(itemID, out var template))
            return template;
        // Null comes both for an ID without a row and for a row without Make. It is logged and not
        // kept, so the next question tries, and logs, again.
        template = WeaponRow.Get(itemID)?.Build(game.weaponPoolContainer);
        if (template == null)
            Log.Error($"ERROR: db.GetWeaponTemplateByID - itemID {itemID} is not in the dictionary.");
        else
            weaponTemplates.Add(itemID, template);
        return template;
    }
}
