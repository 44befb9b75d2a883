namespace Cindervale;

public sealed partial class Creature
{
    /// <summary>The last one is what it does now.</summary>
    [Own] public readonly List<CreatureState> stateStack = [];

    public bool StateStackContains(CreatureStateID id)
    {
        foreach (var state in stateStack)
        {
            if (state.id == id)
                return true;
        }
        return false;
    }
}
