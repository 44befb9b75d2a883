/*
 * Switches on the debug panel and all options that write to it, and checks its text both in a run
 * and outside of one.
 */
namespace Cindervale.Tests;

public sealed class DebugPanelTests : GameTest
{
    [Test]
    public void TellsAllThatItIsAskedFor([Values] bool duringARun)
    {
        if (duringARun)
            TrainingGround.Hall("#.h.#").AddHero(CreatureBodyID.Catbeast, new(2, 1), isPlayed: true);
        var options = App.Global.options;
        // Picks the switches by their DebugPanelString, so a new one is covered by itself. The
        // panel must then have at least as many lines as there are switches.
        var told = options.All.OfType<Option_Switch>().Where(static option => option.DebugPanelString != null).ToList();
        foreach (var option in told.Append(options.showDebugPanel))
            option.SetEnabled(true, saveToDisk: false);
        Step(20);
        string text = Engine.The<DebugPanel>().Text;
        Assert.That(text, Does.Contain("GameStates: ").And.Contain("Pending keys: ").And.Contain("No KeyCodes are down nor held."));
        Assert.That(text.Split('\n'), Has.Length.GreaterThanOrEqualTo(told.Count));
    }
}
