namespace Cindervale;

// What the live creature asks of its record.
public partial class CreatureStruct
{
    /// <summary>A hero is called as his player, if he has no name of his own; everybody else as his kind.</summary>
    public string Name => !BelongsToAPlayer ? CreatureTemplate.Get(creatureTemplateID)?.Name ?? "<Creature.Name>"
        : name.Length > 0 ? name : ParentPlayerStruct?.name ?? "<Player.Name>";

    public PlayerStruct? ParentPlayerStruct => parentPlayerNetID.HasValue ? parentNetIDDatabase?.GetPlayerStruct(parentPlayerNetID) : null;

    /// <summary>Who plays it on this machine; null for everybody else.</summary>
    public Player? Player => ParentPlayerStruct?.player;

    public bool BelongsToAHumanPlayer => Player.Exists();
    public bool IsEnemyOrMinion => !BelongsToAPlayer;
    public bool IsControlledByDevice => creature.Exists() && creature.IsControlledByDevice;
    public HUD? HUD => ParentPlayerStruct?.HUD;

    /// <summary>Begun when somebody first asks for it.</summary>
    public Journal Journal => journal ??= new Journal(this);

    public DungeonRoomObjectStruct_TreasureChest? EliteChestStruct =>
        parentNetIDDatabase?.GetDungeonRoomObjectStruct(eliteChestNetID) as DungeonRoomObjectStruct_TreasureChest;

    public GibStruct? CurrentImportantGibStructBeingHeld =>
        holdingImportantGibNetID.HasValue ? parentNetIDDatabase?.GetGibStruct(holdingImportantGibNetID) : null;

    // What it leaves behind.
    public bool CanDropGoldOnDeath => !IsKitten && spawnType == CreatureSpawnType.Regular && GameStruct is { gameMode.EnemiesDropGold: true };
    public bool ShouldSpawnSoulOnDeath => !IsKitten && spawnType == CreatureSpawnType.Regular && GameStruct is { gameMode.EnemiesDropSouls: true };

    /// <summary>It carries a key.</summary>
    public bool WillDropAnImportantGibOnDeath => gibIDsToSpawnOnDeath.Exists(static id => id is GibID.Key_Yellow or GibID.Key_White);

    /// <summary>Whoever stops says no direction, and goes on looking where he looked.</summary>
    public void LookTo(Direction direction)
    {
        if (direction != Direction.None)
            facingWest = direction == Direction.West;
    }

    /// <summary>Puts its live form where the record says that it is.</summary>
    public void ApplyValuesToCreature(Creature creature)
    {
        var body = creature.body!;
        body.Object.Position3 = new Vector3(CurrentBodyWorldPosition, 0f);
        body.thisRigidbody.Velocity = velocity;
        body.FacePositionXImmediately(CurrentBodyWorldPosition.X + (facingWest ? -1f : 1f));
        if (IsZavivu)
        {
            body.Object.LocalAngle = rigidbodyRotation;
            body.thisRigidbody.Spin = rigidbodyAngularVelocity;
        }

        creature.SetEliteStuff();
        creature.healthRegenTicker.EnableHealthRegenTickerIfNeeded();
        if (creature.soulGroup.Exists())
            creature.soulGroup.Object.Position = body.soulGroupPoint.Position;
        else if (soulGroups != 0)
            creature.InstantiateSoulGroup();
        if (tagID != TagID.Null)
            creature.Object.Tag = tagID.ToString();
        if (creature.currentWispBehaviour.Exists())
            creature.currentWispBehaviour.JoinCreature(body);
        body.throat?.ApplyMode(throatMode);
        QueueAlterantsForRebuilding(AlterantRebuildFilter.empty);
    }
}
