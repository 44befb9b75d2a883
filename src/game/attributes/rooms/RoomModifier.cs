namespace Cindervale;

/// <summary>
/// A rule of its own that one room has: more traps, other enemies, heavier shots. Enemies and traps of the room carry it as an
/// <see cref="Alterant"/>; the makers of rooms and of loot ask the room for its rules.
/// </summary>
/// <remarks>The kinds are rows of <c>RoomModifier.Kinds.cs</c>, shared by all rooms. What one room rolled is kept in its record.</remarks>
public partial class RoomModifier(RoomModifierID id, params RoomModifier.Rule[] excludes) : Alterant
{
    public RoomModifierID ID { get; } = id;

    // Who lives here.
    public CreatureTemplateID FillHalfRoomWithCreatureTemplateID { get; init; }
    public CreatureTemplateID FillWholeRoomWithCreatureTemplateID { get; init; }
    public int ForceMonsterDensity { get; init; } // 0 for as many as usual
    public bool MobsSpawnInPairs { get; init; }
    public bool ManyElites { get; init; }
    public bool RandomBodies { get; init; }

    // How they fight.
    public ElementID RequireElement { get; init; }
    public InventoryItemID ForceWeaponID { get; init; }
    public bool MeleeOnly { get; init; }
    public bool RangedOnly { get; init; }
    public bool ExtraAttacks { get; init; }

    // What they leave.
    public bool DropGoldOnReceiveDamage { get; init; }
    public bool MoreGoldOnDeath { get; init; }
    public bool NoGoldFromEnemies { get; init; }
    public bool NoHeartsFromEnemies { get; init; }
    public bool MobsAlwaysDropHearts { get; init; }
    public bool NoHealing { get; init; }

    // What stands here.
    public bool NoTraps { get; init; }
    public bool ManyTraps { get; init; }
    public DungeonRoomObjectID HighChanceTrap { get; init; } // its group takes every second place
    public bool ExtraChests { get; init; }
    public bool LovelyLoot { get; init; }
    public bool NoWaypoint { get; init; }

    /// <summary>Meaningless where enemies drop no gold.</summary>
    public bool IsRelatedToGold { get; init; }

    private string? StringID { get; init; } // if it is not called like its ID
    private Func<GameMode, bool>? FitsTo { get; init; }
    private Func<Ruleset, bool>? AlsoAffectsPlayersBy { get; init; }

    public string Name => GetString("RoomModifier_" + (StringID ?? ID.ToString()));

    public bool IsCompatibleWithGameMode(GameMode gameMode) => FitsTo?.Invoke(gameMode) ?? true;

    /// <summary>Most rules only hold for enemies.</summary>
    public bool AlsoAffectsPlayerCreatures(Ruleset ruleset) => AlsoAffectsPlayersBy?.Invoke(ruleset) ?? false;

    /// <summary>What the room keeps besides the name of the rule; None for most.</summary>
    public virtual RoomModifierCustomData RollCustomData(SeedFactory seedFactory) => RoomModifierCustomData.None;

    /// <summary>How far the room leans, in degrees.</summary>
    public virtual float GetTiltedAngle(DungeonRoomStruct room) => 0f;

    /// <summary>Of the blocks; null for the usual one.</summary>
    public virtual PhysicsMaterial? PhysicsMaterial => null;

    public override string ToString() => $"RoomModifier_{ID}";
}
