namespace Cindervale;

/// <summary>An offering that runs can meet on a pedestal.</summary>
/// <param name="offeringID">What it is.</param>
/// <param name="groupRollingFrequency">How often it comes, compared with others of its group.</param>
/// <param name="isUnique">Never again once the party has accepted it.</param>
/// <param name="isUniquePerRoom">Once in a room at most.</param>
public sealed record OfferingProfile(OfferingID offeringID, byte groupRollingFrequency = 1, bool isUnique = false, bool isUniquePerRoom = false);

/// <summary>Offerings that are one kind, only in other sizes. Each kind is met equally often. Rulesets have them.</summary>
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
