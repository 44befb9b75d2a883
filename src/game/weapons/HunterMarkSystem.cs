namespace Cindervale;

/// <summary>The marks that a creature has put on others.</summary>
public sealed partial class HunterMarkSystem : CinderBehaviour
{
    public Creature creature = null!;
}
