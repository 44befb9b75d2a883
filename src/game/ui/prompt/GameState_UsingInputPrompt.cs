namespace Cindervale;

/// <summary>Somebody types, and letters press nothing.</summary>
public sealed class GameState_UsingInputPrompt : GameState
{
    public InputPrompt? currentInputPrompt;

    /// <summary>Whoever writes to his friends may finish his line: they will be there for the next run, too.</summary>
    public override void EndNow()
    {
        if (game.chatPanel.IsOpen)
            return;
        game.inputPrompt.HardReset();
        RemoveFromStack();
    }

    public override void OnRemovedFromStack() => currentInputPrompt = null;
}
