using Solver = nkast.Aether.Physics2D.Dynamics;

namespace Cindervale.Engine;

public enum BodyKind : byte
{
    /// <summary>Falls, is pushed and turned.</summary>
    Dynamic,

    /// <summary>Stands still unless code moves its object.</summary>
    Static,

    /// <summary>Keeps its velocity whatever it meets.</summary>
    Kinematic,
}

/// <summary>
/// Lets its object fall, bounce and be pushed, together with all colliders on it and below. Writing the placement of the object moves the
/// body at once, without a push; its velocity stays. When the object is switched off the body comes to rest.
/// </summary>
public sealed class Body : Component
{
    private const float ToRadians = MathF.PI / 180f;
    private const float Calm = 0.0005f; // slower than this is what the contact solver leaves of standing still

    internal readonly List<Collider> colliders = [];
    internal int worldIndex = -1; // its place in the list of all bodies that move
    internal bool isPlaced; // waits for the next step to take over where code put it
    internal bool isMisweighed;
    internal bool isQueued;
    internal bool isNested; // hangs below another body
    internal float rest; // seconds since it, or anything that it touches, moved

    private Solver.Body? rigid;
    private Vector2 position; // as the object last knew it
    private float angle;
    private float turn; // the solver's angle: radians that are never cut at half a turn
    private bool isDragged; // the body above moved this one's object; its own place holds
    private bool wasAwake;

    [field: Copied]
    public BodyKind Kind
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (rigid?.World == null)
                return;
            rigid.BodyType = SolverKind;
            isMisweighed = true;
            Physics.Queue(this);
        }
    }

    /// <summary>Units a second. Exactly 0 at rest.</summary>
    public Vector2 Velocity
    {
        get
        {
            if (rigid == null)
                return Vector2.Zero;
            var velocity = rigid.LinearVelocity;
            return new Vector2(MathF.Abs(velocity.X) < Calm ? 0f : velocity.X, MathF.Abs(velocity.Y) < Calm ? 0f : velocity.Y);
        }
        set => Rigid.LinearVelocity = value;
    }

    /// <summary>Degrees a second, counter-clockwise.</summary>
    public float Spin
    {
        get => rigid == null || MathF.Abs(rigid.AngularVelocity) < Calm ? 0f : rigid.AngularVelocity / ToRadians;
        set => Rigid.AngularVelocity = value * ToRadians;
    }

    [field: Copied]
    public float Mass
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            isMisweighed = true;
            Physics.Queue(this);
        }
    } = 1f;

    /// <summary>The part of its velocity that it loses in a second, when small.</summary>
    [field: Copied]
    public float Drag { get; set => Configure(ref field, value); }

    /// <summary>Like <see cref="Drag"/>, for its spin.</summary>
    [field: Copied]
    public float SpinDrag { get; set => Configure(ref field, value); }

    /// <summary>1 falls like everything, 0 flies.</summary>
    [field: Copied]
    public float GravityFactor { get; set => Configure(ref field, value); } = 1f;

    /// <summary>Keeps its angle whatever hits it.</summary>
    [field: Copied]
    public bool LocksRotation { get; set => Configure(ref field, value); }

    /// <summary>Switched off, it stays where it is, keeps its velocity for later, and neither queries nor other bodies find its colliders.</summary>
    [field: Copied]
    public bool Simulated
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            UpdateInWorld();
        }
    } = true;

    /// <summary>Where its object is in the world.</summary>
    public Vector2 Position { get => Object.Position; set => Object.Position = value; }

    /// <summary>Pushes it as a whole: a body of mass 1 becomes faster by just that.</summary>
    public void ApplyImpulse(Vector2 impulse)
    {
        if (Kind != BodyKind.Dynamic)
            return;
        Rigid.Awake = true;
        Rigid.LinearVelocity += impulse / Mass;
    }

    /// <summary>Pushes it at a point of the world, which also turns it.</summary>
    public void ApplyImpulse(Vector2 impulse, Vector2 at)
    {
        if (LocksRotation)
        {
            ApplyImpulse(impulse);
            return;
        }

        Physics.TakeOverChanges(); // it depends on where it is
        Rigid.ApplyLinearImpulse(impulse, at);
    }

    /// <summary>Turns it; counter-clockwise if positive. Big bodies turn less.</summary>
    public void ApplyTurningImpulse(float impulse)
    {
        Physics.TakeOverChanges();
        Rigid.ApplyAngularImpulse(impulse);
    }

    /// <summary>Pushes it through the whole fixed step; call it in each one.</summary>
    public void ApplyForce(Vector2 force)
    {
        var centre = Rigid.WorldCenter;
        Microsoft.Xna.Framework.Vector2 push = force;
        Rigid.ApplyForce(ref push, ref centre);
    }

    #region In the world

    /// <summary>Enabled, active and simulated.</summary>
    internal bool IsInWorld => worldIndex >= 0;

    internal bool IsAwake => rigid is { Awake: true };

    internal override bool WatchesPlacement => true;

    /// <summary>This body as the solver knows it.</summary>
    internal Solver.Body Rigid
    {
        get
        {
            if (rigid != null)
                return rigid;
            rigid = new Solver.Body { BodyType = SolverKind, Enabled = false, Tag = this };
            Configure();
            return rigid;
        }
    }

    private Solver.BodyType SolverKind => Kind switch
    {
        BodyKind.Dynamic => Solver.BodyType.Dynamic,
        BodyKind.Kinematic => Solver.BodyType.Kinematic,
        _ => Solver.BodyType.Static,
    };

    public override void OnEnabled()
    {
        Physics.FindNesting(Object);
        UpdateInWorld();

        // Colliders may have been there first.
        var below = Lent<Collider>.Take();
        Object.GetAllBelow(below, alsoInactive: false);
        foreach (var collider in below)
        {
            if (collider.isAttached)
                collider.FindBody();
        }

        Lent<Collider>.Return(below);
    }

    public override void OnDisabled()
    {
        UpdateInWorld();
        rigid?.ResetDynamics();
        if (!IsDestroyed)
            return;
        for (int i = colliders.Count - 1; i >= 0; i--)
            colliders[i].FindBody();
    }

    public override void OnDestroyed()
    {
        if (rigid is { World: { } world })
            world.Remove(rigid);
    }

    internal void FindBodyAbove() => isNested = Object.Parent?.GetAbove<Body>() != null;

    private void UpdateInWorld()
    {
        bool shouldBe = IsRunning && Simulated;
        if (shouldBe == IsInWorld)
            return;
        if (shouldBe)
            Physics.Enter(this);
        else
            Physics.Leave(this);
        foreach (var collider in colliders)
            collider.UpdateListed();
    }

    private void Configure<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (field.Equals(value))
            return;
        field = value;
        if (rigid != null)
            Configure();
    }

    private void Configure()
    {
        rigid!.LinearDamping = Drag;
        rigid.AngularDamping = SpinDrag;
        rigid.IgnoreGravity = GravityFactor != 1f;
        if (rigid.FixedRotation == LocksRotation)
            return;
        rigid.FixedRotation = LocksRotation;
        isMisweighed = true;
        Physics.Queue(this);
    }

    internal override void PlacementChanged()
    {
        if (Physics.Carried == this)
            return;
        if (Physics.Carried != null && Kind == BodyKind.Dynamic && IsInWorld)
        {
            isDragged = true;
            return;
        }

        isPlaced = true;
        Physics.Queue(this);
    }

    /// <summary>Spreads the mass over the colliders that push; it decides how easily the body turns, and about which point.</summary>
    internal void Weigh()
    {
        isMisweighed = false;
        float area = 0f;
        foreach (var collider in colliders)
            area += collider.WeighingArea;
        foreach (var collider in colliders)
            collider.SetDensity(area > 0f ? Mass / area : 0f);
        if (Kind != BodyKind.Dynamic)
            return;
        var velocity = rigid!.LinearVelocity;
        rigid.ResetMassData();
        rigid.LinearVelocity = velocity; // what was asked for counts, even if the centre is somewhere else now
        if (area == 0f)
            rigid.Mass = Mass;
    }

    /// <summary>Takes over where code put the object.</summary>
    internal void TakePlace()
    {
        isPlaced = false;
        var (newPosition, newAngle) = (Object.Position, Object.Angle);
        if (newPosition == position && newAngle == angle)
            return;
        turn += Turn.Normalised(newAngle - angle) * ToRadians;
        (position, angle) = (newPosition, newAngle);
        Microsoft.Xna.Framework.Vector2 place = newPosition;
        rigid!.SetTransformIgnoreContacts(ref place, turn);
        rigid.Awake = true;
        if (Kind != BodyKind.Dynamic)
            Physics.WakeTouching(rigid);
    }

    /// <summary>Puts the object where the body went.</summary>
    internal void CarryObject()
    {
        bool isAwake = rigid!.Awake;
        if (!isAwake && !wasAwake && !isDragged || Kind == BodyKind.Static)
            return;
        wasAwake = isAwake;
        Vector2 newPosition = rigid.Position.ToNumerics();
        float newTurn = rigid.Rotation;
        if (newPosition == position && newTurn == turn && !isDragged)
            return;
        position = newPosition;
        bool turned = newTurn != turn || isDragged;
        if (turned)
        {
            turn = newTurn;
            angle = Turn.Normalised(newTurn / ToRadians);
        }

        isDragged = false;
        Physics.Carried = this;
        Object.Carry(newPosition, turned ? angle : null);
        Physics.Carried = null;
    }

    #endregion
}
