namespace Cindervale;

/// <summary>
/// Keeps runs, the account and the settings that follow a player with a games service: each file is one text there. Other machines write there as well, so
/// nothing is replaced that this one has not read.
/// </summary>
public sealed class CustomFileManager : CinderClass
{
    private const string Key_Reset = "Achievements_Reset"; // when they last were

    private static readonly string key_account = KeyOf(File.NameSansExtension_Account);
    private static readonly string[] namesOfRuns = [.. Enumerable.Range(1, FileSystem.MaxSavedGames).Select(static id => File.NameOfSavedGame((byte)id))];
    private static readonly string[] names = [File.NameSansExtension_Account, File.NameSansExtension_Options_Synced, .. namesOfRuns];

    private readonly IGamesService service;
    private readonly Dictionary<string, string> known = []; // by their keys: the texts as this program has last read or written them

    public CustomFileManager(IGamesService service)
    {
        this.service = service;
        service.Settle = Settle;
    }

    private static string KeyOf(string nameSansExtension) => nameSansExtension.Replace('.', '_');

    private void Store(string key, string value) => service.Store(key, known[key] = value);

    public void WriteFileToCloud(File file)
    {
        string key = KeyOf(file.NameSansExtension);
        if (IsNew(key))
        {
            if (file.fileType == FileType.Account && AccountIsOfNewerVersion)
                return; // the platform soon gives it to this machine
            if (file.fileType == FileType.Account && TakeOverAccount())
                file.bytes = new File(game.account).bytes;
            else if (file.IsSavedGame)
                MoveOtherRunAway(key, file.bytes, service.Load(key));
        }

        Store(key, file.bytes.ToBase64());
        service.Synchronize();
    }

    public void DeleteFileFromCloud(File file)
    {
        Log.Info("CustomFileManager: Deleting file from cloud: " + file.NameSansExtension);
        if (KeyOfSameFile(file) is not { } key)
            return;
        Store(key, "");
        service.Synchronize();
    }

    /// <summary>Another machine may have taken the slot of a run for its own since, and moved this one away.</summary>
    /// <returns>Null if it is gone already.</returns>
    private string? KeyOfSameFile(File file)
    {
        string key = KeyOf(file.NameSansExtension);
        if (!file.IsSavedGame || !IsNew(key) || BeginningOf(file.bytes) is not { } beginning)
            return key;
        return Holds(key, beginning) ? key : Array.Find(namesOfRuns, name => Holds(KeyOf(name), beginning)) is { } name ? KeyOf(name) : null;
    }

    private bool Holds(string key, int beginningOfRun) => BytesOf(service.Load(key)) is { Length: > 0 } there && BeginningOf(there) == beginningOfRun;

    public void LoadFilesFromCloud()
    {
        known[Key_Reset] = service.Load(Key_Reset);
        foreach (string name in names)
        {
            string value = known[KeyOf(name)] = service.Load(KeyOf(name));
            if (value.Length == 0)
                continue;
            if (BytesOf(value) is { } bytes)
                app.fileSystem.AddOrReplaceFile(new File(name, File.GetFileTypeFromFilenameSansExtension(name), bytes), commitFile: false, out _);
            else
                Log.Warn($"WARNING: CustomFileManager.LoadFilesFromCloud: {name} cannot be read and is skipped.");
        }
        Log.Info($"CustomFileManager.LoadFilesFromCloud: app.fileSystem.TotalFiles: {app.fileSystem.TotalFiles}");
    }

    private static byte[]? BytesOf(string value)
    {
        try
        {
            return Convert.FromBase64String(value);
        }
        catch (FormatException)
        {
            return null;
        }
    }

    #region What other machines have sent

    /// <summary>Something is there that this program has not read yet.</summary>
    public bool HasNews => Array.Exists(names, name => IsNew(KeyOf(name)));

    public bool HasNewOptions => IsNew(KeyOf(File.NameSansExtension_Options_Synced));

    private bool IsNew(string key) => service.Load(key) != known.GetValueOrDefault(key, "");

    /// <summary>Players may take back all that they have earned; their other machines shall not bring it up again.</summary>
    public bool AchievementsWereResetElsewhere => IsNew(Key_Reset);

    public void OnAchievementsReset() => Store(Key_Reset, $"{Clock.UnixSeconds}");

    /// <summary>This program would lose what it does not know.</summary>
    public bool AccountIsOfNewerVersion => AccountFrom(service.Load(key_account)).IsOfNewerVersion;

    /// <summary>For whoever is in the middle of a run, which stays as it is.</summary>
    /// <returns>Whether there was anything new.</returns>
    public bool TakeOverAccount()
    {
        if (!IsNew(key_account))
            return false;
        if (AchievementsWereResetElsewhere)
        {
            known[Key_Reset] = service.Load(Key_Reset);
            game.account.dict_taskProgress.Clear();
        }

        string there = known[key_account] = service.Load(key_account);
        if (there.Length > 0)
            game.account.TakeOver(AccountFrom(there));
        return true;
    }

    private static Account AccountFrom(string value)
    {
        var account = new Account();
        if (BytesOf(value) is { } bytes)
            account.ReadFrom(new DataReader(bytes)); // what can be read of it
        return account;
    }

    private string Settle(string key, string here, string there)
    {
        Log.Info($"CustomFileManager.Settle: {key} was changed on two machines.");
        if (here.Length == 0 || there.Length == 0)
            return here + there; // what somebody still plays with is not deleted
        if (key == key_account)
        {
            var account = AccountFrom(here);
            account.TakeOver(AccountFrom(there));
            return new File(account).bytes.ToBase64();
        }

        if (Array.Exists(namesOfRuns, name => KeyOf(name) == key) && BytesOf(here) is { } run)
            MoveOtherRunAway(key, run, there);
        return here;
    }

    /// <summary>Two machines have begun runs and took the same slot for them. The one from elsewhere gets another.</summary>
    private void MoveOtherRunAway(string key, byte[] run, string there)
    {
        if (there.Length == 0 || BytesOf(there) is not { } other || BeginningOf(run) is var own && own == BeginningOf(other))
            return;
        // It may have moved this one away in the same manner. What it left of it then must not outlive its hero.
        string? free = Array.Find(namesOfRuns, name => KeyOf(name) != key && own is { } beginning && Holds(KeyOf(name), beginning))
            ?? Array.Find(namesOfRuns, name => KeyOf(name) != key && service.Load(KeyOf(name)).Length == 0 && app.fileSystem.GetExistingFile(name) == null);
        if (free == null)
        {
            Log.Warn($"WARNING: CustomFileManager.MoveOtherRunAway: There is no slot left for the other run in {key}.");
            return;
        }

        Store(KeyOf(free), there);
        app.fileSystem.AddOrReplaceFile(new File(free, FileType.SavedGame, other), commitFile: false, out _);
    }

    private static int? BeginningOf(byte[] run) => GameStruct.NewFromUncompressedBytes(run)?.timestamp_created;

    #endregion
}
