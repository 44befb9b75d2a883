/*
 * Checks the small texts that tell about the running game: frame rate and battery, the line with
 * version and rules, and the notice of an error. The options are switched without being saved to
 * disk, and each test looks for the text on the screen after some time has run.
 */
namespace Cindervale.Tests;

public sealed class SystemInfoTests : GameTest
{
    [Test]
    public void ACornerTellsWhatIsAskedFor()
    {
        var options = App.Global.options;
        Assert.That(Engine.FindText(" FPS"), Is.Null);
        Engine.System.Battery = (0.15f, false);
        options.showFPS.SetEnabled(true, saveToDisk: false);
        options.showBattery.SetEnabled(true, saveToDisk: false);
        // The counter is given a whole second of frames, after which it has to read 60.
        Run(seconds: 1f);
        Assert.That((Engine.FindText("60 FPS") != null, Engine.Find("Interface/SystemInfoPanel/canvas/panel/battery")!.ActiveInTree), Is.EqualTo((true, true)));

        options.showFPS.SetEnabled(false, saveToDisk: false);
        options.showBattery.SetEnabled(false, saveToDisk: false);
        // With both options off nothing is left to show, so the whole canvas goes and not just its
        // two entries.
        Step();
        Assert.That(Engine.Find("Interface/SystemInfoPanel/canvas")!.ActiveInTree, Is.False);
    }

    /// <summary>Whoever reports something looks it up; nobody else is bothered by it.</summary>
    [Test]
    public void ALineTellsWhatIsPlayed()
    {
        const string Line = "Cindervale 2 / v1.0.0 / rules 0.3.6";
        Assert.That(Engine.FindText(Line), Is.Null, "The title says it itself.");
        Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, RulesetID.Version_0_3_6);
        // The line is absent on the title and has to appear once a dungeon has been entered.
        Run(seconds: 2f);
        Assert.That(Engine.FindText(Line), Is.Not.Null);
    }

    [Test]
    public void ErrorsAreToldToThoseWhoWantToKnow([Values] bool wanted)
    {
        App.Global.options.showErrorMessages.SetEnabled(wanted, saveToDisk: false);
        ExpectError("broken");
        Log.Error("broken");
        Step(2);
        Assert.That(Engine.FindText("Something went wrong") != null, Is.EqualTo(wanted));
        // Long enough for the notice to go away without a press.
        Run(seconds: 9f);
        Assert.That(Engine.FindText("Something went wrong"), Is.Null);
    }
}
