/*
 * Covers how keyboard and controller profiles get their bindings: from lines of the option file,
 * and from the two game states that listen for a key or a button. The file tests use fresh
 * profiles and compare their text for the ini. The listening tests put a state on the stack, let
 * half a second pass, feed it fake input, and then check both the binding and whether the state
 * has gone. Those for keys change the profile in the global options, those for buttons the profile
 * of the first player.
 */
namespace Cindervale.Tests;

/// <summary>Keys and buttons of the players' own choice.</summary>
public sealed class BindingTests : GameTest
{
    private static Ini Read(string line) => new(null, importCommandLineArguments: false, convertKeysToLowercase: false, line);

    /// <summary>
    /// Where a line is refused, the expected text is the default of that action, such as Space for
    /// the jump or ABXY_South on a pad.
    /// </summary>
    [TestCase("Creature_Jump = ctrl+space", "Ctrl + Space", TestName = "case and blanks don't matter")]
    [TestCase("Creature_Jump = Alt + Ctrl + Shift + F5", "Alt + Ctrl + Shift + F5")]
    [TestCase("Creature_Jump = Shift + Foo", "Space", TestName = "an unknown key changes nothing")]
    [TestCase("Creature_Jump = Meta + Q", "Q", TestName = "an unknown modifier is left out")]
    [TestCase("Creature_Attack = UpArrow", "UpArrow")]
    [TestCase("Creature_Attack = !", "!", TestName = "keys that only some keyboards have")]
    [TestCase("Menus_MoveUp = UpArrow", "W", TestName = "the arrows belong to the alternative already")]
    [TestCase("Menus_NavigateLeft = LeftArrow", "LeftArrow", TestName = "here the arrow is the key itself")]
    [TestCase("Menus_GoForward = Escape", "E", TestName = "Escape always leads out")]
    [TestCase("ToggleMainMenu = Q", "Escape")]
    [TestCase("Controller_Creature_Jump = abxy_north", "ABXY_North")]
    [TestCase("Controller_Creature_Jump = Start", "ABXY_South", TestName = "Start stays the menu's")]
    [TestCase("Controller_Creature_Jump = 4", "ABXY_South")]
    public void FromTheOptionFile(string line, string expected)
    {
        var keys = new KeyboardProfile(KeyboardProfileID.RegularPlayer);
        var buttons = new ControllerProfile(ControllerProfileID.Player1);
        // Both profiles read the same line, as they would from one file, so each has to pass over
        // entries meant for the other.
        keys.SetValuesFromIni(Read(line));
        buttons.SetValuesFromIni(Read(line));
        // "Controller_Creature_Jump = Start" gives Creature_Jump, since the enum knows no prefix.
        // The prefix only decides below which profile is asked.
        var action = Enum.Parse<InputActionID>(line.Split(" = ")[0].Replace("Controller_", ""));
        Assert.That(line.StartsWith("Controller_") ? buttons.GetControllerButtonBinding(action)!.ValueAsStringForIni
            : keys.GetKeyCodeBinding(action)!.ValueAsStringForIni, Is.EqualTo(expected));
    }

    /// <summary>A walks, turns the weapon wheel and pages through menus, and nobody minds. A jump on the same key is another matter.</summary>
    [TestCase("", "")]
    [TestCase("Creature_Jump = A", "Creature_Jump+Creature_MoveWest")]
    [TestCase("Creature_Jump = M", "", TestName = "what menus do with a key does not matter in a fight")]
    [TestCase("Menus_Refresh = Tab", "Menus_TabNext+Menus_Refresh")]
    [TestCase("Controller_Creature_Jump = ABXY_West", "Controller_Creature_Jump+Controller_Creature_Attack")]
    public void AKeyThatDoesTwoThingsAtOnceIsKnown(string line, string expected)
    {
        var keys = new KeyboardProfile(KeyboardProfileID.RegularPlayer);
        var buttons = new ControllerProfile(ControllerProfileID.Player1);
        keys.SetValuesFromIni(Read(line));
        buttons.SetValuesFromIni(Read(line));
        // Rivalry is mutual, so a shared key brings up both bindings: with the jump on A, the jump
        // and walking west. Key bindings that are not offered are left out.
        var found = keys.keyCodeBindings.Where(static binding => binding.IsOffered && binding.Rivals.Any()).Select(static binding => binding.IniKey)
            .Concat(buttons.buttonBindings.Where(static binding => binding.Rivals.Any()).Select(static binding => binding.IniKey));
        // RemoveEmptyEntries turns "" into an empty list, meaning no rivals at all. Without it
        // Split would yield one empty name and the first case would fail.
        Assert.That(found, Is.EquivalentTo(expected.Split('+', StringSplitOptions.RemoveEmptyEntries)));
    }

    [Test]
    public void WhatIsWrittenIsReadAgain()
    {
        var keys = new KeyboardProfile(KeyboardProfileID.RegularPlayer);
        // Values other than the defaults are needed here. With defaults alone the texts would
        // agree even if reading did nothing.
        keys.GetKeyCodeBinding(InputActionID.Creature_Attack)!.mainKeyCodeCombo = new KeyCodeCombo(KeyCode.K, usesShiftModifier: true);
        var buttons = new ControllerProfile(ControllerProfileID.Player2) { vibrate = false };
        buttons.GetControllerButtonBinding(InputActionID.Creature_Interact)!.mainButtonID = InputDeviceButtonID.RightStickButton;

        var ini = new Ini();
        keys.AddEntriesToIni(ini);
        buttons.AddEntriesToIni(ini);
        Assert.That(TextAfterReading(Read(ini.ContentsAsString)), Is.EqualTo(ini.ContentsAsString));
    }

    /// <summary>
    /// Reads into new profiles and writes them out again, so whatever differs from the defaults can
    /// only have come through the ini. The profile IDs must be those the text was written with.
    /// </summary>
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

    /// <summary>
    /// Looked up anew at each use, from the same options the running game holds.
    /// </summary>
    private static KeyCodeBinding Jump =>
        App.Global.options.GetKeyboardProfile(KeyboardProfileID.RegularPlayer).GetKeyCodeBinding(InputActionID.Creature_Jump)!;

    [TestCase(new[] { KeyCode.J }, "J")]
    [TestCase(new[] { KeyCode.LeftControl, KeyCode.J }, "Ctrl + J")]
    [TestCase(new[] { KeyCode.LeftControl }, "LeftControl")]
    [TestCase(new[] { KeyCode.Return }, "Space")]
    [TestCase(new[] { KeyCode.Escape }, "Space")]
    public void AnActionTakesTheKeyThatIsLetGo(KeyCode[] keys, string expected)
    {
        Database.gameState_listeningForKeyCode.keyCodeBinding = Jump;
        Database.gameState_listeningForKeyCode.AddToStack();
        // Time passes before the first key, so that the state is already listening when it goes
        // down.
        Run(seconds: 0.5f);
        foreach (var key in keys)
            Engine.Devices.Hold(key);
        Step(2);
        // The last key pressed is let go first. With Ctrl and J, J comes up while Ctrl is still
        // down and yields "Ctrl + J". Ctrl on its own comes up with nothing else held and becomes
        // the key itself.
        foreach (var key in keys.Reverse())
        {
            Engine.Devices.Release(key);
            Step();
        }

        Assert.That(Jump.ValueAsStringForIni, Is.EqualTo(expected));
        // Return is ignored and leaves the state waiting, while Escape closes it. Neither touches
        // the binding, which stays at Space.
        Assert.That(Database.gameState_listeningForKeyCode.IsOnStack, Is.EqualTo(keys[0] == KeyCode.Return), "Return means nothing here");
    }

    /// <summary>Whoever looks at his keys with a pad, a finger or a remote gets out again.</summary>
    [TestCase("pad")]
    [TestCase("remote")]
    [TestCase("finger")]
    public void NobodyIsLockedInWhileAKeyIsWanted(string device)
    {
        var pad = device == "finger" ? null : Engine.Devices.AttachPad(device == "pad" ? "Pad" : "Living Room Remote");
        // For a finger the system player is given the touchscreen, for pad and remote he keeps the
        // device he has.
        Game.SystemPlayer!.SetInputDevice(device == "finger" ? Game.inputDevices.Find(static one => one.IsTouchscreen) : Game.SystemPlayer.inputDevice);
        Step(2);
        Database.gameState_listeningForKeyCode.keyCodeBinding = Jump;
        Database.gameState_listeningForKeyCode.AddToStack();
        Run(seconds: 0.5f);
        if (pad != null)
            pad.Press(PadControl.South);
        else
            Engine.Devices.Touch(0, new Vector2(500f));
        Step(2);
        // Leaving this way must not bind anything, so the jump is still on Space.
        Assert.That((Database.gameState_listeningForKeyCode.IsOnStack, Jump.ValueAsStringForIni), Is.EqualTo((false, "Space")));
    }

    /// <summary>"A" confirms on every pad, and its page says so. Whoever wants it the other way round gets it, and both letters stay of use.</summary>
    [TestCase("Xbox Controller", PadControl.South)]
    [TestCase("Nintendo Switch Pro Controller", PadControl.East)]
    public void ConfirmingAndGoingBackCanChangePlaces(string name, PadControl a)
    {
        var pad = Engine.Devices.AttachPad(name);
        Step();
        var player = Game.humanPlayers[0];
        player.SetPlayerEnabled(true);
        // The pad just attached is taken to be the last in the list, which is why a step has to
        // pass after attaching it.
        player.SetInputDevice(Game.inputDevices[^1]);
        // The letter A sits at the south of one pad and at the east of the other, and b is
        // whichever of the two is left.
        var b = a == PadControl.South ? PadControl.East : PadControl.South;
        var (forward, back) = (player.controllerProfile!.GetControllerButtonBinding(InputActionID.Menus_GoForward)!,
            player.controllerProfile.GetControllerButtonBinding(InputActionID.Menus_GoBack)!);
        Assert.That(Confirm(), Is.EqualTo((a, "A, B")));

        Database.gameState_listeningForControllerButton.PrepAndAddToStack(player, forward);
        Run(seconds: 0.5f);
        pad.Press(b);
        Run(seconds: 0.5f);
        // Only the forward action was given a new button. That going back now shows "A" proves
        // that the two have swapped, so neither is left without a button.
        Assert.That(Confirm(), Is.EqualTo((b, "B, A")));

        (PadControl, string) Confirm() => ((PadControl)(player.menusGoForward.MainControllerButton.ID - 1),
            $"{forward.GetButtonNameForPlayer(player, ButtonIDType.MainButtonID)}, {back.GetButtonNameForPlayer(player, ButtonIDType.MainButtonID)}");
    }

    /// <summary>A menu hears only one of two actions that share a button.</summary>
    [TestCase(PadControl.West)]
    [TestCase(PadControl.North)]
    [TestCase(PadControl.LeftTrigger)]
    [TestCase(PadControl.PadUp)]
    public void WhateverButtonIsChosenConfirmingStaysWithinReach(PadControl button)
    {
        var pad = Engine.Devices.AttachPad("Pad");
        Step();
        var player = Game.humanPlayers[0];
        player.SetPlayerEnabled(true);
        player.SetInputDevice(Game.inputDevices[^1]);
        Database.gameState_listeningForControllerButton.PrepAndAddToStack(
            player, player.controllerProfile!.GetControllerButtonBinding(InputActionID.Menus_GoForward)!);
        Run(seconds: 0.5f);
        pad.Press(button);
        Run(seconds: 0.5f);
        InputAction[] inInventory = [player.menusGoForward, player.menusGoBack, player.menus_inventory_confirmSecondary, player.menus_refresh];
        // Unique shows that whichever action had the button before has moved elsewhere. This alone
        // doesn't say who has it now, which the check of the held button below does.
        Assert.That(inInventory.Select(static action => action.MainControllerButton.ID), Is.Unique.And.Contains((InputDeviceButtonID)(button + 1)));

        pad.Hold(button);
        Step();
        // Paging and moving up are checked while the button is down, because a button that
        // confirmed and moved at once would choose the wrong entry.
        Assert.That((player.menusGoForward.isHeld, player.tabPrevious.isHeld, player.menusMoveUp.isHeld), Is.EqualTo((true, false, false)));
    }

    [Test]
    public void AnActionTakesTheButtonThatIsPressed()
    {
        var pad = Engine.Devices.AttachPad("Pad");
        Step();
        var player = Game.humanPlayers[0];
        player.SetPlayerEnabled(true);
        player.SetInputDevice(Game.inputDevices[^1]);
        var binding = player.controllerProfile!.GetControllerButtonBinding(InputActionID.Creature_Jump)!;
        Database.gameState_listeningForControllerButton.PrepAndAddToStack(player, binding);
        Run(seconds: 0.5f);
        pad.Press(PadControl.Start);
        Step(2);
        // Unlike Escape among the keys, Start doesn't close the listening state. It goes on
        // waiting, so the next press still counts.
        Assert.That(Database.gameState_listeningForControllerButton.IsOnStack, "the button that always leads out stays free");
        pad.Press(PadControl.North);
        Step(2);
        Assert.That((binding.mainButtonID, Database.gameState_listeningForControllerButton.IsOnStack), Is.EqualTo((InputDeviceButtonID.ABXY_North, false)));
    }
}
