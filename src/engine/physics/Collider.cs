namespace Cindervale.Engine;

/// <summary>
/// A shape that bodies bump into and queries find. It belongs to the nearest <see cref="Engine.Body"/> on its object or above, and moves
/// with it; without one it stands still. It follows its object: moving, turning, scaling and mirroring that takes effect at once, for the
/// very next query. The <see cref="SceneObject.Layer"/> of its object decides whom it meets and who finds it.
/// </summary>
public abstract partial class Collider : Component
{
    /// <summary>Whom this shape stands for, so that who finds or touches it gets there at once: a creature's body, a shield, a door.</summary>
    public Component? Owner;

    /// <summary>A trigger pushes nobody and is not pushed; it is told who comes in, and queries find it unless they leave triggers out.</summary>
    [field: Copied]
    public bool IsTrigger
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            TellSimulation();
        }
    }

    /// <summary>Null is the usual material.</summary>
    [field: Copied]
    public PhysicsMaterial? Material
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            TellSimulation();
        }
    }

    /// <summary>The body with which it moves, or null if it stands still.</summary>
    public Body? Body => isAttached ? body : HasObject ? Object.GetAbove<Body>() : null;

    /// <summary>The upright box around it in the world. While it is switched off, the one that it had last.</summary>
    public Box Bounds
    {
        get
        {
            if (isOutdated && IsFindable)
                Update();
            return bounds;
        }
    }

    #region Ignored pairs

    private List<Collider>? ignored;

    /// <summary>
    /// Makes two colliders pass through each other, or not any more. That holds while either is switched off, until it is taken back, one
    /// of them is destroyed, or <see cref="ForgetPairs"/> is called. Queries still find both.
    /// </summary>
    public void Ignore(Collider other, bool value = true)
    {
        if (other == this || Ignores(other) == value)
            return;
        if (value)
        {
            (ignored ??= []).Add(other);
            (other.ignored ??= []).Add(this);
        }
        else
        {
            ignored!.Remove(other);
            other.ignored!.Remove(this);
        }

        Refilter();
    }

    public bool Ignores(Collider other) => ignored != null && ignored.Contains(other);

    /// <summary>Meets everybody again. What goes back to a pool calls this, or its next user inherits its friends.</summary>
    public void ForgetPairs()
    {
        if (ignored is not { Count: > 0 })
            return;
        foreach (var other in ignored)
            other.ignored!.Remove(this);
        ignored.Clear();
        Refilter();
    }

    #endregion
}
