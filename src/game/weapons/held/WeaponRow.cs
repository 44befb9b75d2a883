namespace Cindervale;

/// <summary>One kind of weapon, and all that is known of it. The rows stand in <c>WeaponRow.Rows.cs</c>.</summary>
/// <param name="itemID">Saved in its records.</param>
public sealed partial class WeaponRow(InventoryItemID itemID) : CinderClass
{
    private readonly OrderedMap<ElementID, string[]> pictures = []; // asked for by each row of a bag

    /// <summary>Of what has none of its own.</summary>
    public const string AnyMark = "somethingHits";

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

    /// <summary>
    /// Those in which there is such a weapon, the usual one first, and what it launches then. Draws pick by index among all of them, whatever the ruleset, so
    /// loot that was ever found gets no further ones: old seeds would hold other things.
    /// </summary>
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

    /// <summary>How heavy it strikes, from 0 to 0.5: what is heavy throws the figure of whoever is struck further, is held longer and sounds deeper.</summary>
    public float impact { get; init; } = 0.15f;

    /// <summary>One of assets/effects/moments.md: what is seen where it strikes, so that everybody knows what it was.</summary>
    public string mark { get; init; } = AnyMark;

    /// <summary>Likewise, at the feet of whoever is struck and stands; null for nothing.</summary>
    public string? markBelow { get; init; }

    /// <summary>One of assets/effects/motions.md: how whoever is struck gives way.</summary>
    public string push { get; init; } = "staggers";

    /// <summary>Who is struck by it; null for a thud, the deeper the heavier it is.</summary>
    public SoundEffectProfile? hitSound { get; init; }

    /// <summary>One of assets/effects/motions.md: by this one sees half a second ahead with what a foe will strike.</summary>
    public string windUp { get; init; } = "throwsSoon";

    /// <summary>Likewise, of what shoots: what the body does as the shot leaves.</summary>
    public string launch { get; init; } = "throws";

    public float PitchOfHits => 1.35f - 1.2f * impact;

    #region Of blades

    /// <summary>How heroes strike with it, one after the other; foes only know the first.</summary>
    public Blow[] blows { get; init; } = [Blow.chop];

    /// <summary>Null for what does not take its time.</summary>
    public Stroke? stroke { get; init; }

    /// <summary>Of the arc that it leaves in the air, unless it is magic.</summary>
    public Color light { get; init; } = ElementID.Physical.LightColor;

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
    public string TextIDOf(ElementID elementID) => isLoot ? $"{itemID.ToString().Replace("Weapon_", "Item_")}_{elementID}" : $"Item_{itemID}";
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
