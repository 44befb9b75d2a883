namespace Cindervale;

// What one of the great shoots drives him back: he skids over the floor on his heels, as far as it is firm.
public sealed partial class CreatureBody
{
    private const float HasteOfSkid = 7f; // of the way that is left, in a second
    private const float BetweenScratches = 0.05f; // seconds
    private const float LeastSkid = 0.5f; // units that are left of his way

    [Own] private bool skids;
    private float scratchesAt; // game time

    /// <summary>One sees it first, before he leaps anywhere.</summary>
    internal bool Skids => skids && MathF.Abs(ground) >= LeastSkid;

    /// <param name="way">Units.</param>
    internal void SkidBack(float way) => (ground, skids) = (IsFacingWest ? way : -way, true);

    private void Skid()
    {
        skids &= ground != 0f;
        if (!Skids || Clock.Time < scratchesAt)
            return;
        scratchesAt = Clock.Time + BetweenScratches;
        game.particles.Play("heelsScrape", ColliderBottomWorldPosition);
    }
}
