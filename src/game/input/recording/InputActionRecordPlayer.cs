/*
 * Replays an InputActionRecording on the creature of the same object. PlayRecording puts the body
 * at the first recorded position and enables the component. Frame then applies records as their
 * times come, and disables it after the last one or when recording or body is missing.
 */
namespace Cindervale;

/// <summary>Lets a creature do once more what somebody has recorded. Every creature has one.</summary>
public sealed class InputActionRecordPlayer : CinderBehaviour
{
    [Own] private InputActionRecording? recording;
    [Own] private float timeStarted;
    [Own] private int currentIndex; // of the next record

    private Creature Creature => Object.Get<Creature>()!;

    public void PlayRecording(InputActionRecording? newRecording)
    {
        if (newRecording is not { records.Count: > 0 } || Creature.body is not { } body)
        {
            Log.Warn("InputActionRecordPlayer: there is nothing to play; the creature stays where it is.");
            return;
        }
        (recording, timeStarted, currentIndex) = (newRecording, Clock.Time, 0);
        body.Object.Position = newRecording.records[0].creatureBodyPosition;
        Enabled = true;
    }

    public override void Frame()
    {
        if (recording is not { } played || Creature.body is not { } body || !body.Exists())
        {
            Enabled = false;
            return;
        }

        // Catches up with what fell due since the last frame, in order: with times 0, 0.02 and
        // 0.04, a frame at 0.03 applies two and leaves currentIndex at 2.
        while (currentIndex < played.records.Count && played.records[currentIndex].time <= Clock.Time - timeStarted)
            played.records[currentIndex++].ApplyToCreatureBody(body);
        if (currentIndex < played.records.Count)
            return;
        Enabled = false;
        Log.Info("FINISHED PLAYING RECORDING");
    }
}
