/*
 * Assembles a pad from separate pictures and swaps them for glowing ones. Make places each part at
 * a named socket of the body picture and remembers its regular and glowing look with its button.
 * EnableGlow then asks the given predicate about the buttons and sets all parts anew, so whatever
 * glowed before goes out unless it is asked for again.
 */
using static Cindervale.InputDeviceButtonID;

namespace Cindervale;

/// <summary>A picture of a pad on which single controls glow: those that a player shall press, or those that he is pressing.</summary>
public sealed class CustomGamepadDiagram : CinderBehaviour
{
    /// <summary>
    /// The order matters: parts are created in it, and the body is inserted just before face-north.
    /// Triggers and bumpers must therefore stay ahead of that entry.
    /// </summary>
    private static readonly (string Name, InputDeviceButtonID Button)[] plainControls =
    [
        ("trigger-left", LeftTrigger), ("trigger-right", RightTrigger), ("bumper-left", LeftBumper), ("bumper-right", RightBumper),
        ("face-north", ABXY_North), ("face-east", ABXY_East), ("face-south", ABXY_South), ("face-west", ABXY_West), ("select", Select), ("start", Start),
    ];

    // By Direction.
    private static readonly string[] directions = ["", "north", "north_east", "east", "south_east", "south", "south_west", "west", "north_west"];
    /// <summary>
    /// Static fields are initialised from top to bottom, so the names must stay above this line.
    /// The entry for the empty name only keeps the indices aligned; for Direction.None the stick
    /// shows its own regular picture.
    /// </summary>
    private static readonly Picture[] stickGlows = [.. directions.Select(
        static name => Pictures.Get(name.Length == 0 ? "gamepad/stick_left" : "gamepad/stick_glow_" + name))];

    private readonly List<(UIImage Image, Picture Regular, Picture Glow, InputDeviceButtonID Button)> controls = [];
    private UIImage dpad = null!, dpadGlow = null!;
    /// <summary>
    /// Only the ID for up is kept for each stick; the other three directions are counted on from
    /// it.
    /// </summary>
    private readonly (UIImage Image, UIImage Dot, Picture Regular, InputDeviceButtonID Up, InputDeviceButtonID Button)[] sticks =
        new (UIImage, UIImage, Picture, InputDeviceButtonID, InputDeviceButtonID)[2];

    /// <summary>As large as it is drawn, in the middle of its parent until it is placed.</summary>
    public static CustomGamepadDiagram Make(UIRect parent)
    {
        var body = Pictures.Get("gamepad/body");
        var whole = Widgets.Group("gamepad", parent, new Vector2(0.5f), Vector2.Zero, body.Frame.Size);
        var diagram = new CustomGamepadDiagram();
        foreach (var (name, button) in plainControls)
        {
            string file = "gamepad/" + name.Replace('-', '_');
            if (name == "face-north") // what comes before it sticks out behind the body
                Widgets.Image("body", whole, body.Name);
            diagram.controls.Add((Part(name, file), Pictures.Get(file), Pictures.Get(file + "_glow"), button));
        }
        diagram.dpad = Part("dpad", "gamepad/dpad");
        diagram.dpadGlow = Part("dpad", "gamepad/dpad_glow_up");
        diagram.sticks[0] = Stick("left", LeftStickUp, LeftStickButton);
        diagram.sticks[1] = Stick("right", RightStickUp, RightStickButton);
        return whole.Object.Add(diagram);

        (UIImage, UIImage, Picture, InputDeviceButtonID, InputDeviceButtonID) Stick(string side, InputDeviceButtonID up, InputDeviceButtonID button) =>
            (Part("stick-" + side, "gamepad/stick_" + side), Part("stick-" + side, "gamepad/stick_glow_press"),
                Pictures.Get("gamepad/stick_" + side), up, button);

        UIImage Part(string socket, string file)
        {
            var part = Widgets.Image(file, whole, file);
            // A frame may begin below zero, and the pivot makes up for that: with Min (-10, -20)
            // and Size (40, 40) it is (0.25, 0.5). That puts the picture's own origin on the
            // socket. The socket in turn is measured from the body's lower left corner: at (30,
            // 10) in a body whose Min is (-100, -60), the part lands at (130, 70). A body without
            // the named socket throws here.
            var frame = part.Picture!.Frame;
            (part.Rect.AnchorMin, part.Rect.AnchorMax, part.Rect.Pivot) = (Vector2.Zero, Vector2.Zero, -frame.Min / frame.Size);
            (part.Rect.AnchoredPosition, part.Rect.SizeDelta) = (body.Socket("at-" + socket)!.Value - body.Frame.Min, frame.Size);
            return part;
        }
    }

    /// <summary>
    /// One control alone: all others return to their regular look.
    /// </summary>
    public void EnableGlowForControl(InputDeviceButtonID button) => EnableGlow(one => one == button);

    /// <summary>Sticks glow towards where they lean, also between two directions.</summary>
    public void EnableGlow(Predicate<InputDeviceButtonID> glows)
    {
        foreach (var (image, regular, glow, button) in controls)
            image.Picture = glows(button) ? glow : regular;

        // The first row that matches wins, so the pad glows in one direction at most. If none
        // matches, Find returns a default row, and its null picture is what the next lines test.
        var pad = Array.Find(padGlows, row => glows(row.Button));
        dpad.Picture = Pictures.Get(pad.Picture != null ? "gamepad/dpad_glow" : "gamepad/dpad");
        dpadGlow.Object.Active = pad.Picture != null;
        if (pad.Picture != null)
        {
            dpadGlow.Picture = Pictures.Get(pad.Picture);
            dpadGlow.Object.LocalScale = pad.Scale;
        }

        foreach (var (image, dot, regular, up, button) in sticks)
        {
            // Relies on the IDs of a stick following each other as up, down, left, right. Another
            // order in that enum would make the wrong side glow.
            var direction = DirectionOf(glows(up), glows(up + 1), glows(up + 2), glows(up + 3));
            image.Picture = direction == Direction.None ? regular : stickGlows[(int)direction];
            dot.Object.Active = glows(button);
        }
    }

    /// <summary>
    /// Two pictures serve four directions: down is up mirrored by a scale of -1 in height, and
    /// right is left mirrored in width.
    /// </summary>
    private static readonly (InputDeviceButtonID Button, string? Picture, Vector2 Scale)[] padGlows =
    [
        (DPadUp, "gamepad/dpad_glow_up", Vector2.One), (DPadDown, "gamepad/dpad_glow_up", new(1f, -1f)),
        (DPadLeft, "gamepad/dpad_glow_left", Vector2.One), (DPadRight, "gamepad/dpad_glow_left", new(-1f, 1f)),
    ];

    /// <summary>
    /// Diagonals are tested before the straight directions they contain, otherwise up with right
    /// would end as North instead of NorthEast. Of two opposites, up beats down and left beats
    /// right.
    /// </summary>
    private static Direction DirectionOf(bool up, bool down, bool left, bool right) => (up, down, left, right) switch
    {
        (true, _, true, _) => Direction.NorthWest,
        (true, _, _, true) => Direction.NorthEast,
        (true, _, _, _) => Direction.North,
        (_, true, true, _) => Direction.SouthWest,
        (_, true, _, true) => Direction.SouthEast,
        (_, true, _, _) => Direction.South,
        (_, _, true, _) => Direction.West,
        (_, _, _, true) => Direction.East,
        _ => Direction.None,
    };
}
