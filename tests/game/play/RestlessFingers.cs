/*
 * Makes random input for the engine, one draw of the dice in each call to Press. The dice start
 * from a given number, so equal numbers and equal calls lead to the same input. Keys that are held
 * stay down over many frames until LetGo releases them, which a draw can cause and a caller should
 * do when the pressing ends. Most deeds are noted, so that a failed test can tell what came last.
 */
namespace Cindervale.Tests;

/// <summary>Somebody who presses whatever there is, wherever he is. The same number presses the same.</summary>
internal sealed class RestlessFingers
{
    /// <summary>
    /// Any picks by index, so a key listed twice comes twice as often: E and the four arrows do.
    /// </summary>
    private static readonly KeyCode[] keys =
    [
        KeyCode.Escape, KeyCode.Return, KeyCode.Backspace, KeyCode.Delete, KeyCode.Tab, KeyCode.Space, KeyCode.LeftShift, KeyCode.PageUp, KeyCode.PageDown,
        KeyCode.Home, KeyCode.End, KeyCode.F1, KeyCode.Digit1, KeyCode.Digit2, KeyCode.A, KeyCode.C, KeyCode.D, KeyCode.E, KeyCode.F, KeyCode.I, KeyCode.M,
        KeyCode.Q, KeyCode.R, KeyCode.S, KeyCode.W, KeyCode.X, KeyCode.Y, KeyCode.Z, KeyCode.MouseRight,
        KeyCode.Up, KeyCode.Down, KeyCode.Left, KeyCode.Right, KeyCode.E, KeyCode.Up, KeyCode.Down, KeyCode.Left, KeyCode.Right, // the usual ones more often
    ];

    private static readonly PadControl[] buttons = Enum.GetValues<PadControl>();

    private readonly Headless engine;
    private readonly List<FakePad> pads;
    private readonly SeedFactory dice = new();
    /// <summary>
    /// A set, as the same key may be drawn again while it is down; it is released once all the
    /// same.
    /// </summary>
    private readonly HashSet<KeyCode> held = [];
    private readonly Queue<string> deeds = new();

    public RestlessFingers(Headless engine, int chance, params List<FakePad> pads)
    {
        (this.engine, this.pads) = (engine, pads);
        dice.InitSeedFactory(chance);
    }

    /// <summary>What he pressed last.</summary>
    public string Story => string.Join(", ", deeds);

    /// <summary>In this frame, or nothing.</summary>
    public void Press()
    {
        // Of 100 numbers, 12 tap a key, 3 hold one, 3 let go, 4 click, 1 types, 1 turns the wheel
        // and 4 press a pad. Numbers from 28 up do nothing, and neither do 24 to 27 when there is
        // no pad.
        switch (dice.GetRandomInt(0, 100))
        {
            case < 12:
                engine.Devices.Press(Any(keys));
                break;
            case < 15:
                var key = Any(keys);
                held.Add(key);
                engine.Devices.Hold(key);
                Note($"holds {key}");
                break;
            case < 18:
                LetGo();
                break;
            case < 22:
                var place = new Vector2(dice.GetRandomInt(0, engine.Window.Width), dice.GetRandomInt(0, engine.Window.Height));
                engine.Devices.Click(place);
                Note($"clicks at {place}");
                break;
            case 22:
                engine.Devices.Type("ä7");
                break;
            case 23:
                // The upper bound is left out, as with the array index in Any, so this gives -1, 0
                // or 1.
                engine.Devices.Wheel = dice.GetRandomInt(-1, 2);
                break;
            case < 28 when pads.Count > 0:
                pads[dice.GetRandomInt(0, pads.Count)].Press(Any(buttons));
                break;
        }
    }

    public void LetGo()
    {
        foreach (var key in held)
            engine.Devices.Release(key);
        held.Clear();
    }

    private T Any<T>(T[] some) where T : notnull
    {
        var one = some[dice.GetRandomInt(0, some.Length)];
        Note(one.ToString()!);
        return one;
    }

    private void Note(string deed)
    {
        deeds.Enqueue(deed);
        // Keeps the latest 30 deeds. A held key takes two of them, one from Any and one for the
        // hold.
        if (deeds.Count > 30)
            deeds.Dequeue();
    }
}
