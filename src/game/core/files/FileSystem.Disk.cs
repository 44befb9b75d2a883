namespace Cindervale;

// The way of the bytes from the table to the disk and back.
public sealed partial class FileSystem
{
    private static string Folder => platform?.SavefileDirectory_Local ?? Files.DataFolder + "/";

    /// <summary>Has everything been read that start-up waits for?</summary>
    public bool HasFinishedLoadingFilesForStartup => hasFinishedLoadingFilesForStartup || StorageHasChanged;

    public string GetFullPathAndFilenameForFile(File file) => Folder + file.NameWithExtension;

    /// <summary>Sends the bytes where they are kept. False when they did not arrive.</summary>
    public bool CommitFile(File file)
    {
        if (app is { options.logging_verboseStatsAndAchievements.IsEnabled: true })
            Log.Info($"FileSystem: Writing {file.NameWithExtension}. Frame {Clock.FrameNumber}");
        if (!file.IsSyncable || platform?.CustomFileManager is not { } cloud)
            return WriteFileLocally(file);
        cloud.WriteFileToCloud(file);
        return true;
    }

    private readonly HashSet<File> unwritten = [];

    /// <summary>A disk that was full may have room by now. For when it is the last chance.</summary>
    public void WriteWhatCouldNotBeWritten()
    {
        foreach (var file in unwritten.ToArray())
            WriteFileLocally(file); // also if a service keeps such files by now
    }

    public bool WriteFileLocally(File file)
    {
        string path = GetFullPathAndFilenameForFile(file);
        if (Files.Write(path, file.bytes))
        {
            unwritten.Remove(file);
            return true;
        }

        unwritten.Add(file);
        Log.Warn($"WARNING: FileSystem.WriteFileLocally: Failed to write file: {path}.\nIs the file locked?");
        ShowFileLockedIOErrorAlert(path);
        return false;
    }

    public bool DeleteFileLocally(File file)
    {
        unwritten.Remove(file);
        return Files.Delete(GetFullPathAndFilenameForFile(file));
    }

    public void ShowFileLockedIOErrorAlert(string fullPathAndFilename) => NotificationSystem.CreateNotification(
        game?.notificationSystem?.icon_hazard,
        GetString("FileSystem_FileSystem"),
        GetString("FileSystem_FailedToWriteFile") + Language.Current.ColonAndSpace + Path.GetFileName(fullPathAndFilename) + "\n\n"
            + GetString(Files.DiskIsFull ? "FileSystem_DiskIsFull" : "FileSystem_IsTheFileLocked"),
        NotificationSystem.colorProfile_red);

    public void Clear_ThenLoadFilesFromDiskOrCloud()
    {
        if (Refuses(nameof(Clear_ThenLoadFilesFromDiskOrCloud)))
            return;
        SavedGamesVersion = Versions.Next();
        WriteWhatCouldNotBeWritten();
        unwritten.Clear(); // they would be written over what takes their place
        files.Clear();
        var cloud = platform?.CustomFileManager;
        foreach (string extension in cloud == null ? new[] { File.Extension_Ini, File.Extension_Binary } : [File.Extension_Ini])
        {
            Log.Info($"FILESYSTEM: Loading local {extension} files from: {Folder}");
            ImportLocalFiles(Folder, "*" + extension);
        }
        cloud?.LoadFilesFromCloud();
        cannotWrite = !Files.CanWrite();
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
            byte[]? bytes = Files.Read(entry.Path);
            var file = new File(name, type, bytes ?? []);
            if ((bytes == null || !IsReadable(file, bytes)) && !TakeBackup(file, backup => IsReadable(file, backup)))
            {
                Log.Warn($"WARNING: FileSystem.ImportLocalFiles: {entry.Name} cannot be read and is skipped.");
                // Nobody writes to the slot of a run that is there, but the others are about to be written anew. Gone, they are told of only once.
                if (type != FileType.SavedGame && KeepDamagedFile(file))
                    DeleteFileLocally(file);
                continue;
            }
            if (bytes is { Length: 0 } && type != FileType.SavedGame) // settings that somebody emptied come back, if there were any
                TakeBackup(file, backup => backup.Length > 0 && IsReadable(file, backup));
            AddOrReplaceFile(file, commitFile: false, out _);
            Log.Info("FileSystem: Finished reading local file: " + file.NameWithExtension);
        }
    }
}
