/*
 * Checks the words and pictures the player sees for attributes, debuffs, item modifiers, traits,
 * room modifiers and skills. One test shows a single attribute before and after an alterant joins
 * the hero's tracker, with colour tags turned into colour words, so that number and colour are
 * compared in one string. The other walks the full tables in search of leftover placeholders and
 * of the fallback picture.
 */
namespace Cindervale.Tests;

public class AttributeTextTests : WithRegistry
{
    /// <summary>
    /// CritChance and DamageLimit have no value here, so their text must stay as it was.
    /// LifestealAmount has none either, yet its row goes from 0 to 1, because a chance of 20 brings
    /// an amount with it.
    /// </summary>
    private static readonly Alterant blessed = new()
    {
        MovementSpeedAdjustment = 12,
        LifestealChance = 20,
        FireResist = 3,
        ExtraAxeDamage = 1500,
        BuffDurationExtension = 2.5f,
        MagnetismStrength = MagnetismStrength.Super,
    };

    // Gold is as everybody has it, light blue has changed, grey is nothing.
    [TestCase(CoreAttributeID.CritChance, "gold 5%", "gold 5%")]
    [TestCase(CoreAttributeID.MovementSpeed, "gold 100%", "blue 112%")]
    [TestCase(CoreAttributeID.LifestealChance, "grey 0%", "blue 20%")]
    [TestCase(CoreAttributeID.LifestealAmount, "grey 0", "gold 1")]
    [TestCase(CoreAttributeID.FireResist, "grey 0", "blue 3")]
    [TestCase(CoreAttributeID.ExtraAxeDamage, "grey +0", "blue +1,500")]
    [TestCase(CoreAttributeID.BuffDurationExtension, "grey 0 s", "blue +2.5 s")]
    [TestCase(CoreAttributeID.Magnetism, "grey None", "blue Mighty")]
    [TestCase(CoreAttributeID.DamageLimit, "gold 2", "gold 2")]
    public void Values(CoreAttributeID id, string ofNobody, string ofTheBlessed)
    {
        var tracker = SampleRun.With(rooms: 1).Hero().AlterantTracker;
        // Drops everything before the first tag, which leaves out the attribute's name. A text
        // without a tag makes the slice throw, so an uncoloured value fails too.
        string Shown()
        {
            tracker.RecalculateAlterantsViaAlterantRebuilder(rebuild: false, default);
            string text = CoreAttribute.Get(id).GetNameWithDynamicValue(tracker);
            return text[text.IndexOf('<')..].Replace("<color=#f5cf00>", "gold ").Replace("<color=#00d2ff>", "blue ").Replace("<color=#a58fc0>", "grey ")
                .Replace("</color>", "");
        }

        Assert.That(Shown(), Is.EqualTo(ofNobody));
        tracker.alterants.Add(blessed);
        Assert.That(Shown(), Is.EqualTo(ofTheBlessed));
    }

    [Test]
    public void EverythingHasItsWordsAndItsPicture()
    {
        var rules = Ruleset.Default;
        var hero = SampleRun.With(rooms: 1).Hero();
        hero.creatureBodyID = CreatureBodyID.Catbeast;
        var tracker = hero.AlterantTracker;
        // Item modifiers are made with amount 1 and skill details asked for rank 1, since their
        // words need a number to show. A null header becomes empty text, or the search below would
        // throw on it.
        IEnumerable<string> texts =
        [
            .. CoreAttribute.All.SelectMany(
                attribute => new[] { attribute.GetNameWithDynamicValue(tracker), attribute.GetDescription(tracker), attribute.Profile.Header ?? "" }),
            .. Debuff.All.SelectMany(debuff => new[] { debuff.Name, debuff.GetDescription(rules) }),
            .. Array.ConvertAll(ItemModifier.All, static modifier => modifier.ItemModifierID).Select(id => ItemModifier.New(id, 1).ShortStringForInventoryItem),
            .. RacialTrait.All.Select(trait => trait.GetDescription(rules)),
            .. RoomModifier.All.Select(rule => rule.Name),
            .. SkillProfile.All.SelectMany(skill => new[] { skill.Name, skill.Description }.Concat(
                new Skill(skill.skillID).Details.Select(detail => detail.GetNameAndNumbersAsString(1)))),
        ];
        Assert.That(texts.Where(text => text.Contains("???") || text.Contains("[x]") || text.Contains("[amount]")), Is.Empty);

        var pictures = CoreAttribute.All.Select(attribute => attribute.Profile.sprite).Concat(Debuff.All.Select(debuff => debuff.Profile.LabelSprite))
            .Concat(SkillProfile.All.Select(skill => skill.icon));
        // Compared by reference: a picture counts as missing when it is the shared fallback object
        // itself.
        Assert.That(pictures, Has.None.SameAs(Pictures.Missing));
    }
}
