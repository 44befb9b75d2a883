namespace Cindervale;

// Files that cannot be read. The game goes on without them, but nothing that a player may still need is written over, and the player hears of it once.
public sealed partial class FileSystem
{
    private readonly List<string> damagedFiles = [];
    private bool cannotWrite;

    /// <summary>
    /// A text has no zeros in it, and an account is never empty. Runs are looked at when somebody wants to play them: a list that hides the damaged ones
    /// would leave nothing to delete.
    /// </summary>
    private static bool IsReadable(File file, byte[] bytes) => file.fileType switch
    {
        FileType.SavedGame => true,
        FileType.Account => bytes.Length > 0,
        _ => !bytes.Contains((byte)0),
    };

    /// <summary>
    /// Goes back to the content from before the last save, if that one is good. The damaged one is kept beside it.
    /// </summary>
    public bool TakeBackup(File file, Predicate<byte[]> isGood)
    {
        if (file.IsSyncable && platform?.CustomFileManager != null)
            return false; // what lies beside is of another account
        if (Files.ReadBackup(GetFullPathAndFilenameForFile(file)) is not { } backup || !isGood(backup))
            return false;
        KeepDamagedFile(file);
        file.bytes = backup;
        Log.Warn($"WARNING: FileSystem.TakeBackup: {file.NameWithExtension} was damaged; the one from before the last save takes its place.");
        CommitFile(file);
        CommitFile(file); // again, so that the backup beside it is good, too
        return true;
    }

    /// <summary>Called before a file that nobody can read is replaced by a new one.</summary>
    /// <returns>False if there is no room for it beside the other files.</returns>
    public bool KeepDamagedFile(File file)
    {
        damagedFiles.Add(file.NameWithExtension);
        if (file.IsSyncable && platform?.CustomFileManager != null)
            return Files.Write($"{GetFullPathAndFilenameForFile(file)}.of-service.damaged", file.bytes);
        return Files.KeepAside(GetFullPathAndFilenameForFile(file)) != null;
    }

    /// <summary>One alert for everything that went wrong with the player's files since it was last asked.</summary>
    public void TellPlayerAboutTroubles()
    {
        var text = new List<string>();
        if (cannotWrite)
            text.Add(Files.DiskIsFull ? GetString("FileSystem_DiskIsFull") : GetString("FileSystem_CannotWrite") + "\n" + Folder);
        if (damagedFiles.Count > 0)
            text.Add(GetString("FileSystem_DamagedFilesAreKept") + "\n" + string.Join('\n', damagedFiles));
        if (text.Count > 0)
        {
            string title = GetString(cannotWrite ? "Save_UnableToSave" : "FileSystem_DamagedFiles");
            new Alert(title, string.Join("\n\n", text), Alert.GetAction_DismissAlert())
            {
                pauseGameIfPlayingOffline = true, // it may be read in a room full of enemies
            }.ShowAlert();
        }

        damagedFiles.Clear();
        cannotWrite = false;
    }
}
