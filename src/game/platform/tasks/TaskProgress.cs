namespace Cindervale;

/// <summary>How far the player has come with one task; kept in the account.</summary>
public sealed class TaskProgress : CinderClass
{
    private const byte HeaderByte_TaskID = 1;
    private const byte HeaderByte_CurrentValue = 2;
    private const byte HeaderByte_DateCompleted = 3;
    private const byte HeaderByte_IsUnannounced = 4; // stands alone in older files, and tells nothing any more

    public TaskID taskID;
    public int currentValue;

    /// <summary>Unix seconds; 0 until then.</summary>
    public int unixTimestamp_dateCompleted;

    public TaskProgress() { }

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(HeaderByte_TaskID);
        writer.Put(taskID);
        writer.Put(HeaderByte_CurrentValue);
        writer.Put(currentValue);
        if (unixTimestamp_dateCompleted > 0)
        {
            writer.Put(HeaderByte_DateCompleted);
            writer.Put(unixTimestamp_dateCompleted);
        }

        writer.Put(HeaderByte_Stop);
    }

    /// <summary>Tasks of later versions keep their progress, too.</summary>
    public TaskProgress(DataReader reader)
    {
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_TaskID:
                    taskID = reader.Get<TaskID>();
                    break;
                case HeaderByte_CurrentValue:
                    currentValue = reader.GetInt();
                    break;
                case HeaderByte_DateCompleted:
                    unixTimestamp_dateCompleted = reader.GetInt();
                    break;
                case HeaderByte_IsUnannounced:
                    break;
                default:
                    reader.OnUnknownTag();
                    break;
            }
        }
    }
}
