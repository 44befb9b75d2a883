namespace Cindervale;

/// <summary>A creature as it stands in the room. Everything that lasts is in its record.</summary>
public sealed partial class Creature : CinderBehaviour
{
    public CreatureStruct? creatureStruct;
    public AlterantRebuilder? alterantRebuilder;

    /// <summary>This machine decides what it does.</summary>
    public bool IsControlledByDevice => true;
}
