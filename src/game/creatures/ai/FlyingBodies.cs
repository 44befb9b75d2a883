namespace Cindervale;

/// <summary>The arm of a body that tumbles through the air; it points at the target.</summary>
public sealed partial class ZavivuArm : CinderBehaviour;

/// <summary>Lets a slain flyer burst where it falls.</summary>
public sealed partial class ZavivuCorpse : CinderBehaviour
{
    public CreatureBody creatureBody = null!;
}
