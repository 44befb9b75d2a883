namespace Cindervale;

/// <summary>Remembers the last ten messages that were new, and how often each came again within a short time.</summary>
public sealed class MessageCounter
{
    private const int ListLimit = 10;
    private const double Window = 10.0; // seconds; what comes more seldom than that floods nothing, however long somebody plays

    private readonly List<MessageCount> messageCounts = [];

    private struct MessageCount(string message, double now)
    {
        public readonly string message = message;
        public ushort count;
        public ushort countInWindow;
        public double windowBegan = now;
    }

    /// <summary>Answers 0 for a new message, 1 for its first repeat, and so on.</summary>
    /// <param name="countInWindow">How many of these came within the last ten seconds or less.</param>
    public void RecordMessage(string message, out ushort count, out ushort countInWindow)
    {
        double now = Clock.UnscaledTime;
        for (int i = 0; i < messageCounts.Count; i++)
        {
            var known = messageCounts[i];
            if (known.message != message)
                continue;
            count = known.count = (ushort)Math.Min(known.count + 1, ushort.MaxValue);
            if (now - known.windowBegan > Window)
                (known.windowBegan, known.countInWindow) = (now, 0);
            countInWindow = ++known.countInWindow;
            messageCounts[i] = known;
            return;
        }
        count = countInWindow = 0;
        messageCounts.Add(new MessageCount(message, now));
        if (messageCounts.Count > ListLimit)
            messageCounts.RemoveAt(0);
    }
}
