using static Cindervale.DungeonRoomObjectID;

namespace Cindervale;

/// <summary>Traps of one kind. Rooms draw a group for each of their cells, and then try their luck with it.</summary>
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

public partial class Database
{
    public readonly TrapGroup trapGroup_spikes = new(chance: 34, isDangerous: false, Trap_Spikes);
    public readonly TrapGroup trapGroup_linecastTraps = new(chance: 14, isDangerous: true, Trap_FireTrap, Trap_LightningTrap);
    public readonly TrapGroup trapGroup_pinwheels = new(chance: 12, isDangerous: true, Trap_Pinwheel);
    public readonly TrapGroup trapGroup_elementalSpinners =
        new(chance: 22, isDangerous: true, Trap_ElementalSpinner_Fire, Trap_ElementalSpinner_Arcane, Trap_ElementalSpinner_Poison);

    /// <summary>Draws pick by index.</summary>
    public readonly List<TrapGroup> trapGroups = [];

    partial void Rebuild_TrapGroups() =>
        trapGroups.AddRange([trapGroup_spikes, trapGroup_linecastTraps, trapGroup_pinwheels, trapGroup_elementalSpinners]);

    public TrapGroup GetRandomTrapGroup(SeedFactory seedFactory) => trapGroups[seedFactory.GetRandomInt(0, trapGroups.Count)];

    /// <summary>The group to which that trap belongs; null for what is no trap.</summary>
    public TrapGroup? GetTrapGroup(DungeonRoomObjectID trapID) => trapGroups.Find(group => group.trapIDs.Contains(trapID));
}
