namespace Cindervale;

/// <summary>Who has attributes: a creature or a trap.</summary>
public interface IAlterantUser
{
    AlterantTracker AlterantTracker { get; }

    /// <summary>Null for a trap.</summary>
    CreatureStruct? ThisCreatureStruct { get; }

    /// <summary>Null for a creature.</summary>
    TrapStruct? ThisTrapStruct { get; }

    /// <summary>The rules of its run; null outside of one.</summary>
    Ruleset? Ruleset { get; }
}
