using System.Collections.Concurrent;

namespace Cindervale.Engine;

/// <summary>The numbers are part of error reports.</summary>
public enum LogType : byte { Error = 0, Assert = 1, Warning = 2, Log = 3, Exception = 4 }

public readonly record struct LogMessage(LogType Type, string Text, string StackTrace);

/// <summary>
/// Where every message of game and engine passes. Listeners run on the main thread; what other threads say waits for
/// the next frame.
/// </summary>
public static class Log
{
    private static readonly ConcurrentQueue<LogMessage> waiting = new();
    private static int mainThread = Environment.CurrentManagedThreadId;

    public static event Action<LogMessage>? Written;

    /// <summary>
    /// Set while words from other machines are taken in. However strange they are, a warning about them is only news: whoever warns without end is closed, and
    /// nobody shall close somebody else's game.
    /// </summary>
    [field: ThreadStatic] public static bool HearsOthers { get; set; }

    [ThreadStatic] private static bool isSilent;

    public static void Info(string text) => Write(LogType.Log, text);
    public static void Warn(string text) => Write(HearsOthers ? LogType.Log : LogType.Warning, text);
    public static void Error(string text) => Write(LogType.Error, text, Environment.StackTrace);

    public static void Exception(Exception exception, string where) =>
        Write(LogType.Exception, $"{exception.GetType().Name}: {exception.Message} ({where})",
            exception.InnerException == null ? exception.StackTrace ?? "" : exception.ToString()); // the inner one is the one to mend

    /// <summary>For what a stranger has sent: he could fill memory and disk with what is wrong with it.</summary>
    public static T Silently<TFrom, T>(Func<TFrom, T> read, TFrom from)
    {
        isSilent = true;
        try
        {
            return read(from);
        }
        finally
        {
            isSilent = false;
        }
    }

    public static void Write(LogType type, string text, string stackTrace = "")
    {
        if (isSilent)
            return;
        string kind = type.ToString().ToUpperInvariant() + ": ";
        if (text.StartsWith(kind, StringComparison.Ordinal))
            text = text[kind.Length..]; // whoever writes the message down says it
        var message = new LogMessage(type, text, stackTrace);
        if (Environment.CurrentManagedThreadId == mainThread)
            Written?.Invoke(message);
        else
            waiting.Enqueue(message);
    }

    /// <summary>Hands over what other threads said since the last frame.</summary>
    internal static void Flush()
    {
        while (waiting.TryDequeue(out var message))
            Written?.Invoke(message);
    }

    /// <summary>The calling thread is the main thread from now on.</summary>
    internal static void TakeMainThread() => mainThread = Environment.CurrentManagedThreadId;

    /// <summary>Forgets listeners and messages.</summary>
    internal static void Reset()
    {
        TakeMainThread();
        Written = null;
        waiting.Clear();
    }
}
