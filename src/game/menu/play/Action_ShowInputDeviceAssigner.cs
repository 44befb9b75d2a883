namespace Cindervale;

/// <summary>Several players on one couch: first each takes a device, then they begin, go on with a saved run, or just play on.</summary>
public sealed class Action_ShowInputDeviceAssigner(int totalPlayers, InputDeviceAssignerIntention intention, Action? finalAction) : Action
{
    private Action? refreshButtonAction;

    private bool IsMidRomp => intention == InputDeviceAssignerIntention.ReassignDevicesMidRomp;
    private static string Players(int count) => GetString("HighScore_XPlayers").Replace("[number]", NumberFormatter.FormatNumber(count));

    public override string Title => IsMidRomp ? GetString("Option_ReassignDevices") + Language.Current.threeDots : finalAction?.Title ?? Players(totalPlayers);

    public override string RightPanelTitle => IsMidRomp ? GetString("Option_ReassignDevices")
        : finalAction?.RightPanelTitle ?? GetString("GameSetup_NewGame") + Language.Current.ColonAndSpace + Players(totalPlayers).WrapAsWhite();

    public override string Description => IsMidRomp ? WhoHoldsWhat : finalAction?.Description ?? DescriptionOfNewRun;

    private static string WhoHoldsWhat
    {
        get
        {
            var text = New.StringBuilder(GetString("Option_ChangeInputDevices_Description")).Append('\n');
            foreach (var player in game.activeHumanPlayers)
            {
                text.Append('\n').Append(UIText.Plain(player.Name ?? player.DefaultNameForCouchCoop)).Append(Language.Current.ColonAndSpace)
                    .Append(UIText.Plain(player.inputDevice?.Name ?? GetString("COMMON_None")).WrapAsYellow());
            }

            return text.ToString();
        }
    }

    private string DescriptionOfNewRun
    {
        get
        {
            var text = New.StringBuilder(GetString("Play_CouchCoop_Description"))
                .Append(StringConsts.DoubleNewLine).Append(GetString("Play_DeathIsPermanent")).Append(Language.Current.singleSpace)
                .Append(GetString("Play_SavedGameWillBeDeletedIfYouDie"))
                .Append(StringConsts.DoubleNewLine).Append(GetString("SignIn_RequiresXControllers"))
                .Replace("[x]", NumberFormatter.FormatNumber(totalPlayers));
            if (platform.AllowsKeyboardsInCouchCoop)
                text.Append(Language.Current.singleSpace).Append(GetString("Play_CouchCoop_OrKeyboard"));
            InputDevice.AddWarningIfActionsAreAssignedToInvalidButtons(text);
            return text.ToString();
        }
    }

    public override string ConfirmText =>
        IsMidRomp ? Title : finalAction?.ConfirmText ?? GetString("InputDeviceAssigner_AssignDevices") + Language.Current.threeDots;
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_DPad);
    public override SoundEffectProfile? CustomConfirmSoundProfile =>
        totalPlayers > 1 && canvasMenu.CurrentInputDeviceIsTvRemote ? AlertBox.disconnectedSound : null;

    public override StageAct ActOnStage => StageAct.WaitingWithFriend;
    public override bool ShowSavedGame => finalAction?.ShowSavedGame ?? false;
    public override GameStruct? GameStruct => finalAction?.GameStruct;
    public override File? SavedGameFile => finalAction?.SavedGameFile;
    public override bool IsForNewGame => !IsMidRomp && !ShowSavedGame;
    public override byte NewGamePlayerCount => IsForNewGame ? (byte)totalPlayers : (byte)0;
    public override float MenuItemHeight => IsForNewGame ? MenuItemHeight_Chunky : finalAction?.MenuItemHeight ?? DefaultMenuItemHeight;

    public override bool ShowRefreshButton => intention == InputDeviceAssignerIntention.ExecuteAction && SavedGameFile != null;
    public override string RefreshButtonText => GetString("COMMON_Delete") + Language.Current.threeDots;
    public override Action RefreshButtonAction => refreshButtonAction ??= new Action_PromptToDeleteSingleSavedGame(SavedGameFile!);

    public override void PrepRightPanelForMode()
    {
        if (!IsMidRomp && finalAction != null)
            finalAction.PrepRightPanelForMode();
        else
            base.PrepRightPanelForMode();
    }

    public override void ExecuteAction()
    {
        if (totalPlayers > 1 && canvasMenu.CurrentInputDeviceIsTvRemote)
            AlertBox.ShowAlert_TvRemoteNotSupported_ConnectGamepads();
        else if (!IsMidRomp && platform.StorageTypeHasChangedThisSession)
            AlertBox.ShowAlert_UnableToStart_StorageTypeHasChangedThisSession();
        else if (intention == InputDeviceAssignerIntention.EnterGameSetup && !app.fileSystem.HasRoomToCreateSavedGame)
            AlertBox.ShowAlert_UnableToCreateGame_FileLimitReached();
        else if (TotalDevices < totalPlayers)
            SayThatDevicesAreMissing(game.TotalGamepadsInstantiated);
        else
            game.inputDeviceAssigner.BeginFlow(totalPlayers, intention, finalAction);
    }

    /// <summary>Where keyboards may play on the couch, one hero can have it.</summary>
    private static int TotalDevices => game.TotalGamepadsInstantiated + (platform.AllowsKeyboardsInCouchCoop ? 1 : 0);

    private void SayThatDevicesAreMissing(int gamepads)
    {
        int missing = totalPlayers - TotalDevices;
        string there = Count(gamepads switch
        {
            0 when platform.AllowsKeyboardsInCouchCoop => "Controller_OnlyTheKeyboardIsThere",
            0 => "Controller_NoControllersAreConnected",
            1 => "Controller_Only1ControllerIsCurrentlyConnected",
            _ => "Controller_OnlyXControllersAreCurrentlyConnected",
        }, gamepads);
        string wanted = Count((gamepads, missing) switch
        {
            (0, 1) => "Controller_PleaseConnectAController",
            (0, _) => "Controller_PleaseConnectXControllers",
            (_, 1) => "Controller_PleaseConnect1MoreController",
            _ => "Controller_PleaseConnectXMoreControllers",
        }, missing);
        Alert.ShowSimpleAlert(GetString("Controller_InsufficientControllers"), there + StringConsts.DoubleNewLine + wanted);

        static string Count(string stringID, int count) => GetString(stringID).Replace("[x]", NumberFormatter.FormatNumber(count));
    }
}
