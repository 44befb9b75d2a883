namespace Cindervale;

/// <summary>The price of an offering: from now on, one kind of enemy comes in pairs.</summary>
public sealed partial class Curse(CurseID id, EnemyType enemyType) : Alterant
{
    public CurseID ID { get; } = id;

    /// <summary>A run has it once at most.</summary>
    public bool IsUnique => true;

    public bool EnemyShouldSpawnInPairs(EnemyType type) => type == enemyType;

    public override string ToString() => $"Curse_{ID}";
}

public partial class Database
{
    /// <summary>By ID. Draws pick by index, among those that the ruleset knows.</summary>
    public readonly List<Curse> list_curses = [];

    public readonly OrderedMap<CurseID, Curse> dict_curses = new();

    partial void Rebuild_Curses()
    {
        list_curses.AddRange(
        [
            new(CurseID.BanditsSpawnInPairs, EnemyType.Bandit),
            new(CurseID.MagesSpawnInPairs, EnemyType.Mage),
            new(CurseID.OutlandersSpawnInPairs, EnemyType.Outlander),
            new(CurseID.BushidoSpawnInPairs, EnemyType.Bushido),
            new(CurseID.BloatsSpawnInPairs, EnemyType.Bloat),
            new(CurseID.ZavivusSpawnInPairs, EnemyType.Zavivu),
            new(CurseID.ElementalLordsSpawnInPairs, EnemyType.ElementalLord),
            new(CurseID.ConductorsSpawnInPairs, EnemyType.Conductor),
            new(CurseID.CrescentWarriorsSpawnInPairs, EnemyType.CrescentWarrior),
            new(CurseID.FlailKnightsSpawnInPairs, EnemyType.FlailKnight),
            new(CurseID.ArchersSpawnInPairs, EnemyType.Archer),
            new(CurseID.GrenadiersSpawnInPairs, EnemyType.Grenadier),
            new(CurseID.LeapersSpawnInPairs, EnemyType.Leaper),
        ]);
        foreach (var curse in list_curses)
            dict_curses.Register(curse.ID, curse);
    }

    public Curse? GetCurse(CurseID id) => dict_curses.TryGetValue(id, out var curse) ? curse : null;
}
