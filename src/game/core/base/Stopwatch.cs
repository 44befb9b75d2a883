namespace Cindervale;

/// <summary>Adds up time of play, for example the time that a party spends in a room.</summary>
public sealed class Stopwatch : CinderClass
{
    private const byte HeaderByte_RealtimeElapsed = 1;
    private const byte HeaderByte_IsLocked = 2;

    private bool isRunning;
    private float realtime_elapsed; // up to the last start, stop or look
    private float realtime_latestTimeStarted;

    public Stopwatch() { }

    /// <summary>Stands still after reading.</summary>
    public Stopwatch(DataReader reader)
    {
        while (reader.AvailableBytes > 0)
        {
            switch (reader.GetByte())
            {
                case HeaderByte_RealtimeElapsed:
                    realtime_elapsed = reader.GetFloat();
                    break;
                case HeaderByte_IsLocked:
                    IsLocked = true;
                    break;
                case HeaderByte_Stop:
                    return;
            }
        }
    }

    /// <summary>Cannot be started. Does not stop it.</summary>
    public bool IsLocked { get; set; }

    public bool IsWorthAddingToWriter => realtime_elapsed > 0f || IsLocked;

    private static float TimeToUse => Clock.Time;

    /// <summary>The seconds until now. Only what has been asked for here reaches the record of a running stopwatch.</summary>
    public float CurrentTick
    {
        get
        {
            if (isRunning)
            {
                realtime_elapsed += TimeToUse - realtime_latestTimeStarted;
                realtime_latestTimeStarted = TimeToUse;
            }

            return realtime_elapsed;
        }
    }

    public void StartStopwatch()
    {
        if (IsLocked || isRunning)
            return;
        isRunning = true;
        realtime_latestTimeStarted = TimeToUse;
    }

    public void StopStopwatch()
    {
        _ = CurrentTick;
        isRunning = false;
    }

    public void AddBytesToWriter(DataWriter writer)
    {
        if (realtime_elapsed > 0f)
        {
            writer.Put(HeaderByte_RealtimeElapsed);
            writer.Put(realtime_elapsed);
        }

        if (IsLocked)
            writer.Put(HeaderByte_IsLocked);
        writer.Put(HeaderByte_Stop);
    }
}
