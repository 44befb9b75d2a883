namespace Cindervale;

/// <summary>Keeps runs, the account and the settings that follow a player with a games service: each file is one text there.</summary>
public sealed class CustomFileManager(IGamesService service) : CinderClass
{
    private static string KeyOf(string nameSansExtension) => nameSansExtension.Replace('.', '_');

    private static IEnumerable<string> Names =>
    [
        File.NameSansExtension_Account,
        File.NameSansExtension_Options_Synced,
        .. Enumerable.Range(1, FileSystem.MaxSavedGames).Select(static id => File.NameOfSavedGame((byte)id)),
    ];

    public void WriteFileToCloud(File file)
    {
        service.Store(KeyOf(file.NameSansExtension), file.bytes.ToBase64());
        service.Synchronize();
    }

    public void DeleteFileFromCloud(File file)
    {
        Log.Info("CustomFileManager: Deleting file from cloud: " + file.NameSansExtension);
        service.Store(KeyOf(file.NameSansExtension), "");
        service.Synchronize();
    }

    public void LoadFilesFromCloud()
    {
        foreach (string name in Names)
        {
            string value = service.Load(KeyOf(name));
            if (value.Length == 0)
                continue;
            try
            {
                app.fileSystem.AddOrReplaceFile(new File(name, File.GetFileTypeFromFilenameSansExtension(name), Convert.FromBase64String(value)), commitFile: false, out _);
            }
            catch (FormatException)
            {
                Log.Warn($"WARNING: CustomFileManager.LoadFilesFromCloud: {name} cannot be read and is skipped.");
            }
        }
        Log.Info($"CustomFileManager.LoadFilesFromCloud: app.fileSystem.TotalFiles: {app.fileSystem.TotalFiles}");
    }
}
