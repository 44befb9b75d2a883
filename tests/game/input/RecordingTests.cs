/*
 * Records a hero's walk and jump, and plays them back on another creature. The recorder writes
 * what the player presses to a file, which is then read and given to the follower's recordPlayer.
 */
namespace Cindervale.Tests;

public sealed class RecordingTests : GameTest
{
    [Test]
    public void AnotherCreatureWalksTheRecordedWay()
    {
        var ground = TrainingGround.Hall("#h.......o.#", height: 2);
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        Run(seconds: 0.5f);
        var start = hero.body!.Object.Position;
        var recorder = Game.Object.Add(new InputActionRecorder());
        recorder.RecordActionsForPlayer(hero.player!);
        Engine.Devices.Hold(KeyCode.D);
        Run(seconds: 0.6f);
        Engine.Devices.Press(KeyCode.Space);
        Run(seconds: 0.8f);
        Engine.Devices.Release(KeyCode.D);
        Run(seconds: 0.5f);
        var end = hero.body.Object.Position;
        // Ends the recording; the file is read further down.
        Press(KeyCode.Escape);
        Assert.That(end.X - start.X, Is.GreaterThan(4f));

        hero.body.Object.Position = start; // out of the way

        var follower = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('o'));
        // With its AI off, the follower is moved by the recording alone.
        follower.ai.Enabled = false;
        follower.recordPlayer.PlayRecording(InputActionRecording.Read(InputActionRecorder.FileName));
        float highest = start.Y;
        for (int i = 0; i < 120; i++)
        {
            Step();
            // The height is taken in each frame because the jump is long over when the loop ends.
            highest = MathF.Max(highest, follower.body!.Object.Position.Y);
        }

        // The follower starts eight cells to the right of the hero, so this compares the places
        // where they end and not the distances they walk.
        Assert.That(follower.body!.Object.Position.X, Is.EqualTo(end.X).Within(0.5f));
        Assert.That(highest, Is.GreaterThan(start.Y + 1f), "it jumps, too");
        Assert.That(follower.recordPlayer.Enabled, Is.False);

        follower.recordPlayer.PlayRecording(new InputActionRecording());
        Assert.That(follower.recordPlayer.Enabled, Is.False, "nothing to play is no crash");
    }
}
