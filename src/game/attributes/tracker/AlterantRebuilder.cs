namespace Cindervale;

/// <summary>
/// Rebuilds the attributes of its creature or trap at the end of a frame in which somebody asked for it: however many asked, it is done once. Rests
/// otherwise.
/// </summary>
public sealed class AlterantRebuilder : CinderBehaviour
{
    // One of the two.
    public Creature? creature;
    public Trap? trap;

    private AlterantRebuildFilter filter;

    public void QueueForRebuilding(AlterantRebuildFilter newFilter)
    {
        filter = newFilter.ImportOldFilter(filter);
        Enabled = true;
    }

    public override void Late()
    {
        var asked = filter;
        filter = AlterantRebuildFilter.empty;
        Enabled = false;

        IAlterantUser? user = creature.Exists() ? creature.creatureStruct : trap.Exists() ? trap.trapStruct : null;
        user?.AlterantTracker.RecalculateAlterantsViaAlterantRebuilder(rebuild: true, asked);
    }
}
