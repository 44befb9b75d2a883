namespace Cindervale.Engine;

// How a collider keeps up with its object. Moving only marks it; the next query or physics step works out where it is.
public abstract partial class Collider
{
    private static long lastEntry;

    private readonly List<Outline> outlines = [];
    private Box bounds;
    private OutlineTree? tree; // of its layer
    private bool isListed; // in that tree, where queries find it
    private bool isOutdated = true; // its outlines stand where they stood before the object moved

    internal bool isQueued; // waits for the next query
    internal long entry; // counts how often colliders entered the world
    internal bool isAttached;
    internal Body? body;

    /// <summary>On, on an active object, and not on a body that left the world.</summary>
    internal bool IsFindable => isListed;

    /// <summary>Its shapes as they stand now, also while it is switched off.</summary>
    internal List<Outline> Outlines
    {
        get
        {
            Update();
            return outlines;
        }
    }

    private protected virtual int PartCount => 1;

    /// <summary>Draws one of its shapes, seen from its object, into a place.</summary>
    private protected abstract void Trace(Outline into, int part, in Matrix3x2 place);

    internal override bool WatchesPlacement => true;

    internal override void PlacementChanged()
    {
        Outdated();
        if (Physics.Carried == null || Physics.Carried != body || body.Object != Object)
            TellSimulation();
    }

    internal override void LayerChanged()
    {
        if (isListed)
        {
            Unlist();
            List();
        }

        TellSimulation();
    }

    public override void OnEnabled()
    {
        FindBody();
        UpdateListed();
    }

    public override void OnDisabled() => UpdateListed();

    public override void OnDestroyed()
    {
        ForgetPairs();
        body?.colliders.Remove(this);
        body = null;
        LeaveSimulation();
    }

    /// <summary>Looks for the body above again.</summary>
    internal void FindBody()
    {
        var above = Object.GetAbove<Body>();
        if (!above.Exists()) // it is just leaving; there may be another one further up
            above = above?.Object.Parent?.GetAbove<Body>();
        if (isAttached && above == body)
            return;
        body?.colliders.Remove(this);
        body = above;
        body?.colliders.Add(this);
        isAttached = true;
        UpdateListed();
        TellSimulation();
    }

    /// <summary>Enters or leaves what queries see, if something changed.</summary>
    internal void UpdateListed()
    {
        bool shouldBe = IsRunning && body is not { IsInWorld: false };
        if (shouldBe == isListed)
            return;
        if (shouldBe)
        {
            List();
        }
        else
        {
            Update();
            Unlist();
        }

        TellSimulation();
    }

    private void List()
    {
        isListed = true;
        tree = Physics.TreeOf(Object.Layer);
        entry = ++lastEntry;
        isOutdated = true;
        Update();
    }

    private void Unlist()
    {
        isListed = false;
        foreach (var outline in outlines)
        {
            if (outline.Leaf >= 0)
                tree!.Remove(outline);
        }
    }

    private protected void Change<T>(ref T field, T value) where T : struct, IEquatable<T>
    {
        if (field.Equals(value))
            return;
        field = value;
        ShapeChanged();
    }

    private protected void ShapeChanged()
    {
        formVersion++;
        Outdated();
        TellSimulation();
    }

    private void Outdated()
    {
        isOutdated = true;
        if (isListed && !isQueued)
            Physics.QueueForQueries(this);
    }

    /// <summary>Works out where its shapes are now.</summary>
    internal void Update()
    {
        if (!isOutdated)
            return;
        isOutdated = false;
        for (int i = outlines.Count; i < PartCount; i++)
            outlines.Add(new Outline(this));
        for (int i = outlines.Count - 1; i >= PartCount; i--)
        {
            if (outlines[i].Leaf >= 0)
                tree!.Remove(outlines[i]);
            outlines.RemoveAt(i);
        }

        var place = Object.WorldMatrix;
        for (int i = 0; i < outlines.Count; i++)
        {
            var outline = outlines[i];
            Trace(outline, i, place);
            if (isListed)
                Relist(outline);
        }

        if (isListed && outlines.Count > 0)
        {
            bounds = outlines[0].Bounds;
            for (int i = 1; i < outlines.Count; i++)
                bounds = bounds.With(outlines[i].Bounds);
        }
    }

    private void Relist(Outline outline)
    {
        bool isThere = !outline.IsNothing;
        if (outline.Leaf < 0)
        {
            if (isThere)
                tree!.Add(outline);
        }
        else if (isThere)
        {
            tree!.Moved(outline);
        }
        else
        {
            tree!.Remove(outline);
        }
    }
}
