/*
 * Fills the file system with runs and reads the load page back as a short string, one word for
 * each row. Save makes a run and gives it the wanted time; Rows has the page built if needed and
 * turns the action of each row into its word. Page.items is filled that way, so the tests that use
 * a row directly call Rows first, even where they ignore its result.
 */
namespace Cindervale.Tests;

public sealed class SavedRunsTests : GameTest
{
    private static Category_Play_Load Page => Game.category_play_load;

    private static File Save(GameSetupMode mode, int players, int savedAt)
    {
        var file = Game.gameSetup.CreateNewGame(mode, players, Ruleset.Default.ID)!;
        // The run is unpacked into an object of its own, so the new time counts only once it is
        // packed again and put back into the same file.
        var run = GameStruct.NewFromUncompressedBytes(file.bytes)!;
        run.timestamp_lastSaved = savedAt;
        file.bytes = new File(run, -1).bytes;
        return file;
    }

    private static string Rows()
    {
        Page.OnAboutToShowMenuItems();
        // The order matters: the first two cases are narrower forms of the third. A run saved at
        // 300 reads "couch300" if its row leads to the device assigner, otherwise "300".
        return string.Join(' ', Page.items.Select(static item => item.action switch
        {
            Action_SaySavefileIsIncompatible { GameStruct: null } => "damaged",
            Action_SaySavefileIsIncompatible { DimConfirmButton: true } => "copy",
            Action_SaySavefileIsIncompatible => "old",
            Action_ShowInputDeviceAssigner => "couch" + item.action.GameStruct!.timestamp_lastSaved,
            _ => $"{item.action.GameStruct!.timestamp_lastSaved}",
        }));
    }

    [Test]
    public void EveryFileHasItsRowAndTheNewestIsFirst()
    {
        Save(GameSetupMode.Singleplayer, 1, 100);
        Save(GameSetupMode.CouchCoop, 2, 300);
        Save(GameSetupMode.Singleplayer, 1, 200);
        Save(GameSetupMode.Singleplayer, 1, 200);
        // Two runs were saved at 200: one has its usual row, the other counts as a copy. The run
        // at 300 is missing because it belongs to the other mode.
        Assert.That(Rows(), Is.EqualTo("200 copy 100"));

        var damaged = new File(File.NameOfSavedGame(9), FileType.SavedGame, [1, 2, 3]);
        App.Global.fileSystem.AddOrReplaceFile(damaged, commitFile: false, out _);
        Assert.That(Rows(), Is.EqualTo("200 copy 100 damaged"));

        Page.GameSetupMode = GameSetupMode.CouchCoop;
        Assert.That(Rows(), Is.EqualTo("couch300"));
    }

    [Test]
    public void EverybodyOnTheCouchKeepsTheDeviceThatHeTook()
    {
        Engine.Devices.AttachPad("one");
        Engine.Devices.AttachPad("two");
        Step(5);
        var file = Save(GameSetupMode.CouchCoop, 2, 100);
        // Reversed, so that the players hold the devices in another order than the list does; a
        // load that dealt them out afresh would be noticed.
        var taken = Game.inputDevices.Where(static device => device.usesGlyphs && device.Object.ActiveInTree).Reverse().ToArray();
        for (int i = 0; i < taken.Length; i++)
            Game.humanPlayers[i].SetInputDevice(taken[i]);
        new Action_GameSetup_SetGameStructAsCurrentGameStructAndLoadGame(file, GameStruct.NewFromUncompressedBytes(file.bytes)!).ExecuteAction();
        Engine.RunUntil(static () => Game.GameState == Database.gameState_rompingThroughDungeon);
        Assert.That(Game.activeHumanPlayers.Select(static player => player.inputDevice), Is.EqualTo(taken));
    }

    [Test]
    public void LongRunsAreReadBesideTheFrames()
    {
        Save(GameSetupMode.Singleplayer, 1, 100);
        var file = Save(GameSetupMode.Singleplayer, 1, 200);
        var run = GameStruct.NewFromUncompressedBytes(file.bytes)!;
        for (ushort room = 1; room <= 60; room++)
            run.CreateRoomStructIfNeeded(room, out _, out _);
        file.bytes = new File(run, -1).bytes;
        // Sixty rooms make the file long enough to be read in the background: at first there is no
        // row, only the loading sign, and three frames later both runs are there. Rows stands
        // first in the tuple because it starts the reading.
        Assert.That((Rows(), Page.ShowLoadingSoul), Is.EqualTo(("", true)));
        Step(3);
        Assert.That((Rows(), Page.ShowLoadingSoul), Is.EqualTo(("200 100", false)));
    }

    [Test]
    public void ADamagedRunGoesOnAsItWasBeforeTheLastSave()
    {
        var file = Game.gameSetup.CreateNewGame(GameSetupMode.Singleplayer, 1, Ruleset.Default.ID)!;
        // The run must be longer than 900 bytes for this to cut it. The same 900 bytes must turn
        // up in the file marked as damaged.
        file.bytes = file.bytes[..900];
        App.Global.fileSystem.AddOrReplaceFile(file, commitFile: true, out _);
        Rows();
        Page.items[0].action.ExecuteAction();
        Engine.RunUntil(static () => Game.GameState == Database.gameState_viewingAlertBox);
        Assert.That((Game.lastSavedGameFileLoaded, Game.alertBox.currentAlert?.title), Is.EqualTo((file, "Damaged files")));
        Assert.That(Files.Read("SavedGame.001.cv2.damaged"), Has.Length.EqualTo(900));
    }

    [Test]
    public void DeletingAsksFirstAndTakesOnlyThatRun()
    {
        var kept = Save(GameSetupMode.Singleplayer, 1, 100);
        Save(GameSetupMode.Singleplayer, 1, 200);
        Rows();
        // Row 0 is the newest, the run saved at 200. This action only opens the question; actionB
        // of the alert is what deletes.
        Page.items[0].action.RefreshButtonAction!.ExecuteAction();
        Assert.That(App.Global.fileSystem.SavedGameFiles, Has.Count.EqualTo(2), "only asked");

        Game.alertBox.currentAlert!.actionB!.ExecuteAction();
        Assert.That(App.Global.fileSystem.SavedGameFiles, Is.EqualTo([kept]));
        Assert.That((Rows(), Game.alertBox.currentAlert), Is.EqualTo(("100", (Alert?)null)));
    }
}
