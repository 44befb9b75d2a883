namespace Cindervale.Engine;

/// <summary>
/// Something that cameras draw: a sprite, a trail, particles, a whole canvas. Back to front by sorting layer, order, and age of the object.
/// A camera sees it if it draws the <see cref="SceneObject.Layer"/> of its object.
/// </summary>
public abstract class Drawable : Component
{
    [Copied] private SortingLayer sortingLayer;
    [Copied] private int sortingOrder;

    public SortingLayer SortingLayer
    {
        get => sortingLayer;
        set
        {
            if (sortingLayer == value)
                return;
            sortingLayer = value;
            SortingChanged();
        }
    }

    /// <summary>-32768 to 32767, counted inside the sorting layer.</summary>
    public int SortingOrder
    {
        get => sortingOrder;
        set
        {
            if (sortingOrder == value)
                return;
            sortingOrder = value;
            SortingChanged();
        }
    }

    /// <summary>What it covers in the world; decides which cameras see it.</summary>
    public abstract Box WorldBounds { get; }

    /// <summary>Emits its quads. Called for each camera that sees it.</summary>
    internal abstract void Draw(QuadBatch batch);

    private protected virtual void SortingChanged() { }
}
