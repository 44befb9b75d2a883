namespace Cindervale;

/// <summary>Steps through the portal into another kind of run.</summary>
public sealed class Action_StartGameModeFromPortal(GameMode gameMode) : Action
{
    public GameModeID GameModeID => gameMode.id;

    protected override bool UsesTaskRow => true;
    public override float MenuItemHeight => 48f;
    public override string Title => gameMode.Name;
    public override bool UsesSubtitle => true;
    public override string Subtitle => gameMode.Subtitle;
    public override bool ShowSkillSprite => true;
    public override Picture SkillSprite => gameMode.iconSprite;
    public override bool ShowScrollbarIfNeeded => true;
    public override bool KeepsButtonPopUpMessages => true;
    public override string ConfirmText => GetString("COMMON_Start");

    public override void PrepRightPanelForMode() => canvasMenu.PrepRightPanel_GameMode(gameMode);

    public override void ExecuteAction()
    {
        if (device.isOnline)
            AskServer();
        else
            Enter();
    }

    private void AskServer()
    {
        if (game.activeHumanPlayers.Count == 0)
            return;
        if (game.activeHumanPlayers[0].playerStruct is { } player && !player.IsCaptainForGame(game.currentGameStruct))
            canvasMenu.ShowPopUpMessage(GetString("GameMode_OnlyCaptainCanStartGameMode"));
        else if (game.currentGameStruct.TotalPlayers < 2)
            canvasMenu.ShowPopUpMessage(GetString("HUD_PleaseWaitForAnotherPlayer"));
        else
            Others.Hear(Network.message_startGameModeFromPortal, new((ushort)gameMode.id));
    }

    private void Enter()
    {
        var run = game.currentGameStruct;
        game.category_gameModeSetup_gameMode.gameModeID = gameMode.id;
        if (run.netIDDatabase.dungeonRoomObjectStructs.Values.OfType<WaypointStruct>()
            .FirstOrDefault(static waypoint => waypoint.IsGameModePortal) is not { } portal)
        {
            Log.Error("ERROR: Action_StartGameModeFromPortal.ExecuteAction: waypointNetID is zero");
            return;
        }

        portal.MakePlayersEnterWaypoint(); // first: the new mode takes away what they carry
        run.SetGameMode(gameMode.id);
        gameMode.InitGameModeForGameStruct(run);
        run.ManipulateHomeRoom_HomeRoomRitualHappened();
    }
}
