namespace Cindervale;

public partial class CreatureStruct : IAlterantUser
{
    /// <summary>Its live form, while it is in the room.</summary>
    [NotSaved] public Creature? creature;

    /// <summary>Made when it is first asked for: most creatures of a run are only remembered.</summary>
    public AlterantTracker AlterantTracker => field ??= new AlterantTracker(this);

    public CreatureStruct ThisCreatureStruct => this;
    public TrapStruct? ThisTrapStruct => null;
    public Ruleset? Ruleset => GameStruct?.Ruleset;

    /// <summary>What the server said, if it did.</summary>
    public uint MaxHealth => maxHealth_fromServer != 0 ? maxHealth_fromServer : AlterantTracker.maxHealth;

    public bool HasFullHealth => CurrentHealth >= MaxHealth;

    public uint GetAmountOfHealthToRecover(float share) => (uint)MathF.Round(MaxHealth * share);

    /// <summary>The room in which it is, if the run still knows that room.</summary>
    public DungeonRoomStruct? ParentDungeonRoomStruct => parentNetIDDatabase?.GetDungeonRoomStruct(parentDungeonRoomNetID);

    /// <summary>What it has in hand; null for nothing.</summary>
    public InventoryItemStruct? MainItemStruct => FindItem(inventoryStruct.currentMainItemNetID);

    public WeaponStruct? CurrentWeaponStruct => MainItemStruct?.ThisWeaponStruct;
    public ShieldStruct? CurrentShieldStruct => FindItem(inventoryStruct.currentShieldNetID)?.ThisShieldStruct;

    internal InventoryItemStruct? FindItem(NetID itemNetID) => itemNetID.HasValue ? parentNetIDDatabase?.GetInventoryItemStruct(itemNetID) : null;

    // Some templates make their creatures tougher or weaker than others of their level.
    internal float HealthFactor => CreatureTemplate.Get(creatureTemplateID)?.healthFactor ?? 1f;
    internal float DamageFactor => CreatureTemplate.Get(creatureTemplateID)?.damageFactor ?? 1f;

    /// <summary>At the end of the frame. Does nothing for creatures that are not in the room: their numbers are made when they come.</summary>
    public void QueueAlterantsForRebuilding(AlterantRebuildFilter filter)
    {
        if (creature.Exists())
            creature.alterantRebuilder?.QueueForRebuilding(filter);
    }

    /// <summary>How much health it can have follows from what it wears and from who plays along. Whatever stands in a room does this by itself.</summary>
    public void Measure() => AlterantTracker.RecalculateAlterantsViaAlterantRebuilder(rebuild: true, AlterantRebuildFilter.empty);

    /// <summary>Called after each hit.</summary>
    public void RecalculateAlterantsForExtraDamage()
    {
        if (AlterantTracker.shouldRecalculateWhenUserReceivesDamage)
            QueueAlterantsForRebuilding(AlterantRebuildFilter.empty);
    }
}

public sealed partial class TrapStruct : IAlterantUser
{
    public TrapStruct ThisTrapStruct => this;

    /// <summary>Its live form, while it is in the room.</summary>
    [NotSaved] public Trap? trap;

    /// <inheritdoc cref="CreatureStruct.AlterantTracker"/>
    public AlterantTracker AlterantTracker => field ??= new AlterantTracker(this);

    public CreatureStruct? ThisCreatureStruct => null;
    public Ruleset? Ruleset => GameStruct?.Ruleset;

    /// <inheritdoc cref="CreatureStruct.QueueAlterantsForRebuilding"/>
    public void QueueAlterantsForRebuilding()
    {
        if (trap.Exists())
            trap.alterantRebuilder.QueueForRebuilding(AlterantRebuildFilter.empty);
    }
}
