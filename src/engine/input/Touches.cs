using System.Runtime.InteropServices;

namespace Cindervale.Engine;

public enum TouchPhase : byte { Began, Moved, Stationary, Ended }

/// <param name="Finger">Stays the same until the finger is lifted. 0 is the mouse.</param>
/// <param name="Position">In pixels from the lower left corner.</param>
public readonly record struct Touch(int Finger, TouchPhase Phase, Vector2 Position, bool IsMouse);

/// <summary>What the left mouse button does besides being a key.</summary>
public enum MouseTouch : byte
{
    Off,
    /// <summary>It makes touch 0, marked as mouse: for buttons and menus, which anybody may click.</summary>
    Marked,
    /// <summary>It is a finger like any other, to try out a touchscreen without having one.</summary>
    AsFinger,
}

/// <summary>The fingers on the screen, the mouse among them.</summary>
public static class Touches
{
    private static readonly List<Touch> current = [];
    private static List<(int Finger, Vector2 Position, bool IsDown)> later = [], fromBefore = []; // what a finger did after it had come in that frame

    /// <summary>Switched by whoever knows what the mouse button means at the moment. A touch that is under way ends with its button.</summary>
    public static MouseTouch Mouse { get; set; } = MouseTouch.Marked;

    public static int Count => current.Count;
    public static ReadOnlySpan<Touch> All => CollectionsMarshal.AsSpan(current);

    public static bool TryGet(int finger, out Touch touch)
    {
        foreach (var one in current)
        {
            if (one.Finger == finger)
            {
                touch = one;
                return true;
            }
        }

        touch = default;
        return false;
    }

    internal static void Update(InputReport report)
    {
        int kept = 0;
        for (int i = 0; i < current.Count; i++)
        {
            if (current[i].Phase != TouchPhase.Ended)
                current[kept++] = current[i] with { Phase = TouchPhase.Stationary };
        }

        current.RemoveRange(kept, current.Count - kept);
        (later, fromBefore) = (fromBefore, later);
        foreach (var (finger, position, isDown) in fromBefore)
            Hear(finger, position, isDown);
        fromBefore.Clear();
        foreach (var (finger, position, isDown) in report.Touches)
            Hear(finger, position, isDown);
        Move(0, Pointer.Position, Keys.IsHeld(KeyCode.MouseLeft), Mouse != MouseTouch.Off && Keys.WentDown(KeyCode.MouseLeft), Mouse == MouseTouch.Marked);
    }

    /// <summary>A tap shorter than a frame is seen to begin and to end, and so is one more of the same frame.</summary>
    private static void Hear(int finger, Vector2 position, bool isDown)
    {
        bool waits = TryGet(finger + 1, out var touch) && touch.Phase == (isDown ? TouchPhase.Ended : TouchPhase.Began);
        foreach (var other in later)
        {
            if (other.Finger == finger && other.IsDown && isDown)
                return;
            waits |= other.Finger == finger;
        }

        if (waits)
            later.Add((finger, position, isDown));
        else
            Move(finger + 1, position, isDown, begins: true, isMouse: false);
    }

    private static void Move(int finger, Vector2 position, bool isDown, bool begins, bool isMouse)
    {
        int at = current.Count - 1;
        while (at >= 0 && current[at].Finger != finger)
            at--;
        if (at >= 0)
        {
            var before = current[at];
            var phase = !isDown ? TouchPhase.Ended
                : before.Phase == TouchPhase.Began || before.Position == position ? before.Phase : TouchPhase.Moved;
            current[at] = before with { Phase = phase, Position = position };
        }
        else if (isDown && begins)
        {
            current.Add(new Touch(finger, TouchPhase.Began, position, isMouse));
        }
    }

    internal static void Reset()
    {
        current.Clear();
        later.Clear();
        Mouse = MouseTouch.Marked;
    }
}
