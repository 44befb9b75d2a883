namespace Cindervale;

/// <summary>Sits with the picture of a piece that is worth nothing, and takes it away when there are too many in sight.</summary>
public sealed class GibFade : Leftover
{
    public Gib gib = null!;

    protected override Sprite Look => gib.spriteRenderer;
    protected override float FadeDuration => 4.25f; // seconds
    protected override float ShareBehindFighters => 0.12f;
    protected override bool IsSettled => Look.SortingLayer == SortingLayers.Remains;

    public override void OnBecameVisible() => game.debrisFader.OnBecameVisible(this);
    public override void OnBecameInvisible() => game.debrisFader.OnBecameInvisible(this);

    protected override void OnFaded() => gib.RemoveFromNetIDDatabaseAndReturnToPool();
}
