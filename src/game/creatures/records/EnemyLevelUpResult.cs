namespace Cindervale;

/// <summary>By how much one kind of enemy or trap grows stronger from a room on.</summary>
public readonly partial record struct EnemyLevelUpResult
{
    /// <summary>Null if a trap grows.</summary>
    public CreatureTemplateID creatureTemplateID { get; init; }

    /// <summary>Null if an enemy grows.</summary>
    public DungeonRoomObjectID trapObjectID { get; init; }

    public StatIncreaseAmount healthIncrease { get; init; }
    public StatIncreaseAmount attackPowerIncrease { get; init; }
    public ushort roomNumber { get; init; }

    public EnemyLevelUpResult(CreatureTemplateID creatureTemplateID, SeedFactory seedFactory, ushort roomNumber) : this(seedFactory, roomNumber) =>
        this.creatureTemplateID = creatureTemplateID;

    public EnemyLevelUpResult(DungeonRoomObjectID trapObjectID, SeedFactory seedFactory, ushort roomNumber) : this(seedFactory, roomNumber) =>
        this.trapObjectID = trapObjectID;

    private EnemyLevelUpResult(SeedFactory seedFactory, ushort roomNumber)
    {
        healthIncrease = RollIncreaseAmount(seedFactory);
        attackPowerIncrease = RollIncreaseAmount(seedFactory);
        this.roomNumber = roomNumber;
    }

    public static StatIncreaseAmount RollIncreaseAmount(SeedFactory seedFactory) => (StatIncreaseAmount)seedFactory.GetRandomInt(1, 4);
}
