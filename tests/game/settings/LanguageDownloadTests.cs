/*
 * Checks that a translation is fetched while the game starts, and what the player is told when a
 * later download fails. Start passes the language and the sheet as arguments and puts prepared
 * answers in place of the network. Each request made through Answer is noted in a list, which the
 * first test compares. The failure test then swaps the answer and starts the download again by its
 * action.
 */
namespace Cindervale.Tests;

/// <summary>Translators' words from a spreadsheet, at the start and from the menu.</summary>
public sealed class LanguageDownloadTests : GameTest
{
    private readonly List<string> asked = [];

    /// <summary>
    /// Writes the range and then each cell in quotes on a line of its own. Cells go in as they are,
    /// so they must not contain quotes.
    /// </summary>
    private static string Column(string name, params string[] cells) =>
        $"{{\n\"range\": \"{name}\",\n{string.Join(",\n", cells.Select(static cell => $"\"{cell}\""))}\n}}";

    private string Answer(Uri address)
    {
        asked.Add(address.PathAndQuery);
        // Column A holds the keys and column C the words, matched by their place: Menus_Resume
        // becomes "Allons-y".
        return address.Query.Contains("A:A") ? Column("A", "Menus_Resume", "Menus_Back") : Column("C", "Allons-y", "Demi-tour");
    }

    private protected override Headless Start()
    {
        // NUnit by default uses one instance for all tests of a class, so requests of the test
        // before would still be in the list.
        asked.Clear();
        var engine = new Headless(arguments: ["-language", "French", "-languagetodownload", "French",
            "-languagetodownload_googlesheetid", "sheet/1", "-languagetodownload_googlesheetsapikey", "secret"]);
        // Set before the engine is handed over, so that the download at the start already meets
        // this answer.
        engine.Network.Answer = (address, _) => Answer(address);
        return engine;
    }

    [Test]
    public void TheTitleWaitsForThem()
    {
        Assert.That((Database.TextOf("Menus_Resume"), Game.CurrentLanguage!.id), Is.EqualTo(("Allons-y", LanguageID.French)));
        // Two requests are expected, first the keys and then the words. The slash in the sheet's
        // ID must arrive as %2F, or it would split the path.
        Assert.That(asked, Is.EqualTo(new[] { "A:A", "C:C" }.Select(static range =>
            $"/v4/spreadsheets/sheet%2F1/values:batchGet?ranges={range}&majorDimension=COLUMNS&valueRenderOption=1&key=secret")));
        // The key is part of the address, but it must not turn up in any message.
        Assert.That(Engine.Messages.Select(static message => message.Text), Has.None.Contains("secret"));
    }

    [TestCase("400 Bad Request", "LanguageToDownload_GoogleSheetsApiKey", true)]
    [TestCase("403 Forbidden", "public viewing permissions", true)]
    [TestCase("404 Not Found", "LanguageToDownload_GoogleSheetID", true)]
    [TestCase("timeout", "timeout", false, TestName = "a network that is gone for a moment")]
    [TestCase("", "Column A has no length", true, TestName = "an empty answer")]
    public void WhatGoesWrongIsTold(string error, string told, bool mustQuit)
    {
        // An error text is thrown as a failed request, while the empty one stands for a request
        // that succeeds and brings nothing.
        Engine.Network.Answer = (_, _) => error.Length > 0 ? throw new System.Net.Http.HttpRequestException(error) : "";
        new Action_LanguageToDownload_Download().ExecuteAction();
        Engine.RunUntil(() => Engine.FindText(told) != null);
        // Only the timeout leaves the player in the game. After the other failures the alert's
        // first action quits.
        Assert.That(Game.alertBox.currentAlert!.actionA is Action_ForceQuitImmediately, Is.EqualTo(mustQuit));
        Assert.That((Database.gameState_downloadingLanguage.IsOnStack, Database.TextOf("Menus_Resume")), Is.EqualTo((false, "Allons-y")),
            "the words that were there stay");
    }
}
