/*
 * Plays several machines one after another by restarting the engine against a single service
 * folder, and checks that accounts and saved runs are merged, not overwritten. GoTo ends one
 * machine and signs in on the next, and the folder is what outlives the restart. A file named
 * "offline" in that folder cuts the connection while it exists, so a test can make machines drift
 * apart and then let them meet again.
 */
namespace Cindervale.Tests;

/// <summary>Several machines of one player, who all know the same service.</summary>
public sealed class StandInServiceTests : GameTest
{
    private string folder = null!;

    [SetUp]
    public void MakeFolder() => folder = Directory.CreateTempSubdirectory("service").FullName;

    [TearDown]
    public void DeleteFolder() => Directory.Delete(folder, recursive: true);

    /// <summary>Another program begins, and somebody signs in there.</summary>
    private void GoTo(string machine)
    {
        // The restart drops what the last machine held in memory. Sign-in gets three seconds, and
        // the sync must have finished before the test goes on.
        StopEngine();
        StartEngine();
        StartGame();
        var service = new StandInService(folder, machine);
        var platform = new Platform_MidGameSignIn(service);
        Make("platform", default, platform, service);
        App.Global.currentPlatform = platform;
        platform.StartStartingForStartup();
        platform.BeginSignInFlow();
        Run(seconds: 3f);
        Assert.That(platform.CloudSyncState, Is.EqualTo(CloudSyncState.Enabled_Done));
    }

    /// <summary>
    /// Deaths are set, not added, so each call states the machine's whole total.
    /// </summary>
    private void Earn(TaskID task, uint deaths)
    {
        Database.GetTask(task)!.TakeOver(100);
        Game.account.totalDeaths = deaths;
        Game.account.CommitAccountToDisk();
        Run(seconds: 1f);
    }

    [Test]
    public void NobodyLosesWhatAnyOfThemHasEarnedWithOrWithoutAConnection()
    {
        string offline = Path.Combine(folder, "offline");
        GoTo("desk");
        Earn(TaskID.UnlockWeapon_Scythe, deaths: 1);
        System.IO.File.WriteAllText(offline, "");
        Earn(TaskID.UnlockWeapon_Katana, deaths: 5);
        System.IO.File.Delete(offline);

        GoTo("couch");
        // The couch knows the scythe and one death only: the katana and the five deaths were
        // earned offline and are still on the desk.
        Assert.That((Account.HasCompletedTask(TaskID.UnlockWeapon_Scythe), Account.HasCompletedTask(TaskID.UnlockWeapon_Katana), Game.account.totalDeaths),
            Is.EqualTo((true, false, 1u)));
        Earn(TaskID.UnlockWeapon_Flail, deaths: 2);

        // The desk goes first, so that it can hand over its katana. Deaths of 1, 5 and 2 must end
        // as 5, the highest, not as the sum 8 or the latest 2.
        foreach (string machine in new[] { "desk", "couch", "new" })
        {
            GoTo(machine);
            var earned = Database.list_tasks.Where(static task => task.IsCompleted).Select(static task => task.id);
            Assert.That(earned, Is.EquivalentTo(new[] { TaskID.UnlockWeapon_Scythe, TaskID.UnlockWeapon_Katana, TaskID.UnlockWeapon_Flail }), machine);
            Assert.That(Game.account.totalDeaths, Is.EqualTo(5u), machine);
        }
    }

    [Test]
    public void TwoRunsThatTookTheSameSlotAreBothThereAfterwards()
    {
        // Both runs claim savefileID 1, and only timestamp_created tells them apart.
        static void Save(int begun) =>
            App.Global.fileSystem.AddOrReplaceFile(new File(new GameStruct { savefileID = 1, timestamp_created = begun }, 0), commitFile: true, out _);
        string offline = Path.Combine(folder, "offline");
        GoTo("desk");
        System.IO.File.WriteAllText(offline, "");
        Save(begun: 1);
        Run(seconds: 1f);
        System.IO.File.Delete(offline);
        GoTo("couch");
        Save(begun: 2);
        Run(seconds: 1f);

        // Here the desk, still holding run 1, meets run 2 in the same slot. It gets more time to
        // settle that before the couch looks.
        GoTo("desk");
        Run(seconds: 6f);
        GoTo("couch");
        Assert.That(App.Global.fileSystem.SavedGameFiles.Select(static file => GameStruct.NewFromUncompressedBytes(file.bytes)!.timestamp_created),
            Is.EquivalentTo(new[] { 1, 2 }));
    }
}
