namespace Cindervale.Engine;

/// <summary>
/// Shows the <see cref="ParticleSystem"/> of its object at its place among the pictures of a canvas, cut by masks and faded by groups. One unit of
/// its recipe is 100 of the canvas.
/// </summary>
public sealed class UIParticles : UIGraphic
{
    private ParticleSystem? system;

    public override void OnEnabled()
    {
        base.OnEnabled();
        system = Object.Get<ParticleSystem>();
        if (system != null)
            system.Canvas = UICanvas.Above(Object);
    }

    internal override void Draw(UIBrush brush) => brush.AddLive(this);

    internal override void DrawLive(QuadBatch batch, float alpha)
    {
        if (system is { IsRunning: true })
            system.Draw(batch, alpha);
    }
}
