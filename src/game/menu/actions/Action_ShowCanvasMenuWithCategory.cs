/*
 * Opens the menu on a page that is either given outright or found through a ForceCategoryType each
 * time it is asked for. The same type decides the row's height, texts, glyph and sound.
 * ExecuteAction runs through gates in a fixed order: the platform's consent for Play, the state of
 * the saved runs, the input device, the page itself, and a known server for online play. Only then
 * does the menu slide up. PrepareSavedRuns may change the page that Play leads to, so the page is
 * looked up after it.
 */
namespace Cindervale;

/// <summary>Opens the menu on a page: from the title screen, from the pause menu, or from a tall row that leads to saved or online runs.</summary>
public sealed class Action_ShowCanvasMenuWithCategory : Action
{
    /// <summary>
    /// Null if the row was made from a ForceCategoryType, which then decides alone.
    /// </summary>
    private readonly Category? category;

    public ForceCategoryType ForceCategoryType { get; }

    public Action_ShowCanvasMenuWithCategory(Category category) => this.category = category;
    public Action_ShowCanvasMenuWithCategory(ForceCategoryType category) => ForceCategoryType = category;

    #region Where it leads

    /// <summary>
    /// Worked out anew at each call, so one row follows whatever page was opened last. Both kinds
    /// of saved runs share the page Play_Load; what tells them apart is the GameSetupMode set in
    /// PrepareSavedRuns.
    /// </summary>
    public Category? CategoryToLaunch => ForceCategoryType switch
    {
        ForceCategoryType.Options => game.lastOptionCategoryOpened,
        ForceCategoryType.Play => game.lastPlayCategoryOpened,
        ForceCategoryType.Progress => game.lastProgressCategoryOpened,
        ForceCategoryType.Notes => game.lastNotesCategoryOpened ?? db.tabGroup_notes.FirstPage,
        ForceCategoryType.Play2_Singleplayer_LoadSavedGame or ForceCategoryType.Play2_CouchCoop_LoadSavedGame => game.FindCategory(CategoryID.Play_Load),
        ForceCategoryType.OnlineCoop_Join => game.FindCategory(CategoryID.OnlineCoop_Join),
        ForceCategoryType.OnlineCoop_Host => game.FindCategory(CategoryID.OnlineCoop_Host),
        ForceCategoryType.OnlineCoop_Load => game.FindCategory(CategoryID.OnlineCoop_Load),
        ForceCategoryType.GameModeSetup_GameMode => game.FindCategory(CategoryID.GameModeSetup_GameMode),
        ForceCategoryType.GameModeSetup_Difficulty => game.FindCategory(CategoryID.GameModeSetup_Difficulty),
        _ => category,
    };

    /// <summary>Until then nobody should offer it.</summary>
    public bool PageExists => CategoryToLaunch != null;

    public bool IsForLoadingASingleplayerSavedGame => ForceCategoryType == ForceCategoryType.Play2_Singleplayer_LoadSavedGame;
    public bool IsForLoadingACouchCoopSavedGame => ForceCategoryType == ForceCategoryType.Play2_CouchCoop_LoadSavedGame;
    /// <summary>
    /// Relies on the enum's order: a value declared between OnlineCoop_Join and OnlineCoop_Load
    /// would count as online play.
    /// </summary>
    public bool CategoryToLaunchIsForOnlinePlay => ForceCategoryType is >= ForceCategoryType.OnlineCoop_Join and <= ForceCategoryType.OnlineCoop_Load;

    /// <summary>Where friends meet has to be said before anything can be found there.</summary>
    private bool AsksForServerFirst => CategoryToLaunchIsForOnlinePlay && !KnownServers.Any && platform.UserIsAllowedToPlayOnline;

    /// <summary>
    /// True for saved and online runs. It makes the row tall, chooses its confirm text and keeps TV
    /// remotes out.
    /// </summary>
    private bool CategoryToLaunchRequiresGamepadOrKeyboard => IsForLoadingASavedGame || CategoryToLaunchIsForOnlinePlay;

    #endregion

    public override bool IsForLoadingASavedGame => IsForLoadingASingleplayerSavedGame || IsForLoadingACouchCoopSavedGame;
    public override bool IsForOnlineCoop_ChunkyMenuItem => CategoryToLaunchIsForOnlinePlay;
    public override StageAct ActOnStage => CategoryToLaunchIsForOnlinePlay || IsForLoadingACouchCoopSavedGame ? StageAct.WaitingWithFriend : StageAct.Waiting;
    public override float MenuItemHeight => CategoryToLaunchRequiresGamepadOrKeyboard ? MenuItemHeight_Chunky : DefaultMenuItemHeight;

    /// <summary>
    /// A row for a whole area bears the name of its tab group, not that of the page last seen
    /// there. With no page to ask, the text comes from the type: Notes gives "Tab_Group_Notes". The
    /// game mode row adds the chosen mode, or nothing after the colon if the mode is unknown.
    /// </summary>
    public override string Title => ForceCategoryType == ForceCategoryType.GameModeSetup_GameMode
        ? GetString("GameSetup_GameMode") + Language.Current.ColonAndSpace + GameMode.Get(game.category_gameModeSetup_gameMode.gameModeID)?.Name.WrapAsYellow()
        : CategoryToLaunch?.ParentTabGroup?.TabGroupName ?? CategoryToLaunch?.Name ?? GetString("Tab_Group_" + ForceCategoryType);

    /// <summary>"Load run: Alone".</summary>
    public override string RightPanelTitle => ForceCategoryType switch
    {
        ForceCategoryType.Play2_Singleplayer_LoadSavedGame => Pair("GameSetup_LoadGame", "Play_Singleplayer"),
        ForceCategoryType.Play2_CouchCoop_LoadSavedGame => Pair("GameSetup_LoadGame", "Play_CouchCoop"),
        ForceCategoryType.OnlineCoop_Join => Pair("Play_OnlineCoop", "Network_JoinGame"),
        ForceCategoryType.OnlineCoop_Host => Pair("Play_OnlineCoop", "Multiplayer_CreateGame"),
        ForceCategoryType.OnlineCoop_Load => Pair("Play_OnlineCoop", "GameSetup_LoadGame"),
        _ => Title,
    };

    private static string Pair(string stringID, string stringID_white) =>
        GetString(stringID) + Language.Current.ColonAndSpace + GetString(stringID_white).WrapAsWhite();

    public override string Description
    {
        get
        {
            // GameSetupMode.Null marks the types that have no text of their own; those borrow the
            // description of their page.
            var (stringID, mode) = ForceCategoryType switch
            {
                ForceCategoryType.Play2_Singleplayer_LoadSavedGame => ("GameSetup_LoadGame_Singleplayer_Description", GameSetupMode.Singleplayer),
                ForceCategoryType.Play2_CouchCoop_LoadSavedGame => ("GameSetup_LoadGame_CouchCoop_Description", GameSetupMode.CouchCoop),
                ForceCategoryType.OnlineCoop_Join => ("Play_OnlineCoop_Browse_Description", GameSetupMode.NetworkCoop),
                ForceCategoryType.OnlineCoop_Host => ("Play_OnlineCoop_NewGameDescription", GameSetupMode.NetworkCoop),
                ForceCategoryType.OnlineCoop_Load => ("GameSetup_LoadGame_OnlineCoop_Description", GameSetupMode.NetworkCoop),
                _ => ("", GameSetupMode.Null),
            };
            // While a server is still needed, the message about servers takes the place of the
            // platform's notes and the warning about buttons.
            return mode == GameSetupMode.Null ? CategoryToLaunch?.Description ?? base.Description
                : AsksForServerFirst ? GetString(stringID) + StringConsts.DoubleNewLine + db.gameState_retrievingRelayServers.EmptyCategoryMessage
                : WithNotes(GetString(stringID), mode);
        }
    }

    /// <summary>What the platform has to say about that way to play, and whether the controls are complete.</summary>
    internal static string WithNotes(string description, GameSetupMode mode)
    {
        var text = New.StringBuilder(description);
        platform.AddNotesForPlayCategory(text, mode);
        InputDevice.AddWarningIfActionsAreAssignedToInvalidButtons(text);
        return text.ToString();
    }

    /// <summary>
    /// Arms are tried from the top, so the request for a server address wins over Browse and
    /// Create. OnlineCoop_Load has no arm of its own and shares "GameSetup_LoadGame" with the saved
    /// runs.
    /// </summary>
    public override string ConfirmText => ForceCategoryType switch
    {
        _ when AsksForServerFirst => GetString("Network_EnterServerAddress") + Language.Current.threeDots,
        ForceCategoryType.OnlineCoop_Join => GetString("GameSetup_Browse") + Language.Current.threeDots,
        ForceCategoryType.OnlineCoop_Host => GetString("Multiplayer_CreateGame") + Language.Current.threeDots,
        _ when CategoryToLaunchRequiresGamepadOrKeyboard => GetString("GameSetup_LoadGame") + Language.Current.threeDots,
        _ => CategoryToLaunch?.ConfirmText ?? base.ConfirmText,
    };

    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile =>
        Database.GlyphOf(ForceCategoryType == ForceCategoryType.OnlineCoop_Host ? InputDeviceGlyphID.Touchscreen_Plus : InputDeviceGlyphID.Touchscreen_Forward);

    public override SoundEffectProfile? CustomConfirmSoundProfile
    {
        get
        {
            // The same test as in ExecuteAction, so this sound goes with the alert shown there.
            if (CategoryToLaunchRequiresGamepadOrKeyboard && canvasMenu.CurrentInputDeviceIsTvRemote)
                return AlertBox.disconnectedSound;
            // "&&" binds before "||": joining always counts, while hosting and loading count only
            // if the host page exists and has no items. A missing host page gives null, which
            // doesn't equal 0.
            bool hasToFetchItsList = ForceCategoryType == ForceCategoryType.OnlineCoop_Join
                || CategoryToLaunchIsForOnlinePlay && game.FindCategory(CategoryID.OnlineCoop_Host)?.Items.Count == 0;
            return hasToFetchItsList ? canvasMenu.sound_refreshStart : null;
        }
    }

    public override void ExecuteAction()
    {
        // Happens whatever this row leads to and before any early return, so the list of online
        // runs is marked as outdated even if the menu doesn't open.
        if (game.FindCategory(CategoryID.OnlineCoop_Join) is { } onlineRuns)
            onlineRuns.isDirty = true;
        if (ForceCategoryType == ForceCategoryType.Play)
        {
            session.LogAction(SessionActionID.ClickedPlayButton);
            // The platform can refuse; then nothing is prepared and no page opens.
            if (!platform.OnAboutToShowPlayCategory())
                return;
        }

        // Has to come before CategoryToLaunch is read below. If Play would return to saved runs
        // and none are left, this turns it to the singleplayer page first.
        PrepareSavedRuns();
        // Couch co-op needs gamepads, so it gets an alert of its own; for the rest a gamepad or a
        // keyboard will do.
        if (CategoryToLaunchRequiresGamepadOrKeyboard && canvasMenu.CurrentInputDeviceIsTvRemote)
        {
            if (IsForLoadingACouchCoopSavedGame)
                AlertBox.ShowAlert_TvRemoteNotSupported_ConnectGamepads();
            else
                AlertBox.ShowAlert_TvRemoteNotSupported_ConnectGamepadOrKeyboard();
            return;
        }

        if (CategoryToLaunch is not { } page)
            return;
        if (AsksForServerFirst)
        {
            // Hands itself over as the next action. Once a server is known, AsksForServerFirst is
            // false and running this again gets past this point.
            Action_NetworkSetup_SetServers.CreateRow(next: this).ExecuteAction();
            return;
        }

        // Items are rebuilt by force here, whereas Action_ActivateCategory moves between pages
        // without that.
        canvasMenu.SetCategoryAndUpdateAppearance(page, forceRebuildMenuItems: true);
        canvasMenu.hasBeenToggledThisFrame = false;
        // The system player must exist by now; the "!" only silences the compiler.
        canvasMenu.SlideUp(showBlackOverlay: false, game.SystemPlayer!, db.gameState_usingMainMenu, playSound: true);
    }

    /// <summary>Nobody should come back to an empty list.</summary>
    private void PrepareSavedRuns()
    {
        var savedRuns = game.category_play_load;
        // Concerns saved runs only if they are also the page last opened under Play, since that is
        // the memory corrected below.
        if (CategoryToLaunch == savedRuns && savedRuns.IsOutdated && game.lastPlayCategoryOpened == savedRuns)
        {
            savedRuns.RebuildItems();
            // Zero items while reading is still going on proves nothing, so the page is kept until
            // the count is final.
            if (savedRuns is { TotalItems: 0, IsReading: false })
                game.lastPlayCategoryOpened = game.category_play2_singleplayer;
        }

        // Set for the two kinds of saved runs only. Whoever comes back to the page through Play
        // finds it in the mode it had before.
        if (IsForLoadingASavedGame)
            savedRuns.GameSetupMode = IsForLoadingACouchCoopSavedGame ? GameSetupMode.CouchCoop : GameSetupMode.Singleplayer;
    }
}
