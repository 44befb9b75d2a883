namespace Cindervale.Engine;

/// <summary>Sprites that show <see cref="Sprite.OnlyInsideMasks"/> appear only where the picture of some mask is opaque. Itself it is never seen.</summary>
public sealed class SpriteMask : Component
{
    public Picture? Picture;

    public override void OnEnabled() => Stage.Masks.Add(this);
    public override void OnDisabled() => Stage.Masks.Remove(this);

    internal void Draw(QuadBatch batch)
    {
        if (Picture is { IsReady: true } picture)
            batch.Add(Matrix3x2.CreateScale(0.01f) * Object.WorldMatrix, picture.Frame, picture.Page!, picture.UvMin, picture.UvMax, uint.MaxValue);
    }
}
