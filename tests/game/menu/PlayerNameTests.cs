/*
 * Checks that the name typed for couch co-op reaches both the player and the account, and that a
 * run played alone leaves no name for others.
 */
namespace Cindervale.Tests;

public sealed class PlayerNameTests : GameTest
{
    [TestCase("  Mia ", ExpectedResult = "Mia, Mia")]
    [TestCase("   ", ExpectedResult = "Player 1, Player 1")]
    public string WhatWasTypedIsTheNameFromNowOn(string typed)
    {
        Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.CouchCoop, 2, Ruleset.Default.ID);
        Game.customString_couchCoopPlayerName.SetStringAndTrimIfNeeded(typed);
        // The action takes the string set above, so the order matters. Blanks alone are trimmed to
        // nothing and give the default, Player 1.
        new Action_SetCouchCoopPlayerName(Game.humanPlayers[0]).ExecuteAction();
        return $"{Game.humanPlayers[0].Name}, {Game.account.lastUsedHumanPlayerInfos[0].couchCoopPlayerName}";
    }

    [Test]
    public void WhoeverOnlyPlayedAloneHasNoNameAmongFriends()
    {
        Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, Ruleset.Default.ID);
        Game.account.SaveAndCommitLastUsedHumanPlayerInfos();
        Assert.That(App.Global.currentPlatform!.NameForOthers, Is.Empty);
    }
}
