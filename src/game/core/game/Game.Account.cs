namespace Cindervale;

public sealed partial class Game
{
    /// <summary>What lasts from run to run. Never null, and never thrown away because its file is damaged.</summary>
    public Account account = new();

    public void ImportAccountFromFileSystem()
    {
        if (app.fileSystem.AccountFile is not { } file)
        {
            Log.Info("Game.ImportAccountFromFileSystem: Account.cv2 file is either not found or null. Not importing.");
            account = new Account();
        }
        else
        {
            Log.Info($"Game.ImportAccountFromFileSystem: Account.cv2 file found. byte length: {file.bytes.Length.ToStringWithCommas()}. Importing...");
            account = new Account();
            if (!account.ReadFrom(new DataReader(file.bytes)))
                MendAccount(file);
        }
        platform.OnGameImportedAccountFile();
    }

    /// <summary>The one from before the last save, or else what could be read until the damage.</summary>
    private void MendAccount(File file)
    {
        var older = new Account();
        if (app.fileSystem.TakeBackup(file, bytes => older.ReadFrom(new DataReader(bytes))))
        {
            account = older;
            return;
        }
        app.fileSystem.KeepDamagedFile(file);
        account.CommitAccountToDisk(alwaysWrite: true);
    }
}
