/*
 * Shows the state of pads and joysticks as two columns of text. OnCreated builds the window once,
 * and OpenDebugger and CloseDebugger put its game state on the stack and take it off. Frame
 * answers the copy and close controls first, then refills the shared list of rows through the Add
 * methods and lets Write turn it into text. The report for the log stands apart: it is static,
 * needs no window and gathers its facts itself.
 */
using System.Globalization;

namespace Cindervale;

/// <summary>
/// Shows live what the game and the system see of pads and joysticks, for players whose pad does strange things. Opened from the advanced options.
/// </summary>
public sealed class ControllerDebugger : CinderBehaviour
{
    private const float Noticeable = 0.5f; // of an axis
    private const float ScaleStep = 0.02f, SmallestScale = 0.5f;

    /// <summary>
    /// One entry is one row. Write ends both halves with a line break, so the columns stay level
    /// only while no text brings a line break of its own.
    /// </summary>
    private readonly List<(string Left, string Right)> lines = [];
    private readonly StringBuilder sb_left = new(), sb_right = new();
    private UIRect room = null!, columns = null!;
    private UIText text_title = null!, text_left = null!, text_right = null!;
    private Button button_close = null!, button_copyText = null!;

    public override void OnCreated()
    {
        var canvas = Widgets.Canvas("canvas", Object, SortingLayers.Prompt, order: 3);
        Widgets.Shade("shade", canvas.Rect, Widgets.Night.WithAlpha(0.6f));
        var panel = Widgets.Image("panel", canvas.Rect, "ui/panel").Rect.Stretch(new UIEdges(60f, 60f, 40f, 40f));
        text_title = Widgets.Heading("title", panel, 24, UIAlign.UpperCentre, Widgets.Ember);
        text_title.Rect.Stretch(new UIEdges(40f, 40f, 24f, 0f));
        room = UIRect.Make("room", panel).Stretch(new UIEdges(44f, 44f, 70f, 100f));
        columns = UIRect.Make("columns", room).Stretch();
        // The upper left corner stays put when Write shrinks the columns; with a pivot in the
        // middle the text would drift away from the title.
        columns.Pivot = new Vector2(0f, 1f);
        // The left column ends at 56% of the width and the right one starts at 58%, which leaves a
        // gap of 2%.
        text_left = Column("what", 0f, 0.56f);
        text_right = Column("how", 0.58f, 1f);
        button_close = Button.Make("close", panel, 220f, fontSize: 18, isQuiet: true);
        button_close.panelRect.Place(new Vector2(0.5f, 0f), new Vector2(-120f, 26f), new Vector2(220f, Button.Height));
        button_copyText = Button.Make("copy", panel, 220f, fontSize: 18);
        // The buttons lie 240 apart (-120 and 120) and are 220 wide, so 20 remain between them.
        button_copyText.panelRect.Place(new Vector2(0.5f, 0f), new Vector2(120f, 26f), new Vector2(220f, Button.Height));

        UIText Column(string name, float from, float to)
        {
            // Wrapping is off because a wrapped row would push down the rest of its own column
            // only, and values would stand beside the wrong labels.
            var column = Widgets.Label(name, columns, 16, UIAlign.UpperLeft);
            (column.Rect.AnchorMin, column.Rect.AnchorMax, column.Wraps) = (new Vector2(from, 0f), new Vector2(to, 1f), false);
            return column;
        }
    }

    public void OpenDebugger()
    {
        Object.Active = true;
        var player = game.SystemPlayer!;
        button_close.UpdateButton(player, player.menusGoBack, GetString("COMMON_Close"), null, touchscreen_showGlyphs: true);
        button_copyText.UpdateButton(player, player.copyText, GetString("Menus_CopyText"), null, touchscreen_showGlyphs: true);
        db.gameState_usingControllerDebugger.AddToStack();
        text_title.Text = GetString("Controller_ControllerDebugger");
        // Fills the page at once; otherwise the text of the last visit could still be seen until
        // the next frame.
        Frame();
    }

    public void CloseDebugger()
    {
        // Closing what is not on the stack only hides the object, without a sound and without
        // blocking input.
        if (db.gameState_usingControllerDebugger.IsOnStack)
        {
            db.gameState_usingControllerDebugger.RemoveFromStack();
            AlertBox.cancelSoundProfile.PlaySoundEffect();
            // The press that closed the window must not also act in the menu beneath it.
            InputPreventer.PreventInput();
        }
        Object.Active = false;
    }

    public override void Frame()
    {
        var player = game.SystemPlayer!;
        if (player.copyText.isUp || button_copyText.IsClicked())
        {
            // Copied before the rows are cleared below, so the player gets what was on the page
            // when he pressed.
            Clipboard.Text = GetTextToCopy();
            AlertBox.confirmSoundProfile.PlaySoundEffect();
        }
        if (player.menusGoBack.isUp || button_close.IsClicked())
        {
            CloseDebugger();
            return;
        }

        lines.Clear();
        if (device.gamepads.UsesCustomGamepads)
            AddCustomGamepads();
        else
            AddKnownPads();
        AddJoysticks();
        AddPressedControls();
        Write();
    }

    #region What is seen

    /// <summary>
    /// Without arguments it makes an empty row. A right text needs a left one: GetTextToCopy writes
    /// a row with an empty left half as a blank line.
    /// </summary>
    private void Add(string left = "", string right = "") => lines.Add((left, right));

    private void AddCustomGamepads()
    {
        Add("CustomGamepads » Instantiated device count:".WrapAsBlue(), $"{game.TotalCustomGamepadsInstantiated}".WrapAsBlue());
        foreach (var device in game.inputDevices)
        {
            // Devices without a profile are passed over, so fewer blocks may follow than the count
            // in the heading says.
            if (device.customGamepadInfo?.Profile is not { } profile)
                continue;
            Add("Engine Hardware ID:", UIText.Plain(profile.engineGamepadID));
            Add("DisplayName:", UIText.Plain(profile.DisplayName));
            Add("Style:", UIText.Plain(profile.Style));
            Add("Total Controls Assigned:", $"{profile.TotalControlsAssigned}");
            Add("Any control is held:", $"{GamepadAPI.AnyControlIsHeld(device)}");
        }
    }

    private void AddKnownPads()
    {
        Add("GamepadKit » Device count:".WrapAsBlue(), $"{game.TotalGamepadsInstantiated}".WrapAsBlue());
        int number = 0;
        foreach (var device in game.inputDevices)
        {
            if (device.pad is not { } pad)
                continue;
            Add();
            Add($"GAMEPADKIT DEVICE #{++number}");
            Add("• Name:".WrapAsGrey(), UIText.Plain(pad.Name));
            Add("• Any button is pressed:".WrapAsGrey(), $"{GamepadAPI.AnyControlIsHeld(device)}");
        }
    }

    /// <summary>As the system numbers them, whatever the game makes of them.</summary>
    private void AddJoysticks()
    {
        Add();
        Add("Engine » Device count:".WrapAsBlue(), $"{Joysticks.Count}".WrapAsBlue());
        Add();
        // Counts only slots with a name, whereas the rows below name the slot itself. With
        // joysticks in slots 0 and 2, the second is "Hardware ID #2" but its axes and buttons read
        // "Joystick3".
        int number = 0;
        for (int slot = 0; slot < Joysticks.SlotCount; slot++)
        {
            if (Joysticks.Name(slot) is not { Length: > 0 } name)
                continue;
            Add($"Hardware ID #{++number}:", UIText.Plain(name).WrapAsGreen());
            for (int axis = 0; axis < Joysticks.AxisCount; axis++)
            {
                // Either direction counts: -0.7 is listed, 0.3 is not. An axis that rests at -1 is
                // therefore listed all the time. The invariant culture keeps the decimal point the
                // same in every language.
                if (Joysticks.Axis(slot, axis) is var value && MathF.Abs(value) >= Noticeable)
                    Add($"Joystick{slot + 1}: Analog{axis} raw value:", value.ToString(CultureInfo.InvariantCulture));
            }

            for (int button = 0; button < Joysticks.ButtonCount; button++)
            {
                if (Joysticks.Button(slot, button))
                    Add($"Joystick{slot + 1}: Button{button} is held.");
            }
        }
    }

    private void AddPressedControls()
    {
        Add();
        bool any = false;
        foreach (var pad in Pads.All)
        {
            // The cast needs the values of PadControl to run from 0 without gaps.
            for (int control = 0; control < Pad.ControlCount; control++)
            {
                if (!pad.IsHeld((PadControl)control))
                    continue;
                Add($"{(PadControl)control} is pressed.");
                any = true;
            }
        }
        if (!any)
            Add("No buttons are pressed.");
    }

    #endregion

    private void Write()
    {
        sb_left.Clear();
        sb_right.Clear();
        foreach (var (left, right) in lines)
        {
            sb_left.Append(left).Append('\n');
            sb_right.Append(right).Append('\n');
        }

        text_left.Text = sb_left.ToString();
        text_right.Text = sb_right.ToString();
        // Both shrink together, so that what belongs together stays on one line.
        float scale = 1f;
        // The height is measured once, at full size, and only on the left, since both columns have
        // equally many lines. With a text 500 high in a room of 400 the scale falls from 1 in
        // steps of 0.02 to about 0.8. It stops near 0.5, so a text more than twice as high as the
        // room still runs out of it. Starting from 1 each time lets the text grow again when rows
        // vanish.
        for (float height = text_left.HeightAt(float.PositiveInfinity); height * scale > room.Height && scale > SmallestScale;)
            scale -= ScaleStep;
        columns.Object.LocalScale = new Vector2(scale);
    }

    /// <summary>As a table of two columns, for a report.</summary>
    private string GetTextToCopy() =>
        string.Join('\n', lines.Select(static line => line.Left.Length == 0 ? "" : new UIText { Text = $"{line.Left}\t{line.Right}" }.Words)).Trim();

    /// <summary>The same facts for the log, whenever a pad comes or goes.</summary>
    public static string GetControllerInfoForDebugLog()
    {
        var text = New.StringBuilder("CONTROLLER INFO:\n\n");
        if (device.gamepads.UsesCustomGamepads)
        {
            text.Append("Option_CustomGamepads is Enabled\nCustomGamepad instantiated device count: ")
                .Append(game.TotalCustomGamepadsInstantiated).Append('\n');
        }
        else
        {
            text.Append("GamepadKit device count: ").Append(game.inputDevices.Count(static one => one.IsGamepadKitDevice)).Append('\n');
        }

        int number = 0;
        // Both kinds of pad share one numbering, a taught profile goes before a known pad, and
        // devices with neither are left out.
        foreach (var one in game.inputDevices)
        {
            if (one.customGamepadInfo?.Profile is { } profile)
                text.Append($"{++number}. {profile.DisplayName}: {profile.engineGamepadID}, {profile.Style}, {profile.TotalControlsAssigned} controls\n");
            else if (one.pad is { } pad)
                text.Append($"{++number}. {pad.Name}\n");
        }

        text.Append('\n');
        // Here the number is the slot counted from 1, so empty slots leave gaps, unlike the
        // "Hardware ID #" on the page.
        for (int slot = 0; slot < Joysticks.SlotCount; slot++)
        {
            if (Joysticks.Name(slot) is { Length: > 0 } name)
                text.Append($"{slot + 1}. Hardware ID: <{name}>\n");
        }
        return text.ToString().Trim();
    }
}
