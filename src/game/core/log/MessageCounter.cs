namespace Cindervale;

/// <summary>Remembers the last ten messages that were new, and how often each came again.</summary>
public sealed class MessageCounter
{
    private const int ListLimit = 10;

    private readonly List<MessageCount> messageCounts = [];

    private struct MessageCount(string message)
    {
        public readonly string message = message;
        public ushort count;
    }

    /// <summary>Answers 0 for a new message, 1 for its first repeat, and so on.</summary>
    public void RecordMessage(string message, out ushort count)
    {
        for (int i = 0; i < messageCounts.Count; i++)
        {
            var known = messageCounts[i];
            if (known.message != message)
                continue;
            count = ++known.count;
            messageCounts[i] = known;
            return;
        }
        count = 0;
        messageCounts.Add(new MessageCount(message));
        if (messageCounts.Count > ListLimit)
            messageCounts.RemoveAt(0);
    }
}
