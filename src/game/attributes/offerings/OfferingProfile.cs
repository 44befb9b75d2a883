using static Cindervale.OfferingSounds;

namespace Cindervale;

/// <summary>
/// What can lie on a pedestal: what it does besides its <see cref="OfferingEffect"/>, and how it is presented. Which of them a run meets, and how often, its
/// ruleset says.
/// </summary>
public sealed record OfferingProfile(OfferingID offeringID, OfferingSounds sounds) : IShared
{
    /// <summary>Never again once the party has accepted it.</summary>
    public bool isUnique { get; init; }

    /// <summary>Once in a room at most.</summary>
    public bool isUniquePerRoom { get; init; }

    /// <summary>Everybody is as good as new once its scene is over.</summary>
    public bool healPlayersUponAcceptance { get; init; }

    /// <summary>Every hero gets it, without an end. Null for most.</summary>
    public DebuffID debuffToGrant { get; init; }

    /// <summary>Conches carry the party further, into the room with a number that is so much higher.</summary>
    public byte NumberOfRoomsToSkip { get; init; }

    public PedestalPresentingStyle pedestalPresentingStyle { get; init; } = PedestalPresentingStyle.BasicWhite;
    public OfferingPopupColorProfile PopupColorProfile { get; init; } = OfferingPopupColorProfile.Default;

    public static readonly OfferingProfile[] All =
    [
        new(OfferingID.AttackPowerSword_Rank1, Sword)
        {
            pedestalPresentingStyle = PedestalPresentingStyle.Rusted, PopupColorProfile = OfferingPopupColorProfile.Copper,
        },
        new(OfferingID.AttackPowerSword_Rank2, Sword),
        new(OfferingID.AttackPowerSword_Rank3, Sword)
        {
            pedestalPresentingStyle = PedestalPresentingStyle.Golden, PopupColorProfile = OfferingPopupColorProfile.Gold,
        },
        new(OfferingID.AttackPowerSword_Rank4, Sword)
        {
            pedestalPresentingStyle = PedestalPresentingStyle.Golden, PopupColorProfile = OfferingPopupColorProfile.Fire,
        },
        new(OfferingID.HeartPiece_Small, Heart) { PopupColorProfile = OfferingPopupColorProfile.Heart },
        new(OfferingID.HeartPiece_Large, Heart)
        {
            pedestalPresentingStyle = PedestalPresentingStyle.UncommonBlue, PopupColorProfile = OfferingPopupColorProfile.Heart,
        },
        Conch(OfferingID.ConchShell_Rank1, rooms: 1),
        Conch(OfferingID.ConchShell_Rank2, rooms: 5),
        Conch(OfferingID.ConchShell_Rank3, rooms: 10),
        new(OfferingID.StoneOfDazoviz, Stone) { isUniquePerRoom = true, PopupColorProfile = OfferingPopupColorProfile.Stone },
        new(OfferingID.Ankh, Gold)
        {
            isUnique = true, pedestalPresentingStyle = PedestalPresentingStyle.Golden, PopupColorProfile = OfferingPopupColorProfile.Gold,
        },
        new(OfferingID.PowerStar, Gold)
        {
            isUniquePerRoom = true, debuffToGrant = DebuffID.PowerStar, pedestalPresentingStyle = PedestalPresentingStyle.Golden,
            PopupColorProfile = OfferingPopupColorProfile.Gold,
        },
        new(OfferingID.SpikedBoots, Boots)
        {
            isUnique = true, debuffToGrant = DebuffID.Haste, pedestalPresentingStyle = PedestalPresentingStyle.Rusted,
            PopupColorProfile = OfferingPopupColorProfile.Copper,
        },
        new(OfferingID.Mushroom_Green, Mushroom)
        {
            isUnique = true, debuffToGrant = DebuffID.PoisonImmunity, PopupColorProfile = OfferingPopupColorProfile.Moss,
        },
        new(OfferingID.Faerie, Faerie)
        {
            healPlayersUponAcceptance = true, pedestalPresentingStyle = PedestalPresentingStyle.UncommonBlue, PopupColorProfile = OfferingPopupColorProfile.Sea,
        },
    ];

    private static OfferingProfile Conch(OfferingID id, byte rooms) => new(id, OfferingSounds.Conch)
    {
        isUniquePerRoom = true,
        NumberOfRoomsToSkip = rooms,
        pedestalPresentingStyle = PedestalPresentingStyle.UncommonBlue,
        PopupColorProfile = OfferingPopupColorProfile.Sea,
    };

    private static readonly OrderedMap<OfferingID, OfferingProfile> byID = All.ToOrderedMap(static profile => profile.offeringID);

    /// <summary>Null for what no pedestal has.</summary>
    public static OfferingProfile? Get(OfferingID offeringID) => byID.GetValueOrDefault(offeringID);

    public Picture Picture => Pictures.Get("prop/offering_" + offeringID.ToString().ToPictureName());

    #region What is said of it

    public string Name => GetString($"Offering_{offeringID}_Name");

    /// <summary>With its number.</summary>
    public string Description =>
        WithNumber((game?.currentGameStruct is { IsCoop: true } ? Find($"Offering_{offeringID}_Description_Group") : null)
            ?? GetString($"Offering_{offeringID}_Description"));

    /// <summary>Before it acts.</summary>
    public Sentence[] FlavourSentences => Sentences("Flavour");

    /// <summary>Once it has acted. Some leave no time for thanks.</summary>
    public Sentence[] PostReceivedSentences
    {
        get
        {
            var sentences = Sentences("Thanks");
            if (sentences.Length > 0)
                sentences[^1] = sentences[^1] with { sound = SentenceSound.Happy };
            return sentences;
        }
    }

    /// <summary>Otherwise it only shatters. A conch says nothing more, but it still has to carry everybody away.</summary>
    public bool ContainsPostReceivedStrings => NumberOfRoomsToSkip > 0 || Find($"Offering_{offeringID}_Thanks1") != null;

    private Sentence[] Sentences(string kind)
    {
        var sentences = new List<Sentence>();
        while (Find($"Offering_{offeringID}_{kind}{sentences.Count + 1}") is { } words)
            sentences.Add(new Sentence(WithNumber(words)));
        return [.. sentences];
    }

    private string WithNumber(string words) =>
        words.Replace("[x]", $"{OfferingEffect.Get(offeringID)?.Amount ?? NumberOfRoomsToSkip}", StringComparison.Ordinal);

    private static string? Find(string stringID) => db.dict_stringIDs_languageStrings.GetValueOrDefault(stringID)?.LocalisedString;

    #endregion
}

/// <summary>Offerings of one kind: might, health, journeys. Each kind is met equally often. Rulesets have them.</summary>
public sealed record OfferingGroup(params (OfferingID OfferingID, byte RollingFrequency)[] offerings)
{
    /// <summary>One that stands alone costs no draw.</summary>
    public OfferingProfile GetRandomOfferingProfile(SeedFactory seedFactory)
    {
        if (offerings.Length == 1)
            return OfferingProfile.Get(offerings[0].OfferingID)!;
        int draw = seedFactory.GetRandomInt(0, offerings.Sum(static offering => offering.RollingFrequency));
        return OfferingProfile.Get(offerings.First(offering => (draw -= offering.RollingFrequency) < 0).OfferingID)!;
    }
}

/// <summary>What an offering is made of is heard when it trembles, bursts and reaches the heroes.</summary>
public sealed record OfferingSounds(SoundEffectProfile Shaking, SoundEffectProfile Explosion, SoundEffectProfile CollideWithPlayer)
{
    public static readonly OfferingSounds Sword = new(new("offering_shake_sword"), new("offering_burst_sword"), new("offering_reach_sword"));
    public static readonly OfferingSounds Heart = new(new("offering_shake_heart"), new("offering_burst_heart"), new("offering_reach_heart"));
    public static readonly OfferingSounds Conch = new(new("offering_shake_conch"), new("offering_burst_conch"), new("offering_reach_conch"));
    public static readonly OfferingSounds Stone = new(new("offering_shake_stone"), new("offering_burst_stone"), new("offering_reach_stone"));
    public static readonly OfferingSounds Gold = new(new("offering_shake_gold"), new("offering_burst_gold"), new("offering_reach_gold"));
    public static readonly OfferingSounds Boots = new(new("offering_shake_boots"), new("offering_burst_boots"), new("offering_reach_boots"));
    public static readonly OfferingSounds Mushroom = new(new("offering_shake_mushroom"), new("offering_burst_mushroom"), new("offering_reach_mushroom"));
    public static readonly OfferingSounds Faerie = new(new("offering_shake_faerie"), new("offering_burst_faerie"), new("offering_reach_faerie"));
}
