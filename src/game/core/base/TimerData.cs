namespace Cindervale;

/// <summary>How long a <see cref="Timer"/> runs and how much of that is over, from 0 to 1. Clocks of different machines never meet.</summary>
public sealed record TimerData(float duration, float percentageDone)
{
    public TimerData(DataReader reader) : this(reader.GetFloat(), reader.GetFloat()) { }

    public bool IsWorthAddingToWriter => duration > 0f && percentageDone < 1f;

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(duration);
        writer.Put(percentageDone);
    }
}
