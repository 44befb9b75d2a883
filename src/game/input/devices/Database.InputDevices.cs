/*
 * Builds the templates of input devices and the signs of their buttons.
 * Rebuild_InputDeviceTemplates takes new devices from MakeInputDevices, links their buttons and
 * files them by ID, and also in a second list if they have words to be recognised by. A sign is
 * found in two steps: a device's glyphs give a glyph ID for each button, and GlyphOf turns that ID
 * into a picture. Both arrays are read by position, so their order must follow the enums.
 * Rebuild_Gamepads makes two game states once and keeps them.
 */
using static Cindervale.InputDeviceGlyphID;
using Kind = Cindervale.InputDeviceID;

namespace Cindervale;

// What can be played with, how to recognise it, and what is printed on its buttons.
public partial class Database
{
    /// <summary>Signs of known pads in the order of <see cref="InputDeviceButtonID"/>: faces, middle, shoulders.</summary>
    private static readonly InputDeviceGlyphID[] letters =
    [
        A_Green, B_Red, X_Blue, Y_Yellow, BackTriangle, StartTriangle, LeftBumper_XboxOne, LeftTrigger_XboxOne, RightBumper_XboxOne, RightTrigger_XboxOne,
    ];
    private static readonly InputDeviceGlyphID[] lettersWithView =
    [
        A_Green, B_Red, X_Blue, Y_Yellow, XboxOne_View, StartTriangle, LeftBumper_XboxOne, LeftTrigger_XboxOne, RightBumper_XboxOne, RightTrigger_XboxOne,
    ];
    private static readonly InputDeviceGlyphID[] symbols = [Cross_Blue, Circle_Red, Square_Pink, Triangle_Green, SelectTriangle, StartTriangle, L1, L2, R1, R2];
    private static readonly InputDeviceGlyphID[] symbolsWithShare =
    [
        Cross_Blue, Circle_Red, Square_Pink, Triangle_Green, PlayStation4_Share, PlayStation4_Options, L1, L2, R1, R2,
    ];
    private static readonly InputDeviceGlyphID[] symbolsWithCreate =
    [
        Cross_Blue, Circle_Red, Square_Pink, Triangle_Green, PlayStation5_Create, PlayStation5_Options, L1, L2, R1, R2,
    ];
    /// <summary>
    /// Signs go by place, not by letter: B stands first here, where the other pads have A or a
    /// cross.
    /// </summary>
    private static readonly InputDeviceGlyphID[] changedLetters = [NintendoSwitch_B, NintendoSwitch_A, NintendoSwitch_Y, NintendoSwitch_X,
        NintendoSwitch_Minus, NintendoSwitch_Plus, NintendoSwitch_L, NintendoSwitch_ZL, NintendoSwitch_R, NintendoSwitch_ZR];
    /// <summary>
    /// L1 in this list also makes Gamepad choose L3 and R3 for the pressed sticks; changedLetters
    /// has no L1 and gets the stick button signs.
    /// </summary>
    private static readonly InputDeviceGlyphID[] changedLettersWithSelect =
    [
        NintendoSwitch_B, NintendoSwitch_A, NintendoSwitch_Y, NintendoSwitch_X, SelectTriangle, StartTriangle, L1, L2, R1, R2,
    ];

    /// <summary>
    /// The four directions of the D-pad must stay in front, because the TV remote takes just the
    /// first four.
    /// </summary>
    private static readonly InputDeviceGlyphID[] padAndSticks =
    [
        DPadUp, DPadDown, DPadLeft, DPadRight,
        LeftStickUp_XboxOne, LeftStickDown_XboxOne, LeftStickLeft_XboxOne, LeftStickRight_XboxOne,
        RightStickUp_XboxOne, RightStickDown_XboxOne, RightStickLeft_XboxOne, RightStickRight_XboxOne,
    ];

    /// <summary>The first kind of which a word stands in a pad's name is taken: special names come first.</summary>
    private static InputDevice[] MakeInputDevices() =>
    [
        new() { id = Kind.GenericKeyboard, usesKeyboardKeys = true },
        new InputDevice_Touchscreen { id = Kind.GenericTouchscreen, usesTouchscreen = true },
        Gamepad(Kind.SonyPlayStation5Controller, symbolsWithCreate, ["ps5", "playstation 5", "playstation5", "dualsense"]),
        Gamepad(Kind.SonyPlayStation4Controller, symbolsWithShare, ["ps4", "playstation 4", "playstation4", "dualshock 4"]),
        Gamepad(Kind.SonyPlayStation3Controller, symbols, ["ps3", "playstation", "dualshock"]),
        Gamepad(Kind.EightBitDoController, changedLettersWithSelect, ["8bitdo"]),
        Gamepad(Kind.NintendoSwitchJoyConPair, changedLetters, ["joy-con"]),
        Gamepad(Kind.NintendoSwitchProController, changedLetters, ["pro controller", "nintendo"]),
        Gamepad(Kind.MicrosoftXbox360Controller, letters, ["360"]),
        Gamepad(Kind.MicrosoftXboxOneController, lettersWithView, ["xbox", "x-box", "xinput"]),
        Gamepad(Kind.ValveSteamController, letters, ["steam"]),
        Gamepad(Kind.GenericMobileController, letters, []),
        Gamepad(Kind.CustomController, letters, []),
        new()
        {
            id = Kind.AndroidTvRemote, usesGlyphs = true, regexChecks = ["remote"],
            glyphs = [Null, TvRemoteMiddleButton, Null, Null, Null, SelectTriangle, Null, Null, Null, Null, Null, .. padAndSticks[..4]],
        },
    ];

    /// <summary>
    /// Lays the signs out by button ID: Null at 0, the ten buttons at 1 to 10, D-pad and sticks at
    /// 11 to 22, the pressed sticks at 23 and 24. A list of buttons with more or fewer than ten
    /// signs would shift all that follow. With no names the pad is not recognised by name and is
    /// found only by its ID.
    /// </summary>
    private static InputDevice Gamepad(Kind id, InputDeviceGlyphID[] buttons, string[] names) => new()
    {
        id = id,
        usesGlyphs = true,
        regexChecks = names,
        glyphs = [Null, .. buttons, .. padAndSticks, .. buttons.Contains(L1) ? [L3, R3] : (InputDeviceGlyphID[])[LeftStickButton, RightStickButton]],
    };

    private static readonly InputDeviceGlyphProfile[] glyphs = MakeGlyphs();

    /// <summary>
    /// The position of a picture is its glyph ID: "face_a" at 1 belongs to ID 1. A new picture in
    /// the middle would move all later ones to wrong IDs. The repeated names must stay for the same
    /// reason: "trigger_l2" serves both 37 and 60.
    /// </summary>
    private static InputDeviceGlyphProfile[] MakeGlyphs()
    {
        // In the order of their IDs.
        string[] pictures =
        [
            "", "face_a", "face_b", "face_x", "face_y", "face_cross", "face_circle", "stick_l", "stick_l_up", "stick_l_down",
            "stick_l_left", "stick_l_right", "bumper_lb", "bumper_rb", "trigger_lt", "trigger_rt", "dpad_up", "dpad_down", "dpad_left", "dpad_right",
            "stick_r_up", "stick_r_down", "stick_r_left", "stick_r_right", "start", "back", "touch_back", "touch_forward", "touch_confirm", "touch_plus",
            "touch_close", "touch_reload", "face_triangle", "face_square", "bumper_r1", "bumper_l1", "trigger_r2", "trigger_l2", "share", "options",
            "touch_minus", "touch_cog", "touch_play", "touch_dpad", "touch_warning",
            "touch_external", "touch_inspect", "touch_tag", "touch_buyback", "touch_service_a", "touch_service_b", "face_a_plain",
            "face_b_plain", "face_x_plain", "face_y_plain", "bumper_l", "trigger_zl", "bumper_r", "trigger_zr", "touch_pencil",
            "trigger_l2", "trigger_r2", "select", "view", "minus", "plus", "create", "menu", "stick_l_press", "stick_r_press",
            "stick_l3", "stick_r3", "touch_skip", "remote_middle", "touch_upload", "touch_download", "touch_sync",
        ];
        var profiles = new InputDeviceGlyphProfile[pictures.Length];
        for (int i = 0; i < pictures.Length; i++)
        {
            // Bumpers and triggers get 8, the rest 6: "bumper_lb" gets 8, "dpad_up" and the empty
            // name get 6.
            byte spaces = pictures[i].StartsWith("bumper", StringComparison.Ordinal) || pictures[i].StartsWith("trigger", StringComparison.Ordinal)
                ? (byte)8
                : (byte)6;
            profiles[i] = new InputDeviceGlyphProfile((InputDeviceGlyphID)i, pictures[i], spaces);
        }
        return profiles;
    }

    /// <summary>The sign of a button.</summary>
    public static InputDeviceGlyphProfile GlyphOf(InputDeviceGlyphID id) => glyphs[(int)id];

    public readonly OrderedMap<Kind, InputDevice> dict_inputDeviceIDs_inputDeviceTemplates = new();

    /// <summary>Pads that are recognised by their names.</summary>
    public readonly List<InputDevice> secondaryInputDeviceTemplates = [];

    private void Rebuild_InputDeviceTemplates()
    {
        // The old templates are reached through the map, so their scene objects must be destroyed
        // before it is cleared.
        foreach (var (_, old) in dict_inputDeviceIDs_inputDeviceTemplates)
            old.Object.Destroy();
        dict_inputDeviceIDs_inputDeviceTemplates.Clear();
        secondaryInputDeviceTemplates.Clear();

        var container = new SceneObject("InputDeviceTemplates", parent: null, active: false);
        foreach (var template in MakeInputDevices())
        {
            new SceneObject(template.id.ToString(), container, active: false).Add(template);
            template.LinkButtons();
            dict_inputDeviceIDs_inputDeviceTemplates.Register(template.id, template);
            // Keeps the order of MakeInputDevices, on which recognition rests: "playstation 5"
            // also contains "playstation", a word of the PlayStation 3 pad, so the newer pad must
            // come first.
            if (template.regexChecks.Length > 0)
                secondaryInputDeviceTemplates.Add(template);
        }
    }

    /// <summary>
    /// Null for an ID without a template, and for every ID until the templates are first built.
    /// </summary>
    public InputDevice? GetInputDeviceTemplate(Kind id) => dict_inputDeviceIDs_inputDeviceTemplates.TryGetValue(id, out var template) ? template : null;

    #region States of the game that belong to pads

    public GameState_PausingDueToDisconnectedController gameState_pausingDueToDisconnectedController = null!;

    /// <summary>On the stack while a player teaches the game a pad.</summary>
    public GameState_CustomGamepad_ListeningForInput gameState_customGamepad_listeningForInput = null!;

    /// <summary>
    /// Must run before either state is used, as both fields are null until then. Unlike the
    /// templates, the states survive a second call, so references to them stay valid.
    /// </summary>
    private void Rebuild_Gamepads()
    {
        gameState_pausingDueToDisconnectedController ??= GameState.Make(new GameState_PausingDueToDisconnectedController { pauseGameIfPlayingOffline = true });
        gameState_customGamepad_listeningForInput ??= GameState.Make(new GameState_CustomGamepad_ListeningForInput { pauseGameIfPlayingOffline = true });
    }

    #endregion
}
