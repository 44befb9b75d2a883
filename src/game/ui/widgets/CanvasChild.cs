/*
 * Moves a panel out to a shared dummy container and back, keeping its placement in between.
 * MoveOutOfCanvas stores parent, scale and anchors before it reparents, and MoveIntoCanvas writes
 * them back afterwards; each then calls its hook, which subclasses may override. Calling either
 * twice in a row changes nothing the second time. ChildIndexEnforcer stands apart from this: it
 * puts a chosen child last again whenever the children of its object change.
 */
namespace Cindervale;

/// <summary>A panel that leaves its canvas while nobody needs it, so that the canvas has less to draw and to lay out.</summary>
public class CanvasChild : CinderBehaviour
{
    [Own] public SceneObject? originalParent;

    private UICanvas? canvas;
    private Vector2 localScale, anchorMin, anchorMax, anchoredPosition, sizeDelta, pivot;

    protected UIRect rt => Object.Get<UIRect>()!;

    public UICanvas? Canvas => canvas ??= Object.Get<UICanvas>();
    private bool IsParked => Object.Parent == game.canvasChildDummyContainer;

    public void MoveOutOfCanvas()
    {
        if (IsParked)
            return;
        SetCanvasEnabled(false);
        // Only the first parent is remembered; later calls keep it.
        originalParent ??= Object.Parent;
        (localScale, anchorMin, anchorMax, anchoredPosition, sizeDelta, pivot) =
            (Object.LocalScale, rt.AnchorMin, rt.AnchorMax, rt.AnchoredPosition, rt.SizeDelta, rt.Pivot);
        // The placement is taken over as local values, not as a place in the world, which is why
        // it had to be read before this line.
        Object.SetParent(game.canvasChildDummyContainer, keepWorldPlacement: false);
        OnMovedOutOfCanvas();
    }

    public void MoveIntoCanvas()
    {
        // A null parent means that the panel was never moved out, so there are no stored values to
        // restore.
        if (Object.Parent == originalParent || originalParent == null)
            return;
        Object.SetParent(originalParent, keepWorldPlacement: false);
        (Object.LocalScale, rt.AnchorMin, rt.AnchorMax, rt.Pivot, rt.AnchoredPosition, rt.SizeDelta) =
            (localScale, anchorMin, anchorMax, pivot, anchoredPosition, sizeDelta);
        SetCanvasEnabled(true);
        OnMovedIntoCanvas();
    }

    protected virtual void OnMovedOutOfCanvas() { }
    protected virtual void OnMovedIntoCanvas() { }

    private void SetCanvasEnabled(bool enabled)
    {
        if (Canvas is { } own)
            own.Enabled = enabled;
    }
}

/// <summary>Keeps one child behind all others, which makes it the one that is drawn on top.</summary>
public sealed class ChildIndexEnforcer : Component
{
    public SceneObject childElement = null!;

    public override void OnChildrenChanged()
    {
        // The last index is the count less one: of three children, the one at 2. Nothing is
        // written if the child is there already, or belongs to another parent.
        if (childElement.Exists() && childElement.Parent == Object && childElement.ChildIndex != Object.ChildCount - 1)
            childElement.ChildIndex = Object.ChildCount - 1;
    }
}
