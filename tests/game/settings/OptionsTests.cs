namespace Cindervale.Tests;

public sealed class OptionsTests : GameTest
{
    private static Options Options => App.Global.options;

    private static string LocalFile => Files.ReadText(Cindervale.File.NameWithExtension_Options_Local)!;

    /// <summary>What the next start of the game does with the files that lie there.</summary>
    private static void StartAgain()
    {
        Options.OnAwake();
        App.Global.fileSystem.Clear_ThenLoadFilesFromDiskOrCloud();
        Options.ImportValuesFromFileSystem();
    }

    private static Dictionary<string, string> Values(Func<Option, bool> which) =>
        Options.All.Where(which).ToDictionary(static option => option.IniKey, static option => option.ValueAsString);

    private static void ChangeToSomethingElse(Option option)
    {
        switch (option)
        {
            case Option_Switch on:
                on.ToggleOption(saveToDisk: false);
                break;
            case Option_Number number:
                number.SetInt(number.IntAmount == number.MinValue ? Math.Min(number.MinValue + 1, number.MaxValue) : number.MinValue, saveToDisk: false);
                break;
            case Option_Text text:
                text.SetText("some = [words]", saveToDisk: false);
                break;
            case Option_Choice<WeaponShortcutMode> keys:
                keys.SetValue(WeaponShortcutMode.Manual, saveToDisk: false);
                break;
            case Option_Choice<MinimizedMode> mode:
                mode.SetValue(MinimizedMode.BasicInfo, saveToDisk: false);
                break;
            case Option_Choice<EnemyChecking> checking:
                checking.SetValue(EnemyChecking.WholeScreen, saveToDisk: false);
                break;
            case Option_Choice<WeaponSelectorLayoutID> layout:
                layout.SetValue(WeaponSelectorLayoutID.Grid, saveToDisk: false);
                break;
            case Option_Choice<InventorySortBy> order:
                order.SetValue(InventorySortBy.Element, saveToDisk: false);
                break;
        }
    }

    [Test]
    public void EverySettingIsStillThereTomorrow()
    {
        foreach (var option in Options.All.Where(static option => option.WorksOnCurrentPlatform))
            ChangeToSomethingElse(option);
        Options.GenerateIniFilesAndCommitToDisk(includeSyncedFile: true);
        var kept = Values(static option => option.IsWorthAddingToIni);
        Assert.That(Options.All.Where(static option => option.IsWorthAddingToIni && option.ValueIsDefault), Is.Empty);

        StartAgain();
        Assert.That(Values(option => kept.ContainsKey(option.IniKey)), Is.EqualTo(kept));
    }

    [TestCase("banana")]
    [TestCase("")]
    [TestCase("-7")]
    [TestCase("99999999999")]
    public void NonsenseInTheFileGivesTheDefaults(string nonsense)
    {
        // Any text is a text, and any number may be the one of an online run.
        static bool CanTell(Option option) => option is not Option_Text && option.id != OptionID.CurrentOnlineGame_SessionID;
        var defaults = Values(CanTell);
        Files.WriteText(Cindervale.File.NameWithExtension_Options_Local, string.Join('\n', Options.All.Select(option => $"{option.IniKey}={nonsense}")));
        StartAgain();
        Assert.That(Values(CanTell), Is.EqualTo(defaults));
    }

    [Test]
    public void TheCommandLineWinsForOneSession()
    {
        Options.uiScale.SetInt(120, saveToDisk: true);
        App.Global.commandLineArgumentImporter.ImportArguments(["-uiscale", "140", "-blood", "false"]);
        StartAgain();
        Assert.That((Options.uiScale.IntAmount, Options.blood.IsEnabled), Is.EqualTo((140, false)));

        Options.holdToJump.SetEnabled(false, saveToDisk: true);
        Assert.That(LocalFile, Does.Contain("HoldToJump = false").And.Not.Contain("UIScale").And.Not.Contain("Blood"));
    }

    [Test]
    public void KeysAndRumblingAreStillThereTomorrow()
    {
        var (keys, pads) = (Options.GetKeyboardProfile(KeyboardProfileID.RegularPlayer), Options.GetControllerProfile(ControllerProfileID.Player2));
        keys.GetKeyCodeBinding(InputActionID.Creature_Jump)!.mainKeyCodeCombo!.keyCode = KeyCode.K;
        pads.vibrate = false;
        Options.GenerateIniFilesAndCommitToDisk(includeSyncedFile: false);

        keys.GetKeyCodeBinding(InputActionID.Creature_Jump)!.ResetToDefaults();
        pads.vibrate = true;
        StartAgain();
        Assert.That((keys.GetKeyCodeBinding(InputActionID.Creature_Jump)!.mainKeyCodeCombo!.keyCode, pads.vibrate), Is.EqualTo((KeyCode.K, false)));
    }

    private static IEnumerable<TestCaseData> Effects()
    {
        yield return Row("volume", static o => o.masterVolume.SetInt(3, false), static () => Sounds.MasterVolume, 0.3f);
        yield return Row("music", static o => o.musicVolume.SetInt(7, false), static () => Sounds.Music.Volume, 0.7f);
        yield return Row("frame rate", static o => o.targetFramerate.SetInt(30, false), static () => Clock.TargetFrameRate, 30);
        yield return Row("vertical sync", static o => o.verticalSync.SetEnabled(false, false), static () => Clock.VerticalSync, false);
        yield return Row("anti-aliasing", static o => o.antiAliasing.SetInt(2, false), static () => Screen.AntiAliasing, 2);
        yield return Row("window", static o => o.fullscreen.SetEnabled(false, false), static () => (Screen.IsFullScreen, Screen.Height), (false, 810));
        yield return Row("size of texts", static o => o.uiScale.SetInt(130, false), static () => UIScaler.UIScale, 130f);
        yield return Row("effects", static o => o.usePostProcessingEffects.SetEnabled(true, false), static () => ScreenEffects.ExtrasAreOn, true);
        yield return Row("sparks", static o => o.particleDensity.SetInt(0, false), static () => ParticleSystem.Density, ParticleDensity.None);

        static TestCaseData Row(string name, Action<Options> change, Func<object> look, object expected) => new(change, look, expected) { TestName = $"At once: {name}" };
    }

    [TestCaseSource(nameof(Effects))]
    public void TheGameFollowsAtOnce(Action<Options> change, Func<object> look, object expected)
    {
        Assert.That(look(), Is.Not.EqualTo(expected));
        change(Options);
        Step();
        Assert.That(look(), Is.EqualTo(expected));
    }

    [Test]
    public void ResettingThePictureKeepsTheResolution()
    {
        App.Global.SetScreenResolution(new ScreenMode(1280, 720, 60), fullScreen: true, saveToDisk: true);
        Options.showFPS.SetEnabled(true, saveToDisk: true);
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

    [Test]
    public void TextsGrowOnlyAsFarAsTheScreenBears()
    {
        Options.uiScale.SetInt(200, saveToDisk: false);
        Assert.That((Options.uiScale.EnforceScaleCapIfNeeded(), UIScaler.UIScale), Is.EqualTo((true, 150f)));
    }

    [Test]
    public void EverySettingHasItsWords()
    {
        var known = new HashSet<string>();
        foreach (string path in Directory.EnumerateFiles(Path.Combine(Files.ShippedFolder, "texts/english"), "*.ini"))
        {
            var ini = new Ini(null, false, convertKeysToLowercase: false, Files.ReadText(path));
            known.UnionWith(ini.List_Entries.Select(entry => $"{Path.GetFileNameWithoutExtension(path)}_{entry.Key}"));
        }
        var shown = Options.All.Where(static option => option.WorksOnCurrentPlatform && option.group != OptionGroup.General && option.PlainWords == null);
        Assert.That(shown.SelectMany(static option => option.AllDescriptionIDs.Prepend(option.FullTitleID)).Except(known), Is.Empty);
    }
}
