using static Cindervale.OfferingID;

namespace Cindervale;

/// <summary>An offering that runs can meet on a pedestal.</summary>
/// <param name="offeringID">What it is.</param>
/// <param name="groupRollingFrequency">How often it comes, compared with others of its group.</param>
/// <param name="isUnique">Never again once the party has accepted it.</param>
/// <param name="isUniquePerRoom">Once in a room at most.</param>
public sealed record OfferingProfile(OfferingID offeringID, byte groupRollingFrequency = 1, bool isUnique = false, bool isUniquePerRoom = false);

/// <summary>Offerings that are one kind, only in other sizes. Each kind is met equally often.</summary>
public sealed record OfferingGroup(params OfferingProfile[] offeringProfiles)
{
    /// <summary>One that stands alone costs no draw.</summary>
    public OfferingProfile GetRandomOfferingProfile(SeedFactory seedFactory)
    {
        if (offeringProfiles.Length == 1)
            return offeringProfiles[0];
        int draw = seedFactory.GetRandomInt(0, offeringProfiles.Sum(static profile => profile.groupRollingFrequency));
        return offeringProfiles.First(profile => (draw -= profile.groupRollingFrequency) < 0);
    }
}

public partial class Database
{
    /// <summary>Draws pick by index.</summary>
    public readonly List<OfferingGroup> list_offeringGroups = [];

    partial void Rebuild_OfferingProfiles() => list_offeringGroups.AddRange(
    [
        new(new(AttackPowerSword_Rank1, 8), new(AttackPowerSword_Rank2, 5), new(AttackPowerSword_Rank3, 3), new(AttackPowerSword_Rank4, 1)),
        new(new(HeartPiece_Small, 4), new OfferingProfile(HeartPiece_Large, 1)),
        new(new(ConchShell_Rank1, 6, isUniquePerRoom: true), new(ConchShell_Rank2, 3, isUniquePerRoom: true), new(ConchShell_Rank3, 1, isUniquePerRoom: true)),
        new(new OfferingProfile(StoneOfDazoviz, isUniquePerRoom: true)),
        new(new OfferingProfile(Ankh, isUnique: true)),
    ]);

    public OfferingGroup GetRandomOfferingGroup(SeedFactory seedFactory) => list_offeringGroups[seedFactory.GetRandomInt(0, list_offeringGroups.Count)];
}
