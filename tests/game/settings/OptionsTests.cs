/*
 * Checks that options outlive a restart, fall back to their defaults on nonsense, and reach the
 * running game. Tests of storage change the one global options object, write it to disk by a
 * setter or by generating the ini files, then call StartAgain and compare what came back.
 * StartAgain stands in for a new start of the program: it runs the start sequence on the same
 * objects. Tests of effects don't go through the file; they change a value, let the game take a
 * Step, and look at screen, sound or clock.
 */
namespace Cindervale.Tests;

public sealed class OptionsTests : GameTest
{
    private static Options Options => App.Global.options;

    /// <summary>
    /// Read from the file system at each access, so an assertion sees the result of the last save.
    /// It needs an earlier save: the tests that use it set an option with saveToDisk: true first.
    /// </summary>
    private static string LocalFile => Files.ReadText(Cindervale.File.NameWithExtension_Options_Local)!;

    /// <summary>What the next start of the game does with the files that lie there.</summary>
    private static void StartAgain()
    {
        // The order matters: the import takes its values from the file system, so that has to be
        // emptied and loaded anew before. Importing first would bring back what was loaded
        // earlier.
        Options.OnAwake();
        App.Global.fileSystem.Clear_ThenLoadFilesFromDiskOrCloud();
        Options.ImportValuesFromFileSystem();
    }

    /// <summary>
    /// The snapshot holds strings, so later changes to the options don't reach it. ToDictionary
    /// throws on a repeated key, so two chosen options with the same IniKey would fail the test
    /// here.
    /// </summary>
    private static Dictionary<string, string> Values(Func<Option, bool> which) =>
        Options.All.Where(which).ToDictionary(static option => option.IniKey, static option => option.ValueAsString);

    private static void ChangeToSomethingElse(Option option)
    {
        // The text holds an equals sign and brackets, which also have a meaning in the syntax of
        // an ini file, so it has to come back whole in spite of them.
        if (option is Option_Text text)
            text.SetText("some = [words]", saveToDisk: false);
        // Tries a step up, then a step down if the option still has its default. An option whose
        // default is the top stop doesn't move upwards: a frame rate of -1 stays -1. Direction
        // runs 1, -1 and ends at -3.
        for (int direction = 1; option.ValueIsDefault && direction >= -1; direction -= 2)
            option.Step(direction, saveToDisk: false);
    }

    [Test]
    public void EverySettingIsStillThereTomorrow()
    {
        foreach (var option in Options.All.Where(static option => option.WorksOnCurrentPlatform))
            ChangeToSomethingElse(option);
        Options.GenerateIniFilesAndCommitToDisk(includeSyncedFile: true);
        var kept = Values(static option => option.IsWorthAddingToIni);
        // An option that is written but still has its default would prove nothing, since it would
        // come back the same even if the file were ignored.
        Assert.That(Options.All.Where(static option => option.IsWorthAddingToIni && option.ValueIsDefault), Is.Empty);

        StartAgain();
        // Chosen by the kept keys and not by asking IsWorthAddingToIni again, so an option that
        // lost its value on the way is still compared.
        Assert.That(Values(option => kept.ContainsKey(option.IniKey)), Is.EqualTo(kept));
    }

    /// <summary>
    /// A word, a number below zero and one beyond the largest int, 2147483647, are among the cases,
    /// so both parsing and range are tried.
    /// </summary>
    [TestCase("banana")]
    [TestCase("")]
    [TestCase("-7")]
    [TestCase("99999999999")]
    public void NonsenseInTheFileGivesTheDefaults(string nonsense)
    {
        // Any text is a text, and any number may be the one of an online run.
        static bool CanTell(Option option) => option is not Option_Text && option.id != OptionID.CurrentOnlineGame_SessionID;
        // Taken before the file is overwritten: it holds the values the test began with, and those
        // have to be the defaults for the comparison to mean anything.
        var defaults = Values(CanTell);
        // Gives each option a line of its own, such as "UIScale=banana".
        Files.WriteText(Cindervale.File.NameWithExtension_Options_Local, string.Join('\n', Options.All.Select(option => $"{option.IniKey}={nonsense}")));
        StartAgain();
        Assert.That(Values(CanTell), Is.EqualTo(defaults));
    }

    [Test]
    public void TheCommandLineWinsForOneSession()
    {
        Options.uiScale.SetInt(120, saveToDisk: true);
        // Comes after the save of 120, so file and command line disagree about the scale when the
        // game starts again, and 140 has to win.
        App.Global.commandLineArgumentImporter.ImportArguments(["-uiscale", "140", "-blood", "false"]);
        StartAgain();
        Assert.That((Options.uiScale.IntAmount, Options.blood.IsEnabled), Is.EqualTo((140, false)));

        // Saving another option writes the file anew. What the command line has set is left out
        // altogether, so not even the 120 saved before is found there.
        Options.holdToJump.SetEnabled(false, saveToDisk: true);
        Assert.That(LocalFile, Does.Contain("HoldToJump = false").And.Not.Contain("UIScale").And.Not.Contain("Blood"));
    }

    [Test]
    public void KeysAndRumblingAreStillThereTomorrow()
    {
        // Both profiles are fetched once and read again after the restart, so the import has to
        // fill these same objects.
        var (keys, pads) = (Options.GetKeyboardProfile(KeyboardProfileID.RegularPlayer), Options.GetControllerProfile(ControllerProfileID.Player2));
        keys.GetKeyCodeBinding(InputActionID.Creature_Jump)!.mainKeyCodeCombo!.keyCode = KeyCode.K;
        pads.vibrate = false;
        Options.GenerateIniFilesAndCommitToDisk(includeSyncedFile: false);

        // Puts other values into memory than those on disk. Without this the last assertion would
        // hold even if nothing were loaded.
        keys.GetKeyCodeBinding(InputActionID.Creature_Jump)!.ResetToDefaults();
        pads.vibrate = true;
        StartAgain();
        Assert.That((keys.GetKeyCodeBinding(InputActionID.Creature_Jump)!.mainKeyCodeCombo!.keyCode, pads.vibrate), Is.EqualTo((KeyCode.K, false)));
    }

    private static IEnumerable<TestCaseData> Effects()
    {
        // Volumes are set in tenths: an amount of 3 is heard as 0.3.
        yield return Row("volume", static o => o.masterVolume.SetInt(3, false), static () => Sounds.MasterVolume, 0.3f);
        yield return Row("music", static o => o.musicVolume.SetInt(7, false), static () => Sounds.Music.Volume, 0.7f);
        yield return Row("frame rate", static o => o.targetFramerate.SetInt(30, false), static () => Clock.TargetFrameRate, 30);
        yield return Row("vertical sync", static o => o.verticalSync.SetEnabled(false, false), static () => Clock.VerticalSync, false);
        yield return Row("anti-aliasing", static o => o.antiAliasing.SetInt(2, false), static () => Screen.AntiAliasing, 2);
        yield return Row("window", static o => o.fullscreen.SetEnabled(false, false), static () => (Screen.IsFullScreen, Screen.Height), (false, 810));
        yield return Row("size of texts", static o => o.uiScale.SetInt(130, false), static () => UIScaler.UIScale, 130f);
        yield return Row("effects", static o => o.usePostProcessingEffects.SetEnabled(true, false), static () => ScreenEffects.ExtrasAreOn, true);
        yield return Row("sparks", static o => o.particleDensity.SetInt(0, false), static () => ParticleSystem.Density, ParticleDensity.None);
        yield return Row("bubbles of the poisoned", static o => o.particleDensity.SetInt(0, false),
            static () => Game.Global.overlay_poisoned.edgeParticles[0].Rate, 0f);

        // NUnit asks for the cases before it runs a SetUp, so a row carries functions and touches
        // no option yet. The name is given by hand because delegates have no readable text of
        // their own.
        static TestCaseData Row(string name, Action<Options> change, Func<object> look, object expected) =>
            new(change, look, expected) { TestName = $"At once: {name}" };
    }

    [TestCaseSource(nameof(Effects))]
    public void TheGameFollowsAtOnce(Action<Options> change, Func<object> look, object expected)
    {
        // If the game already showed the expected value, the change would prove nothing; this
        // fails the row instead.
        Assert.That(look(), Is.Not.EqualTo(expected));
        change(Options);
        // The game takes over the new value while it runs, so it needs this step before the second
        // look.
        Step();
        Assert.That(look(), Is.EqualTo(expected));
    }

    [Test]
    public void ResettingThePictureKeepsTheResolution()
    {
        App.Global.SetScreenResolution(new ScreenMode(1280, 720, 60), fullScreen: true, saveToDisk: true);
        Options.showFPS.SetEnabled(true, saveToDisk: true);
        // The reset has to be saved by itself: showFPS was stored as true, and the restart would
        // bring that back otherwise. The stored resolution is not among what it resets.
        Options.ResetOptionGroup(OptionGroup.Video);
        StartAgain();
        Assert.That((Options.showFPS.IsEnabled, Options.StoredScreenMode), Is.EqualTo((false, new ScreenMode(1280, 720, 60))));
    }

    [Test]
    public void AResolutionThatNoDisplayHasIsForgotten()
    {
        Options.SetResolutionData(new ScreenMode(123, 77, 60));
        Assert.That(Options.StoredScreenMode, Is.Null);
    }

    // What lies between two stops goes to the next one, and -1 is more than any number.
    [TestCase(60, 1, 120)]
    [TestCase(120, 1, -1)]
    [TestCase(-1, 1, -1)]
    [TestCase(55, 1, 60)]
    [TestCase(55, -1, 50)]
    [TestCase(300, -1, 120)]
    [TestCase(7, -1, 30)]
    public void MenusStepThroughWhatIsOffered(int from, int direction, int expected)
    {
        // From 7, which lies below the lowest stop, even a step down leads to 30. From 300 a step
        // down leads to 120, the highest stop before -1.
        Options.targetFramerate.SetInt(from, saveToDisk: false);
        Options.targetFramerate.Step(direction, saveToDisk: false);
        Assert.That(Options.targetFramerate.IntAmount, Is.EqualTo(expected));
    }

    [Test]
    public void TextsGrowOnlyAsFarAsAPageHasRoom([Values(1440, 2160)] int lines)
    {
        Options.uiScale.SetInt(200, saveToDisk: true);
        StartAgain();
        // Gives 2560 by 1440 and 3840 by 2160. The multiplication comes first, as 16 / 9 alone
        // would be 1 in whole numbers.
        App.Global.SetScreenResolution(new ScreenMode(lines * 16 / 9, lines, 60), fullScreen: true, saveToDisk: false);
        Step();
        // The wish of 200 is cut to 150 at both heights, and only for the picture; the stored
        // amount is not touched.
        Assert.That(UIScaler.UIScale, Is.EqualTo(150f));
        Assert.That(LocalFile, Does.Contain("UIScale = 200"), "the player's wish stays in the file");
    }

    [Test]
    public void EverySettingHasItsWords()
    {
        // Leaves out options of the General group and those that bring PlainWords; the others need
        // an entry in the language table.
        var shown = Options.All.Where(static option => option.WorksOnCurrentPlatform && option.group != OptionGroup.General && option.PlainWords == null);
        // What remains after Except are the IDs without words, so a failure lists just those that
        // are missing.
        Assert.That(shown.SelectMany(static option => option.AllDescriptionIDs.Prepend(option.FullTitleID))
            .Except(Database.dict_stringIDs_languageStrings.Keys), Is.Empty);
    }
}
