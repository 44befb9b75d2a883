namespace Cindervale.Engine;

/// <param name="Path">Can be read, written and deleted as it stands.</param>
/// <param name="WriteTime">Seconds since 1970, UTC.</param>
public readonly record struct FileEntry(string Name, string Path, long WriteTime);

/// <summary>
/// Files of the player. Names count from the data folder; whole paths are taken as they are. Nothing here throws: a missing file is an answer, and
/// a failure is logged and told.
/// </summary>
public static class Files
{
    private const string Unfinished = ".tmp";
    private const string Backup = ".bak";
    private const string Damaged = ".damaged";
    private const string Probe = "write-test";
    private const int LeastRoom = 256 * 1024; // bytes; a long run with its backup

    /// <summary>The writable folder. Its parent belongs to the game as well and holds the log.</summary>
    public static string DataFolder { get; private set; } = "";

    /// <summary>What came with the program; never written to.</summary>
    public static string ShippedFolder { get; } = Path.Combine(AppContext.BaseDirectory, "assets");

    /// <summary>Decides where the player's files are, before anybody reads one. A folder that cannot be made ends nothing; writing to it will fail.</summary>
    internal static void Open(string folder)
    {
        DataFolder = Path.GetFullPath(folder);
        Try(DataFolder, "created", Directory.CreateDirectory);
        Claim();
    }

    /// <summary>Another program has this folder: it would write over what this one keeps, and the other way round.</summary>
    public static bool IsInUseElsewhere { get; private set; }

    private static FileStream? claim; // held open until the program ends, however it ends

    /// <summary>Whoever starts the game again at once meets the old one, which is still about to end.</summary>
    private static void Claim()
    {
        const int Tries = 30, Pause = 100; // milliseconds
        claim?.Dispose();
        claim = null;
        IsInUseElsewhere = false;
        string path = Path.TrimEndingDirectorySeparator(DataFolder) + ".lock";
        for (int left = Tries; !IsFree(path); left--)
        {
            if (left == 0)
            {
                IsInUseElsewhere = true;
                return;
            }

            if (left == Tries)
                Log.Info("Files: Another program still has this folder. Waiting for its end.");
            Thread.Sleep(Pause);
        }
    }

    /// <summary>Then it is ours from now on.</summary>
    private static bool IsFree(string path)
    {
        try
        {
            claim = new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None, bufferSize: 0);
        }
        catch (IOException) when (File.Exists(path))
        {
            // Somebody has it, or the disk can only be read; then nobody is in the way of a reader.
            try
            {
                claim = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.None, bufferSize: 0);
            }
            catch (IOException)
            {
                return false;
            }
        }
        catch (Exception failure) when (IsOfDisk(failure))
        {
            // Nothing can be written there anyway.
        }

        return true;
    }

    /// <summary>Whether a file may have failed to be written because there was no room for it.</summary>
    public static bool DiskIsFull
    {
        get
        {
            try
            {
                return new DriveInfo(DataFolder).AvailableFreeSpace < LeastRoom;
            }
            catch (Exception failure) when (IsOfDisk(failure))
            {
                return false;
            }
        }
    }

    public static string PathOf(string name) => Path.Combine(DataFolder, name);

    public static bool Exists(string name) => File.Exists(PathOf(name));

    public static byte[]? Read(string name) => Try(name, "read", static path => File.Exists(path) ? File.ReadAllBytes(path) : null);

    /// <summary>The file as it was before the last time it was written.</summary>
    public static byte[]? ReadBackup(string name) => Read(name + Backup);

    /// <summary>UTF-8, with or without its mark.</summary>
    public static string? ReadText(string name) => Try(name, "read", static path => File.Exists(path) ? File.ReadAllText(path) : null);

    public static bool WriteText(string name, string text) => Write(name, System.Text.Encoding.UTF8.GetBytes(text));

    /// <summary>
    /// Whatever happens on the way, the file holds either all of the old content or all of the new one. The old one stays beside it, for
    /// <see cref="ReadBackup"/>.
    /// </summary>
    public static bool Write(string name, byte[] content) => Write(name, file => file.Write(content));

    internal static bool Write(string name, Action<Stream> write) => Try(name, "written and stays as it was", path =>
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using (var file = new FileStream(path + Unfinished, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0))
        {
            write(file);
            file.Flush(flushToDisk: true); // else the swap may reach the disk before the content does
        }
        if (File.Exists(path))
            Replace(path);
        else
            File.Move(path + Unfinished, path);
        return path;
    }) != null;

    /// <summary>Virus scanners and backups hold a file for some moments and let nobody touch it meanwhile.</summary>
    private static void Replace(string path)
    {
        const int Tries = 6, Pause = 50; // milliseconds
        for (int left = Tries - 1; ; left--)
        {
            try
            {
                File.Replace(path + Unfinished, path, path + Backup);
                return;
            }
            catch (Exception failure) when (left > 0 && OperatingSystem.IsWindows() && IsOfDisk(failure))
            {
                Thread.Sleep(Pause);
            }
        }
    }

    /// <summary>Deletes the file and its backup: what is gone must not come back. True if neither is there any more.</summary>
    public static bool Delete(string name) => Try(name, "deleted", static path =>
    {
        if (Directory.Exists(Path.GetDirectoryName(path)))
        {
            File.Delete(path + Unfinished);
            File.Delete(path + Backup);
            File.Delete(path);
        }
        return path;
    }) != null;

    /// <summary>
    /// Keeps a copy of a file that makes no sense, in case somebody can mend it. Its name matches no pattern that players' files are searched by, and
    /// never replaces an earlier one.
    /// </summary>
    /// <returns>The name of the copy, or null if nothing was kept.</returns>
    public static string? KeepAside(string name)
    {
        string kept = name + Damaged;
        for (int i = 2; Exists(kept); i++)
            kept = $"{name}{Damaged}{i}";
        return Try(name, "copied", path =>
        {
            try
            {
                File.Copy(path, PathOf(kept));
            }
            catch (Exception failure) when (IsOfDisk(failure))
            {
                File.Delete(PathOf(kept));
                File.Move(path, PathOf(kept)); // what may not be read may still be renamed
            }
            return kept;
        });
    }

    /// <summary>Whether players' files can be kept at all.</summary>
    public static bool CanWrite()
    {
        bool isWritten = Write(Probe, new byte[LeastRoom]);
        return Delete(Probe) && isWritten;
    }

    /// <summary>The files in a folder that match a pattern such as "*.ini", in the order of their characters' codes.</summary>
    public static IReadOnlyList<FileEntry> List(string folder, string pattern) => Try(folder, "listed", path =>
    {
        if (!Directory.Exists(path))
            return [];
        var found = new List<FileEntry>();
        foreach (var file in new DirectoryInfo(path).EnumerateFiles(pattern))
            found.Add(new FileEntry(file.Name, file.FullName, new DateTimeOffset(file.LastWriteTimeUtc).ToUnixTimeSeconds()));
        found.Sort(static (a, b) => string.CompareOrdinal(a.Name, b.Name));
        return found;
    }) ?? [];

    private static T? Try<T>(string name, string what, Func<string, T?> action) where T : class
    {
        string path = PathOf(name);
        try
        {
            return action(path);
        }
        catch (Exception failure) when (IsOfDisk(failure))
        {
            Log.Warn($"{path} could not be {what}: {failure.Message}");
            return null;
        }
    }

    private static bool IsOfDisk(Exception failure) => failure is IOException or UnauthorizedAccessException or NotSupportedException or ArgumentException;
}
