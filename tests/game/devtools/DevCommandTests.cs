/*
 * Runs the developer commands by their words, the way the bar offers them, and checks what they
 * change in the game. EnterRoom starts a seeded trial and warps to a room, and Arrive waits until
 * the hero can act there; the tests that need a run begin with these. ExecuteCommand answers
 * whether the command was accepted, which the tests use to tell a refusal from a success. The last
 * test works the bar itself with keys.
 */
namespace Cindervale.Tests;

/// <summary>What developers do to a running game, and what it costs them.</summary>
public sealed class DevCommandTests : GameTest
{
    /// <summary>
    /// Words that match no command give null, so a renamed command shows up as a null reference
    /// where it is used.
    /// </summary>
    private static DevCommand Command(string words) => Array.Find(Game.DevCommands, command => command.Words == words)!;
    private static CreatureStruct Hero => Game.activeHumanPlayers[0].CreatureStruct!;

    /// <summary>
    /// Room 0 must be reached first, since warping needs a run that is under way. On return the
    /// hero stands in the wanted room.
    /// </summary>
    private void EnterRoom(ushort number)
    {
        Game.gameSetup.seed = "vale";
        Game.gameSetup.EnterDungeonForTrial(totalHumanPlayers: 1);
        Arrive(0);
        Assert.That(Command($"Warp To Room Number {number}").ExecuteCommand());
        Arrive(number);
    }

    /// <summary>
    /// The room number alone is not enough: the fade between rooms must be over as well, or the
    /// next command would come in the middle of it.
    /// </summary>
    private void Arrive(ushort room) =>
        Engine.RunUntil(
            () => Game.PlayerIsRompingThroughDungeon && Game.currentGameStruct.CurrentRoomNumber == room && !Game.dungeonRoomTransitioner.IsActiveOrFading);

    [Test]
    public void EachDoesItsWorkInARoomAndIsRefusedOutsideOfARun()
    {
        // Some lead elsewhere, some write errors into the log on purpose, and nobody has been in ten rooms yet.
        string[] apart = ["Warp", "Skip Room", "Force Enter", "Play Scripted", "Show Alerts", "Spawn Cat", "Throw Error", "Go Back"];
        // Compares beginnings, so "Warp" leaves out the warps to all room numbers at once.
        var commands = Array.FindAll(Game.DevCommands, command => !Array.Exists(apart, words => command.Words.StartsWith(words, StringComparison.Ordinal)));
        // The filter itself runs the commands. Those that do not need a run are skipped by && and
        // not executed here; the others must all refuse.
        Assert.That(commands.Where(static command => command.NeedsRun && command.ExecuteCommand()), Is.Empty);

        EnterRoom(3);
        Game.cheats.nullifyAllDamage.isEnabled = true;
        foreach (var command in commands)
        {
            if (!command.IsAvailable)
                Engine.RunUntil(() => command.IsAvailable); // the crowd has pushed the hero out of the room
            Assert.That(command.ExecuteCommand(), command.Words);
            Step();
        }

        // Gives what the commands have started time to go wrong.
        Run(seconds: 3f);
    }

    [Test]
    public void AfterTheFirstOneNothingIsSavedOrCounted()
    {
        // Taken before the first command, to show that it is the command that turns achievements
        // off.
        Assert.That((Game.DevCheatsAreActive, Game.account.CanProcessAchievements), Is.EqualTo((false, true)));
        Command("Create Notification").ExecuteCommand();
        Assert.That((Game.DevCheatsAreActive, Game.account.CanProcessAchievements, App.Global.MayAutosave), Is.EqualTo((true, false, false)));
        Assert.That(Engine.FindText("TEST COMMANDS USED: THIS RUN IS NO LONGER SAVED."), Is.Not.Null);
    }

    [Test]
    public void TheNextDoorLeadsWhereItIsToldOnce()
    {
        EnterRoom(4);
        // From room 4, ten back would be room -6 and is refused, while two back is room 2.
        Assert.That(Command("Go Back 10 Rooms").ExecuteCommand(), Is.False);
        Assert.That(Command("Go Back 2 Rooms").ExecuteCommand());
        Command("Force Enter Eastern Corridor").ExecuteCommand();
        Arrive(2);
        // The change of direction is used up by one door: from room 2 the way leads on to 3.
        Command("Skip Room").ExecuteCommand();
        Arrive(3);
    }

    [Test]
    public void WhatIsForcedComesAsAReward()
    {
        EnterRoom(1);
        Hero.level = 30; // old enough for a bonus
        Command("Force Mystery Reward DemonStatueMystery_PoisonImmunity").ExecuteCommand();
        Command("Force Bonus Reward DemonStatueMystery_GoldFind").ExecuteCommand();
        for (int i = 0; i < 2; i++) // also what nobody can have twice
        {
            // A second set has to hold the same rewards, so forcing lasts beyond the first one.
            // The bonus comes last in the list.
            var set = Hero.CreateRewardSet(Game.currentGameStruct);
            Assert.That(set.rewards.Select(static reward => reward.RewardID), Does.Contain(RewardID.DemonStatueMystery_PoisonImmunity));
            Assert.That((set.rewards[^1].RewardID, set.bonusIndex), Is.EqualTo((RewardID.DemonStatueMystery_GoldFind, (sbyte)0)));
        }
    }

    #region The bar

    /// <summary>
    /// Read anew from the texts on the screen at each use, so it is empty once the bar has closed.
    /// </summary>
    private string[] Found => [.. Engine.Texts.Where(static text => text.StartsWith("Go to room", StringComparison.Ordinal))];

    [Test]
    public void TheBarFindsRunsAndRemembers()
    {
        Press(KeyCode.BackQuote);
        Assert.That(Game.devBar.IsShowing, Is.False, "players have none");

        App.Global.options.devBar_enable.SetEnabled(true, saveToDisk: false);
        Run(seconds: 0.1f);
        Press(KeyCode.BackQuote);
        Run(seconds: 0.1f);
        // The words are in another order and case than in the entries, and must find them all the
        // same.
        Type("ROOM warp");
        Assert.That(Found, Has.Length.EqualTo(20));

        // Adds to the search and does not replace it: what remains are the rooms with a 6 in their
        // number.
        Type(" 6");
        Assert.That(Found, Is.EqualTo(["Go to room: 6", "Go to room: 16", "Go to room: 26", "Go to room: 60"]));
        Press(KeyCode.Escape);
        Run(seconds: 0.5f);
        Assert.That((Game.devBar.IsShowing, Found.Length), Is.EqualTo((false, 0)));

        Press(KeyCode.BackQuote);
        Run(seconds: 0.1f);
        // Four again without typing, so the bar has kept its search while closed.
        Assert.That(Found, Has.Length.EqualTo(4));
        // One press for each of the 11 characters typed so far, to empty the field.
        for (int i = 0; i < "room warp 6".Length; i++)
            Press(KeyCode.Backspace);
        Type("damage");
        Press(KeyCode.Return);
        Assert.That(Game.cheats.nullifyAllDamage.isEnabled);
        Press(KeyCode.Up); // the last one needs somebody to hurt
        Press(KeyCode.Return);
        Assert.That(Game.cheats.nullifyAllDamage.isEnabled);
    }

    #endregion
}
