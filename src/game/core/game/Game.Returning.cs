namespace Cindervale;

// The way back to the title, and what the game says about itself when something went wrong.
public sealed partial class Game
{
    public void HardResetBackToTitleScreen()
    {
        gameHasBeenSavedThisSession = false;
        EmptyGameStateStack();
        db.gameState_returningToTitleScreen.HardReset();
        device.HardReset();
        HardResetHumanPlayers(nullifyInputDevices: true);
        currentGameStruct = new GameStruct();
        Application.RunsInBackground = false;
        session.LogAction(SessionActionID.ReturnedToTitleScreen);
        db.gameState_showingTitleScreen.AddToStack();
        GC.Collect();
    }

    internal void OnCriticalError() => Unfinished.Note("error reports");

    /// <summary>Adds to an error report what the game was doing.</summary>
    public void OnCriticalError_LogGameStuff(StringBuilder text)
    {
        if (gameStateStack.Count > 0)
            text.Append('\n').Append(GameStatesAsString);
    }
}
