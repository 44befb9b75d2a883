namespace Cindervale;

/// <summary>
/// The table of all files that the game keeps between sessions: saved games, the account, settings. It is filled at start-up; from then on
/// everybody reads and changes files here, and the table takes care that their bytes reach the disk.
/// </summary>
public sealed partial class FileSystem : CinderBehaviour
{
    public const byte MaxSavedGames = 20;

    /// <summary>The answer of <see cref="GetNextBestGameStructSavefileID"/> when every slot is taken.</summary>
    public const byte NoSavefileID = 255;

    private readonly SortedDictionary<string, File> files = new(StringComparer.Ordinal);
    private readonly List<Task> tasksToCommitToFileSystemDuringRoomTransition = [];
    private bool hasFinishedLoadingFilesForStartup;

    private static bool StorageHasChanged => platform?.StorageTypeHasChangedThisSession == true;

    #region The table

    public int TotalFiles => files.Count;
    public int TotalSavedGameFiles => files.Values.Count(static file => file.IsSavedGame);

    /// <summary>A new list, in the order of the names.</summary>
    public List<File> SavedGameFiles => [.. files.Values.Where(static file => file.IsSavedGame)];

    public File? AccountFile => files.Values.FirstOrDefault(static file => file.fileType == FileType.Account);

    public File? GetExistingFile(string nameSansExtension) => files.GetValueOrDefault(nameSansExtension);

    public string? GetFileContentAsPlaintext(string nameSansExtension) => GetExistingFile(nameSansExtension)?.ContentAsPlaintext;

    public bool HasRoomToCreateSavedGame => TotalSavedGameFiles < MaxSavedGames;

    /// <summary>The lowest free slot. One whose file is there but could not be read is not free.</summary>
    public byte GetNextBestGameStructSavefileID()
    {
        for (byte id = 1; id <= MaxSavedGames; id++)
        {
            string name = File.NameOfSavedGame(id);
            if (!files.ContainsKey(name) && !Files.Exists(Folder + name + File.Extension_Binary))
                return id;
        }
        Log.Warn($"WARNING: Maximum limit of {MaxSavedGames} SavedGames has been exceeded.");
        return NoSavefileID;
    }

    /// <summary>Puts a file into the table. If there is one of that name already, that one stays and takes over the bytes.</summary>
    /// <returns>The file that is in the table now; null when nothing could be changed.</returns>
    public File? AddOrReplaceFile(File newFile, bool commitFile, out FileSystemOperationResult result)
    {
        result = FileSystemOperationResult.Error_StorageTypeHasChangedThisSession;
        if (Refuses(nameof(AddOrReplaceFile)))
            return null;

        OnChanged(newFile);
        if (files.TryGetValue(newFile.NameSansExtension, out var file))
            file.bytes = newFile.bytes;
        else
            files.Add(newFile.NameSansExtension, file = newFile);
        result = !commitFile || CommitFile(file) ? FileSystemOperationResult.Success : FileSystemOperationResult.Error_WriteFailed;
        return file;
    }

    /// <summary>Removes a file from the table and from the disk. What cannot be deleted stays in both.</summary>
    public bool DeleteFile(File? file, bool forceDeleteFileLocallyOnly = false)
    {
        if (file == null)
        {
            Log.Warn("WARNING: FileSystem.DeleteFile: file is null");
            return false;
        }
        if (Refuses(nameof(DeleteFile)))
            return false;
        if (!files.ContainsKey(file.NameSansExtension))
        {
            Log.Warn("WARNING: FileSystem.DeleteFile: File not found for filenameSansExtension " + file.NameSansExtension);
            return false;
        }
        if (!forceDeleteFileLocallyOnly && file.IsSyncable && platform?.CustomFileManager is { } cloud)
            cloud.DeleteFileFromCloud(file);
        else if (!DeleteFileLocally(file))
            return false;
        OnChanged(file);
        files.Remove(file.NameSansExtension);
        return true;
    }

    private static bool Refuses(string operation)
    {
        if (StorageHasChanged)
            Log.Warn($"WARNING: FileSystem.{operation}: platform.StorageTypeHasChangedThisSession is true -- this is not allowed.");
        return StorageHasChanged;
    }

    /// <summary>Another one whenever saved games come, change or go.</summary>
    public int SavedGamesVersion { get; private set; }

    private void OnChanged(File file)
    {
        if (file.IsSavedGame)
            SavedGamesVersion = Versions.Next();
    }

    #endregion

    #region Progress that waits for the next save

    public void QueueTaskToCommit(Task? task)
    {
        if (task != null && !tasksToCommitToFileSystemDuringRoomTransition.Contains(task))
            tasksToCommitToFileSystemDuringRoomTransition.Add(task);
    }

    /// <summary>Every save begins with this, so that progress and run never tell different stories.</summary>
    public void CommitPendingTaskProgressToFileSystem()
    {
        if (tasksToCommitToFileSystemDuringRoomTransition.Count == 0)
            return;
        game.account.CommitAccountToDisk(); // once for all of them
        tasksToCommitToFileSystemDuringRoomTransition.ForEach(platform.SubmitTaskProgress);
        tasksToCommitToFileSystemDuringRoomTransition.Clear();
    }

    #endregion
}
