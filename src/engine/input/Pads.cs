/*
 * Turns the raw values of each connected pad into buttons that are held, went down or went up in
 * this frame. Pads.Update runs once a frame: it drops the pads that are gone, adds new ones, and
 * then lets each Pad compare its values with those of the frame before. Vibration goes the other
 * way: wishes add up during the frame, and SendVibrations passes them on at its end.
 */
using System.Runtime.InteropServices;

namespace Cindervale.Engine;

/// <summary>
/// The numbers serve as bits in the uint masks of Pad and as places in PadReport.Values, and the
/// table in StandInPads follows the same order. ControlCount (24) is taken from the last name, so a
/// new one must not come after it, and 32 is the most that the masks can hold.
/// </summary>
public enum PadControl : byte
{
    South, East, West, North, Select, Start, LeftBumper, LeftTrigger, RightBumper, RightTrigger,
    PadUp, PadDown, PadLeft, PadRight,
    LeftStickUp, LeftStickDown, LeftStickLeft, LeftStickRight,
    RightStickUp, RightStickDown, RightStickLeft, RightStickRight,
    LeftStickButton, RightStickButton,
}

/// <summary>A pad whose controls are known by their places.</summary>
public sealed class Pad
{
    public const int ControlCount = (int)PadControl.RightStickButton + 1;
    private const float HeldFrom = 0.5f;

    private readonly PadReport report;
    private uint held, before;
    private float wished;
    private float sent;

    internal Pad(PadReport report) => this.report = report;

    internal int Id => report.Id;
    internal bool IsIn(InputReport all) => all.Pads.Contains(report);

    public string Name => report.Name;
    public bool IsAttached { get; internal set; } = true;

    public bool CanVibrate => report.CanVibrate;

    public bool Has(PadControl control) => (report.Controls & 1u << (int)control) != 0;
    public bool IsHeld(PadControl control) => (held & 1u << (int)control) != 0;
    /// <summary>
    /// Down now but not a frame ago: with before = 01 and held = 11, only bit 1 (East) is left.
    /// </summary>
    public bool WentDown(PadControl control) => (held & ~before & 1u << (int)control) != 0;
    public bool AnyWentDown => (held & ~before) != 0;
    public bool WentUp(PadControl control) => (before & ~held & 1u << (int)control) != 0;

    /// <summary>How far it is pressed or tilted, from 0 to 1.</summary>
    public float Value(PadControl control) => IsAttached ? report.Values[(int)control] : 0f;

    /// <summary>Adds to how strongly it shakes in this frame; 1 is the most. Whoever stops asking lets it rest.</summary>
    public void Vibrate(float strength) => wished = Math.Clamp(wished + strength, 0f, 1f);

    /// <summary>Whether something went down.</summary>
    internal bool Update()
    {
        before = held;
        held = 0;
        // A detached pad skips the loop, so held stays 0 and whatever was down goes up.
        for (int i = 0; i < ControlCount && IsAttached; i++)
        {
            if (report.Values[i] >= HeldFrom)
                held |= 1u << i;
        }

        return AnyWentDown;
    }

    internal void SendVibration()
    {
        // Only changes are sent. Two wishes of 0.25 send 0.5; if nobody asks in the next frame,
        // wished is 0 and differs from sent, so a 0 follows and stops it.
        if (wished != sent && IsAttached)
            Host.Devices.Vibrate(Id, wished);
        (sent, wished) = (wished, 0f);
    }
}

public static class Pads
{
    private static readonly List<Pad> all = [];

    /// <summary>
    /// A view into the list itself, so don't keep it across an Update, which may add or remove
    /// pads.
    /// </summary>
    public static ReadOnlySpan<Pad> All => CollectionsMarshal.AsSpan(all);

    /// <summary>The one on which something was pressed last.</summary>
    public static Pad? LastUsed { get; private set; }

    /// <summary>Also told for pads that are there when the program starts.</summary>
    public static event Action<Pad>? Attached;
    public static event Action<Pad>? Detached;

    internal static void Update(InputReport report)
    {
        // Backwards, so that RemoveAt doesn't make the loop skip a pad.
        for (int i = all.Count - 1; i >= 0; i--)
        {
            var pad = all[i];
            if (pad.IsIn(report))
                continue;
            all.RemoveAt(i);
            // Must come before Update, which lets go of the buttons only when the pad is no longer
            // attached. Listeners then find it released and out of the list.
            pad.IsAttached = false;
            pad.Update();
            if (LastUsed == pad)
                LastUsed = null;
            Tell(Detached, pad);
        }

        foreach (var present in report.Pads)
        {
            if (IsKnown(present))
                continue;
            var pad = new Pad(present);
            all.Add(pad);
            Tell(Attached, pad);
        }

        // New pads take part at once: a button that is already down on one counts as going down in
        // this frame. If several pads are pressed, the last in the list wins.
        foreach (var pad in all)
        {
            if (pad.Update())
                LastUsed = pad;
        }
    }

    /// <summary>A listener's fault must not end the game of whoever plugs in a pad.</summary>
    private static void Tell(Action<Pad>? listeners, Pad pad)
    {
        try
        {
            listeners?.Invoke(pad);
        }
        catch (Exception exception) when (!Scene.LetExceptionsThrough)
        {
            Log.Exception(exception, pad.Name);
        }
    }

    private static bool IsKnown(PadReport present)
    {
        foreach (var pad in all)
        {
            if (pad.Id == present.Id)
                return true;
        }

        return false;
    }

    internal static void SendVibrations()
    {
        foreach (var pad in all)
            pad.SendVibration();
    }

    internal static void StopVibrations()
    {
        // Goes straight to the devices instead of waiting for the end of the frame, and leaves
        // wished and sent as they are.
        foreach (var pad in all)
            Host.Devices.Vibrate(pad.Id, 0f);
    }

    internal static void Reset()
    {
        // The listeners go too, and Detached is not told. A pad that is still reported afterwards
        // becomes a new Pad and is told to whoever listens by then.
        all.Clear();
        LastUsed = null;
        Attached = Detached = null;
    }
}
