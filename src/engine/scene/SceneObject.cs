using System.Runtime.InteropServices;

namespace Cindervale.Engine;

/// <summary>
/// A thing in the scene: a name, a place, children in order, and the <see cref="Component"/>s that make it do something. There is
/// one scene for the whole run of the program.
/// </summary>
public sealed partial class SceneObject
{
    public const string Untagged = "Untagged";

    internal readonly List<Component> components = [];
    internal readonly List<SceneObject> children = [];
    internal SceneObject? twin;
    internal int twinStamp;
    internal UIRect? rect; // its own UIRect, which layouts ask for all the time

    private SceneObject? parent;
    private string tag = Untagged;
    private int layer;
    private bool active = true;

    /// <summary>Makes an active object below a parent, or at the root of the scene.</summary>
    public SceneObject(string name, SceneObject? parent = null, bool active = true)
    {
        Name = name;
        this.active = active;
        this.parent = parent;
        Scene.Siblings(parent).Add(this);
        layer = parent?.layer ?? 0;
        activeInTree = active && (parent == null || parent.activeInTree);
        if (activeInTree)
            Scene.Tagged(this, true);
        parent?.TellChildrenChanged();
    }

    /// <summary>Appears in logs and files.</summary>
    public string Name { get; set; }

    /// <summary>Gone from the scene. Ask with <see cref="ExistsTest.Exists(SceneObject?)"/>, which also answers for null.</summary>
    public bool IsDestroyed { get; internal set; }

    public string Tag
    {
        get => tag;
        set
        {
            if (tag == value)
                return;
            if (activeInTree)
                Scene.Tagged(this, false);
            tag = value;
            if (activeInTree)
                Scene.Tagged(this, true);
        }
    }

    /// <summary>0 to 31; decides what cameras and physics queries see.</summary>
    public int Layer
    {
        get => layer;
        set
        {
            if (layer == value)
                return;
            layer = value;
            foreach (var component in components)
                component.LayerChanged();
        }
    }

    public void SetLayerOfTree(int value)
    {
        Layer = value;
        foreach (var child in children)
            child.SetLayerOfTree(value);
    }

    /// <summary>The names from the root down, for logs and tests.</summary>
    public string Path => parent == null ? Name : parent.Path + "/" + Name;

    public override string ToString() => Path;

    #region Active

    private bool activeInTree;

    /// <summary>Its own flag. Takes effect at once, or when the parents become active.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value || IsDestroyed)
                return;
            active = value;
            if (parent == null || parent.activeInTree)
                Scene.SetActiveInTree(this, value);
        }
    }

    /// <summary>Its own flag and those of all its parents.</summary>
    public bool ActiveInTree
    {
        get => activeInTree;
        internal set
        {
            activeInTree = value;
            Scene.Tagged(this, value);
        }
    }

    #endregion

    #region Tree

    /// <summary>Null at the root of the scene.</summary>
    public SceneObject? Parent => parent;

    /// <summary>The children in their order. They may be added, moved and destroyed during the walk.</summary>
    public ChildWalk Children => new(children);

    public int ChildCount => children.Count;

    public SceneObject Child(int index) => children[index];

    /// <summary>The place among the siblings; values beyond the ends mean first and last.</summary>
    public int ChildIndex
    {
        get => Scene.Siblings(parent).IndexOf(this);
        set
        {
            var siblings = Scene.Siblings(parent);
            int now = siblings.IndexOf(this);
            int wanted = Math.Clamp(value, 0, siblings.Count - 1);
            if (now == wanted)
                return;
            siblings.RemoveAt(now);
            siblings.Insert(wanted, this);
            parent?.TellChildrenChanged();
        }
    }

    /// <summary>
    /// Hangs this object below another one, or at the root of the scene. Keeps either its world placement, or its local values, which
    /// then mean a place in the new parent.
    /// </summary>
    public void SetParent(SceneObject? to, bool keepWorldPlacement = true)
    {
        if (to == parent || IsDestroyed)
            return;
        for (var above = to; above != null; above = above.parent)
        {
            if (above == this)
                throw new InvalidOperationException($"{Path} cannot hang below itself.");
        }

        var place = Position3;
        var turn = Rotation;
        var size = WorldScale;

        var from = parent;
        Scene.Siblings(from).Remove(this);
        parent = to;
        Scene.Siblings(to).Add(this);
        MarkMoved();
        if (keepWorldPlacement)
        {
            Position3 = place;
            Rotation = turn;
            WorldScale = size;
        }
        rect?.Rehung(keepWorldPlacement);
        from?.TellChildrenChanged();
        to?.TellChildrenChanged();

        bool activeNow = active && (to == null || to.activeInTree);
        if (activeNow != activeInTree)
            Scene.SetActiveInTree(this, activeNow);
        Scene.TreeChanged(this);
    }

    public bool IsInside(SceneObject tree)
    {
        for (var above = this; above != null; above = above.parent)
        {
            if (above == tree)
                return true;
        }

        return false;
    }

    /// <summary>The first object below this one with that path of names ("panel/title"), active or not.</summary>
    public SceneObject? Find(string path)
    {
        int slash = path.IndexOf('/', StringComparison.Ordinal);
        var name = slash < 0 ? path.AsSpan() : path.AsSpan(0, slash);
        foreach (var child in children)
        {
            if (name.SequenceEqual(child.Name))
            {
                if (slash < 0)
                    return child;
                else if (child.Find(path[(slash + 1)..]) is { } found)
                    return found;
            }
        }

        return null;
    }

    private void TellChildrenChanged()
    {
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i].running)
                Scene.Call(components[i], 0, static (it, _) => it.OnChildrenChanged());
        }
    }

    /// <summary>It leaves the scene at once; its fields stay readable until the end of the frame.</summary>
    public void Destroy() => Scene.Destroy(this);

    internal void LeaveParent()
    {
        Scene.Siblings(parent).Remove(this);
        parent?.TellChildrenChanged();
    }

    #endregion

    #region Components

    public T Add<T>() where T : Component, new() => Add(new T());

    /// <summary>Adds a component that was already given its values; on an active object it is created and runs before this returns.</summary>
    public T Add<T>(T component) where T : Component
    {
        if (component.HasObject)
            throw new InvalidOperationException($"{component} cannot move to {Path}.");
        component.Object = this;
        component.serial = Scene.NextSerial();
        component.Attached(asCopy: false);
        components.Add(component);
        if (component.WatchesPlacement)
            placementWatchers++;
        if (component.type.HasTouch)
            touchListeners++;
        if (component.type.HasLastingTouch)
            lastingTouchListeners++;
        if (activeInTree)
            Scene.Begin(component);
        return component;
    }

    /// <summary>The first component of a kind on this object, or null.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
        {
            if (component is T wanted)
                return wanted;
        }

        return null;
    }

    /// <summary>The component of a kind on this object or on the nearest one above, or null.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (var thing = this; thing != null; thing = thing.parent)
        {
            if (thing.Get<T>() is { } found)
                return found;
        }

        return null;
    }

    /// <summary>The first component of a kind on this object or below it in tree order, or null.</summary>
    public T? GetBelow<T>(bool alsoInactive = true) where T : class
    {
        if (!alsoInactive && !activeInTree)
            return null;
        if (Get<T>() is { } own)
            return own;
        foreach (var child in children)
        {
            if (child.GetBelow<T>(alsoInactive) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>Adds all components of a kind on this object and below it to a list, in tree order.</summary>
    public void GetAllBelow<T>(List<T> into, bool alsoInactive = true) where T : class
    {
        if (alsoInactive || activeInTree)
            GetAllBelow(into, ComponentType.KindOf<T>.Kind, alsoInactive);
    }

    private void GetAllBelow<T>(List<T> into, ComponentType.Kind kind, bool alsoInactive) where T : class
    {
        foreach (var component in CollectionsMarshal.AsSpan(components))
        {
            if (kind.Includes(component.type))
                into.Add((T)(object)component);
        }

        foreach (var child in CollectionsMarshal.AsSpan(children))
        {
            if (alsoInactive || child.activeInTree)
                child.GetAllBelow(into, kind, alsoInactive);
        }
    }

    #endregion
}

/// <summary>Walks over the children as they were when the walk began.</summary>
public readonly struct ChildWalk(List<SceneObject> children)
{
    public int Count => children.Count;

    public SceneObject this[int index] => children[index];

    public Walker GetEnumerator() => new(children);

    public struct Walker : IDisposable
    {
        private readonly List<SceneObject> copy;
        private int at;

        internal Walker(List<SceneObject> children)
        {
            copy = Lent<SceneObject>.Take();
            copy.AddRange(children);
            at = -1;
        }

        public readonly SceneObject Current => copy[at];

        public bool MoveNext() => ++at < copy.Count;

        public readonly void Dispose() => Lent<SceneObject>.Return(copy);
    }
}
