namespace Cindervale.Tests;

/// <summary>Keys and buttons of the players' own choice.</summary>
public sealed class BindingTests : GameTest
{
    private static Ini Read(string line) => new(null, importCommandLineArguments: false, convertKeysToLowercase: false, line);

    [TestCase("Creature_Jump = ctrl+space", "Ctrl + Space", TestName = "case and blanks don't matter")]
    [TestCase("Creature_Jump = Alt + Ctrl + Shift + F5", "Alt + Ctrl + Shift + F5")]
    [TestCase("Creature_Jump = Shift + Foo", "Space", TestName = "an unknown key changes nothing")]
    [TestCase("Creature_Jump = Meta + Q", "Q", TestName = "an unknown modifier is left out")]
    [TestCase("Creature_Attack = UpArrow", "UpArrow")]
    [TestCase("Creature_Attack = !", "!", TestName = "keys that only some keyboards have")]
    [TestCase("Menus_MoveUp = UpArrow", "W", TestName = "the arrows belong to the alternative already")]
    [TestCase("Menus_GoForward = Escape", "E", TestName = "Escape always leads out")]
    [TestCase("ToggleMainMenu = Q", "Escape")]
    [TestCase("Controller_Creature_Jump = abxy_north", "ABXY_North")]
    [TestCase("Controller_Creature_Jump = Start", "ABXY_South", TestName = "Start stays the menu's")]
    [TestCase("Controller_Creature_Jump = 4", "ABXY_South")]
    public void FromTheOptionFile(string line, string expected)
    {
        var keys = new KeyboardProfile(KeyboardProfileID.RegularPlayer);
        var buttons = new ControllerProfile(ControllerProfileID.Player1);
        keys.SetValuesFromIni(Read(line));
        buttons.SetValuesFromIni(Read(line));
        var action = Enum.Parse<InputActionID>(line.Split(" = ")[0].Replace("Controller_", ""));
        Assert.That(line.StartsWith("Controller_") ? buttons.GetControllerButtonBinding(action)!.ValueAsStringForIni : keys.GetKeyCodeBinding(action)!.ValueAsStringForIni, Is.EqualTo(expected));
    }

    [Test]
    public void WhatIsWrittenIsReadAgain()
    {
        var keys = new KeyboardProfile(KeyboardProfileID.RegularPlayer) { customName = "Left hand" };
        keys.GetKeyCodeBinding(InputActionID.Creature_Attack)!.mainKeyCodeCombo = new KeyCodeCombo(KeyCode.K, usesShiftModifier: true);
        var buttons = new ControllerProfile(ControllerProfileID.Player2) { vibrate = false };
        buttons.GetControllerButtonBinding(InputActionID.QuickSave)!.mainButtonID = InputDeviceButtonID.RightStickButton;

        var ini = new Ini();
        keys.AddEntriesToIni(ini);
        buttons.AddEntriesToIni(ini);
        Assert.That(TextAfterReading(Read(ini.ContentsAsString)), Is.EqualTo(ini.ContentsAsString));

        var writer = new DataWriter();
        keys.AddBytesToWriter(writer);
        buttons.AddBytesToWriter(writer);
        var reader = new DataReader(writer.ToArray());
        var (sameKeys, sameButtons) = (new KeyboardProfile(reader.Get<KeyboardProfileID>()), default(ControllerProfile));
        sameKeys.ImportDataFromReader(reader);
        sameButtons = new ControllerProfile(reader.Get<ControllerProfileID>());
        sameButtons.ImportDataFromReader(reader);
        var again = new DataWriter();
        sameKeys.AddBytesToWriter(again);
        sameButtons.AddBytesToWriter(again);
        Assert.That(again.ToArray(), Is.EqualTo(writer.ToArray()));
        Assert.That(reader.AvailableBytes, Is.Zero);
    }

    private static string TextAfterReading(Ini ini)
    {
        var keys = new KeyboardProfile(KeyboardProfileID.RegularPlayer);
        var buttons = new ControllerProfile(ControllerProfileID.Player2);
        keys.SetValuesFromIni(ini);
        buttons.SetValuesFromIni(ini);
        var text = new Ini();
        keys.AddEntriesToIni(text);
        buttons.AddEntriesToIni(text);
        return text.ContentsAsString;
    }
}
