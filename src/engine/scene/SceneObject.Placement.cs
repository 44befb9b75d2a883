using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Cindervale.Engine;

// Where an object is. Angles are degrees, counter-clockwise; x points east, y up; z only matters to who asks for it.
public sealed partial class SceneObject
{
    private Vector3 localPosition;
    private Quaternion localRotation = Quaternion.Identity;
    private Vector3 localScale = Vector3.One;
    private float localAngle; // kept beside the rotation, so that 270 stays 270 and plain turns need no trigonometry to read
    private bool flat = true; // turned about the z axis only
    private Matrix4x4 world;
    private bool moved = true; // if set, it is set for all objects below, too
    private bool isPlacedBelow; // not set: it is set for all objects below anyway, and nobody has to look at them
    private int placementWatchers;
    internal int touchListeners, lastingTouchListeners;

    public Vector2 LocalPosition
    {
        get => new(localPosition.X, localPosition.Y);
        set => LocalPosition3 = new Vector3(value, localPosition.Z);
    }

    public Vector3 LocalPosition3
    {
        get => localPosition;
        set
        {
            if (localPosition == value)
                return;
            localPosition = value;
            MarkMoved();
        }
    }

    public Vector2 Position
    {
        get
        {
            ref readonly var matrix = ref World;
            return new(matrix.M41, matrix.M42);
        }
        set => Position3 = new Vector3(value, Position3.Z);
    }

    public Vector3 Position3
    {
        get => World.Translation;
        set => LocalPosition3 = parent == null ? value : Vector3.Transform(value, Inverse(parent.World));
    }

    /// <summary>The turn about the view axis in its parent.</summary>
    public float LocalAngle
    {
        get => localAngle;
        set
        {
            if (flat && localAngle == value)
                return;
            localAngle = value;
            flat = true;
            localRotation = Turn.About(value);
            MarkMoved();
        }
    }

    /// <summary>The turn about the view axis in the world, from -180 to 180. A mirrored parent turns the other way round.</summary>
    public float Angle
    {
        get => parent == null && flat ? Turn.Normalised(localAngle) : Turn.AngleOf(Rotation);
        set
        {
            if (parent == null)
                LocalAngle = value;
            else
                Rotation = Turn.About(value);
        }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            if (localRotation == value)
                return;
            localRotation = value;
            flat = value is { X: 0f, Y: 0f };
            localAngle = Turn.AngleOf(value);
            MarkMoved();
        }
    }

    public Quaternion Rotation
    {
        get => RotationWith(out _);
        set => LocalRotation = parent == null ? value : Mirrored(Quaternion.Inverse(parent.RotationWith(out var scale)) * value, scale);
    }

    private Quaternion RotationWith(out Vector2 scale)
    {
        scale = LocalScale;
        if (parent == null)
            return localRotation;
        var above = parent.RotationWith(out var scaleAbove);
        scale *= scaleAbove;
        return above * Mirrored(localRotation, scaleAbove);
    }

    /// <summary>A negative x mirrors everything below: children, pictures, colliders.</summary>
    public Vector2 LocalScale
    {
        get => new(localScale.X, localScale.Y);
        set
        {
            if (localScale.X == value.X && localScale.Y == value.Y)
                return;
            localScale = new Vector3(value, 1f);
            MarkMoved();
        }
    }

    public Vector2 WorldScale
    {
        get => parent == null ? LocalScale : LocalScale * parent.WorldScale;
        set
        {
            if (parent == null)
            {
                LocalScale = value;
            }
            else
            {
                var above = parent.WorldScale;
                LocalScale = new Vector2(above.X == 0f ? value.X : value.X / above.X, above.Y == 0f ? value.Y : value.Y / above.Y);
            }
        }
    }

    public void SetLocalPlacement(Vector2 position, float angle, Vector2 scale)
    {
        LocalPosition = position;
        LocalAngle = angle;
        LocalScale = scale;
    }

    public Vector2 ToWorld(Vector2 local) => Vector2.Transform(local, World);

    public Vector2 ToLocal(Vector2 worldPoint) => Vector2.Transform(worldPoint, Inverse(World));

    /// <summary>From here to the world, without z: what drawing and physics use.</summary>
    public Matrix3x2 WorldMatrix
    {
        get
        {
            ref readonly var matrix = ref World;
            return new(matrix.M11, matrix.M12, matrix.M21, matrix.M22, matrix.M41, matrix.M42);
        }
    }

    internal ref readonly Matrix4x4 World
    {
        get
        {
            if (moved)
                UpdateWorld();
            return ref world;
        }
    }

    private void UpdateWorld()
    {
        ref readonly var above = ref parent == null ? ref origin : ref parent.World;
        moved = false;
        parent?.isPlacedBelow = true;
        if (!flat)
        {
            var local = Matrix4x4.CreateScale(localScale) * Matrix4x4.CreateFromQuaternion(localRotation);
            local.Translation = localPosition;
            world = local * above;
            return;
        }

        // The usual case, hundreds of times a frame: only the six numbers of a flat placement take part, a whole row at once.
        // The quaternion already holds half the angle: cos = w² - z², sin = 2 w z.
        float cos = localRotation.W * localRotation.W - localRotation.Z * localRotation.Z;
        float sin = 2f * localRotation.W * localRotation.Z;
        ref var from = ref Unsafe.As<Matrix4x4, Rows>(ref Unsafe.AsRef(in above));
        ref var to = ref Unsafe.As<Matrix4x4, Rows>(ref world);
        to.X = (from.X * cos + from.Y * sin) * localScale.X;
        to.Y = (from.Y * cos - from.X * sin) * localScale.Y;
        to.Z = from.Z;
        to.Place = from.X * localPosition.X + from.Y * localPosition.Y + from.Z * localPosition.Z + from.Place;
    }

    private static readonly Matrix4x4 origin = Matrix4x4.Identity;

    /// <summary>The same memory as a matrix.</summary>
    private struct Rows
    {
        public Vector4 X, Y, Z, Place;
    }

    /// <summary>Everything below has to be worked out again; bodies, colliders and sprites that follow this object learn of it.</summary>
    internal void MarkMoved()
    {
        if (moved)
            return;
        moved = true;
        for (int i = 0, left = placementWatchers; left > 0; i++) // a body has two, and nine others behind them
        {
            if (components[i] is not { WatchesPlacement: true } watcher)
                continue;
            watcher.PlacementChanged();
            left--;
        }

        if (!isPlacedBelow)
            return;
        isPlacedBelow = false;
        foreach (var child in CollectionsMarshal.AsSpan(children))
        {
            if (!child.moved)
                child.MarkMoved();
        }
    }

    /// <summary>Takes over where physics brought it in the world; without an angle it keeps its turn. Depth and scale stay.</summary>
    internal void Carry(Vector2 position, float? angle)
    {
        var place = new Vector3(position, localPosition.Z);
        localPosition = parent == null ? place : Vector3.Transform(new Vector3(position, World.M43), Inverse(parent.World));
        if (angle is { } turned)
        {
            localRotation = parent == null ? Turn.About(turned) : Mirrored(Quaternion.Inverse(parent.RotationWith(out var scale)) * Turn.About(turned), scale);
            flat = localRotation is { X: 0f, Y: 0f };
            localAngle = parent == null ? turned : Turn.AngleOf(localRotation);
        }

        MarkMoved();
        UpdateWorld(); // at once, or the next move by code would go unnoticed
    }

    internal void ComponentLeft(Component component)
    {
        if (component.WatchesPlacement)
            placementWatchers--;
        if (component.type.HasTouch)
            touchListeners--;
        if (component.type.HasLastingTouch)
            lastingTouchListeners--;
        component.Detached();
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Quaternion Mirrored(Quaternion rotation, Vector2 scale)
    {
        if (scale.X < 0f)
            rotation = new Quaternion(rotation.X, -rotation.Y, -rotation.Z, rotation.W);
        if (scale.Y < 0f)
            rotation = new Quaternion(-rotation.X, rotation.Y, -rotation.Z, rotation.W);
        return rotation;
    }

    private static Matrix4x4 Inverse(in Matrix4x4 matrix) =>
        // Something scaled to nothing has no way back; its centre is the best answer.
        Matrix4x4.Invert(matrix, out var inverse) ? inverse : Matrix4x4.CreateTranslation(-matrix.Translation);
}
