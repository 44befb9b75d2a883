/*
 * Models a skill as an Alterant whose rank decides its bonuses, and makes the texts that describe
 * it. AlterantTracker gathers a creature's skills and reads the overridden properties, so a new
 * rank counts there from the next recalculation. SkillProfile lists the skills that exist, from
 * which GetRandomSkillTemplates draws unlearned ones at rank 0.
 */
using System.Globalization;

namespace Cindervale;

/// <summary>A lasting ability that a creature learns and then improves rank by rank.</summary>
public sealed partial class Skill(SkillID skillID) : Alterant
{
    /// <summary>
    /// PercentPerRank multiplies by a 2 of its own; change both together, or the text and the speed
    /// disagree.
    /// </summary>
    private const sbyte SwiftnessPerRank = 2; // percent

    public readonly SkillID SkillID = skillID;

    /// <summary>The rank; 0 is not yet learned.</summary>
    public byte pointsInvested;

    /// <summary>
    /// Knockback casts its rank to KnockbackProfileID, so a higher limit needs a profile for each
    /// added rank.
    /// </summary>
    public byte MaximumPoints => SkillID == SkillID.Knockback ? (byte)3 : (byte)5;

    public bool CanBeUpgraded => pointsInvested < MaximumPoints;

    // Damaged records may hold any number.
    private int Rank => Math.Min(pointsInvested, MaximumPoints);

    /// <summary>
    /// Rank 3 gives 6, which the tracker divides by 100 and adds to the speed. Rank is capped
    /// first: a stored 200 counts as 5 and gives 10, whereas 400 would not fit an sbyte.
    /// </summary>
    public override sbyte MovementSpeedAdjustment => SkillID == SkillID.Swiftness ? (sbyte)(SwiftnessPerRank * Rank) : (sbyte)0;

    public override KnockbackProfile? KnockbackProfile =>
        SkillID == SkillID.Knockback && Rank > 0 ? KnockbackProfile.Get((KnockbackProfileID)Rank) : null;

    public SkillProfile Profile => SkillProfile.Get(SkillID);
    public string Name => Profile.Name;
    public string Description => Profile.Description;

    /// <summary>What each rank gives.</summary>
    public SkillDetail[] Details => SkillID switch
    {
        SkillID.Lifeleech => [new("Skill_HealthRestored", PercentPerRank())],
        SkillID.Swiftness => [new("Skill_SpeedIncrease", PercentPerRank())],
        SkillID.Knockback => [new("Skill_KnockbackStrength", [.. Enumerable.Range(1, MaximumPoints).Select(NameOfKnockback)])],
        _ => [],
    };

    private string[] PercentPerRank() => [.. Enumerable.Range(1, MaximumPoints).Select(static rank => (rank * 2).InPercent())];
    private static string NameOfKnockback(int rank) => KnockbackProfile.Get((KnockbackProfileID)rank).NameForItemModifier;

    /// <summary>"Always at work • Rank 3/5"</summary>
    public string Subtitle => GetString("Skill_PassiveSkill") + Language.Current.spaceBulletSpace + (pointsInvested == 0
        ? GetString("COMMON_NotYetLearned")
        : GetString("Skill_RankX").Replace("[number]", string.Create(CultureInfo.InvariantCulture, $"{pointsInvested}/{MaximumPoints}")));

    /// <summary>
    /// At the maximum this does nothing and reports nothing. It asks for no rebuild either, so the
    /// tracker keeps its old numbers until somebody queues one.
    /// </summary>
    public void InvestPoint()
    {
        if (CanBeUpgraded)
            pointsInvested++;
    }

    public override string ToString() => $"Skill_{SkillID}";

    /// <summary>Skills that the creature does not know yet, each at most once.</summary>
    public static List<Skill> GetRandomSkillTemplates(int maxAmount, OrderedMap<SkillID, Skill> currentSkills, SeedFactory seedFactory)
    {
        var candidates = SkillProfile.All.Where(profile => !currentSkills.ContainsKey(profile.skillID))
            .Select(static profile => new Skill(profile.skillID)).ToList();
        var drawn = new List<Skill>();
        // Ends when either side runs out: asking for 4 with 2 unknown skills gives 2, and asking
        // for 0 gives an empty list.
        while (candidates.Count > 0 && drawn.Count < maxAmount)
        {
            int index = seedFactory.GetRandomInt(0, candidates.Count);
            drawn.Add(candidates[index]);
            // Taking the drawn one out is what keeps a skill from coming twice.
            candidates.RemoveAt(index);
        }

        return drawn;
    }
}

/// <summary>One line about a skill: what it is, and how much each rank gives.</summary>
public readonly record struct SkillDetail(string stringID_name, string[] words)
{
    /// <summary>The word of the current rank stands out.</summary>
    public string GetNameAndNumbersAsString(byte currentRank)
    {
        var text = new StringBuilder(GetString(stringID_name)).AddColonAndSpace().Add(Database.color_skillDetailNumberFaded.ToColorTag());
        for (int i = 0; i < words.Length; i++)
        {
            if (i > 0)
                text.Add(" / ");
            // Ranks count from 1 and the index from 0, so rank 2 marks the second word; rank 0
            // marks none.
            text.Add(i + 1 == currentRank ? words[i].WrapWithColor(Database.color_skillDetailNumberSelected) : words[i]);
        }

        return text.AddClosingColorTag().ToString();
    }
}

public sealed class SkillProfile(SkillID skillID) : CinderClass
{
    private static readonly SkillProfile[] all = [new(SkillID.Lifeleech), new(SkillID.Swiftness), new(SkillID.Knockback)];

    public SkillID skillID { get; } = skillID;
    public string Name => GetString($"Skill_{skillID}");
    public string Description => GetString($"Skill_{skillID}_Description");
    public Picture icon => Pictures.Get("icon/" + skillID.ToString().ToPictureName());

    public static IReadOnlyList<SkillProfile> All => all;
    /// <summary>
    /// The place in the array is the ID's number less one, so the array must follow the order of
    /// the IDs, from 1 and without gaps. ID 0 throws.
    /// </summary>
    public static SkillProfile Get(SkillID skillID) => all[(int)skillID - 1];
}
