/*
 * Composes the text about the item in an open chest. GetDetailsForCreature gives name and stars to
 * anybody near, and adds the lines from DetailsOf for a creature that is inspecting. DetailsOf
 * takes one way for vessels and another for all other items, where DifferenceTo compares the
 * strength with what the viewer wears.
 */
namespace Cindervale;

// What the prompt of an open chest tells about its item, as long as there is no panel for that: first only its name, and everything to whoever looks closer.
public sealed partial class DungeonRoomObject_TreasureChest
{
    private const int NameSize = 17;
    private const int DetailSize = 14;

    private static readonly Color betterColor = Color.Hex("#7bc558"), worseColor = Color.Hex("#ff6a5a");

    public override string GetDetailsForCreature(Creature creature)
    {
        if (chestStruct.chestState != TreasureChestState.Open || ItemStruct is not { } item)
            return "";
        Unfinished.Note("item panels");
        string name = $"<size={NameSize}>{item.NameWithColorTag} {item.GetStarsString(addColorTags: true)}</size>";
        return creature.IsInspectingTreasureChest ? $"{name}\n<size={DetailSize}>{string.Join('\n', DetailsOf(item, creature.creatureStruct))}</size>" : name;
    }

    private static IEnumerable<string> DetailsOf(InventoryItemStruct item, CreatureStruct? viewer)
    {
        yield return item.FancySubtitle.WrapWithColor(Database.menuItemSubtitleColor);
        // A vessel tells its healing and its buff and ends there, so the lines on strength,
        // element and modifiers are left to other items.
        if (item.ThisSimpleItemStruct?.vesselStruct is { } vessel)
        {
            yield return vessel.Description_HealingInfo;
            if (vessel.VesselExtension is not { } extension)
                yield break;
            yield return extension.GetBuffDescriptionForTreasureChest(vessel.intensity);
            if (extension.AppliesAdditionalBuffWithDuration)
                yield return extension.DurationDetail;
            yield break;
        }

        if (item.Strength > 0)
            yield return GetString(item.IsShield ? "Modifier_XMaxHealth" : "Modifier_XAttackPower").Replace("[amount]", NumberFormatter.FormatNumber(item.Strength)) + DifferenceTo(item, viewer);
        if (item is WeaponStruct weapon && Element.Get(weapon.elementID) is { } element)
            yield return element.NameDamage.InCapitals().WrapWithColor(element.modifierColorProfile.mainTextColor);
        foreach (var modifier in item.itemModifiers.Values)
            yield return modifier.ShortStringForInventoryItem;
    }

    /// <summary>
    /// Empty if the viewer has nothing to compare with, or if both are equally strong.
    /// </summary>
    private static string DifferenceTo(InventoryItemStruct item, CreatureStruct? viewer)
    {
        if (viewer?.GetBestEquippedItemStructForComparisonAgainst(item) is not { } own || own.Strength == item.Strength)
            return "";
        // Widened before subtracting, so the result is not squeezed into a narrower type.
        long difference = (long)item.Strength - own.Strength;
        // Only the plus is added by hand, as a negative number brings its own sign: 120 against
        // 100 gives +20 in betterColor, 80 against 100 gives -20 in worseColor.
        return " " + $"({(difference > 0 ? "+" : "")}{NumberFormatter.FormatNumber(difference)})".WrapWithColor(difference > 0 ? betterColor : worseColor);
    }
}
