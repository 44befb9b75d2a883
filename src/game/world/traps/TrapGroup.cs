namespace Cindervale;

/// <summary>Traps of one kind. Rooms draw a group for each of their cells, and then try their luck with it. Rulesets have them.</summary>
/// <param name="chance">Percent, for each cell for which the group was drawn.</param>
/// <param name="isDangerous">Not for the very first room.</param>
/// <param name="trapIDs">Draws pick by index.</param>
public sealed class TrapGroup(byte chance, bool isDangerous, params DungeonRoomObjectID[] trapIDs) : CinderClass
{
    public byte chance { get; } = chance;
    public bool isDangerous { get; } = isDangerous;
    public IReadOnlyList<DungeonRoomObjectID> trapIDs { get; } = trapIDs;

    public DungeonRoomObjectID GetRandomTrapTemplate(SeedFactory seedFactory) => trapIDs[seedFactory.GetRandomInt(0, trapIDs.Count)];
}
