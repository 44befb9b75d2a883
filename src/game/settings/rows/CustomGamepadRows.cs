/*
 * Provides the rows for custom gamepad profiles, each bound to a profile number. Their base class
 * fetches the profile by that number at each use, and its ExecuteAction asks Refusal first: if
 * that gives words an alert shows them, otherwise Execute runs. Separate rows open the page of a
 * profile, name it, choose its style, assign or test its controls and delete it. Assigning and
 * testing hand over to the same listening game state with different modes, while name and style
 * are written and saved here.
 */
namespace Cindervale;

// The rows on which players teach the game a pad that it doesn't know.

/// <summary>Belongs to one taught pad. Where something stands in the way, it says what in place of acting.</summary>
public abstract class Action_OfCustomGamepad(byte profileNumber) : Action
{
    protected byte ProfileNumber => profileNumber;

    /// <summary>Another one after it was deleted, so nobody keeps it.</summary>
    protected CustomGamepadProfile Profile => device.gamepads.GetCustomGamepadProfile(profileNumber)!;

    /// <summary>What to know, as IDs: a title and sentences. Null: nothing stands in the way.</summary>
    protected virtual string[]? Refusal => null;

    protected abstract void Execute();

    /// <summary>
    /// Sealed, so that a subclass can't go past the refusal; its own work belongs in Execute.
    /// Refusal is worked out again at the press and so follows the state at that moment. The first
    /// entry is the title and the rest are sentences: a title alone leaves an empty rest, but an
    /// empty array would throw, so a subclass returns null when nothing stands in the way.
    /// </summary>
    public sealed override void ExecuteAction()
    {
        if (Refusal is { } words)
            Alert.ShowTexts(words[0], words[1..]);
        else
            Execute();
    }

    /// <summary>
    /// Rests on the same test as ExecuteAction, so the sound and the alert agree.
    /// </summary>
    public override SoundEffectProfile? CustomConfirmSoundProfile => Refusal != null ? AlertBox.disconnectedSound : base.CustomConfirmSoundProfile;

    /// <summary>Somebody else may be fighting with that pad.</summary>
    protected static string[]? RefusalInTheMiddleOfARun(string stringID) =>
        game.PlayerIsRompingThroughDungeon && game.TotalHumanPlayers > 1
            ? ["CustomGamepad_ProfileConfiguration", stringID, "SignIn_PleaseExitCurrentDungeon"]
            : null;

    protected static string TitleWith(string stringID, string value) => GetString(stringID) + Language.Current.ColonAndSpace + value;

    /// <summary>
    /// The base class does not save after Execute. A row that changes the profile has to call this
    /// itself, once the change is made. The synced file is left out.
    /// </summary>
    protected void Save() => app.options.GenerateIniFilesAndCommitToDisk(includeSyncedFile: false, profileNumber);
}

/// <summary>Leads to the page of one pad.</summary>
public sealed class Action_CustomGamepad_OpenCategoryToEdit(byte profileNumber) : Action_OfCustomGamepad(profileNumber)
{
    private string Number => GetString("CustomGamepad_ProfileNumberX").Replace("[x]", $"{ProfileNumber}");
    private static string Empty => $"<{GetString("CustomGamepad_Empty_Adjective")}>".WrapAsGrey();

    /// <summary>
    /// The name goes through UIText.Plain before the colour is put round it. The other way about,
    /// the markup of the colour would go through it too.
    /// </summary>
    public override string Title => Number + Language.Current.ColonAndSpace + (Profile.HasData ? UIText.Plain(Profile.DisplayName).WrapAsYellow() : Empty);
    public override string RightPanelTitle =>
        Number + Language.Current.ColonAndSpace + (Profile.HasData ? UIText.Plain(Profile.DisplayName).WrapAsWhite() : Empty);
    public override string ConfirmText => GetString(Profile.HasData ? "COMMON_Edit" : "COMMON_Create").AddThreeDots();
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Forward);

    public override string Description => GetString(Profile.HasData ? "CustomGamepad_EditThisProfile" : "CustomGamepad_CreateANewProfile")
        + StringConsts.DoubleNewLine + GetString("CustomGamepad_YouWillNeedToUse_TouchscreenKeyboardAndroidTVRemote");

    protected override void Execute()
    {
        // One page object serves all the profiles, so it must get the number before it is shown.
        // The rebuild is forced because rows receive their number when they are made: rows left
        // from another profile would go on acting on that one.
        var page = game.category_customGamepads_setupProfile;
        page.profileNumber = ProfileNumber;
        page.isDirty = true; // begins at its top
        canvasMenu.SetCategoryAndUpdateAppearance(page, forceRebuildMenuItems: true);
    }
}

/// <summary>What the pad is called, and how much of it is known.</summary>
public sealed class Action_CustomGamepad_ProfileNameAndOverview(byte profileNumber) : Action_OfCustomGamepad(profileNumber)
{
    private const int LongestName = 32;

    private static string None => $"<{GetString("COMMON_None")}>".WrapAsGrey();

    public override string Title => TitleWith("COMMON_Name", Profile.HasData ? UIText.Plain(Profile.DisplayName).WrapAsYellow() : None);
    public override string RightPanelTitle =>
        Profile.HasData ? UIText.Plain(Profile.DisplayName).WrapAsWhite() : TitleWith("CustomGamepad_CustomGamepad", None);
    public override string ConfirmText => GetString("COMMON_EditName").AddThreeDots();
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_EditPencil);

    /// <summary>
    /// The name can't be edited until at least one control is assigned.
    /// </summary>
    protected override string[]? Refusal =>
        Profile.TotalControlsAssigned == 0 ? ["CustomGamepad_ProfileConfiguration", "CustomGamepad_ToEditProfileNameAssignControlFirst"] : null;

    public override string Description
    {
        get
        {
            string assigned = $"{Profile.TotalControlsAssigned} / {CustomGamepadProfile.TotalControls}";
            // Only a complete count is green; a partial one, or zero, is blue.
            var text = New.StringBuilder(GetString("CustomGamepad_OverviewPreamble")).AddDoubleNewLine()
                .Append(TitleWith("CustomGamepad_ControlsAssigned", Profile.TotalControlsAssigned == CustomGamepadProfile.TotalControls
                    ? assigned.WrapAsGreen()
                    : assigned.WrapAsBlue()));
            if (Profile.engineGamepadID.HasLength())
                text.AddDoubleNewLine().Append(TitleWith("CustomGamepad_EngineDeviceID", UIText.Plain(Profile.engineGamepadID)).WrapAsGrey());
            return text.ToString();
        }
    }

    protected override void Execute()
    {
        // The prompt and the finishing action share this one buffer. Nothing in the profile
        // changes here: the name is taken over only when that action runs. The buffer starts with
        // the displayed name, so the player edits what is already shown.
        var typed = new CustomString(LongestName) { stringID_header = "CustomGamepad_GamepadName" };
        typed.SetStringAndTrimIfNeeded(Profile.DisplayName);
        game.inputPrompt.ShowPromptForCustomString(
            typed, "CustomGamepad_GamepadName", new Action_CustomGamepad_OnPlayerFinishedEditingCustomString(ProfileNumber, typed));
    }

    /// <summary>Without a name of its own it is called as its driver calls it.</summary>
    private sealed class Action_CustomGamepad_OnPlayerFinishedEditingCustomString(byte profileNumber, CustomString typed)
        : Action_OfCustomGamepad(profileNumber)
    {
        /// <summary>
        /// Runs after the prompt and fetches the profile by number once more, so the name goes to
        /// whichever profile has that number by then. Trim takes blanks from both ends, and a name
        /// of blanks alone becomes empty.
        /// </summary>
        protected override void Execute()
        {
            Profile.customName = typed.theString.Trim();
            Save();
        }
    }
}

/// <summary>The pad is drawn with the signs of one that everybody knows.</summary>
public sealed class Action_CustomGamepad_SetStyle(byte profileNumber, string style) : Action_OfCustomGamepad(profileNumber)
{
    public override bool ShowRadioButton => true;
    public override bool IsSelectedForRadioButton => Profile.Style == style;
    public override bool DimConfirmButton => IsSelectedForRadioButton;
    public override string Title => GamepadStyle.GetLocalisedName(style);
    public override string Description => GamepadStyle.GetDescription(style) ?? "";
    public override string ConfirmText => GetString("COMMON_Select");

    protected override string[]? Refusal => RefusalInTheMiddleOfARun("CustomGamepad_UnableToModifyProfileBecauseDungeonIsActive");

    protected override void Execute()
    {
        // Read before the write, because afterwards the comparison below could no longer tell a
        // change from none.
        string before = Profile.Style;
        Profile.style = style;
        Save();
        // Only a connected pad has to be told of a new style. Find gives the first one with this
        // number, or null, and then saving is enough. A device without customGamepadInfo never
        // matches, since null is not equal to a number, so the ! in the call holds.
        if (before != style && game.inputDevices.Find(one => one.customGamepadInfo?.ProfileNumber == ProfileNumber) is { } old)
            device.gamepads.OnCustomGamepadStyleChanged(old, Profile, old.customGamepadInfo!.EngineGamepad.JoystickX);
    }
}

/// <summary>Whatever is pressed glows on a picture.</summary>
public sealed class Action_CustomGamepad_TestInputWithAlertBoxDiagram(byte profileNumber) : Action_OfCustomGamepad(profileNumber)
{
    public override string Title => GetString("CustomGamepad_Test").AddThreeDots();
    public override string RightPanelTitle => GetString("CustomGamepad_TestControls");
    public override string ConfirmText => Title;
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Forward);

    public override string Description =>
        GetString("CustomGamepad_TestTheControlsOnYourCustomGamepad") + StringConsts.DoubleNewLine
        + GetString("CustomGamepad_IfTheControlHasBeenAssignedCorrectly");

    /// <summary>
    /// The first case that applies is the one told, so the order leads the player step by step:
    /// turn custom gamepads on, assign a control, then use such a pad. The last pattern also fits
    /// when there is no current player or the player has no device, so both are refused.
    /// </summary>
    protected override string[]? Refusal =>
        !app.options.customGamepads.IsEnabled ? Because("CustomGamepad_CustomGamepadsAreCurrentlyDisabled", "CustomGamepad_ToTestPleaseEnableCustomGamepads")
        : Profile.TotalControlsAssigned == 0 ? Because("CustomGamepad_NoControlsHaveBeenAssignedYet", "CustomGamepad_PleaseAssignAtLeastOneControl")
        : canvasMenu.CurrentPlayer?.inputDevice is not { IsCustomGamepad: true } ? Because(
            "CustomGamepad_CurrentDeviceIsNotCustomGamepad", "CustomGamepad_PleaseTryActivatingThenTryAgain")
        : null;

    private static string[] Because(string reason, string wayOut) => ["CustomGamepad_CustomGamepads", reason, wayOut];

    /// <summary>
    /// Testing is not tied to one control, so the button is Null and the mode tells the listening
    /// state what to do.
    /// </summary>
    protected override void Execute() =>
        db.gameState_customGamepad_listeningForInput.PrepAndAddToStack(Profile, InputDeviceButtonID.Null, CustomGamepadListenMode.Testing);
}

/// <summary>One control of the pad. Whoever chooses it presses it once.</summary>
public sealed class Action_CustomGamepad_BeginListeningForInput(byte profileNumber, InputDeviceButtonID button) : Action_OfCustomGamepad(profileNumber)
{
    public override bool ShowCheckbox => true;
    public override bool AnimateCheckmark => false;
    public override bool IsChecked => Profile.Knows(button);
    public override string Title => CustomGamepadControl.GetLocalisedName(button);
    public override string ConfirmText => GetString(IsChecked ? "CustomGamepad_Reassign" : "CustomGamepad_Assign").AddThreeDots();
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Cog);

    public override string Description
    {
        get
        {
            var text = New.StringBuilder(CustomGamepadControl.GetInfoDescription(button) ?? "");
            // The gap is only needed after an info text; without one, the state of the control
            // begins at the top.
            if (text.Length > 0)
                text.AddDoubleNewLine();
            if (!IsChecked)
                return text.Append(GetString("CustomGamepad_ThisControlHasNotBeenAssignedYet").WrapAsGrey()).ToString();

            text.Append(GetString("CustomGamepad_ThisControlHasBeenAssigned").WrapAsGreen()).AddDoubleNewLine();
            // A known control is either a button or an analog one. The button is tried first, and
            // only if it has no value are the axis and the held value read. The ! on both rests on
            // IsChecked: whatever is known and is not a button must have both parts.
            if (Profile.GetButtonControl(button) is { HasValue: true } control)
                return text.Append(Number("CustomGamepad_InternalButtonID", control)).ToString();
            Profile.GetAnalogControls(button, out var axis, out var side);
            return text.Append(Number("CustomGamepad_InternalAnalogID", axis!)).AddNewLine().Append(Number("CustomGamepad_HeldValue", side!)).ToString();
        }
    }

    private static string Number(string stringID, CustomGamepadControl control) =>
        (GetString(stringID).InCapitals() + Language.Current.ColonAndSpace + control.ValueAsString).WrapAsGrey();

    /// <summary>
    /// A run in progress comes before the rest, as ?? looks further only when that gives null. Then
    /// a joystick must be connected, and the player must not be steering with a gamepad. A TV
    /// remote is let through even where it counts as a gamepad, and so is the case of no current
    /// player.
    /// </summary>
    protected override string[]? Refusal =>
        RefusalInTheMiddleOfARun("CustomGamepad_UnableToModifyProfileBecauseDungeonIsActive")
        ?? (Joysticks.Count == 0 ? ["Controller_ControllerRequired", "Controller_NoControllersAreConnected", "Controller_ConnectAControllerAndTryAgain"]
            : canvasMenu.CurrentPlayer is { IsUsingGamepad: true, InputDeviceIsTvRemote: false }
                ? ["CustomGamepad_ProfileConfiguration", "CustomGamepad_AssignControl_UseTouchscreenKeyboardAndroidTVRemote"]
            : null);

    protected override void Execute() => db.gameState_customGamepad_listeningForInput.PrepAndAddToStack(Profile, button, CustomGamepadListenMode.Assigning);
}

/// <summary>Asks before everything known of the pad is forgotten.</summary>
public sealed class Action_CustomGamepad_DeleteProfile_Prompt(byte profileNumber) : Action_OfCustomGamepad(profileNumber)
{
    /// <summary>
    /// Looked up at each read, so the button is dimmed while the profile has no file on disk.
    /// </summary>
    private File? File => app.fileSystem.GetExistingFile(Cindervale.File.NameOfOptions(FileType.Options_CustomGamepad, ProfileNumber));

    public override string Title => GetString("CustomGamepad_DeleteProfile");
    public override string Description => GetString("CustomGamepad_DeleteProfile_Description");
    public override string ConfirmText => GetString("COMMON_Delete").AddThreeDots();
    public override bool DimConfirmButton => File == null;
    /// <summary>
    /// The confirm sound is kept for a refusal, where the base class supplies the disconnected
    /// sound. Otherwise the question opens without it.
    /// </summary>
    public override bool PlayConfirmSound => Refusal != null;
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Minus);

    protected override string[]? Refusal => RefusalInTheMiddleOfARun("CustomGamepad_UnableToDeleteProfileBecauseDungeonIsActive");

    /// <summary>
    /// Nothing is deleted yet. The alert offers a dismissal and Confirmed, which calls Delete on
    /// this row. Its ID is what Delete later uses to clear it.
    /// </summary>
    protected override void Execute() => new Alert(
        RightPanelTitle,
        GetString("CustomGamepad_DeleteProfile_Question") + StringConsts.DoubleNewLine + GetString("COMMON_ThisActionCanNotBeUndone"),
        new Action_DismissAlert(GetString("Menus_Cancel")),
        new Confirmed(this))
    {
        id = AlertID.CustomGamepad_ResetProfile,
        touchscreenGlyphOverride = Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Close),
    }.ShowAlert();

    private void Delete()
    {
        // The name must be taken before the reset, since Profile would give another profile
        // afterwards, while the notices about detached pads still need the old name.
        string name = Profile.DisplayName;
        device.gamepads.ResetAndNullifyCustomGamepadProfile(ProfileNumber);
        // The file is found by the number and not through the profile, so the lookup still works
        // after the reset.
        app.fileSystem.DeleteFile(File);
        alertBox.ClearAlertsWithID(AlertID.CustomGamepad_ResetProfile);
        NotificationSystem.CreateNotification(Pictures.Get("icon/plain_dpad"), GetString("CustomGamepad_CustomGamepad"),
            GetString("CustomGamepad_ProfileDeleted"), NotificationSystem.colorProfile_default);
        // FindAll returns a list of its own, so detaching a pad may change inputDevices without
        // upsetting this loop. It covers each pad with this number, not just the first.
        foreach (var pad in game.inputDevices.FindAll(one => one.customGamepadInfo?.ProfileNumber == ProfileNumber))
            device.gamepads.OnInputDeviceDetached_Done(pad, showNotification: true, name);
        // Comes last, so that the rows of the overview are made from the state after the deletion.
        canvasMenu.SetCategoryAndUpdateAppearance(game.GetCategory(CategoryID.CustomGamepads_Overview)!, forceRebuildMenuItems: true);
    }

    /// <summary>
    /// Nested in the row that asks, which lets it call the private Delete there.
    /// </summary>
    private sealed class Confirmed(Action_CustomGamepad_DeleteProfile_Prompt prompt) : Action
    {
        public override string ConfirmText => GetString("COMMON_Delete");
        public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Forward);
        public override void ExecuteAction() => prompt.Delete();
    }
}
