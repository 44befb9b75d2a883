/*
 * Checks that stored files survive a broken write, vanish fully when deleted, wait for another
 * program's lock and are listed in a fixed order. The tests go through Files and look only at what
 * it gives back. Only the lock test opens a file directly, to play the other program.
 */
using System.Text;

namespace Cindervale.Tests;

public sealed class FileTests : EngineTest
{
    [Test]
    public void AWriteThatIsCutInTheMiddleLosesNothing()
    {
        Files.WriteText("run.cv2", "first");
        // The second write turns the first text into the backup, so both an older and a current
        // version exist before the write that fails.
        Files.WriteText("run.cv2", "second");

        bool written = Files.Write("run.cv2", file =>
        {
            file.Write(Encoding.UTF8.GetBytes("thi"));
            // Reading in the middle of the write still gives the old text, so the new bytes must
            // not touch the file before the write is complete.
            Assert.That(Files.ReadText("run.cv2"), Is.EqualTo("second"), "as if the power went now");
            throw new IOException("The disk is full.");
        });

        Assert.Multiple(() =>
        {
            // The exception thrown by the callback does not come through; Write reports it as
            // false.
            Assert.That(written, Is.False);
            Assert.That(Files.ReadText("run.cv2"), Is.EqualTo("second"));
            // The failed write must not push the backup on either, or "first" would be lost.
            Assert.That(Encoding.UTF8.GetString(Files.ReadBackup("run.cv2")!), Is.EqualTo("first"));
            Assert.That(Files.WriteText("run.cv2", "fourth"), Is.True, "what the failure left behind is in nobody's way");
            Assert.That(Files.ReadText("run.cv2"), Is.EqualTo("fourth"));
            Assert.That(Files.List("", "*.cv2").Select(static file => file.Name), Is.EqualTo(["run.cv2"]));
        });
    }

    [Test]
    public void WhatIsDeletedDoesNotComeBack()
    {
        Files.WriteText("a/b.cv2", "1");
        // Written twice so that there is a backup, which Delete has to remove together with the
        // file.
        Files.WriteText("a/b.cv2", "2");

        Assert.That(Files.Delete("a/b.cv2"), Is.True);
        Assert.That((Files.Read("a/b.cv2"), Files.ReadBackup("a/b.cv2")), Is.EqualTo(((byte[]?)null, (byte[]?)null)));
        // Deleting what does not exist counts as success, and listing a folder that does not exist
        // gives an empty list.
        Assert.That(Files.Delete("nobody/was/here"), Is.True);
        Assert.That(Files.List("nobody", "*"), Is.Empty);
    }

    [Test]
    public void WhoeverStartsAgainWaitsForTheEndOfTheOldProgram()
    {
        string folder = Files.PathOf("own");
        // Plays the old program: FileShare.None keeps others from opening the lock file as long as
        // this stream is open.
        var old = new FileStream(folder + ".lock", FileMode.Create, FileAccess.ReadWrite, FileShare.None);
        // Lets go of the lock only when the log says that Open is waiting. The release has to come
        // from inside this handler, because the test itself is held up in Open until then.
        Log.Written += message =>
        {
            if (message.Text.Contains("Waiting"))
                old.Dispose();
        };
        Files.Open(folder);
        Assert.That(Files.IsInUseElsewhere, Is.False);
    }

    /// <summary>
    /// Capital B has code 66 and small a has 97, so B.ini comes first, where a sort by language
    /// would put the a first. The pattern must match up to the end of the name, which leaves
    /// a.ini.bak out.
    /// </summary>
    [Test]
    public void ListsAreSortedByCharacterCode()
    {
        foreach (string name in (string[])["b.ini", "a.ini", "B.ini", "a.ini.bak", "c.txt"])
            Files.WriteText(name, "");
        Assert.That(Files.List("", "*.ini").Select(static file => file.Name), Is.EqualTo(["B.ini", "a.ini", "b.ini"]));
    }
}
