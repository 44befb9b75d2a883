namespace Cindervale;

/// <summary>A trap as it stands in the room.</summary>
public partial class Trap : CinderBehaviour
{
    public TrapStruct? trapStruct;
    public AlterantRebuilder? alterantRebuilder;
}
