namespace Cindervale;

/// <summary>
/// The table of all files that the game keeps between sessions: saved games, the account, settings. It is filled at start-up; from then on
/// everybody reads and changes files here, and the table takes care that their bytes reach the disk.
/// </summary>
public sealed class FileSystem : CinderBehaviour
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

    /// <summary>The lowest free slot.</summary>
    public byte GetNextBestGameStructSavefileID()
    {
        for (byte id = 1; id <= MaxSavedGames; id++)
        {
            if (!files.ContainsKey(File.NameOfSavedGame(id)))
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

        TellLoadMenu(newFile);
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
        if (!DeleteFileLocally(file))
            return false;
        TellLoadMenu(file);
        files.Remove(file.NameSansExtension);
        return true;
    }

    private static bool Refuses(string operation)
    {
        if (StorageHasChanged)
            Log.Warn($"WARNING: FileSystem.{operation}: platform.StorageTypeHasChangedThisSession is true -- this is not allowed.");
        return StorageHasChanged;
    }

    private static void TellLoadMenu(File file)
    {
        if (file.IsSavedGame)
            game?.canvasMenu?.MakeLoadPageDirty();
    }

    #endregion

    #region The disk

    /// <summary>Has everything been read that start-up waits for?</summary>
    public bool HasFinishedLoadingFilesForStartup => hasFinishedLoadingFilesForStartup || StorageHasChanged;

    public string GetFullPathAndFilenameForFile(File file) => Files.PathOf(file.NameWithExtension);

    /// <summary>Sends the bytes where they are kept. False when they did not arrive.</summary>
    public bool CommitFile(File file) => WriteFileLocally(file);

    public bool WriteFileLocally(File file)
    {
        if (Files.Write(file.NameWithExtension, file.bytes))
            return true;
        string path = GetFullPathAndFilenameForFile(file);
        Log.Warn($"WARNING: FileSystem.WriteFileLocally: Failed to write file: {path}.\nIs the file locked?");
        ShowFileLockedIOErrorAlert(path);
        return false;
    }

    public bool DeleteFileLocally(File file) => Files.Delete(file.NameWithExtension);

    public void ShowFileLockedIOErrorAlert(string fullPathAndFilename) => NotificationSystem.CreateNotification(
        game?.notificationSystem?.icon_hazard,
        GetString("FileSystem_FileSystem"),
        GetString("FileSystem_FailedToWriteFile") + Language.Current.ColonAndSpace + Path.GetFileName(fullPathAndFilename) + "\n\n" + GetString("FileSystem_IsTheFileLocked"),
        NotificationSystem.colorProfile_red);

    public void Clear_ThenLoadFilesFromDiskOrCloud()
    {
        if (Refuses(nameof(Clear_ThenLoadFilesFromDiskOrCloud)))
            return;
        game?.canvasMenu?.MakeLoadPageDirty();
        files.Clear();
        foreach (string extension in new[] { File.Extension_Ini, File.Extension_Binary })
        {
            Log.Info($"FILESYSTEM: Loading local {extension} files from: {Files.DataFolder}");
            ImportLocalFiles(Files.DataFolder, "*" + extension);
        }
        hasFinishedLoadingFilesForStartup = true;
        Log.Info($"FileSystem: Total local files loaded: {TotalFiles}");
    }

    public void ImportLocalFiles(string directory, string searchPattern)
    {
        foreach (var entry in Files.List(directory, searchPattern))
        {
            string name = Path.GetFileNameWithoutExtension(entry.Name);
            var type = File.GetFileTypeFromFilenameSansExtension(name);
            if (type == FileType.Null)
                continue;
            if (Files.Read(entry.Name) is not { } bytes)
            {
                Log.Warn($"WARNING: FileSystem.ImportLocalFiles: {entry.Name} cannot be read and is skipped.");
                continue;
            }
            var file = new File(name, type, bytes);
            AddOrReplaceFile(file, commitFile: false, out _);
            Log.Info("FileSystem: Finished reading local file: " + file.NameWithExtension);
        }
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
        foreach (var task in tasksToCommitToFileSystemDuringRoomTransition)
            task.CommitToDiskAndSubmitTaskProgress();
        tasksToCommitToFileSystemDuringRoomTransition.Clear();
    }

    #endregion
}
