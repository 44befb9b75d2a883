namespace Cindervale.Engine;

// What a rectangle shows, and the canvas that has to be told when it changes.
public sealed partial class UIRect
{
    private UICanvas? canvas;
    private UIGroup? group;
    private UIMask? mask;
    private readonly List<UIGraphic> graphics = [];
    private UICanvas? drawnBy; // it has this rectangle among the quads that it keeps

    /// <summary>The nearest canvas, on its object or above.</summary>
    public UICanvas? Canvas => UICanvas.Above(Object);

    /// <summary>It looks different now.</summary>
    public void Redraw() => (drawnBy ?? Canvas)?.Redraw();

    internal override bool WatchesPlacement => true;

    internal override void PlacementChanged()
    {
        if (running)
            Redraw();
    }

    internal UICanvas? OwnCanvas
    {
        get
        {
            FindParts();
            return canvas;
        }
    }

    /// <summary>What the groups here and above leave of the opacity of everything below.</summary>
    internal static float AlphaAt(SceneObject? thing)
    {
        float alpha = 1f;
        for (; thing != null; thing = thing.Parent)
        {
            thing.rect?.FindParts();
            if (thing.rect?.group is not { IsRunning: true } group)
                continue;
            alpha *= group.Alpha;
            if (group.IgnoresParents)
                break;
        }

        return alpha;
    }

    /// <summary>Cuts a brush to all masks from this object upwards.</summary>
    internal static void ClipTo(SceneObject? thing, UIBrush brush)
    {
        for (; thing != null; thing = thing.Parent)
        {
            thing.rect?.FindParts();
            if (thing.rect?.mask is { IsRunning: true } mask)
                brush.Cut(mask.LocalBox, thing.WorldMatrix);
        }
    }

    /// <summary>Draws an object and everything below it in the order of the tree.</summary>
    internal static void Draw(SceneObject thing, UIBrush brush, UICanvas by)
    {
        float alpha = brush.Alpha;
        var clip = brush.Clip;
        if (thing.rect is { } rect)
        {
            rect.FindParts();
            if (rect.canvas != null && rect.canvas != by)
                return; // draws for itself
            rect.drawnBy = by;
            if (rect.group is { IsRunning: true } group && rect.canvas == null)
                brush.Alpha = group.IgnoresParents ? group.Alpha : alpha * group.Alpha;
            if (brush.Alpha > 0f && rect.graphics.Count > 0)
            {
                brush.Enter(thing.WorldMatrix);
                foreach (var graphic in rect.graphics)
                {
                    if (graphic.IsRunning)
                        graphic.Draw(brush);
                }
            }
            if (rect.mask is { IsRunning: true } mask && rect.canvas == null)
                brush.Cut(mask.LocalBox, thing.WorldMatrix);
        }
        if (!brush.IsShut)
        {
            foreach (var child in thing.children)
            {
                if (child.Active)
                    Draw(child, brush, by);
            }
        }
        brush.Alpha = alpha;
        brush.Clip = clip;
    }
}
