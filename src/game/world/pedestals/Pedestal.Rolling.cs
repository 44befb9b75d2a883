namespace Cindervale;

public partial class Pedestal
{
    private const byte MostLuck = 10;
    private const byte MaskChance = 10; // percent

    /// <summary>A pedestal with an offering on it and mostly a curse, not filed yet. Null, without a draw, if nothing is left that may come.</summary>
    /// <param name="offeringIDsRolledInRoomSoFar">Some come only once in a room.</param>
    public static PedestalStruct? RollNewPedestalStruct(
        Vector2 cell, SeedFactory seedFactory, byte luck, GameStruct gameStruct, List<OfferingID> offeringIDsRolledInRoomSoFar)
    {
        var groups = gameStruct.Ruleset.Offerings;
        if (!Array.Exists(groups, group => Array.Exists(group.offerings, entry => MayCome(OfferingProfile.Get(entry.OfferingID)!))))
            return null;
        OfferingProfile offering;
        do
        {
            offering = gameStruct.Ruleset.GetRandomOfferingGroup(seedFactory).GetRandomOfferingProfile(seedFactory);
        }
        while (!MayCome(offering));

        luck = Math.Min(luck, MostLuck);
        var curse = seedFactory.LuckyRoll(luck) ? null : gameStruct.RollRandomCurseForPedestal(seedFactory);
        // Whoever has never been cursed shall know what it means.
        bool isMasked = curse != null && gameStruct.TotalCursesAdded > 0 && seedFactory.LuckyRoll(MaskChance) && !seedFactory.LuckyRoll(luck);
        return new PedestalStruct(cell, new OfferingStruct(offering.offeringID, curse?.ID ?? CurseID.Null, hasBeenUsed: false), NetID.zero, isMasked);

        bool MayCome(OfferingProfile profile) =>
            !(profile.isUnique && gameStruct.OfferingHasBeenAccepted(profile.offeringID))
            && !(profile.isUniquePerRoom && offeringIDsRolledInRoomSoFar.Contains(profile.offeringID));
    }
}
