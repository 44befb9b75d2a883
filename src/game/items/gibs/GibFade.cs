namespace Cindervale;

/// <summary>Sits with the picture of a piece that is worth nothing, and takes it away when there are too many in sight.</summary>
public sealed class GibFade : CinderBehaviour
{
    private const float fadeDuration = 4.25f; // seconds

    public Gib gib = null!;
    private readonly Timer timer = new();

    public GibFade() => Enabled = false;

    public override void OnBecameVisible() => game.debrisFader.OnBecameVisible(this);
    public override void OnBecameInvisible() => game.debrisFader.OnBecameInvisible(this);

    public void Begin()
    {
        timer.SetNewDuration(fadeDuration);
        Enabled = true;
    }

    public override void Frame()
    {
        gib.spriteRenderer.Tint = gib.spriteRenderer.Tint.WithAlpha(timer.PercentageRemaining);
        if (timer.IsDone)
            gib.RemoveFromNetIDDatabaseAndReturnToPool();
    }

    internal void Stop()
    {
        if (Enabled)
            gib.spriteRenderer.Tint = gib.spriteRenderer.Tint.WithAlpha(1f);
        Enabled = false;
    }
}
