namespace Cindervale;

/// <summary>Something that a creature is doing or suffering for a while.</summary>
public partial class CreatureState : CinderBehaviour
{
    public CreatureStateID id;
}
