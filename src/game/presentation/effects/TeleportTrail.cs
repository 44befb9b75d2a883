namespace Cindervale;

/// <summary>What the eye still sees of somebody who leaps faster than it can follow.</summary>
public sealed class TeleportTrail : CinderBehaviour
{
    private const float Duration = 0.3f; // seconds
    private const float Strength = 0.3f;

    private static readonly Color color = Color.Hex("#bfe6ff");

    private readonly Timer timer = new();
    private PuppetTrail trail = null!;

    /// <param name="body">Has arrived.</param>
    /// <param name="from">Where it stood before.</param>
    public static void Show(CreatureBody body, Vector2 from)
    {
        if (body.puppet is not { } puppet)
            return;
        var shadow = puppet.Object.Get<TeleportTrail>() ??
            // Behind the figure, like its rim.
            puppet.Object.Add(new TeleportTrail { trail = puppet.Object.Add(new PuppetTrail { SortingLayer = SortingLayers.Wall }) });
        shadow.trail.Lay(puppet.Object.Position + from - body.Object.Position);
        shadow.timer.SetNewDuration(Duration);
        shadow.Enabled = shadow.trail.Enabled = true;
        shadow.Frame();
    }

    public override void Frame()
    {
        trail.Color = color.WithAlpha(Strength * timer.PercentageRemaining);
        if (timer.IsDone)
            Enabled = trail.Enabled = false;
    }
}
