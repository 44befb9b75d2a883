/*
 * Plays through the page on which two players claim input devices by holding both bumpers of a
 * pad, or a key. Begin opens the flow with an action that sets done, so done tells whether the
 * assigner has let the game go on. The tests attach fake pads, hold and release buttons over
 * simulated time, and then read the players' devices. The last one breaks the flow off in the
 * middle of a run instead.
 */
namespace Cindervale.Tests;

/// <summary>Players on one couch take their devices.</summary>
public sealed class AssignerTests : GameTest
{
    private static InputDeviceAssigner Assigner => Game.inputDeviceAssigner;
    private string? done;

    /// <summary>
    /// Turns a delegate into one of the game's actions. System.Action is written out because plain
    /// Action means the game's class here.
    /// </summary>
    private sealed class Note(System.Action what) : Action
    {
        public override void ExecuteAction() => what();
    }

    /// <summary>
    /// NUnit uses one fixture object for all its tests by default, so a "begun" from an earlier
    /// test would otherwise linger.
    /// </summary>
    [SetUp]
    public void Forget() => done = null;

    private void Begin(InputDeviceAssignerIntention intention = InputDeviceAssignerIntention.ExecuteAction)
    {
        Assigner.BeginFlow(2, intention, new Note(() => done = "begun"));
        Step(2);
    }

    /// <summary>
    /// Holds both bumpers long enough for a claim and lets go, so that the next call counts as a
    /// new one.
    /// </summary>
    private void HoldBumpers(FakePad pad)
    {
        pad.Hold(PadControl.LeftBumper);
        pad.Hold(PadControl.RightBumper);
        Run(seconds: 1.2f);
        pad.Release(PadControl.LeftBumper);
        pad.Release(PadControl.RightBumper);
        Step(2);
    }

    [Test]
    public void EveryPlayerNeedsADeviceOfHisOwn()
    {
        var (first, second) = (Engine.Devices.AttachPad("First"), Engine.Devices.AttachPad("Second"));
        Step();
        Begin();
        first.Hold(PadControl.LeftBumper);
        Run(seconds: 1.2f);
        Assert.That(Game.humanPlayers[0].HasInputDevice, Is.False, "one bumper is no claim");
        HoldBumpers(first);
        // The same pad claims once more, which must not give it to the second player, too. Until
        // he has a device, done stays null.
        HoldBumpers(first);
        Assert.That((Game.humanPlayers[0].inputDevice?.Name, Game.humanPlayers[1].HasInputDevice, done), Is.EqualTo(("First", false, (string?)null)));
        HoldBumpers(second);
        Assert.That((Game.humanPlayers[1].inputDevice?.Name, done, Assigner.IsActive), Is.EqualTo(("Second", "begun", false)));
    }

    /// <summary>Both read the same page at the same time.</summary>
    [Test]
    public void WhoStillHoldsHisBumpersKeepsNobodyWaiting()
    {
        var (first, second) = (Engine.Devices.AttachPad("First"), Engine.Devices.AttachPad("Second"));
        Step();
        Begin();
        first.Hold(PadControl.LeftBumper);
        first.Hold(PadControl.RightBumper);
        Run(seconds: 1.2f);
        HoldBumpers(second);
        Assert.That((Game.humanPlayers[0].inputDevice?.Name, Game.humanPlayers[1].inputDevice?.Name, done), Is.EqualTo(("First", "Second", "begun")));
    }

    [Test]
    public void OneMayPlayWithTheKeyboard()
    {
        var pad = Engine.Devices.AttachPad("Pad");
        Step();
        Begin();
        HoldBumpers(pad);
        Press(KeyCode.Space);
        Run(seconds: 1.2f);
        Assert.That((Game.humanPlayers[1].IsUsingKeyboard, done), Is.EqualTo((true, "begun")));
    }

    [Test]
    public void BreakingItOffDuringARunGivesTheDevicesBack()
    {
        Engine.Devices.AttachPad("Pad");
        foreach (var player in Game.humanPlayers)
            player.SetPlayerEnabled(true);
        Database.gameState_rompingThroughDungeon.AddToStack();
        Step();
        Game.HandOutInputDevices();
        // ToArray fixes the devices as they are now. A lazy query would read them only at the
        // comparison, after the flow has changed them.
        var before = Game.humanPlayers.Select(static player => player.inputDevice).ToArray();
        Begin(InputDeviceAssignerIntention.ReassignDevicesMidRomp);
        Assert.That(Game.humanPlayers.Select(static player => player.inputDevice), Is.All.Null);
        Press(KeyCode.Escape);
        Step(2);
        Assert.That(Game.humanPlayers.Select(static player => player.inputDevice), Is.EqualTo(before));
        Assert.That((Assigner.IsActive, Game.GameState), Is.EqualTo((false, (GameState)Database.gameState_rompingThroughDungeon)));
    }
}
