namespace Cindervale.Engine;

/// <summary>
/// Draws all that hangs below its object, and shares a sorting layer, as one piece; otherwise the heads of two creatures mix. Inside
/// the piece the orders of the parts count, between pieces that of the group.
/// </summary>
public sealed class SortGroup : Component
{
    [Copied] private int sortingOrder;
    [Copied] private SortingLayer? lifted;

    public int SortingOrder
    {
        get => sortingOrder;
        set
        {
            if (sortingOrder == value)
                return;
            sortingOrder = value;
            if (IsRunning)
                Stage.SortTree(Object);
        }
    }

    /// <summary>
    /// What hangs below its object and would lie further back comes forward to this layer, all together and in its usual order: nothing that happens around the
    /// figure hides it.
    /// </summary>
    public SortingLayer? LiftedTo
    {
        get => lifted;
        set
        {
            if (lifted == value)
                return;
            lifted = value;
            if (IsRunning)
                Stage.SortTree(Object);
        }
    }

    /// <summary>1 for all colours as they are, less for a figure that steps back into the dark.</summary>
    public float Light = 1f;

    /// <summary>Lies over all its colours, as strongly as its alpha says, and spares the ink: a figure that is only background for a moment.</summary>
    public Color Veil = Color.Clear;

    /// <summary>
    /// From its object to the point that stays in its place while the figure grows in a distant view (<see cref="Camera.SizeOfFigures"/>), with all groups below
    /// it. Null if it is as small there as the room.
    /// </summary>
    public Vector2? GrowsAbout;

    /// <summary>0 to 1: it grows by that much of what others do.</summary>
    public float Growth = 1f;

    /// <summary>How many times as large it is drawn as it is, in any view, about the same point. Nothing but its picture changes.</summary>
    public float Size = 1f;

    /// <summary>
    /// No sprite of it is farther from its object, in units. Where no camera comes so near, nobody looks for them one by one, nor works out where each of
    /// them is.
    /// </summary>
    public float Reach = float.PositiveInfinity;

    private int lookedIn = -1; // frame
    private bool isInView;

    internal bool IsInView
    {
        get
        {
            if (lookedIn != Clock.FrameNumber)
                (lookedIn, isInView) = (Clock.FrameNumber, float.IsInfinity(Reach) || Stage.IsInView(Object.Position, Object.Layer, Reach));
            return isInView;
        }
    }

    /// <summary>It, or what it belongs to.</summary>
    internal SortGroup? GrowingFigure
    {
        get
        {
            if (GrowsAbout != null)
                return this;
            for (var above = Object.Parent; above != null; above = above.Parent)
            {
                if (above.Get<SortGroup>() is { GrowsAbout: not null } figure)
                    return figure;
            }

            return null;
        }
    }

    /// <summary>Which of two in the same layer hides the other.</summary>
    public bool IsBefore(SortGroup other) => sortingOrder != other.sortingOrder ? sortingOrder > other.sortingOrder : serial > other.serial;

    public override void OnEnabled() => Stage.SortTree(Object);
    public override void OnDisabled() => Stage.SortTree(Object);
}
