namespace Cindervale;

/// <summary>The last words leave at the top, and the records rise from below.</summary>
public sealed class GameState_TransitioningFromGameOverToHighScores : GameState
{
    private const float Duration = 0.7f; // seconds

    private readonly Timer timer = new() { useUnscaledTime = true };

    /// <summary>Where the run that has just ended stands on its board.</summary>
    public int greenRowIndex = -1;

    public GameState_TransitioningFromGameOverToHighScores() => Enabled = false;

    public override void OnAddedToStack()
    {
        var run = game.currentGameStruct;
        timer.SetNewDuration(Duration);
        game.highScoreCanvas.ShowCanvasForBoardID(
            new(run.gameModeID, (byte)run.netIDDatabase.playerStructs.Count, run.difficultyID), game.GetFirstActiveHumanPlayer(), greenRowIndex);
        Enabled = true;
        Frame();
    }

    public override void Frame()
    {
        float part = timer.PercentageDoneSmoothStep;
        game.youHaveDied.SlideAway(part);
        game.highScoreCanvas.SlideIn(part);
        if (!timer.IsDone)
            return;
        RemoveFromStack();
        Enabled = false;
    }
}
