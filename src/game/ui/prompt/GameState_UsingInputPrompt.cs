namespace Cindervale;

/// <summary>Somebody types, and letters press nothing.</summary>
public sealed class GameState_UsingInputPrompt : GameState
{
    public InputPrompt? currentInputPrompt;

    public override void OnRemovedFromStack() => currentInputPrompt = null;
}
