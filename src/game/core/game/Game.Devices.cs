namespace Cindervale;

public sealed partial class Game
{
    public SceneObject inputDeviceContainer = null!;

    /// <summary>Everything that can be played with at the moment.</summary>
    public readonly List<InputDevice> inputDevices = [];
    public InputDevice inputDevice_keyboard = null!;

    public InputDevice_Touchscreen inputDevice_touchscreen = null!;

    /// <summary>The game was started with "-mousetouch": a way to try out what fingers do on any machine.</summary>
    public bool MouseIsFinger { get; private set; }

    /// <summary>For whoever has lost his own.</summary>
    public InputDevice DefaultFallbackInstantiatedInputDevice => inputDevice_keyboard;

    private void CreateInputDevices()
    {
        inputDeviceContainer = new SceneObject("InputDevices");
        inputDeviceContainer.Add<InputDeviceListener>();
        inputDevice_keyboard = db.GetInputDeviceTemplate(InputDeviceID.GenericKeyboard)!.InstantiateCopy();
        inputDevice_touchscreen = (InputDevice_Touchscreen)db.GetInputDeviceTemplate(InputDeviceID.GenericTouchscreen)!.InstantiateCopy();
        MouseIsFinger = app.commandLineArgumentImporter.arguments.ContainsKey("mousetouch");
    }

    /// <summary>
    /// When a run begins: everybody who plays gets a device of his own, unless all have taken theirs already. Player 1 keeps what the menus were steered with;
    /// pads are handed out before the keyboard.
    /// </summary>
    public void HandOutInputDevices()
    {
        if (IsCouchCoop && activeHumanPlayers.Select(static player => player.inputDevice).OfType<InputDevice>().Distinct().Count() == TotalHumanPlayers)
            return;
        var menuDevice = SystemPlayer!.inputDevice;
        foreach (var player in activeHumanPlayers)
            player.SetInputDevice(null);
        SystemPlayer.SetInputDevice(menuDevice);
        foreach (var player in activeHumanPlayers)
            player.SetInputDevice(player == activeHumanPlayers[0] ? menuDevice : FindFreeInputDevice());
    }

    /// <summary>For whoever is done with handing out devices or with opening a room: pads may have been lost and found meanwhile.</summary>
    internal void GiveBackPadsThatWereLostMeanwhile()
    {
        if (!GamepadManager.PauseIsDue && !db.gameState_pausingDueToDisconnectedController.IsOnStack)
            return;
        while (activeHumanPlayers.Exists(static player => !player.HasInputDevice) && FindFreeGamepad() is { } pad)
            db.gameState_pausingDueToDisconnectedController.OnGamepadConnected(pad);
        GamepadManager.PauseIfSomebodyCannotPlay();
    }

    private InputDevice? FindFreeGamepad() =>
        inputDevices.Find(device => device is { usesGlyphs: true, IsTvRemote: false } && device.Object.ActiveInTree && IsFree(device));

    private InputDevice? FindFreeInputDevice() =>
        FindFreeGamepad() ?? (platform.AllowsKeyboardsInCouchCoop && IsFree(inputDevice_keyboard) ? inputDevice_keyboard : null);

    private bool IsFree(InputDevice device) => !activeHumanPlayers.Exists(player => player.inputDevice == device);

    public int TotalGamepadsInstantiated =>
        inputDevices.Count(static device => device is { usesGlyphs: true, IsTvRemote: false } && device.Object.ActiveInTree);
    public int TotalCustomGamepadsInstantiated => inputDevices.Count(static device => device.IsCustomGamepad && device.Object.ActiveInTree);

    public void GetHumanPlayerInputDeviceCount(out int keyboards, out int gamepads)
    {
        keyboards = gamepads = 0;
        foreach (var player in activeHumanPlayers)
        {
            if (player.IsUsingGamepad)
                gamepads++;
            else if (player.IsUsingKeyboard)
                keyboards++;
        }
    }

    /// <summary>Buttons on the screen notice by themselves that they show the signs of another device.</summary>
    internal void OnInputDeviceChangedForPlayer(Player player)
    {
        if (TotalHumanPlayers == 1 && player.hud is { WeaponInfoIsHidden: false } hud && player.creature is { } hero && hero.Exists())
            hud.SetInventoryItem(hero, ForceBool.ForceFalse); // it names the key of the weapon
        alertBox.UpdateButtons();
        titleScreen.MarkCurrentButton();
        miniPauseMenu.UpdateHints();
        canvasMenu.OnInputDeviceChangedForPlayer(player);
        inputPrompt.UpdateGlyphContainer();
        scrollableAlertBox.RefreshContent();
        feedbackWindow.OnInputDeviceChanged();
        tvRemotePoller.Enabled |= player.InputDeviceIsTvRemote;
    }
}
