/*
 * Makes virtual joysticks in SDL and moves them as lines typed into the terminal say. Begin starts
 * a background thread that waits until the joystick part of the library is running and then
 * carries out one line after another, so a wait or a tap holds up the lines behind it. Plug keeps
 * the library's handle under the name that the developer gave; Move looks a control up with Find
 * and sets it with Set, and Pull takes the device away. When the library wants a pad to shake, it
 * calls back into Shake, which prints the strength.
 */
using System.Globalization;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Cindervale.Engine;

/// <summary>
/// Pads for developers who have none at hand: the system takes them for real ones. They obey the terminal, one line each: "1 plug DualSense", "1 South", "1
/// +LeftStickRight", "wait 0.5", "1 -LeftStickRight", "1 pull". "2 joystick Old thing" is one that nobody knows; it has buttons ("2 b3") and axes ("2 +a1", "2
/// +a1-").
/// </summary>
public static unsafe partial class StandInPads
{
    private const string Library = "SDL2";
    private const uint Joysticks = 0x200; // a part of the library
    private const float Tap = 0.1f; // seconds
    private const short Least = short.MinValue, Most = short.MaxValue;

    /// <summary>The library's number of each <see cref="PadControl"/>: of a button, or of an axis and its side.</summary>
    private static readonly (int Number, int Side)[] places =
    [
        (0, 0), (1, 0), (2, 0), (3, 0), (4, 0), (6, 0), (9, 0), (4, 1), (10, 0), (5, 1),
        (11, 0), (12, 0), (13, 0), (14, 0),
        (1, -1), (1, 1), (0, -1), (0, 1),
        (3, -1), (3, 1), (2, -1), (2, 1),
        (7, 0), (8, 0),
    ];

    /// <summary>
    /// Handles by the first word of the line. There is no lock, so only one Listen may run: call
    /// Begin once.
    /// </summary>
    private static readonly Dictionary<string, nint> pads = [];

    /// <summary>Listens until the terminal is closed.</summary>
    public static void Begin() => new Thread(Listen) { IsBackground = true, Name = "Stand-in pads" }.Start();

    /// <summary>
    /// Ends when ReadLine gives null. As a background thread it doesn't keep the program alive
    /// while it waits for a line.
    /// </summary>
    private static void Listen()
    {
        RuntimeHelpers.RunClassConstructor(typeof(Sdl).TypeHandle); // it knows where the library lies
        while (WasBegun(Joysticks) == 0)
            Sleep(Tap);
        while (Console.In.ReadLine() is { } line)
        {
            // Three parts at most, so that a name keeps its blanks: "2 joystick Old thing" gives
            // "2", "joystick" and "Old thing". Lines of fewer than two words are passed over.
            if (line.Split(' ', 3, StringSplitOptions.RemoveEmptyEntries) is not [var who, var what, .. var rest])
                continue;
            if (who == "wait")
                Sleep(float.TryParse(what, CultureInfo.InvariantCulture, out float seconds) ? seconds : 0f);
            else if (what is "plug" or "joystick")
                Plug(who, rest is [var name] ? name : "Pad " + who, isKnown: what == "plug");
            else if (!pads.TryGetValue(who, out nint pad))
                Console.WriteLine($"There is no pad {who} yet: {who} plug");
            else if (what == "pull")
                Pull(who, pad);
            else if (!Move(pad, what))
                Console.WriteLine($"'{what}' is none of {string.Join(", ", Enum.GetNames<PadControl>())}, b0 to b14, a0 to a5.");
        }
    }

    private static void Sleep(float seconds) => Thread.Sleep((int)(seconds * 1000f));

    private static void Plug(string who, string name, bool isKnown)
    {
        var about = new Description
        {
            Version = 1,
            Kind = isKnown ? (ushort)1 : (ushort)0,
            Axes = 6,
            Buttons = 15,
            Name = Marshal.StringToCoTaskMemUTF8(name), // the library keeps no copy
            With = int.TryParse(who, out int number) ? number : 0,
            Shake = &Shake,
        };
        // Attach gives an index, which Open turns into the handle that the other calls need.
        nint pad = Open(Attach(about));
        pads[who] = pad;
        // Triggers rest at the lowest value, where Set also puts them when let go. At 0, the
        // middle of the axis, they would seem half pulled.
        for (int trigger = 4; isKnown && trigger < 6; trigger++)
            _ = SetAxis(pad, trigger, Least);
    }

    private static void Pull(string who, nint pad)
    {
        pads.Remove(who);
        int id = IdOf(pad);
        // Detach wants an index, and indices shift as devices come and go, so the present one is
        // searched by the id, which stays.
        for (int i = 0; i < Count(); i++)
        {
            if (IdAt(i) != id)
                continue;
            _ = Detach(i);
            return;
        }
    }

    /// <param name="what">"South" is tapped, "+South" held, "-South" let go.</param>
    private static bool Move(nint pad, string what)
    {
        // Only signs in front are cut off; the minus behind "a1-" names the side of the axis.
        // Without a sign in front, what equals control and both steps run with a pause between
        // them, long enough for a frame to see the tap.
        string control = what.TrimStart('+', '-');
        if (Find(control) is not { } place)
            return false;
        if (what[0] != '-')
            Set(pad, place, isDown: true);
        if (what == control)
            Sleep(Tap);
        if (what[0] != '+')
            Set(pad, place, isDown: false);
        return true;
    }

    private static (int Number, int Side)? Find(string control)
    {
        // "b3" becomes (3, 0), "a1" (1, 1) and "a1-" (1, -1). Other words are looked up by name:
        // LeftTrigger is 7, and places[7] is axis 4 with side 1.
        if (int.TryParse(control.AsSpan(1).TrimEnd('-'), out int number) && control[0] is 'a' or 'b')
            return (number, control[0] == 'b' ? 0 : control[^1] == '-' ? -1 : 1);
        return Enum.TryParse<PadControl>(control, out var known) ? places[(int)known] : null;
    }

    private static void Set(nint pad, (int Number, int Side) place, bool isDown)
    {
        // Axes from 4 on are triggers and go back to Least, sticks to 0. So "-LeftTrigger" sets
        // axis 4 to -32768, and "-LeftStickUp" sets axis 1 to 0.
        bool isTrigger = place is { Number: >= 4, Side: not 0 };
        _ = place.Side == 0 ? SetButton(pad, place.Number, isDown ? (byte)1 : (byte)0)
            : SetAxis(pad, place.Number, !isDown ? isTrigger ? Least : (short)0 : place.Side > 0 ? Most : Least);
    }

    /// <summary>
    /// Called by the library only; C# code can't call it, just take its address as Plug does. The
    /// first argument is what Plug put into With: the pad's number, or 0 if its name is none. Of
    /// the two strengths only high is printed, 65535 as 1.00.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Shake(nint who, ushort low, ushort high)
    {
        Console.WriteLine(FormattableString.Invariant($"Pad {who} shakes at {high / (float)ushort.MaxValue:0.00}"));
        return 0;
    }

    /// <summary>
    /// The library reads this memory as its own struct, so order and size of the fields must stay,
    /// unused ones included. Eight ushorts and two uints fill 24 bytes, which puts the pointers
    /// behind them on a multiple of 8. What Plug doesn't set is 0.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    private struct Description
    {
        public ushort Version, Kind, Axes, Buttons, Hats, Vendor, Product, Padding;
        public uint WhichButtons, WhichAxes;
        public nint Name, With, Update, SetPlayer;
        public delegate* unmanaged[Cdecl]<nint, ushort, ushort, int> Shake;
        public nint ShakeTriggers, SetLight, SendEffect;
    }

    [LibraryImport(Library, EntryPoint = "SDL_WasInit")]
    private static partial uint WasBegun(uint part);

    [LibraryImport(Library, EntryPoint = "SDL_JoystickAttachVirtualEx")]
    private static partial int Attach(in Description about);

    [LibraryImport(Library, EntryPoint = "SDL_JoystickDetachVirtual")]
    private static partial int Detach(int index);

    [LibraryImport(Library, EntryPoint = "SDL_JoystickOpen")]
    private static partial nint Open(int index);

    [LibraryImport(Library, EntryPoint = "SDL_NumJoysticks")]
    private static partial int Count();

    [LibraryImport(Library, EntryPoint = "SDL_JoystickGetDeviceInstanceID")]
    private static partial int IdAt(int index);

    [LibraryImport(Library, EntryPoint = "SDL_JoystickInstanceID")]
    private static partial int IdOf(nint pad);

    [LibraryImport(Library, EntryPoint = "SDL_JoystickSetVirtualButton")]
    private static partial int SetButton(nint pad, int button, byte isDown);

    [LibraryImport(Library, EntryPoint = "SDL_JoystickSetVirtualAxis")]
    private static partial int SetAxis(nint pad, int axis, short value);
}
