namespace Cindervale.Engine;

/// <summary>
/// Something that cameras draw: a sprite, a trail, particles, a whole canvas. Back to front by sorting layer, order, and age of the
/// component; a <see cref="SortGroup"/> keeps the parts of one figure together. A camera sees it if it draws the
/// <see cref="SceneObject.Layer"/> of its object.
/// </summary>
public abstract class Drawable : Component
{
    [Copied] private SortingLayer sortingLayer;
    [Copied] private int sortingOrder;

    internal SortKey sortKey;
    internal SortGroup? piece; // with which it is drawn
    internal int place = -1; // of its entry on the stage; none while it is not there, or waits for a new one
    internal bool isStaged;
    internal bool isWaiting; // for its new place in the order
    internal uint layerBit; // of its object, kept here because every frame asks every drawable
    internal uint seenBy; // a bit for each camera that had it in view at the end of the last frame
    internal bool isKnownVisible; // what the components of its object were told last

    public SortingLayer SortingLayer
    {
        get => sortingLayer;
        set
        {
            if (sortingLayer == value)
                return;
            sortingLayer = value;
            Stage.Sort(this);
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
            Stage.Sort(this);
        }
    }

    /// <summary>
    /// In view of a camera that draws its layer, also where nothing is drawn at all. Settled at the end of each frame: the answer
    /// is what the player sees now.
    /// </summary>
    public bool IsVisible => seenBy != 0 && HasContent;

    /// <summary>What it covers in the world; decides which cameras see it.</summary>
    public abstract Box WorldBounds { get; }

    /// <summary>There is something to show; if not, it counts as invisible.</summary>
    internal virtual bool HasContent => true;

    /// <summary>Emits its quads in world units. Called for each camera that sees it, which is <see cref="QuadBatch.Camera"/>.</summary>
    internal abstract void Draw(QuadBatch batch);

    internal override void LayerChanged()
    {
        layerBit = 1u << Object.Layer;
        Stage.LookAgain(place);
    }

    // Whoever overrides these two calls them, too, or it is never drawn.
    public override void OnEnabled() => Stage.Join(this);
    public override void OnDisabled() => Stage.Leave(this);
}
