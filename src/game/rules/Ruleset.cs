namespace Cindervale;

/// <summary>The numbers by which a run is played. Old runs keep the rules with which they began.</summary>
public partial class Ruleset : CinderClass
{
    /// <summary>All merchants of a run together keep so many things for buying back.</summary>
    public byte MerchantBuybackItemLimit { get; init; } = 25;
}
