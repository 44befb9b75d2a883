namespace Cindervale;

// What rooms draw.
public sealed partial class Ruleset
{
    public TrapGroup GetRandomTrapGroup(SeedFactory seedFactory) => Draw(TrapGroups, seedFactory);

    /// <summary>The group to which that trap belongs; null for what is no trap.</summary>
    public TrapGroup? GetTrapGroup(DungeonRoomObjectID trapID) => Array.Find(TrapGroups, group => group.trapIDs.Contains(trapID));

    public DungeonRoomSkinID GetRandomDungeonRoomSkin(SeedFactory seedFactory) => Draw(RoomSkins, seedFactory);
    public OfferingGroup GetRandomOfferingGroup(SeedFactory seedFactory) => Draw(Offerings, seedFactory);

    /// <summary>No area comes twice before all have been seen.</summary>
    public DungeonRoomSequenceID GetRandomArea(SeedFactory seedFactory, List<DungeonRoomSequenceID> seen)
    {
        var possible = Array.FindAll(Areas, area => !seen.Contains(area));
        return Draw(possible.Length == 0 ? Areas : possible, seedFactory);
    }

    /// <summary>One whose blessing the run has neither met nor received; null, without a draw, if there is none left.</summary>
    public LockedAreaProfile? GetRandomLockedAreaProfile(SeedFactory seedFactory, GameStruct gameStruct)
    {
        var candidates = LockedAreas.Select(static id => LockedAreaProfile.Get(id)!)
            .Where(
                profile => !gameStruct.spawnedBlessings.Contains(profile.blessingID) && !gameStruct.acquiredBlessings.Contains(profile.blessingID)).ToArray();
        return candidates.Length == 0 ? null : Draw(candidates, seedFactory);
    }

    private static T Draw<T>(T[] pool, SeedFactory seedFactory) => pool[seedFactory.GetRandomInt(0, pool.Length)];
}
