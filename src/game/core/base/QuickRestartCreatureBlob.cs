namespace Cindervale;

/// <summary>Who a player was, so that the next run can begin at once with the same hero.</summary>
public readonly record struct QuickRestartCreatureBlob(CreatureBodyID creatureBodyID, CharacterClassID characterClassID);
