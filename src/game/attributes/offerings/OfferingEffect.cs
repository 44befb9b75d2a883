namespace Cindervale;

/// <summary>What an accepted offering adds to every player's creature for the rest of the run. Most offerings act in other ways.</summary>
public sealed partial class OfferingEffect(OfferingID offeringID) : Alterant
{
    public OfferingID OfferingID { get; } = offeringID;

    /// <summary>Each does a single thing.</summary>
    public uint Amount => BaseDamage + MaxHealthIncrease;

    /// <summary>"+5 Attack Power"</summary>
    public string DescriptionForNotification => Reward.Plus(GetString(BaseDamage > 0 ? "Modifier_XAttackPower" : "Modifier_XMaxHealth"), Amount);

    public static readonly OfferingEffect[] All =
    [
        new(OfferingID.AttackPowerSword_Rank1) { BaseDamage = 1 },
        new(OfferingID.AttackPowerSword_Rank2) { BaseDamage = 3 },
        new(OfferingID.AttackPowerSword_Rank3) { BaseDamage = 5 },
        new(OfferingID.AttackPowerSword_Rank4) { BaseDamage = 7 },
        new(OfferingID.HeartPiece_Small) { MaxHealthIncrease = 5 },
        new(OfferingID.HeartPiece_Large) { MaxHealthIncrease = 20 },
    ];

    private static readonly OrderedMap<OfferingID, OfferingEffect> byID = All.ToOrderedMap(static effect => effect.OfferingID);

    public static OfferingEffect? Get(OfferingID offeringID) => byID.GetValueOrDefault(offeringID);

    public override string ToString() => $"OfferingEffect_{OfferingID}";
}
