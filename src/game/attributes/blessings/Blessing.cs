namespace Cindervale;

/// <summary>A boon for the rest of the run, brought by a rescued kitten. Some only change numbers; those that also act have a class of their own.</summary>
/// <remarks>One object serves everybody who has the blessing, so it remembers nothing.</remarks>
public partial class Blessing(BlessingID id) : Alterant
{
    public BlessingID ID { get; } = id;

    /// <summary>Otherwise enemies have it.</summary>
    public bool ShouldBeAddedToPlayerCreatures => ID != BlessingID.DarkCorruption;

    public bool ShouldBeAddedToEnemyCreatures => !ShouldBeAddedToPlayerCreatures;
    public bool HealPartyOnReceivedBlessing => ID == BlessingID.LovelyHairball;

    public static readonly Blessing[] All =
    [
        new Blessing_WispHealing(),
        new Blessing_DarkCorruption(),
        new(BlessingID.LovelyHairball) { MaxHealthIncrease = 20 },
        new(BlessingID.StaticCharge) { ShockOnHitChance = 25 },
        new(BlessingID.Speedy) { MovementSpeedAdjustment = 10 },
        new Blessing_MasterBeam(),
        new Blessing_LeafShield(),
        new Blessing_StormCloud(),
        new(BlessingID.Multishot) { MultishotChanceBy = static ruleset => ruleset.Blessing_Multishot_Chance },
    ];

    private static readonly OrderedMap<BlessingID, Blessing> byID = All.ToOrderedMap(static blessing => blessing.ID);

    public static Blessing? Get(BlessingID id) => byID.GetValueOrDefault(id);

    public string Name => GetString($"Blessing_{ID}_Name");
    public Picture Picture => Pictures.Get("icon/" + $"{ID}".ToPictureName());

    /// <summary>With its numbers.</summary>
    public string Description
    {
        get
        {
            string words = WithNumber("Description");
            if (ID == BlessingID.Multishot)
            {
                string chance = $"+{game.CurrentRuleset.Blessing_Multishot_Chance}".InPercent();
                words += $"{Language.Current.singleSpace}{GetString("COMMON_Chance")}{Language.Current.ColonAndSpace}{chance}";
            }

            return words;
        }
    }

    /// <summary>What is said when the kitten is free, before the blessing comes.</summary>
    public Sentence PreReceiveSentence => new(WithNumber("PreReceive1"));

    /// <summary>What it does, said once it is there.</summary>
    public Sentence PostReceiveSentence => new(WithNumber("PostReceive1"));

    private string WithNumber(string about) =>
        GetString($"Blessing_{ID}_{about}").Replace("[x]", $"{Math.Max(MaxHealthIncrease, MovementSpeedAdjustment)}", StringComparison.Ordinal);

    public override string ToString() => $"Blessing_{ID}";
}
