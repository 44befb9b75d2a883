namespace Cindervale.Tests;

public sealed class PlayerNameTests : GameTest
{
    [TestCase("  Mia ", ExpectedResult = "Mia, Mia")]
    [TestCase("   ", ExpectedResult = "Player 1, ")]
    public string WhatWasTypedIsTheNameFromNowOn(string typed)
    {
        Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.CouchCoop, 2, Ruleset.Default.ID);
        Game.customString_couchCoopPlayerName.SetStringAndTrimIfNeeded(typed);
        new Action_SetCouchCoopPlayerName(Game.humanPlayers[0]).ExecuteAction();
        return $"{Game.humanPlayers[0].Name}, {Game.account.lastUsedHumanPlayerInfos[0].couchCoopPlayerName}";
    }

    /// <summary>Whoever has no name is called by his number, in the language of today.</summary>
    [Test]
    public void OnlyTypedNamesStayAsTheyAre()
    {
        Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.CouchCoop, 2, Ruleset.Default.ID);
        Game.customString_couchCoopPlayerName.SetStringAndTrimIfNeeded("Mia2");
        new Action_SetCouchCoopPlayerName(Game.humanPlayers[1]).ExecuteAction();
        var file = new File(Game.currentGameStruct, -1);
        Game.SetLanguage(Language.GetLanguage("German")!);
        Assert.That(Names, Is.EqualTo("Spieler 1, Mia2"));

        Game.SetLanguage(Language.GetLanguage("Polish")!);
        Game.LoadSavedGameFromFile(file, LoadingSpeed.Regular, isQuickRestart: false);
        Assert.That(Names, Is.EqualTo("Gracz 1, Mia2"));
    }

    private static string Names => $"{Game.humanPlayers[0].Name}, {Game.humanPlayers[1].Name}";
}
