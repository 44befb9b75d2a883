namespace Cindervale.Engine;

/// <summary>What the window and the system tell every running component that overrides <see cref="Component.OnNotice"/>.</summary>
public enum Notice : byte { ScreenSizeChanged, Minimised, Restored, FocusGained, FocusLost, Quitting }

/// <summary>
/// Behaviour of a <see cref="SceneObject"/>. A component <i>runs</i> while it is enabled and its object is active in the
/// tree. In the order of their lives:
/// <list type="table">
/// <item><term>constructor</term><description>makes timers, lists and defaults; there is no object yet. Every copy of a
/// template gets its own.</description></item>
/// <item><term><see cref="OnCreated"/></term><description>once, when the object is active for the first time.</description></item>
/// <item><term><see cref="OnEnabled"/></term><description>each time it starts to run.</description></item>
/// <item><term><see cref="FirstFrame"/></term><description>once, right before its first step.</description></item>
/// <item><term><see cref="Fixed"/>, <see cref="Frame"/>, <see cref="Late"/></term><description>the steps; <see cref="FrameOrder"/>
/// tells who comes first.</description></item>
/// <item><term><see cref="OnDisabled"/></term><description>each time it stops running, inside the call that stopped it.</description></item>
/// <item><term><see cref="OnDestroyed"/></term><description>once, at the end of the frame.</description></item>
/// </list>
/// </summary>
public abstract class Component
{
    internal ComponentType type;
    internal long serial;
    internal bool created;
    internal bool running;
    internal bool begun;
    internal bool destroyed;
    internal int listedIn; // bit for each step list that holds this component
    internal int ranSince; // the pass in which it started to run: it does not join that one
    internal Component? twin; // its copy while a template is copied
    internal int twinStamp;

    private SceneObject? sceneObject;
    private bool enabled = true;

    protected Component() => type = ComponentType.Of(GetType());

    /// <summary>The object that carries this component. Not there yet inside the constructor.</summary>
    public SceneObject Object
    {
        get => sceneObject ?? throw new InvalidOperationException($"{type.Name} has no object yet.");
        internal set => sceneObject = value;
    }

    /// <summary>False inside the constructor and until the component is added to an object.</summary>
    public bool HasObject => sceneObject != null;

    /// <summary>Its own switch; see <see cref="IsRunning"/> for whether it acts.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value)
                return;
            enabled = value;
            if (sceneObject != null)
                Scene.UpdateRunning(this);
        }
    }

    /// <summary>Enabled, not destroyed, and on an object that is active in the tree.</summary>
    public bool IsRunning => running;

    internal bool IsDestroyed => destroyed;

    /// <summary>Inside the call that makes its object active for the first time, even if the component is disabled.</summary>
    public virtual void OnCreated() { }
    public virtual void OnEnabled() { }
    public virtual void OnDisabled() { }
    public virtual void OnDestroyed() { }

    public virtual void FirstFrame() { }

    /// <summary>Runs before each physics step. Bears being called by hand, also while disabled.</summary>
    public virtual void Fixed() { }

    /// <summary>Runs each frame. Bears being called by hand, also while disabled.</summary>
    public virtual void Frame() { }

    /// <summary>Runs each frame after all <see cref="Frame"/> steps. Bears being called by hand, also while disabled.</summary>
    public virtual void Late() { }

    public virtual void OnNotice(Notice notice) { }

    /// <summary>A child was added, removed or moved to another place.</summary>
    public virtual void OnChildrenChanged() { }

    /// <summary>A sprite of this object came into the view of a camera that draws it.</summary>
    public virtual void OnBecameVisible() { }
    public virtual void OnBecameInvisible() { }

    /// <summary>A collider of this object or its body began to touch another one. Anything may be created, moved or destroyed here.</summary>
    public virtual void OnTouchBegan(in Contact contact) { }

    /// <summary>The touch goes on; told in every fixed step, also when both lie still.</summary>
    public virtual void OnTouchLasts(in Contact contact) { }
    public virtual void OnTriggerBegan(in Contact contact) { }

    /// <summary>The object or one above it moved, turned or was scaled. Surely told to those that <see cref="WatchesPlacement"/>.</summary>
    internal virtual void PlacementChanged() { }
    internal virtual void LayerChanged() { }

    /// <summary>It was given its object. A copy is not yet filled with what it takes over from its template.</summary>
    internal virtual void Attached(bool asCopy) { }

    /// <summary>It was destroyed while its object lives on.</summary>
    internal virtual void Detached() { }
    internal virtual bool WatchesPlacement => false;

    public void Destroy() => Scene.Destroy(this);

    public override string ToString() => sceneObject == null ? type.Name : $"{type.Name} of {sceneObject.Path}";
}
