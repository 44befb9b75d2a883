using nkast.Aether.Physics2D.Dynamics.Joints;

namespace Cindervale.Engine;

/// <summary>
/// Hangs the body of its object on another body, or on a point of the world, so that it can swing there. The two pass through each other. An
/// object can have several.
/// </summary>
public sealed class HingeJoint : Component
{
    private const float ToRadians = MathF.PI / 180f;

    /// <summary>Null is the world itself.</summary>
    [field: Copied]
    public Body? Connected { get; set => Change(ref field, value); }

    /// <summary>The pin, seen from this object.</summary>
    [field: Copied]
    public Vector2 Anchor { get; set => Change(ref field, value); }

    /// <summary>The pin, seen from the connected body's object, or a point of the world.</summary>
    [field: Copied]
    public Vector2 ConnectedAnchor { get; set => Change(ref field, value); }

    /// <summary>How far this body may be turned against the other one, in degrees, from x to y. Null lets it swing freely.</summary>
    [field: Copied]
    public Vector2? Limits { get; set => Change(ref field, value); }

    /// <summary>The pull that tears it; the joint then destroys itself.</summary>
    [field: Copied]
    public float BreakForce { get; set => Change(ref field, value); } = float.MaxValue;

    private RevoluteJoint? joint;
    private bool isQueued;

    public override void OnEnabled() => Queue();

    public override void OnDisabled() => Untie();

    /// <summary>Ties the bodies if both are in the world; tells whether there is nothing left to wait for.</summary>
    internal bool TryTie()
    {
        if (!IsRunning)
        {
            isQueued = false;
            return true;
        }

        var body = Object.Get<Body>();
        if (body is not { IsInWorld: true } || Connected is { IsInWorld: false })
            return false;

        isQueued = false;
        Untie();
        var other = Connected?.Rigid ?? Physics.Ground;
        joint = new RevoluteJoint(other, body.Rigid, ConnectedAnchor * (Connected?.Object.WorldScale ?? Vector2.One), Anchor * Object.WorldScale)
        {
            ReferenceAngle = MathF.Round((body.Rigid.Rotation - other.Rotation) / MathF.Tau) * MathF.Tau, // whole turns don't count
            Breakpoint = BreakForce,
            LimitEnabled = Limits != null,
        };
        if (Limits is { } limits)
            joint.SetLimits(limits.X * ToRadians, limits.Y * ToRadians);
        joint.Broke += (_, _) => Physics.Torn.Add(this);
        Physics.World.Add(joint);
        return true;
    }

    private void Untie()
    {
        if (joint is { World: { } world })
            world.Remove(joint);
        joint = null;
    }

    private void Change<T>(ref T field, T value)
    {
        field = value;
        if (IsRunning)
            Queue();
    }

    private void Queue()
    {
        if (isQueued)
            return;
        isQueued = true;
        Physics.Queue(this);
    }
}
