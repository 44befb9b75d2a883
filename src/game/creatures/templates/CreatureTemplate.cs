namespace Cindervale;

/// <summary>A kind of creature: what it is made of before anything has happened to it. The rows stand in <c>CreatureTemplate.Rows.cs</c>.</summary>
/// <param name="id">Saved in each creature's record.</param>
/// <param name="creatureBodyID">How it looks, moves and sounds.</param>
/// <param name="characterClassID">How it fights.</param>
/// <param name="factionID">On whose side it is.</param>
public sealed partial class CreatureTemplate(CreatureTemplateID id, CreatureBodyID creatureBodyID, CharacterClassID characterClassID, FactionID factionID)
    : CinderClass
{
    public CreatureTemplateID id { get; } = id;
    public CreatureBodyID creatureBodyID { get; } = creatureBodyID;
    public CharacterClassID characterClassID { get; } = characterClassID;
    public FactionID factionID { get; } = factionID;

    /// <summary>What only this kind looks like; null for those who look like everybody with their body.</summary>
    public CreatureFigure? figure { get; init; }

    // Of what others of its level have.
    public float healthFactor { get; init; } = 1f;
    public float damageFactor { get; init; } = 1f;

    public bool usesAI { get; init; } = true;
    public bool spawnStartingWeapon { get; init; } = true;

    /// <summary>Lives here: nobody can touch it, and it stays where it is.</summary>
    public bool isNPC { get; init; }

    // What rooms are filled with.
    public bool isMainEnemy { get; init; }
    public bool isMinor { get; init; }
    public bool canSpawnOnGround { get; init; } = true;

    public bool fliesTowardsTarget { get; init; }
    public float flyingSpeed { get; init; } // units per second

    /// <summary>Null for those who never fight.</summary>
    public CharacterClass? characterClass { get; } = CharacterClass.Get(characterClassID);

    /// <summary>Curses go for all of a type, whatever their element.</summary>
    public EnemyType enemyType { get; init; } = CharacterClass.Get(characterClassID)?.enemyType ?? EnemyType.Null;

    public InventoryItemID StartingWeapon => characterClass?.startingWeapon ?? InventoryItemID.Null;
    public ElementID StartingWeaponElement => characterClass?.startingWeaponElement ?? ElementID.Null;

    public bool IsZavivu => id is CreatureTemplateID.Enemy_Zavivu or CreatureTemplateID.Enemy_GoldenZavivu;
    public bool IsSuicidal => id == CreatureTemplateID.Enemy_Bloat;
    public bool IsEnemyThatCanLevelUp => isMainEnemy || isMinor;

    public string Name => GetString($"CreatureTemplate_{id}");

    /// <summary>Somebody who belongs to a room: on the players' side, whatever he is otherwise. Nobody has filed the record yet.</summary>
    /// <param name="spawnVector">A cell.</param>
    /// <param name="faceWest">Else east.</param>
    public CreatureStruct CreateNpcCreatureStruct(Vector2 spawnVector, bool faceWest) => new()
    {
        creatureTemplateID = id,
        creatureBodyID = creatureBodyID,
        characterClassID = characterClassID,
        factionID = FactionID.Light,
        facingWest = faceWest,
        SpawnVector = spawnVector,
        CurrentBodyWorldPosition = Cindervale.SpawnVector.ToWorldPosition(spawnVector),
    };

    public override string ToString() => id.ToString();
}
