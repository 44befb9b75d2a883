namespace Cindervale;

public sealed partial class Game
{
    public void ImportAccountFromFileSystem()
    {
        if (app.fileSystem.AccountFile is not { } file)
        {
            Log.Info("Game.ImportAccountFromFileSystem: Account.cv2 file is either not found or null. Not importing.");
            account = new Account();
            return;
        }
        Log.Info($"Game.ImportAccountFromFileSystem: Account.cv2 file found. byte length: {file.bytes.Length.ToStringWithCommas()}. Importing...");
        Unfinished.Note("reading the account");
    }
}
