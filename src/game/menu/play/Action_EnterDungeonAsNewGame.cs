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
    public override SoundEffectProfile? CustomConfirmSoundProfile =>
        canvasMenu.CurrentInputDeviceIsTvRemote ? AlertBox.disconnectedSound : canvasMenu.increaseSoundProfile;

    public override string Description => Action_ShowCanvasMenuWithCategory.WithNotes(
        GetString("Play_Singleplayer_Description") + StringConsts.DoubleNewLine + GetString("Play_DeathIsPermanent") + Language.Current.singleSpace
            + GetString("Play_SavedGameWillBeDeletedIfYouDie"),
        GameSetupMode.Singleplayer);

    /// <summary>All runs begin as the usual kind; what he fights with is remembered.</summary>
    public override PageCard[] Cards =>
    [
        Card("GameSetup_GameMode", GameMode.Get(GameModeID.ClassicEndless)!.Name, GameMode.Get(GameModeID.ClassicEndless)!.iconSprite),
        Card("DifficultyMode_Difficulty", DifficultyMode.Get(DifficultyID.Feral)!.Name, Pictures.Get("ui/difficulty_feral")),
        Card("Inventory_WeaponType", Weapon.Pair?.DefaultName ?? "", Weapon.Icon),
    ];

    public override string NoteBelowCards => GetString("GameSetup_ChosenInFirstRoom");

    private static CharacterClass Weapon => game.account.lastUsedHumanPlayerInfos[0].CharacterClass;
    private static PageCard Card(string stringID_legend, string name, Picture picture) => new(GetString(stringID_legend), name, picture);

    public override void ExecuteAction()
    {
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
