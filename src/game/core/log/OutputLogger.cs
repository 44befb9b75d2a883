using System.Globalization;

namespace Cindervale;

/// <summary>
/// Writes everything that is logged to a text file that players can send us. Errors get a stack trace, a report of what the game was doing, and a screenshot.
/// Whatever repeats without end is written twice, then dropped, and finally ends the game before the file fills the disk. Players hear of each error.
/// </summary>
public sealed class OutputLogger : CinderBehaviour
{
    private const byte MaxRepeats = 150;
    private const string ProductName = "Cindervale 2";
    private const string Line = ">>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>";

    private readonly MessageCounter messageCounter = new();
    private string filePath = "";
    private bool isWriting;
    private bool isForcingQuit;
    private static bool hasListened; // also if it has ended since

    public static OutputLogger Global { get; private set; } = null!;

    public string FilePath => filePath;

    private string FilePath_PreviousSession => filePath[..^4] + "_PreviousSession" + filePath[^4..];

    public override void OnCreated()
    {
        if (Global.Exists())
        {
            Object.Destroy();
            return;
        }
        Global = this;
        if (Files.IsInUseElsewhere) // the log there belongs to the other program
            return;
        (filePath, hasListened) = (UsualPath, true);
        Quietly(() =>
        {
            if (System.IO.File.Exists(filePath))
                System.IO.File.Copy(filePath, FilePath_PreviousSession, overwrite: true);
            System.IO.File.WriteAllText(filePath, "");
        });
        Log.Written += HandleLog;
    }

    /// <summary>One level above the saved games, so that nobody takes the log for one of them.</summary>
    private static string UsualPath => Path.Combine(
        Path.GetDirectoryName(Path.TrimEndingDirectorySeparator(Files.DataFolder)) ?? Files.DataFolder,
        ProductName.Replace(" ", "", StringComparison.Ordinal) + "_OutputLog.txt");

    /// <summary>For a program that ended before anybody could listen. If somebody did, it is written already.</summary>
    /// <returns>Where players find the log.</returns>
    public static string KeepLastWords(Exception fault)
    {
        if (!hasListened && !Files.IsInUseElsewhere)
        {
            Quietly(() => System.IO.File.WriteAllText(
                UsualPath, $"{ProductName} {Database.CurrentVersion.GetString_XXX(appendLetter: true)}, {Machine.System}\n\n{fault}\n"));
        }

        return UsualPath;
    }

    public override void OnDestroyed()
    {
        Log.Written -= HandleLog;
        if (Global == this)
            Global = null!;
    }

    public string? GetLogContents_CurrentSession() => Read(filePath);

    public string? GetLogContents_PreviousSession() => Read(FilePath_PreviousSession);

    private static string? Read(string path) => System.IO.File.Exists(path) ? System.IO.File.ReadAllText(path) : null;

    private void HandleLog(LogMessage message) => LogEntry(message.Text, message.StackTrace, message.Type);

    public void LogEntry(string message, string stackTrace, LogType logType)
    {
        // What the steps below log themselves comes back here; only the warning about an overflow may pass.
        if (isWriting)
            return;
        isWriting = true;
        bool isOverflow = false;
        bool isCritical = logType is LogType.Error or LogType.Assert or LogType.Exception;
        try
        {
            string entry = EntryOf(message, stackTrace, logType, isCritical);
            messageCounter.RecordMessage(message, out ushort count, out ushort countInWindow);
            switch (count)
            {
                case 0:
                    if (isCritical)
                        Quietly(() => app?.screenshotter.CaptureScreenshotAsTexture());
                    Write(entry);
                    break;
                case 1:
                    Write($"[[[ ^ REPEATING MESSAGE... {entry} ]]]\n\n");
                    break;
                case >= MaxRepeats when countInWindow >= MaxRepeats && logType != LogType.Log && !isForcingQuit
                    && db?.gameState_forceQuittingDueToError is not { IsOnStack: true }:
                    isOverflow = true;
                    Write($"{entry}\n>>>>> OVERFLOW PREVENTION: REPEATED MESSAGE {Line}\n\n{(isCritical ? stackTrace.ToPrettyStackTrace() : stackTrace)}");
                    break;
                case >= MaxRepeats when db?.gameState_forceQuittingDueToError is { IsOnStack: true }:
                    return;
            }
        }
        finally
        {
            isWriting = false;
        }

        if (isOverflow)
            ForceQuit();
        if (isOverflow || isCritical)
            Quietly(() => game?.OnCriticalError());
    }

    private string EntryOf(string message, string stackTrace, LogType logType, bool isCritical)
    {
        var text = new StringBuilder();
        if (isCritical || message.Contains('\n'))
            text.Append('\n');
        if (isCritical)
            text.Append('\n');
        text.Append(Clock.LocalTime.ToString("h:mm:ss, ", CultureInfo.InvariantCulture))
            .Append("Frame ").Append(Clock.FrameNumber).Append(", ")
            .Append(logType.ToString().ToUpperInvariant()).Append(" »  ").Append(message);
        if (isCritical)
        {
            text.Append("\n>>>>> CRITICAL ERROR ").Append(Line).Append("\n\n").Append(stackTrace.ToPrettyStackTrace());
            Quietly(() => game?.OnCriticalError_LogGameStuff(text));
        }
        return text.Append(isCritical || message.Contains('\n') ? "\n\n" : "\n").ToString();
    }

    private void ForceQuit()
    {
        string text = $"OUTPUT LOGGER: Previous log event has happened {MaxRepeats} times in a row. Forcing hard quit...";
        if (game?.GameStatesAsString is { Length: > 0 } states)
            text += "\n\n" + states;
        isForcingQuit = true; // before the registries are there nothing else ends the repeats of this very line
        Log.Warn(text);
        isForcingQuit = false;
        Write("\n\n" + text);
        db?.gameState_forceQuittingDueToError?.AddToStackIfNeeded();
    }

    private void Write(string text) => Quietly(() => System.IO.File.AppendAllText(filePath, text));

    /// <summary>A full disk, or a report that cannot be made, must neither reach whoever had something to say nor cost us the message itself.</summary>
    private static void Quietly(Callback action)
    {
        try
        {
            action();
        }
        catch (Exception)
        {
            // There is nobody left to tell.
        }
    }
}
