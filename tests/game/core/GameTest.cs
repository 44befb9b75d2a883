namespace Cindervale.Tests;

/// <summary>Base of all tests that need the whole game: it has started without a window and stands on the title screen.</summary>
public abstract class GameTest : EngineTest
{
    private protected static Game Game => Game.Global;
    private protected static Database Database => Database.Global;

    [SetUp]
    public void StartGame()
    {
        StartScene.Build();
        Engine.RunUntil(static () => Game.Global.Exists() && Game.Global.GameState == Database.Global.gameState_showingTitleScreen);
    }
}
