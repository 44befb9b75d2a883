/*
 * Checks the file system that holds saved games and options: which names it knows, which slot it
 * offers next, and what becomes of a File whose content is replaced. Save writes through
 * AddOrReplaceFile with commitFile set, so the bytes reach the disk as well as the File in memory.
 */
namespace Cindervale.Tests;

public sealed class FileSystemTests : GameTest
{
    private static FileSystem Saved => App.Global.fileSystem;

    private static File Save(int slot, params byte[] bytes) =>
        Saved.AddOrReplaceFile(new File(File.NameOfSavedGame((byte)slot), FileType.SavedGame, bytes), commitFile: true, out _)!;

    /// <summary>
    /// Names come without the .cv2 that they have on disk. What fits no known name gives
    /// FileType.Null.
    /// </summary>
    [TestCase("SavedGame.007", FileType.SavedGame)]
    [TestCase("Options.Player4.KeyboardCoop", FileType.Options_Player_KeyboardCoop)]
    [TestCase("Options.player4", FileType.Null)]
    [TestCase("Options.Player5", FileType.Null)]
    [TestCase("Account", FileType.Account)]
    public void OnlyOurOwnFilesAreRead(string name, FileType type) => Assert.That(File.GetFileTypeFromFilenameSansExtension(name), Is.EqualTo(type));

    [Test]
    public void SlotsAreUsedAgainLowestFirst()
    {
        for (int slot = 1; slot <= FileSystem.MaxSavedGames; slot++)
            Save(slot, 1);
        // With slots 1 to MaxSavedGames taken, the answer is NoSavefileID, which callers must
        // check before they use it as a slot.
        Assert.That((Saved.HasRoomToCreateSavedGame, Saved.GetNextBestGameStructSavefileID()), Is.EqualTo((false, FileSystem.NoSavefileID)));

        // The higher slot is freed first, so an answer that followed the order of deletion would
        // be 9 and not 4.
        Saved.DeleteFile(Saved.GetExistingFile("SavedGame.009"));
        Saved.DeleteFile(Saved.GetExistingFile("SavedGame.004"));
        Assert.That(Saved.GetNextBestGameStructSavefileID(), Is.EqualTo(4));
    }

    [Test]
    public void WhoeverHoldsAFileSeesItsNewContent()
    {
        var held = Save(1, 1, 2, 3);
        // A second save under the same name fills the File that exists and returns it; a new
        // object would leave other holders with old bytes.
        Assert.That(Save(1, 4), Is.SameAs(held));
        Assert.That(held.bytes, Is.EqualTo(new byte[] { 4 }));
        Assert.That(Files.Read("SavedGame.001.cv2"), Is.EqualTo(held.bytes));
    }
}
