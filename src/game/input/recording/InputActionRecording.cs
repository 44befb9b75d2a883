/*
 * Holds recorded input in memory and turns it into bytes and back. A recording is a tag, a count,
 * the records and a stop byte; a record is four tagged values and a stop byte. Writers and readers
 * mirror each other, so a new value needs a tag, a Put and a case. InputActionRecorder fills the
 * list, and InputActionRecordPlayer lets its records act through ApplyToCreatureBody.
 */
using System.Runtime.InteropServices;

namespace Cindervale;

/// <summary>What somebody pressed, when, and where his creature stood then.</summary>
/// <param name="actionID">Jumping, using, walking to either side.</param>
/// <param name="actionState">Pressed or let go.</param>
/// <param name="time">Seconds of the game since the recording began.</param>
/// <param name="creatureBodyPosition">Keeps a replay on its way, whatever the frames do.</param>
public readonly record struct InputActionRecord(InputActionID actionID, InputActionState actionState, float time, Vector2 creatureBodyPosition)
{
    /// <summary>
    /// These numbers stand in saved files, so changing one makes earlier recordings read wrongly.
    /// They may equal HeaderByte_TotalRecords, because records and recording are read by separate
    /// loops.
    /// </summary>
    private const byte HeaderByte_InputActionID = 1;
    private const byte HeaderByte_InputActionState = 2;
    private const byte HeaderByte_Time = 3;
    private const byte HeaderByte_CreatureBodyPosition = 4;

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(HeaderByte_InputActionID);
        writer.Put((byte)actionID);
        writer.Put(HeaderByte_InputActionState);
        writer.Put((byte)actionState);
        writer.Put(HeaderByte_Time);
        writer.Put(time);
        writer.Put(HeaderByte_CreatureBodyPosition);
        writer.Put(creatureBodyPosition);
        // Ends the loop in NewFromReader; without it the next record's tags would overwrite this
        // one's values.
        writer.Put(CinderClass.HeaderByte_Stop);
    }

    public static InputActionRecord NewFromReader(DataReader reader)
    {
        // Values whose tag is absent keep their defaults, and the order of the tags does not
        // matter.
        var record = default(InputActionRecord);
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_InputActionID: record = record with { actionID = (InputActionID)reader.GetByte() }; break;
                case HeaderByte_InputActionState: record = record with { actionState = (InputActionState)reader.GetByte() }; break;
                case HeaderByte_Time: record = record with { time = reader.GetFloat() }; break;
                case HeaderByte_CreatureBodyPosition: record = record with { creatureBodyPosition = reader.GetVector2() }; break;
            }
        }

        return record;
    }

    public void ApplyToCreatureBody(CreatureBody body)
    {
        body.Object.Position = creatureBodyPosition;
        // Jumping and using ignore this: a record of either state triggers them. For walking,
        // MoveWest with Down gives West and with Up gives None.
        bool isDown = actionState == InputActionState.Down;
        switch (actionID)
        {
            case InputActionID.Creature_Jump: body.SetJumpTrue(); break;
            case InputActionID.Creature_Interact: body.requests.interact = true; break;
            case InputActionID.Creature_MoveWest: body.pendingMovementDirection = isDown ? Direction.West : Direction.None; break;
            case InputActionID.Creature_MoveEast: body.pendingMovementDirection = isDown ? Direction.East : Direction.None; break;
        }
    }
}

/// <summary>A way through a room, as somebody once played it.</summary>
public sealed class InputActionRecording : CinderClass
{
    private const byte HeaderByte_TotalRecords = 1;

    public readonly List<InputActionRecord> records = []; // oldest first

    public InputActionRecording() { }

    public InputActionRecording(DataReader reader)
    {
        while (reader.GetTag(out byte tag))
        {
            if (tag != HeaderByte_TotalRecords)
                continue;
            // The count comes from the data, so the loop also ends when the bytes run out: a file
            // cut off after three of ten records yields three.
            for (uint left = reader.GetUInt(); left > 0 && reader.AvailableBytes > 0; left--)
                records.Add(InputActionRecord.NewFromReader(reader));
        }
    }

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(HeaderByte_TotalRecords);
        writer.Put((uint)records.Count);
        foreach (ref readonly var record in CollectionsMarshal.AsSpan(records))
            record.AddBytesToWriter(writer);
        writer.Put(HeaderByte_Stop);
    }

    /// <param name="file">In the player's folder, or a whole path.</param>
    public static InputActionRecording? Read(string file)
    {
        // A missing file and a null from Files.Read both end in the log entry and null.
        // PlayRecording accepts that null and only warns.
        if (Files.Exists(file) && Files.Read(file) is { } bytes)
            return new InputActionRecording(new DataReader(bytes));
        Log.Error($"ERROR: Failed to get InputActionRecording, file does not exist: {file}");
        return null;
    }
}
