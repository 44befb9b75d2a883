using System.Diagnostics;

namespace Cindervale.Engine;

/// <summary>The tree of all objects, and the passes that run their components.</summary>
public static class Scene
{
    private static readonly List<SceneObject> roots = [];
    private static readonly Dictionary<string, List<SceneObject>> byTag = [];
    private static readonly List<Component> destroyedComponents = [];
    private static StepLists steps = new(FrameOrder.None);
    private static long lastSerial;

    /// <summary>Tests let exceptions of callbacks through; the game logs them and goes on with the next component.</summary>
    public static bool LetExceptionsThrough { get; set; }

    public static ChildWalk Roots => new(roots);

    /// <summary>Set once, before the first object is made.</summary>
    public static FrameOrder Order
    {
        get => steps.Order;
        set => steps = new StepLists(value);
    }

    /// <summary>The first active object with that tag in tree order, or null.</summary>
    public static SceneObject? FindByTag(string tag)
    {
        if (!byTag.TryGetValue(tag, out var tagged) || tagged.Count == 0)
            return null;
        if (tagged.Count == 1)
            return tagged[0];
        var first = tagged[0];
        for (int i = 1; i < tagged.Count; i++)
        {
            if (ComesBefore(tagged[i], first))
                first = tagged[i];
        }

        return first;
    }

    /// <summary>Adds all active objects with that tag to a list, in tree order.</summary>
    public static void FindAllByTag(string tag, List<SceneObject> into)
    {
        if (!byTag.TryGetValue(tag, out var tagged))
            return;
        int start = into.Count;
        into.AddRange(tagged);
        into.Sort(start, into.Count - start, TreeOrder.Comparer);
    }

    #region Passes

    /// <summary>Runs the steps of one kind in their order.</summary>
    internal static void RunFixed() => steps.Run(Step.Fixed);
    internal static void RunFrame() => steps.Run(Step.Frame);
    internal static void RunLate() => steps.Run(Step.Late);

    /// <summary>Tells every running component that listens.</summary>
    public static void Tell(Notice notice)
    {
        var told = Lent<Component>.Take();
        foreach (var root in roots)
            root.GetAllBelow(told, alsoInactive: false);
        foreach (var component in told)
        {
            if (component.running && component.type.HasNotice)
                Call(component, notice, static (it, what) => it.OnNotice(what));
        }

        Lent<Component>.Return(told);
    }

    /// <summary>Ends the lives of what was destroyed in this frame.</summary>
    internal static void EndFrame()
    {
        for (int i = 0; i < destroyedComponents.Count; i++)
        {
            var component = destroyedComponents[i];
            if (component.created)
                Call(component, 0, static (it, _) => it.OnDestroyed());
        }
        destroyedComponents.Clear();
    }

    /// <summary>Calls into a component; what it throws is logged, and everybody else goes on.</summary>
    internal static void Call<T>(Component component, T with, Action<Component, T> callback)
    {
        try
        {
            callback(component, with);
        }
        catch (Exception exception) when (!LetExceptionsThrough)
        {
            Log.Exception(exception, component.ToString());
        }
    }

    #endregion

    #region Lives

    internal static long NextSerial() => ++lastSerial;

    internal static List<SceneObject> Siblings(SceneObject? parent) => parent?.children ?? roots;

    /// <summary>Switches a whole subtree on or off, as far as the own flags below allow.</summary>
    internal static void SetActiveInTree(SceneObject top, bool value)
    {
        if (value)
            Activate(top, force: true);
        else
            Deactivate(top);
    }

    /// <summary>Wakes a finished tree if its own flag and its parents allow it.</summary>
    internal static void Activate(SceneObject top, bool force = false)
    {
        if (!force && !(top.Active && top.Parent is not { ActiveInTree: false }))
            return;

        // Callbacks may add and destroy components. What they add begins by itself.
        var woken = Lent<Component>.Take();
        Wake(top, woken);
        foreach (var component in woken)
        {
            if (component.Object.ActiveInTree)
                Create(component);
        }

        foreach (var component in woken)
            UpdateRunning(component);
        Lent<Component>.Return(woken);
    }

    private static void Wake(SceneObject thing, List<Component> woken)
    {
        if (thing.ActiveInTree)
            return;
        thing.ActiveInTree = true;
        woken.AddRange(thing.components);
        foreach (var child in thing.children)
        {
            if (child.Active)
                Wake(child, woken);
        }
    }

    private static void Deactivate(SceneObject top)
    {
        var asleep = Lent<Component>.Take();
        Sleep(top, asleep);
        foreach (var component in asleep)
            UpdateRunning(component);
        Lent<Component>.Return(asleep);
    }

    private static void Sleep(SceneObject thing, List<Component> asleep)
    {
        if (!thing.ActiveInTree)
            return;
        thing.ActiveInTree = false;
        asleep.AddRange(thing.components);
        foreach (var child in thing.children)
            Sleep(child, asleep);
    }

    /// <summary>The first moments of a component that was added to an active object.</summary>
    internal static void Begin(Component component)
    {
        Create(component);
        UpdateRunning(component);
    }

    private static void Create(Component component)
    {
        if (component.created || component.destroyed)
            return;
        component.created = true;
        Call(component, 0, static (it, _) => it.OnCreated());
    }

    internal static void UpdateRunning(Component component)
    {
        bool shouldRun = component is { Enabled: true, created: true, destroyed: false, Object.ActiveInTree: true };
        if (shouldRun == component.running)
            return;
        component.running = shouldRun;
        if (shouldRun)
        {
            steps.Join(component);
            Call(component, 0, static (it, _) => it.OnEnabled());
        }
        else
        {
            steps.Leave(component);
            Call(component, 0, static (it, _) => it.OnDisabled());
        }
    }

    internal static void Destroy(SceneObject thing)
    {
        if (thing.IsDestroyed)
            return;
        if (thing.ActiveInTree)
            Deactivate(thing);
        if (thing.IsDestroyed) // by one of its own components, in the line above
            return;
        thing.LeaveParent();
        MarkDestroyed(thing);
    }

    private static void MarkDestroyed(SceneObject thing)
    {
        thing.IsDestroyed = true;
        foreach (var component in thing.components)
        {
            if (!component.destroyed)
            {
                component.destroyed = true;
                destroyedComponents.Add(component);
            }
        }

        foreach (var child in thing.children)
            MarkDestroyed(child);
    }

    internal static void Destroy(Component component)
    {
        if (component.destroyed || !component.HasObject)
            return;
        component.destroyed = true;
        UpdateRunning(component);
        component.Object.components.Remove(component);
        component.Object.ComponentLeft(component);
        destroyedComponents.Add(component);
    }

    /// <summary>An object hangs somewhere else now; what keeps an order of its own by the tree sorts again.</summary>
    internal static event Action<SceneObject>? Rehung;

    internal static void TreeChanged(SceneObject thing)
    {
        Stage.SortTree(thing);
        Rehung?.Invoke(thing);
    }

    internal static void Tagged(SceneObject thing, bool listed)
    {
        if (thing.Tag == SceneObject.Untagged)
            return;
        if (!byTag.TryGetValue(thing.Tag, out var tagged))
            byTag.Add(thing.Tag, tagged = []);
        if (listed)
            tagged.Add(thing);
        else
            tagged.Remove(thing);
    }

    /// <summary>An empty scene for the next test.</summary>
    internal static void Reset()
    {
        for (int i = roots.Count - 1; i >= 0; i--)
            Destroy(roots[i]);
        EndFrame();
        roots.Clear();
        byTag.Clear();
        steps = new StepLists(FrameOrder.None);
        Rehung = null;
        lastSerial = 0;
        LetExceptionsThrough = false;
    }

    #endregion

    /// <summary>Whether one object comes first when the tree is read from top to bottom; parents come before their children.</summary>
    internal static bool ComesBefore(SceneObject a, SceneObject b)
    {
        if (a == b)
            return false;
        int deepA = Depth(a), deepB = Depth(b);
        var (upA, upB) = (a, b);
        for (int i = deepA; i > deepB; i--)
            upA = upA!.Parent;
        for (int i = deepB; i > deepA; i--)
            upB = upB!.Parent;
        if (upA == upB)
            return deepA < deepB;
        while (upA!.Parent != upB!.Parent)
            (upA, upB) = (upA.Parent, upB.Parent);
        var siblings = Siblings(upA.Parent);
        Debug.Assert(siblings.Contains(upA));
        return siblings.IndexOf(upA) < siblings.IndexOf(upB);
    }

    private static int Depth(SceneObject thing)
    {
        int depth = 0;
        for (var above = thing.Parent; above != null; above = above.Parent)
            depth++;
        return depth;
    }

    private sealed class TreeOrder : IComparer<SceneObject>
    {
        public static readonly TreeOrder Comparer = new();

        public int Compare(SceneObject? a, SceneObject? b) => a == b ? 0 : ComesBefore(a!, b!) ? -1 : 1;
    }
}
