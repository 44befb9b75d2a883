namespace Cindervale;

/// <summary>A boon for the rest of the run, brought by a rescued kitten. Some only change numbers; the others also act.</summary>
public sealed partial class Blessing(BlessingID id) : Alterant
{
    public BlessingID ID { get; } = id;

    /// <summary>Otherwise enemies have it.</summary>
    public bool ShouldBeAddedToPlayerCreatures => ID != BlessingID.DarkCorruption;

    public bool ShouldBeAddedToEnemyCreatures => !ShouldBeAddedToPlayerCreatures;
    public bool HealPartyOnReceivedBlessing => ID == BlessingID.LovelyHairball;

    public static readonly Blessing[] All =
    [
        new(BlessingID.WispHealing),
        new(BlessingID.DarkCorruption),
        new(BlessingID.LovelyHairball) { MaxHealthIncrease = 20 },
        new(BlessingID.StaticCharge) { ShockOnHitChance = 25 },
        new(BlessingID.Speedy) { MovementSpeedAdjustment = 10 },
        new(BlessingID.MasterBeam),
        new(BlessingID.LeafShield),
        new(BlessingID.StormCloud),
        new(BlessingID.Multishot) { MultishotChanceBy = static ruleset => ruleset.Blessing_Multishot_Chance },
    ];

    public static Blessing? Get(BlessingID id) => id != BlessingID.Null && (int)id <= All.Length ? All[(int)id - 1] : null;

    public string Name => GetString($"Blessing_{ID}_Name");
    public Picture Picture => Pictures.Get("icon/" + $"{ID}".ToPictureName());

    /// <summary>With its numbers.</summary>
    public string Description
    {
        get
        {
            string words = GetString($"Blessing_{ID}_Description").Replace("[x]", $"{Math.Max(MaxHealthIncrease, MovementSpeedAdjustment)}", StringComparison.Ordinal);
            return ID == BlessingID.Multishot ? $"{words} {GetString("COMMON_Chance")}{Language.Current.ColonAndSpace}+{game.CurrentRuleset.Blessing_Multishot_Chance}%" : words;
        }
    }

    public override string ToString() => $"Blessing_{ID}";
}
