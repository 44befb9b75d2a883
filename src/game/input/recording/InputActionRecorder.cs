/*
 * Writes down a player's input frame by frame and saves it to a file. RecordActionsForPlayer
 * starts with an empty recording and enables the component; Frame adds records until Escape, then
 * StopRecordingAndSaveToDisk turns it off, serializes the list and writes FileName. Times count
 * from the start and positions come from the body, as InputActionRecordPlayer needs them.
 */
namespace Cindervale;

/// <summary>A tool for developers: notes how a player walks through a room, until Escape is pressed.</summary>
public sealed class InputActionRecorder : CinderBehaviour
{
    public const string FileName = "InputActionRecording.bytes";

    private Player player = null!;
    private InputActionRecording recording = new();
    private float timeStarted;

    /// <summary>
    /// Frame reads player, which is null until RecordActionsForPlayer has run.
    /// </summary>
    public InputActionRecorder() => Enabled = false;

    public void RecordActionsForPlayer(Player newPlayer)
    {
        (player, recording, timeStarted) = (newPlayer, new InputActionRecording(), Clock.Time);
        Enabled = true;
        Log.Info("RECORDING STARTED");
    }

    public void StopRecordingAndSaveToDisk()
    {
        Enabled = false;
        var writer = new DataWriter();
        recording.AddBytesToWriter(writer);
        if (Files.Write(FileName, writer.ToArray()))
            Log.Info($"RECORDING FINISHED. WRITTEN TO: {Files.PathOf(FileName)}");
    }

    public override void Frame()
    {
        NoteDown(player.jump);
        NoteDown(player.interact);
        foreach (var walking in (ReadOnlySpan<InputAction>)[player.moveWest, player.moveEast])
        {
            NoteDown(walking);
            // Only the walking cases of ApplyToCreatureBody look at the state, so only walking has
            // its release noted.
            if (!walking.isDown && walking.isUp)
                Note(walking, InputActionState.Up);
        }

        if (!KeyCode.Escape.IsDown())
            return;
        StopRecordingAndSaveToDisk();
        InputPreventer.PreventInput();
    }

    private void NoteDown(InputAction action)
    {
        if (action.isDown)
            Note(action, InputActionState.Down);
    }

    private void Note(InputAction action, InputActionState state)
    {
        // Without an existing body there is no position to store, so the input is dropped.
        if (player.CreatureBody is { } body && body.Exists())
            recording.records.Add(new InputActionRecord(action.id, state, Clock.Time - timeStarted, body.Object.Position));
    }
}
