/*
 * Tests the texts of the game in several languages: switching between them, figures and capitals,
 * damaged or partial translations, and the import from a spreadsheet. SetLanguage loads the
 * translation and reports whether it could, and TextOf then looks texts up by their ID. What a
 * translation lacks comes from English, and an ID that nobody knows gives question marks. Look-ups
 * must not allocate memory.
 */
namespace Cindervale.Tests;

public class LanguageTests : GameTest
{
    [Test]
    public void EverythingIsWrittenInTheChosenLanguage()
    {
        Assert.That(Database.TextOf("Menus_Resume"), Is.EqualTo("Go on"));

        // Counts the events from here on: French, Russian and back to English make 3.
        int told = 0;
        Game.LanguageChanged += () => told++;
        Assert.That(Game.SetLanguage(Database.GetLanguage(LanguageID.French)!));
        Assert.That(Database.TextOf("Menus_Resume"), Is.EqualTo("Continuer"));
        Assert.That(Database.TextOf("GameOver_RoomsCleared"), Is.EqualTo("Salles\nvidées"));

        Game.SetLanguage(Database.GetLanguage(LanguageID.Russian)!);
        Assert.That(Database.TextOf("Menus_Resume"), Is.EqualTo("Продолжить"));

        Game.SetLanguage(Database.language_english);
        Assert.That(Database.TextOf("Menus_Resume"), Is.EqualTo("Go on"));
        Assert.That(told, Is.EqualTo(3));
    }

    [TestCase(LanguageID.English, "12.5%", "+10%", "SIRALA I")]
    [TestCase(LanguageID.German, "12,5%", "+10%", "SIRALA I")]
    [TestCase(LanguageID.French, "12,5\u00a0%", "+10\u00a0%", "SIRALA I")]
    [TestCase(LanguageID.Turkish, "%12,5", "+%10", "SIRALA İ")]
    public void FiguresAndCapitalsAreThoseOfTheLanguage(LanguageID language, string share, string gain, string capitals)
    {
        Game.SetLanguage(Database.GetLanguage(language)!);
        Assert.That((0.125f.ToPercentageString(), "+10".InPercent(), "sırala i".InCapitals()), Is.EqualTo((share, gain, capitals)));
    }

    [Test]
    public void TranslationsMayBeIncompleteButNotDamagedOrMissing()
    {
        // Its file lies among those that tests in other processes read: nobody else must know it.
        var language = new Language { id = (LanguageID)(255 - Environment.ProcessId % 200) };
        // There is no file for this ID yet, so the language is refused. The ID lies between 56 and
        // 255: process 12345 gives 255 - 145 = 110.
        Assert.That(Game.SetLanguage(language), Is.False);
        try
        {
            // Control characters mark the text as damaged. The file is refused as a whole, and the
            // language in use stays.
            System.IO.File.WriteAllText(language.IniUri, "\u0001=\u0002\nM\u0003nus_Resume = ?");
            Assert.That(Game.SetLanguage(language), Is.False);
            Assert.That(Game.CurrentLanguage!.IsEnglish);

            // One good line is enough for a translation to be accepted.
            System.IO.File.WriteAllText(language.IniUri, "Menus_Back = 뒤로");
            Assert.That(Game.SetLanguage(language));
            Assert.That(Database.TextOf("Menus_Back"), Is.EqualTo("뒤로"));
            Assert.That(Database.TextOf("Menus_Resume"), Is.EqualTo("Go on"), "what a translation lacks");
        }
        finally
        {
            System.IO.File.Delete(language.IniUri);
        }
    }

    [Test]
    public void TranslatorsWordsComeFromTheirSpreadsheet()
    {
        // Neither sample is complete JSON, so the importer can't rely on a strict parser. IDs and
        // words belong together by their position in the two lists.
        const string Ids = """
            {
              "range": "Sheet1!A1:A9",
              "// Menus",
              "Menus_Resume",
              "Menus_Back",
              "lower_case",
              "Menus_Back"
            """;
        // The empty word stands beside the heading that starts with slashes; left out, it would
        // shift every later word by one.
        const string Words = """
            {
              "range": "Sheet1!C1:C9",
              "",
              "Weiter \"so\"",
              "Zurück",
              "nein",
              "Rückwärts"
            """;
        var texts = new Dictionary<string, string>();
        Log.Reset(); // it names thousands of missing texts
        Assert.That(LanguageImporter.ImportNonEnglishStringsFromGoogleSheets(Ids, Words, texts), Is.EqualTo(LanguageImportResult.ImportedOkay));
        // The heading and lower_case give no text, and the second Menus_Back doesn't replace the
        // first. Escaped quotes arrive as plain ones.
        Assert.That(texts, Is.EqualTo(new Dictionary<string, string> { ["Menus_Resume"] = "Weiter \"so\"", ["Menus_Back"] = "Zurück" }));
        // One word against five IDs can't be paired, so the import is refused.
        Assert.That(LanguageImporter.ImportNonEnglishStringsFromGoogleSheets(Ids, "\"one\"", texts), Is.EqualTo(LanguageImportResult.ListCountMismatch));
    }

    [Test]
    public void UnknownTextsAreMarked()
    {
        // IDs are case-sensitive: Menus_Resume exists, menus_resume doesn't.
        Assert.That(Database.TextOf("menus_resume"), Is.EqualTo("???"));
        Assert.That(Database.GetLanguageString("Menus_Resum").LocalisedString, Is.EqualTo("???"));
    }

    [Test]
    public void LookingUpATextMakesNoGarbage()
    {
        // The switch stands outside the measurement, since loading a language may allocate. The
        // lambdas are static and capture nothing that could count as garbage.
        Game.SetLanguage(Database.GetLanguage(LanguageID.French)!);
        Assert.That(Garbage.Of(static () => Database.TextOf("Menus_Resume")), Is.Zero);
        Assert.That(Garbage.Of(static () => Database.TextOf("Menus_Unknown")), Is.Zero);
    }
}
