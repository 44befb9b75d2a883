namespace Cindervale;

public sealed partial class Game
{
    /// <summary>
    /// Puts everything back to how it was when the program had started, behind a black screen. Account, files and settings stay. Who builds a further thing
    /// that remembers something of a run adds its line.
    /// </summary>
    public void HardResetBackToTitleScreen()
    {
        // First whatever could still act or ask while the states go.
        dungeonRoomTransitioner.HardResetRoomTransitioner();
        gameHasBeenSavedThisSession = false;
        isTrialRun = false;
        alertBox.HardReset();
        inputPrompt.HardReset();
        scrollableAlertBox.HardReset();
        inputDeviceAssigner.HardReset();
        GamepadManager.PauseIsDue = false;
        controllerDebugger.CloseDebugger();
        feedbackWindow.HardReset();
        EmptyGameStateStack();
        alertBox.HardReset(); // some state may have asked once more when it came to light

        queuedCreatureSlayer.queuedDatas.Clear();
        miniPauseMenu.HardReset();
        HardResetRunInterface();
        dialogueBox.HideImmediately();
        device.HardReset();
        canvasMenu.HardReset();
        db.gameState_returningToTitleScreen.HardReset();
        DirtyMerchantCategories();

        var menuDevice = SystemPlayer?.inputDevice; // whoever gives back his device takes it from the menus as well
        while (activeHumanPlayers.Count > 0)
            activeHumanPlayers[^1].HardResetPlayer(nullifyInputDevice: true);
        HardResetHumanPlayers(nullifyInputDevices: true);
        SystemPlayer?.SetInputDevice(menuDevice ?? DefaultFallbackInstantiatedInputDevice);
        dungeonRoomEditor?.HardReset();
        dungeonRoom.HardResetDungeonRoom();
        floatingTextFactory.ReturnAllFloatingTexts();
        ClearOfferingPostReceiveParticles();
        soundEffectPlayer.HardReset();
        MusicPlayer.ComeBack(0f);
        gameCamera.HardReset();
        currentGameStruct = gameSetup.NewPlaceholder();
        lastSavedGameFileLoaded = null;

        Application.RunsInBackground = false;
        session.LogAction(SessionActionID.ReturnedToTitleScreen);
        GarbageCollector.CollectGarbage();

        titleScreen.HideTitleScreen(); // a hidden one begins anew with its state
        db.gameState_showingTitleScreen.AddToStack();
    }
}
