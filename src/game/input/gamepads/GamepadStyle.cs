/*
 * Maps the style text stored in a custom profile to an input device ID, a display name and
 * optional face button colours. One table holds it all, and the lookups go through it: by style
 * text for the ID, name and description, and by device ID when a style is guessed from a hardware
 * name. GetDescription also needs the device's template, which supplies the button names. A new
 * style therefore needs a row here and a template for its device ID.
 */
namespace Cindervale;

/// <summary>The known pad whose signs a custom gamepad borrows. Styles are stored by these texts.</summary>
public static class GamepadStyle
{
    public const string GenericMonochrome = "GenericMonochrome";

    /// <summary>
    /// Name is either a string ID or finished text, told apart by an underscore:
    /// "Controller_NintendoSwitchProController" is looked up, "Xbox 360" is shown as it stands.
    /// </summary>
    private sealed record Row(string Style, InputDeviceID DeviceID, string Name, string[]? FaceColors = null)
    {
        /// <summary>Names of products stand as they are; the others are looked up.</summary>
        public string LocalisedName => Name.Contains('_') ? GetString(Name) : Name;
    }

    /// <summary>
    /// Both colour lists follow the order in which GetDescription passes the face buttons: south,
    /// east, west, north. Change one order and the other must follow.
    /// </summary>
    private static readonly string[] colorsBySymbol = ["#829dbf", "#d24d57", "#f996d3", "#00e16a"];
    private static readonly string[] colorsByLetter = ["#00ca32", "#cc0000", "#00a5e2", "#f1ce00"];

    /// <summary>
    /// Style texts and device IDs must each stay unique, as a search from either side stops at the
    /// first match.
    /// </summary>
    private static readonly Row[] rows =
    [
        new(GenericMonochrome, InputDeviceID.GenericMobileController, "CustomGamepad_GenericMonochrome"),
        new("8BitDo", InputDeviceID.EightBitDoController, "8BitDo"),
        new("NintendoSwitchProController", InputDeviceID.NintendoSwitchProController, "Controller_NintendoSwitchProController"),
        new("PlayStation4", InputDeviceID.SonyPlayStation4Controller, "PlayStation 4", colorsBySymbol),
        new("PlayStation5", InputDeviceID.SonyPlayStation5Controller, "PlayStation 5", colorsBySymbol),
        new("Xbox360", InputDeviceID.MicrosoftXbox360Controller, "Xbox 360", colorsByLetter),
        new("XboxOne", InputDeviceID.MicrosoftXboxOneController, "Xbox One", colorsByLetter),
    ];

    public static IEnumerable<string> All => rows.Select(static row => row.Style);

    /// <summary>
    /// The match is exact, including case; null if no row has that text.
    /// </summary>
    private static Row? Find(string style) => Array.Find(rows, row => row.Style == style);

    /// <summary>
    /// An unknown style is logged and gives Null. Unlike GetLocalisedName, this puts no generic
    /// style in place of an empty one.
    /// </summary>
    public static InputDeviceID GetInputDeviceID(string style)
    {
        if (Find(style) is { } row)
            return row.DeviceID;
        Log.Warn($"WARNING: GamepadStyle.GetInputDeviceID: No case for style {style}");
        return InputDeviceID.Null;
    }

    public static string GetLocalisedName(string style) =>
        Find(style.HasLength() ? style : GenericMonochrome)?.LocalisedName ?? "<GamepadStyle.GetLocalisedName>";

    /// <summary>Null if the name of the pad tells nothing.</summary>
    public static string? GetBestStyleFromEngineHardwareID(string id) =>
        GamepadManager.GetBestInputDeviceTemplate(id) is { } template ? Array.Find(rows, row => row.DeviceID == template.id)?.Style : null;

    /// <summary>What the buttons of that style are called, in four groups.</summary>
    public static string? GetDescription(string style)
    {
        // Null if the style has no row or its device no template.
        if (Find(style) is not { } row || db.GetInputDeviceTemplate(row.DeviceID) is not { } template)
        {
            Log.Warn($"WARNING: GamepadStyle.GetDescription: deviceID is null. style: {style}");
            return null;
        }
        var text = new StringBuilder();
        AddGroup("Touchscreen_ActionButtons", row.FaceColors, InputDeviceButtonID.ABXY_South, InputDeviceButtonID.ABXY_East, InputDeviceButtonID.ABXY_West,
            InputDeviceButtonID.ABXY_North);
        AddGroup("CustomGamepad_Commands", null, InputDeviceButtonID.Select, InputDeviceButtonID.Start);
        AddGroup("CustomGamepad_Bumpers", null, InputDeviceButtonID.LeftBumper, InputDeviceButtonID.RightBumper);
        AddGroup("CustomGamepad_Triggers", null, InputDeviceButtonID.LeftTrigger, InputDeviceButtonID.RightTrigger);
        return text.ToString();

        // Colours are taken by the button's index, so a colour list must be at least as long as
        // the group: four for the face buttons, null for the rest.
        void AddGroup(string stringID, string[]? colors, params InputDeviceButtonID[] buttons)
        {
            if (text.Length > 0)
                text.Append(StringConsts.DoubleNewLine);
            // The title's colour is closed before grey begins; grey stays open around the button
            // names until the group ends.
            text.Append("<color=#00c1ad>").Append(GetString(stringID)).Append(": ").Append(StringConsts.ClosingColorTag).Append(ColorTag.Grey);
            for (int i = 0; i < buttons.Length; i++)
            {
                if (i > 0)
                    text.Append(Language.Current.CommaAndSpace);
                string name = template.GetButton(buttons[i]).Name;
                text.Append(colors == null ? name : $"<color={colors[i]}>{name}{StringConsts.ClosingColorTag}");
            }
            text.Append(StringConsts.ClosingColorTag);
        }
    }
}
