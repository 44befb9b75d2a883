/*
 * Reaches room 4 of one seed in two ways and expects the same picture of it. First a trial run
 * walks there by transitions and its drawing is kept in walkedTo. Then the title screen returns
 * and a QuickStart begins from command line arguments. The walk has to come first, because its
 * drawing is the expected value.
 */
namespace Cindervale.Tests;

/// <summary>"-play", for everybody who works on rooms.</summary>
public sealed class QuickStartTests : GameTest
{
    /// <summary>
    /// The room number can match while the fade still runs, so the transitioner has to be idle too.
    /// </summary>
    private void Arrive(int room) =>
        Engine.RunUntil(
            () => Game.PlayerIsRompingThroughDungeon && Game.currentGameStruct.CurrentRoomNumber == room && !Game.dungeonRoomTransitioner.IsActiveOrFading);

    [Test]
    public void ShowsTheRoomOfThatSeedAndLeavesNoRunBehind()
    {
        Game.gameSetup.seed = "vale";
        Game.gameSetup.EnterDungeonForTrial(totalHumanPlayers: 1);
        Arrive(room: 0);
        for (ushort room = 1; room <= 4; room++)
        {
            Game.dungeonRoomTransitioner.BeginTransitioningToRoom(
                NetID.zero, room, LoadingSpeed.Regular, true, saveGameWhenDone: true, DungeonRoomLoadType.DevCommandWarp);
            Arrive(room);
        }

        string walkedTo = Text;
        Database.gameState_returningToTitleScreen.AddToStack();
        Engine.RunUntil(static () => Game.GameState == Database.gameState_showingTitleScreen);

        foreach (var (word, value) in (ReadOnlySpan<(string, string)>)[("play", "1"), ("seed", "vale"), ("room", "4")])
            App.Global.commandLineArgumentImporter.arguments[word] = value;
        Make("quick start", default, new QuickStart());
        Arrive(room: 4);
        Assert.That(Text, Is.EqualTo(walkedTo));
        // Saving is asked for outright, so a run that takes a slot would push the next ID past 1.
        App.Global.Autosave();
        Assert.That(App.Global.fileSystem.GetNextBestGameStructSavefileID(), Is.EqualTo(1), "all places are free");
    }

    private static string Text => RoomText.Draw(Game.currentGameStruct.netIDDatabase, Game.currentGameStruct.CurrentDungeonRoomStruct!);
}
