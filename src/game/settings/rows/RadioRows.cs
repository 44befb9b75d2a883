/*
 * Gives the settings menu its radio rows: language, target framerate, screen resolution and the
 * mode of the weapon shortcuts. A row holds the one value it stands for and keeps no record of
 * being chosen. It compares that value with what the game, the clock, the screen or the option
 * reports, so the mark moves by itself once another row has been confirmed. ExecuteAction hands
 * the value to the options or the app and asks for it to be saved; the texts for the right panel
 * are put together when they are read.
 */
namespace Cindervale;

// Rows of which exactly one counts.

/// <summary>Uses one of the languages. All it says is in that language.</summary>
public sealed class Action_SetLanguage(Language language) : Action
{
    public override bool ShowRadioButton => true;
    public override bool IsSelectedForRadioButton => language == game.CurrentLanguage;
    public override bool DimConfirmButton => IsSelectedForRadioButton;
    /// <summary>
    /// In the language's own spelling, so that players find theirs whatever language is in use now.
    /// </summary>
    public override string Title => language.nativeName;
    public override string RightPanelTitle => language.Capitals(Title); // beside Turkish, other names have no dots on their I
    public override string Description => language.nativeString_setLanguageToNativeName + TranslatedBy;
    public override string ConfirmText => language.Capitals(language.nativeString_apply);

    public override void ExecuteAction()
    {
        // The version decides. Where it forbids the change, the player gets a plain alert and the
        // options stay untouched.
        if (app.version.versionStruct.allowChangingLanguage)
            app.options.SetLanguage(language, writeOptionsToDisk: true);
        else
            Alert.ShowSimpleAlert("Not Enabled", "Changing the language is not currently enabled for this version.");
    }

    /// <summary>
    /// Empty without translators, so the description ends after its own sentence. One name follows
    /// on the same line as the wording, while two or more get a line and a bullet each. The leading
    /// blank line belongs to this text, so the caller adds none.
    /// </summary>
    private string TranslatedBy => Makers.TranslatorsOf(language) switch
    {
        [] => "",
        [var only] => (StringConsts.DoubleNewLine + language.NativeString_TranslatedBy + language.singleSpace + only).WrapAsGrey(),
        var several => (StringConsts.DoubleNewLine + language.NativeString_TranslatedBy
            + string.Concat(several.Select(name => StringConsts.NewLine + language.spaceBulletSpace + name))).WrapAsGrey(),
    };
}

public sealed class Action_SetTargetFramerate(int targetFramerate) : Action
{
    /// <summary>Empty while nothing holds the picture back.</summary>
    internal static string WarningOfVerticalSync => app.options.verticalSync.IsEnabled
        ? StringConsts.DoubleNewLine + StringConsts.OrangeWarningColorTag + GetString("Option_TargetFramerate_VsyncWarning") + StringConsts.ClosingColorTag
        : "";

    public override bool ShowRadioButton => true;
    /// <summary>
    /// Asks the clock for the rate in force, not the option for the stored one.
    /// </summary>
    public override bool IsSelectedForRadioButton => Clock.TargetFrameRate == targetFramerate;
    public override bool DimConfirmButton => IsSelectedForRadioButton;
    public override string Title => targetFramerate.ToTargetFrameRateAmountString();
    public override string RightPanelTitle => GetString("Option_TargetFramerate") + Language.Current.ColonAndSpace + Title.WrapAsWhite();
    public override string Description => GetString("Option_TargetFramerate_Description_Set") + WarningOfVerticalSync;
    public override string DefaultInfo => app.options.targetFramerate.DefaultIntAmount.ToTargetFrameRateAmountString();
    public override string ConfirmText => Language.Current.nativeString_apply;
    public override void ExecuteAction() => app.options.targetFramerate.SetInt(targetFramerate, saveToDisk: true);
}

public sealed class Action_SetScreenResolution(ScreenMode resolution) : Action
{
    /// <summary>
    /// Size and Rate are shared by the title and the description, so both show the same numbers.
    /// </summary>
    private string Size => $"{resolution.Width} × {resolution.Height}";
    private string Rate => $"{resolution.RefreshRate} {GetString("ScreenResolution_Hz")}";

    public override bool ShowRadioButton => true;
    /// <summary>
    /// The row's mode first goes through FittingTo, with the resolution from startup and the
    /// fullscreen state, and the result is compared with what the screen has now. Comparing the
    /// bare mode would miss a row whose mode had to be adapted.
    /// </summary>
    public override bool IsSelectedForRadioButton =>
        new ScreenMode(Screen.Width, Screen.Height, Screen.RefreshRate) == App.FittingTo(StartupInfo.Global.Resolution, resolution, Screen.IsFullScreen);
    public override string Title => $"{Size}  <color=#FFFFFF80>{Rate}</color>";
    public override string RightPanelTitle => GetString("ScreenResolution_SetScreenResolutionTitle");
    public override string Description => Line("ScreenResolution_Resolution", Size) + StringConsts.NewLine + Line("ScreenResolution_RefreshRate", Rate);
    public override string ConfirmText => Language.Current.nativeString_apply;

    /// <summary>Some displays know no size but their own; then only a window can be smaller.</summary>
    public override void ExecuteAction()
    {
        // Width and height decide, the refresh rate does not. If the display lists only 1920 ×
        // 1080, a row of 1280 × 720 gives false and fullscreen is switched off before the size is
        // set. In a window this is false without a look at the modes.
        bool fillsScreen = Screen.IsFullScreen && Screen.Modes.Any(mode => (mode.Width, mode.Height) == (resolution.Width, resolution.Height));
        if (Screen.IsFullScreen && !fillsScreen)
            app.options.fullscreen.SetEnabled(false, saveToDisk: false);
        // Comes after the fullscreen option has been changed without saving; this is the call that
        // asks for the write to disk.
        app.SetScreenResolution(resolution, fillsScreen, saveToDisk: true);
    }

    /// <summary>
    /// Starts with a line break of its own; together with the one between the two lines, a blank
    /// line separates them.
    /// </summary>
    private static string Line(string stringID, string value) =>
        StringConsts.NewLine + StringConsts.RightPanel_BulletIndent + GetString(stringID) + Language.Current.ColonAndSpace + value.WrapAsYellow();
}

/// <summary>What the number keys do during play.</summary>
public sealed class Action_KeyboardWeaponShortcuts_SetMode(WeaponShortcutMode mode) : Action
{
    /// <summary>
    /// Looked up anew at each use, so title, mark and default all come from the option as it is
    /// now.
    /// </summary>
    private static Option_Choice<WeaponShortcutMode> Option => app.options.keyboard_weaponShortcuts;

    public override bool ShowRadioButton => true;
    public override bool IsSelectedForRadioButton => Option.Value == mode;
    public override bool DimConfirmButton => IsSelectedForRadioButton;
    public override string Title => Option.Wording(mode);
    public override string DefaultInfo => Option.Wording(Option.DefaultValue);
    public override string ConfirmText => Language.Current.nativeString_apply;
    public override void ExecuteAction() => Option.SetValue(mode, saveToDisk: true);

    /// <summary>
    /// Any mode besides the two named ones gets the text for "off".
    /// </summary>
    public override string Description => mode switch
    {
        WeaponShortcutMode.Automatic => Text("Automatic_A") + StringConsts.DoubleNewLine + Text("Automatic_B"),
        WeaponShortcutMode.Manual => DescriptionOfManual,
        _ => Text("Off_A"),
    };

    /// <summary>
    /// The placeholders are replaced last, in the joined text, so they may stand in any of these
    /// sentences. The key names bring their own colour, also inside the blue headings. On a Mac,
    /// [alt] becomes the Cmd key.
    /// </summary>
    private static string DescriptionOfManual =>
        (Text("Manual_A") + StringConsts.DoubleNewLine + Text("Manual_B").WrapAsBlue() + Bullet("Manual_C") + Bullet("Manual_D") + Bullet("Manual_E")
            + StringConsts.DoubleNewLine + Text("Manual_F").WrapAsBlue() + Bullet("Manual_G") + Language.Current.singleSpace + Text("Note_OnlyWorks"))
        .Replace("[alt]", (OperatingSystem.IsMacOS() ? Language.Current.String_CmdKey : Language.Current.String_AltKey).WrapAsFakeGoldColorForCoreAttribute())
        .Replace("[ctrl]", Language.Current.String_CtrlKey.WrapAsFakeGoldColorForCoreAttribute());

    /// <summary>
    /// Adds the common prefix: "Manual_A" looks up "Keyboard_WeaponShortcuts_Manual_A".
    /// </summary>
    private static string Text(string stringID) => GetString("Keyboard_WeaponShortcuts_" + stringID);
    private static string Bullet(string stringID) => StringConsts.NewLine + Language.Current.bulletAndSpace.WrapAsGrey() + Text(stringID);
}
