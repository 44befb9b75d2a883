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

    /// <summary>Which of two in the same layer hides the other.</summary>
    public bool IsBefore(SortGroup other) => sortingOrder != other.sortingOrder ? sortingOrder > other.sortingOrder : serial > other.serial;

    public override void OnEnabled() => Stage.SortTree(Object);
    public override void OnDisabled() => Stage.SortTree(Object);
}
