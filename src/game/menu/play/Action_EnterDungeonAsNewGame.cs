/*
 * A menu entry that starts a run with the mode, the number of players and the ruleset given to its
 * constructor. The overrides supply the words, the glyph and the sound that go with it.
 * ExecuteAction looks for obstacles first, and only then hands the three values to the game setup.
 */
namespace Cindervale;

/// <summary>Begins a new run at once. What kind it is, and who plays, is chosen in the home room.</summary>
public sealed class Action_EnterDungeonAsNewGame(GameSetupMode gameSetupMode, int totalHumanPlayers, RulesetID rulesetID) : Action
{
    public override float MenuItemHeight => MenuItemHeight_Chunky;
    public override bool IsForNewGame => true;
    public override byte NewGamePlayerCount => (byte)totalHumanPlayers;
    public override string Title => GetString("Play_Singleplayer");
    public override string RightPanelTitle => GetString("GameSetup_NewGame") + Language.Current.ColonAndSpace + Title.WrapAsWhite();
    public override string ConfirmText => GetString("COMMON_Start");
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Play);
    /// <summary>
    /// With a TV remote ExecuteAction does no more than show an alert, so the confirm sound is that
    /// of an alert, too.
    /// </summary>
    public override SoundEffectProfile? CustomConfirmSoundProfile =>
        canvasMenu.CurrentInputDeviceIsTvRemote ? AlertBox.disconnectedSound : canvasMenu.increaseSoundProfile;

    public override string Description => Action_ShowCanvasMenuWithCategory.WithNotes(
        GetString("Play_Singleplayer_Description") + StringConsts.DoubleNewLine + GetString("Play_DeathIsPermanent") + Language.Current.singleSpace
            + GetString("Play_SavedGameWillBeDeletedIfYouDie"),
        GameSetupMode.Singleplayer);

    public override void ExecuteAction()
    {
        // The first obstacle found ends the chain, so no more than one of these alerts appears and
        // the setup isn't called. Input devices are handed out only after the setup has returned
        // true.
        if (canvasMenu.CurrentInputDeviceIsTvRemote)
            AlertBox.ShowAlert_TvRemoteNotSupported_ConnectGamepadOrKeyboard();
        else if (platform.StorageTypeHasChangedThisSession)
            AlertBox.ShowAlert_UnableToStart_StorageTypeHasChangedThisSession();
        else if (!app.fileSystem.HasRoomToCreateSavedGame)
            AlertBox.ShowAlert_UnableToCreateGame_FileLimitReached();
        else if (game.gameSetup.EnterDungeonAsNewGame(gameSetupMode, totalHumanPlayers, rulesetID))
            game.HandOutInputDevices();
    }
}
