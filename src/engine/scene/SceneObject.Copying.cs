namespace Cindervale.Engine;

// Templates and their copies. A template is an ordinary object that is kept inactive; copying it takes over what its components
// show in public fields, and nothing of what they have been through.
public sealed partial class SceneObject
{
    /// <summary>A copy below another object, with the template's local placement.</summary>
    public SceneObject Copy(SceneObject? into = null)
    {
        var copy = CopyTree(this, into);
        Scene.Activate(copy);
        return copy;
    }

    /// <summary>A copy at a place in the world.</summary>
    public SceneObject Copy(Vector2 position, float angle, SceneObject? into = null)
    {
        var copy = CopyTree(this, into);
        copy.Position = position;
        copy.Angle = angle;
        Scene.Activate(copy);
        return copy;
    }

    private static SceneObject CopyTree(SceneObject template, SceneObject? into)
    {
        Twins.Stamp++;
        var pairs = Lent<Component>.Take();
        var copy = template.MakeTwin(into, pairs);
        foreach (var original in pairs)
            original.type.CopyFields(original, original.twin!);
        foreach (var original in pairs)
            original.twin = null;
        Lent<Component>.Return(pairs);
        template.ForgetTwins();
        copy.rect?.Rehung(keepWorldPlacement: false);
        into?.TellChildrenChanged();
        return copy;
    }

    /// <summary>Templates live as long as the program; their copies, and all that these know, must not.</summary>
    private void ForgetTwins()
    {
        twin = null;
        foreach (var child in children)
            child.ForgetTwins();
    }

    private SceneObject MakeTwin(SceneObject? into, List<Component> pairs)
    {
        var copy = new SceneObject(this, into);
        twin = copy;
        twinStamp = Twins.Stamp;
        copy.components.EnsureCapacity(components.Count);
        foreach (var original in components)
        {
            var component = original.type.Make();
            component.Object = copy;
            component.serial = Scene.NextSerial();
            component.Enabled = original.Enabled;
            copy.components.Add(component);
            component.Attached(asCopy: true);
            original.twin = component;
            original.twinStamp = Twins.Stamp;
            pairs.Add(original);
        }
        copy.placementWatchers = placementWatchers;
        copy.touchListeners = touchListeners;
        copy.lastingTouchListeners = lastingTouchListeners;
        copy.children.EnsureCapacity(children.Count);
        foreach (var child in children)
            child.MakeTwin(copy, pairs);
        return copy;
    }

    private SceneObject(SceneObject template, SceneObject? into)
    {
        Name = template.Name;
        tag = template.tag;
        layer = template.layer;
        active = template.active;
        localPosition = template.localPosition;
        localRotation = template.localRotation;
        localScale = template.localScale;
        localAngle = template.localAngle;
        flat = template.flat;
        parent = into;
        Scene.Siblings(into).Add(this);
    }
}

public static class ComponentCopying
{
    /// <summary>Copies the object of a template's component and answers the same component of the copy.</summary>
    public static T Copy<T>(this T template, SceneObject? into = null) where T : Component => Twin(template, template.Object.Copy(into));

    private static T Twin<T>(T template, SceneObject copy) where T : Component => (T)copy.components[template.Object.components.IndexOf(template)];
}
