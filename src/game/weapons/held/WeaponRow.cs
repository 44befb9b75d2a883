namespace Cindervale;

/// <summary>One kind of weapon, and all that is known of it. The rows stand in <c>WeaponRow.Rows.cs</c>.</summary>
/// <param name="itemID">Saved in its records.</param>
public sealed partial class WeaponRow(InventoryItemID itemID) : CinderClass
{
    private readonly OrderedMap<ElementID, string[]> pictures = []; // asked for by each row of a bag

    /// <summary>Of what has none of its own.</summary>
    public const string AnyMark = "somethingHits";

    /// <summary>Of whoever throws things, or has nothing in his hands.</summary>
    public const string AnyGuard = "weighsInHand";

    public InventoryItemID itemID { get; } = itemID;

    /// <summary>
    /// An empty one of its class; null for what is drawn with the figure of whoever has it, and used by scenes. Only what behaves differently has a class of
    /// its own.
    /// </summary>
    public required Func<Weapon>? Make { get; init; }

    /// <summary>An empty record, for those that remember more than others.</summary>
    public Func<WeaponStruct>? MakeStruct { get; init; }

    /// <summary>Some bonuses and rules of rooms only go for one of them.</summary>
    public required WeaponReach reach { get; init; }

    /// <summary>Those in which there is such a weapon, the usual one first, and what it launches then. Draws pick by index: new ones go to the end.</summary>
    public required WeaponElement[] elements { get; init; }

    /// <summary>Below assets/pictures. Of other elements than the usual one, the name of the element stands behind it.</summary>
    public required string picture { get; init; }

    /// <summary>Better ones look better: see <see cref="WeaponFinish"/>.</summary>
    public bool isForged { get; init; }

    /// <summary>Units from the hand to the tip.</summary>
    public required float length { get; init; }

    /// <summary>Each blow or shot. Null for what makes no noise.</summary>
    public required SoundEffectProfile? attackSound { get; init; }

    /// <summary>A hero takes it in hand.</summary>
    public required SoundEffectProfile? equipSound { get; init; }

    /// <summary>Chests, merchants and statues may have it: it stands in the <see cref="RulesetParams.WeaponPool"/> of a ruleset, and has names.</summary>
    public bool isLoot { get; init; } = true;

    /// <summary>What makes only this kind of weapon stronger; Null for none.</summary>
    public CoreAttributeID extraDamage { get; init; }

    /// <summary>How those fight with it whom no player leads.</summary>
    public WeaponAIProfile ai { get; init; } = new();

    /// <summary>How heavy it strikes, from 0 to 0.5: what is heavy throws the figure of whoever is struck further, and the picture as well, and sounds deeper.</summary>
    public float impact { get; init; } = 0.15f;

    /// <summary>Units by which a blow drives back whoever it strikes; a heavy one of a row does much more.</summary>
    public float ground { get; init; }

    public float GroundOf(Blow blow) => ground * blow.weight * blow.weight;

    /// <summary>Seconds for which both figures stand still where it lands: a blade that cuts hardly stops, one that chops sticks.</summary>
    public float stop { get; init; } = FloatConsts.StopOfBlow;

    public float StopOf(Blow blow, bool isCritical) => MathF.Max(stop, blow.stop) + (isCritical ? FloatConsts.MoreStopOfCritical : 0f);

    /// <summary>A hero's row has a beat, whatever he strikes or shoots with: two are quick, and for each third one, and whatever breaks something off, all stands still.</summary>
    public float StopOfHeroes(Blow blow, WeightOfHit weight, bool isCritical)
    {
        const float Quick = 0.05f, Loud = 0.15f, LoudOfLightOnes = 0.1f;
        return weight != WeightOfHit.ordinary ? MathF.Max(StopOf(blow, isCritical), kick >= Heavy ? Loud : LoudOfLightOnes)
            : MathF.Min(StopOf(blow, isCritical), Quick);
    }

    private const float Heavy = 0.16f; // kick: of axes, scythes and flails each blow is felt

    /// <summary>Units by which the picture is thrown along a hero's blow or shot where it lands.</summary>
    public float kick { get; init; } = 0.07f;

    /// <param name="blow">One of <see cref="blows"/>.</param>
    /// <param name="isLast">It slew somebody: that is always felt more than any blow that didn't.</param>
    public float KickOf(Blow blow, bool isLast = false)
    {
        const float OfLastBlow = 0.1f, ShareOfOthers = 0.6f, ShareOfHeavyOnes = 0.9f;
        return isLast ? kick * blow.weight + OfLastBlow : kick * blow.weight * (kick >= Heavy ? ShareOfHeavyOnes : ShareOfOthers);
    }

    /// <summary>One of assets/effects/moments.md: what is seen where it strikes, so that everybody knows what it was.</summary>
    public string mark { get; init; } = AnyMark;

    /// <summary>Likewise, at the feet of whoever is struck and stands; null for nothing.</summary>
    public string? markBelow { get; init; }

    /// <summary>What stands behind whoever a hero strikes, as one shape; null for nothing.</summary>
    public ContactShape? contact { get; init; }

    /// <summary>One of assets/effects/motions.md: how whoever is struck lights up.</summary>
    public string wound { get; init; } = "wounded";

    /// <summary>Likewise: how he gives way then.</summary>
    public string push { get; init; } = "staggers";

    /// <summary>Likewise, for foes; null if they give way as heroes do.</summary>
    public string? pushOfFoes { get; init; }

    /// <summary>How he comes apart if it has slain him.</summary>
    public Burst burst { get; init; } = Burst.plain;

    /// <summary>Who is struck by it; null for a thud, the deeper the heavier it is.</summary>
    public SoundEffectProfile? hitSound { get; init; }

    /// <summary>
    /// Of assets/effects/motions.md: by these one sees half a second ahead with what a foe will strike. The great take them in turn
    /// (<see cref="CreatureBody.WayToStrike"/>); all others only know the first.
    /// </summary>
    public string[] windUps { get; init; } = ["throwsSoon", "throwsFromBelow", "throwsInLeap"];

    /// <summary>Of blades, in place of those: one for each <see cref="GreatBlow.windUp"/>.</summary>
    public string[] windUpsOfTheGreat { get; init; } = [];

    /// <summary>Likewise: what a foe does with it in a fight while he waits for his turn.</summary>
    public string guard { get; init; } = AnyGuard;

    /// <summary>Likewise: how one of the great roars who fights with it, so that one knows who has risen.</summary>
    public string roar { get; init; } = "roars";

    /// <summary>Of that.</summary>
    public float pitchOfRoar { get; init; } = 1f;

    /// <summary>
    /// How heroes strike or shoot with it, one after the other. The great choose as with <see cref="windUps"/>; all others only know the first.
    /// </summary>
    public Blow[] blows { get; init; } = [Blow.chop];

    /// <summary>The same blows, as they look in the hands of heroes, who need no warning; null if they look the same.</summary>
    public Blow[]? blowsOfHeroes { get; init; }

    public float PitchOfHits => 1.35f - 1.2f * impact;

    #region Of blades

    /// <summary>Null for what is not simply swung.</summary>
    public Swing? swing { get; init; }

    /// <summary>Null for what does not take its time.</summary>
    public Stroke? stroke { get; init; }

    /// <summary>Of the arc that it leaves in the air, and of the rays around whom it slays, unless it is magic.</summary>
    public Color light { get; init; } = ElementID.Physical.LightColor;

    /// <summary>Of all that is seen where a hero strikes with it: on a couch, it tells who he is.</summary>
    public Color LightOf(ElementID elementID, Creature? hero) => elementID is ElementID.Null or ElementID.Physical
        ? MagicLight.OutlineOf(hero) ?? light : MagicLight.OfHero(hero, elementID).Color;

    /// <summary>Its shape: see <see cref="Slash.Shape"/>.</summary>
    public string arc { get; init; } = "axe";

    /// <summary>Likewise, in the hands of heroes; null if it is the same.</summary>
    public string? arcOfHeroes { get; init; }

    /// <summary>How hard it throws back both when a shield stops it.</summary>
    public float weight { get; init; } = 1f;

    #endregion
    #region Of what shoots

    /// <summary>Seconds from one attack to the next. What is swung has its own time.</summary>
    public float delay { get; init; }

    /// <summary>Likewise, while the button is only held.</summary>
    public float heldDelay { get; init; }

    /// <summary>Aims at somebody, though the weapon itself does not turn to him.</summary>
    public bool usesHunterMarkForClosestEnemy { get; init; }

    /// <summary>With <see cref="usesHunterMarkForClosestEnemy"/>: lobbed things fly over walls.</summary>
    public bool hunterMarkRequiresLineOfSight { get; init; } = true;

    #endregion

    /// <summary>Of the picture that has none in its name.</summary>
    public ElementID PlainElement => elements[0].elementID;

    /// <summary>Lightning needs none.</summary>
    public bool LaunchesProjectiles => reach == WeaponReach.Ranged && elements[0].projectileID != ProjectileID.Null;

    /// <summary>The picture of each of its shapes, the plain one first.</summary>
    public string[] PicturesOf(ElementID elementID)
    {
        if (!pictures.TryGetValue(elementID, out string[]? shapes))
        {
            string plain = Pictures.Find(PictureOf(elementID)) == null ? picture : PictureOf(elementID); // of cold, darkness and light there are none
            pictures.Add(elementID, shapes = isForged ? [.. WeaponFinish.PicturesOf(plain)] : [plain]);
        }

        return shapes;
    }

    public string PictureOf(ElementID elementID) => elementID == PlainElement ? picture : $"{picture}_{elementID.ToString().ToLowerInvariant()}";

    public WeaponStruct NewWeaponStruct() => MakeStruct?.Invoke() ?? new WeaponStruct(itemID);

    /// <summary>Begins the IDs of its texts.</summary>
    public string TextIDOf(ElementID elementID) => isLoot ? itemID.ToString().Replace("Weapon_", "Item_") + "_" + elementID : "Item_" + itemID;
}

public enum WeaponReach : byte
{
    None = 0,
    Melee = 1,
    Ranged = 2,
}

public readonly record struct WeaponElement(ElementID elementID, ProjectileID projectileID = ProjectileID.Null)
{
    public static implicit operator WeaponElement(ElementID elementID) => new(elementID);
    public static implicit operator WeaponElement((ElementID ElementID, ProjectileID ProjectileID) both) => new(both.ElementID, both.ProjectileID);
}

/// <summary>One blow: drawn back, down at once, a moment's rest there, and up again. Angles in degrees, upright is 0; times in seconds.</summary>
/// <param name="up">How it is held before.</param>
/// <param name="down">How it comes down.</param>
public sealed record Swing(float up, float down)
{
    /// <summary>How much further back it is drawn.</summary>
    public float pullBack { get; init; } = 25f;

    /// <summary>Where it is held before, from where others are.</summary>
    public Vector2 offsetUp { get; init; }

    public float pullBackTime { get; init; } = 0.05f;

    /// <summary>A foe can be seen drawing back.</summary>
    public float pullBackTimeOfEnemies { get; init; } = 0.0875f;

    public float restTime { get; init; } = 0.1f;
    public float returnTime { get; init; } = 0.06f;

    public float DrawnBack => up + pullBack;

    /// <summary>From one blow to the next.</summary>
    public float Time => pullBackTime + restTime + returnTime;
}

/// <summary>What those ask who only have a name: rules, records, room generation.</summary>
public static class InventoryItemID_WeaponKinds
{
    public static bool IsMeleeWeapon(this InventoryItemID itemID) => WeaponRow.Get(itemID) is { reach: WeaponReach.Melee };
    public static bool IsRangedWeapon(this InventoryItemID itemID) => WeaponRow.Get(itemID) is { reach: WeaponReach.Ranged };

    /// <inheritdoc cref="WeaponRow.LaunchesProjectiles"/>
    public static bool LaunchesProjectiles(this InventoryItemID itemID) => WeaponRow.Get(itemID) is { LaunchesProjectiles: true };

    /// <summary>Whether there are such weapons of that element.</summary>
    public static bool CanBeElement(this InventoryItemID itemID, ElementID elementID) =>
        WeaponRow.Get(itemID) is { isLoot: true } row && Array.Exists(row.elements, element => element.elementID == elementID);
}
