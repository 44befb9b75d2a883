namespace Cindervale;

/// <summary>
/// Turns the pads that are plugged in into input devices, and takes them away again. As long as one is there that its player has taught the game, all are read
/// as plain joysticks: a pad is never read both ways.
/// </summary>
public sealed partial class GamepadManager : CinderBehaviour
{
    public const byte TotalCustomGamepadProfiles = 4;

    private readonly CustomGamepadProfile[] customGamepadProfiles = new CustomGamepadProfile[TotalCustomGamepadProfiles];
    private readonly Dictionary<Pad, InputDevice> devicesOfPads = [];

    public EngineGamepadConnectionPoller engineGamepadConnectionPoller = null!;

    public void OnAwake()
    {
        engineGamepadConnectionPoller = Object.Add<EngineGamepadConnectionPoller>();
        for (byte number = 1; number <= TotalCustomGamepadProfiles; number++)
            ResetAndNullifyCustomGamepadProfile(number);
    }

    public void OnStartup()
    {
        foreach (var pad in Pads.All)
            OnPadAttached(pad);
        Pads.Attached += OnPadAttached;
        Pads.Detached += OnPadDetached;
    }

    public override void OnDestroyed()
    {
        Pads.Attached -= OnPadAttached;
        Pads.Detached -= OnPadDetached;
    }

    #region Known pads

    private void OnPadAttached(Pad pad)
    {
        var device = (GetBestInputDeviceTemplate(pad.Name) ?? platform.defaultInputDeviceTemplate_gamepad!).InstantiateCopy();
        device.pad = pad;
        devicesOfPads.Add(pad, device);
        device.Object.Active = !KnownPadsRest;
        OnInputDeviceAttached_Done(device, showNotification: !KnownPadsRest);
    }

    private void OnPadDetached(Pad pad)
    {
        if (devicesOfPads.Remove(pad, out var device))
            OnInputDeviceDetached_Done(device, showNotification: device.Object.Active);
    }

    /// <summary>The first kind that the name of a pad speaks of; null if it speaks of none.</summary>
    public static InputDevice? GetBestInputDeviceTemplate(string hardwareName)
    {
        foreach (var template in db.secondaryInputDeviceTemplates)
        {
            foreach (string part in template.regexChecks)
            {
                if (hardwareName.Contains(part, StringComparison.OrdinalIgnoreCase))
                    return template;
            }
        }
        return null;
    }

    #endregion

    #region Pads that players have taught the game

    /// <summary>Follows the setting of that name.</summary>
    public bool UsesCustomGamepads
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (value)
                engineGamepadConnectionPoller.StartPolling();
            else
                engineGamepadConnectionPoller.StopPolling();
            LetKnownPadsRestIfNeeded();
        }
    }

    /// <summary>Whoever holds nothing but a pad that nobody has taught could not even take the setting back.</summary>
    private bool KnownPadsRest => UsesCustomGamepads
        && Array.Exists(customGamepadProfiles, static profile => profile.engineGamepadID.HasLength() && IsPluggedIn(profile.engineGamepadID));

    private static bool IsPluggedIn(string engineGamepadID)
    {
        for (int slot = 0; slot < Joysticks.SlotCount; slot++)
        {
            if (Joysticks.Name(slot) == engineGamepadID)
                return true;
        }

        return false;
    }

    /// <summary>
    /// After joysticks have come or gone, or one was taught. Whoever held a pad that rests now takes a taught one; without any, the run waits for him.
    /// </summary>
    public void LetKnownPadsRestIfNeeded()
    {
        bool rest = KnownPadsRest;
        foreach (var device in devicesOfPads.Values)
            device.Object.Active = !rest;
        bool anybodyLetGo = false;
        foreach (var player in game.activeHumanPlayers.Append(game.SystemPlayer))
        {
            if (player is not { inputDevice: { Object.Active: false, pad: not null } })
                continue;
            bool IsFree(InputDevice device) =>
                device.IsCustomGamepad && !game.activeHumanPlayers.Exists(other => other != player && other.inputDevice == device);
            player.SetInputDevice(game.inputDevices.Find(IsFree) ?? (player.IsHumanPlayer ? null : game.DefaultFallbackInstantiatedInputDevice));
            anybodyLetGo |= !player.HasInputDevice;
        }

        if (anybodyLetGo)
            PauseIfSomebodyCannotPlay();
    }

    /// <summary>Null for numbers other than 1 to 4.</summary>
    public CustomGamepadProfile? GetCustomGamepadProfile(byte number) =>
        number is >= 1 and <= TotalCustomGamepadProfiles ? customGamepadProfiles[number - 1] : null;

    public void ResetAndNullifyCustomGamepadProfile(byte number)
    {
        if (number is >= 1 and <= TotalCustomGamepadProfiles)
            customGamepadProfiles[number - 1] = new CustomGamepadProfile(number);
    }

    /// <summary>True if a device was made for it.</summary>
    public bool CustomGamepads_OnEngineJoystickConnected(EngineJoystick joystick)
    {
        if (FindCustomGamepad(joystick) != null)
            return false;
        Log.Info($"CustomGamepads_OnEngineJoystickConnected: joystick: {joystick}");
        foreach (var profile in customGamepadProfiles)
        {
            if (profile.engineGamepadID == joystick.name && CustomGamepads_ForceInstantiateNewGamepad(profile, joystick.x, showNotification: true))
                return true;
        }
        return false;
    }

    public void CustomGamepads_OnEngineJoystickDisconnected(EngineJoystick joystick)
    {
        Log.Info($"CustomGamepads_OnEngineJoystickDisconnected: joystick: {joystick}");
        // Found by its slot alone: its profile may have been taught another pad meanwhile.
        if (game.inputDevices.Find(device => device.customGamepadInfo?.EngineGamepad.JoystickX == joystick.x) is { } device)
            OnInputDeviceDetached_Done(device, showNotification: true);
    }

    private static InputDevice? FindCustomGamepad(EngineJoystick joystick)
    {
        foreach (var device in game.inputDevices)
        {
            if (device.customGamepadInfo is { } info && info.EngineGamepad.JoystickX == joystick.x && info.Profile?.engineGamepadID == joystick.name)
                return device;
        }
        return null;
    }

    public bool CustomGamepads_ForceInstantiateNewGamepad(CustomGamepadProfile profile, int joystickX, bool showNotification)
    {
        var deviceID = GamepadStyle.GetInputDeviceID(profile.Style);
        if (db.GetInputDeviceTemplate(deviceID) is not { } template)
        {
            Log.Warn($"WARNING: CustomGamepads_ForceInstantiateNewGamepad: there is no device {deviceID} for style {profile.Style}; the pad stays unused.");
            return false;
        }
        var device = template.InstantiateCopy();
        device.customGamepadInfo = new CustomGamepadInfo(profile.number, joystickX);
        OnInputDeviceAttached_Done(device, showNotification);
        return true;
    }

    /// <summary>The pad takes the signs of its new style, and stays in the hands that hold it.</summary>
    public void OnCustomGamepadStyleChanged(InputDevice previousInputDevice, CustomGamepadProfile profile, int previousJoystickX)
    {
        if (CustomGamepads_ForceInstantiateNewGamepad(profile, previousJoystickX, showNotification: false))
        {
            foreach (var player in game.activeHumanPlayers.Append(game.SystemPlayer!))
            {
                if (player.inputDevice == previousInputDevice)
                    player.SetInputDevice(game.inputDevices[^1]);
            }
        }

        OnInputDeviceDetached_Done(previousInputDevice, showNotification: false);
    }

    #endregion

    #region Coming and going

    private static void OnInputDeviceAttached_Done(InputDevice device, bool showNotification)
    {
        if (showNotification && game.playerHasSeenTitleScreenThisSession)
            Notify("Controller_ControllerConnected", device.Name, NotificationSystem.colorProfile_green);
        if (device.Object.Active) // else it is about to come once more, as a taught one
            db.gameState_pausingDueToDisconnectedController.OnGamepadConnected(device);
        OnGamepadCountChanged();
    }

    /// <param name="device">It is gone after this.</param>
    /// <param name="showNotification">Not while one device only takes the place of another.</param>
    /// <param name="overrideGamepadDisplayName">Its name, if its profile has already forgotten it.</param>
    public void OnInputDeviceDetached_Done(InputDevice device, bool showNotification, string? overrideGamepadDisplayName = null)
    {
        if (showNotification)
        {
            Notify("Controller_ControllerDisconnected", overrideGamepadDisplayName.HasLength() ? overrideGamepadDisplayName : device.Name,
                NotificationSystem.colorProfile_red);
        }

        var owner = game.activeHumanPlayers.Find(player => player.inputDevice == device);
        bool steeredMenus = game.SystemPlayer?.inputDevice == device;
        owner?.SetInputDevice(null);
        if (steeredMenus)
            game.SystemPlayer!.SetInputDevice(game.DefaultFallbackInstantiatedInputDevice);

        game.inputDevices.Remove(device);
        device.Object.Destroy();

        PauseIfSomebodyCannotPlay();
        OnGamepadCountChanged();
    }

    /// <summary>Somebody has lost his pad while devices were handed out or a room was opened: nobody could be asked to wait then.</summary>
    internal static bool PauseIsDue { get; set; }

    internal static void PauseIfSomebodyCannotPlay()
    {
        bool somebodyCannotPlay;
        if (game.IsCouchCoop)
        {
            game.GetHumanPlayerInputDeviceCount(out int keyboards, out int gamepads);
            somebodyCannotPlay = gamepads + (platform.AllowsKeyboardsInCouchCoop ? keyboards : 0) < game.TotalHumanPlayers;
        }
        else if (game.GetFirstActiveHumanPlayer() is { inputDevice: null } player)
        {
            player.SetInputDevice(game.DefaultFallbackInstantiatedInputDevice);
            somebodyCannotPlay = true;
        }
        else
        {
            somebodyCannotPlay = PauseIsDue && game.TotalHumanPlayers == 1; // he got the keyboard in its place, and nobody has told him yet
        }

        somebodyCannotPlay &= device.IsOffline;
        PauseIsDue = somebodyCannotPlay
            && (game.inputDeviceAssigner.IsActive || game.dungeonRoomTransitioner.IsActiveOrFading || !game.PlayerIsRompingThroughDungeon);
        if (somebodyCannotPlay && !PauseIsDue)
            db.gameState_pausingDueToDisconnectedController.AddToStack();
    }

    private static void Notify(string stringID_title, string name, NotificationColorProfile colors) =>
        NotificationSystem.CreateNotification(Pictures.Get("icon/plain_dpad"), GetString(stringID_title), UIText.Plain(name), colors);

    private static void OnGamepadCountChanged()
    {
        if (canvasMenu is { IsActive: true })
            canvasMenu.NeedsToUpdateAppearance(updateTextOnly: true); // some of its pages tell what is connected
        Log.Info(ControllerDebugger.GetControllerInfoForDebugLog());
    }

    #endregion
}
