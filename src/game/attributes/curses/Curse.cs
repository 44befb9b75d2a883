namespace Cindervale;

/// <summary>The price of an offering: from now on, one kind of enemy comes in pairs.</summary>
public sealed partial class Curse(CurseID id, EnemyType enemyType) : Alterant
{
    public CurseID ID { get; } = id;

    /// <summary>A run has it once at most.</summary>
    public bool IsUnique => true;

    public bool EnemyShouldSpawnInPairs(EnemyType type) => type == enemyType;

    /// <summary>On the pedestal, while one can still say no.</summary>
    public string Sentence => WithEnemies("Curse_XWillSpawnInPairs");

    /// <summary>Afterwards.</summary>
    public string Sentence_PostReceive => WithEnemies("Curse_XWillNowSpawnInPairs");

    private string WithEnemies(string stringID) => GetString(stringID).Replace("[enemy_name_plural]", enemyType.ToPlural(), StringComparison.Ordinal);

    public override string ToString() => $"Curse_{ID}";

    /// <summary>By ID. Draws pick by index, among those that the ruleset knows.</summary>
    public static readonly Curse[] All =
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
    ];

    private static readonly OrderedMap<CurseID, Curse> byID = All.ToOrderedMap(static curse => curse.ID);

    public static Curse? Get(CurseID id) => byID.GetValueOrDefault(id);
}
