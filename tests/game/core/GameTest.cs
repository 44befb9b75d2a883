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

    /// <summary>Of the whole scene, also those that sleep: a test for what was left behind.</summary>
    private protected static int TotalComponents
    {
        get
        {
            var all = new List<Component>();
            foreach (var root in Scene.Roots)
                root.GetAllBelow(all, alsoInactive: true);
            return all.Count;
        }
    }
}
