namespace Cindervale;

/// <summary>Looks from time to time which joysticks are there, while players use pads that they have taught the game themselves.</summary>
public sealed class EngineGamepadConnectionPoller : CinderBehaviour
{
    private const float FirstDelay = 0.01f; // seconds
    private const float Interval = 1f; // seconds

    private readonly Timer timer = new() { useUnscaledTime = true };
    private List<EngineJoystick> connectedJoysticks = [];
    private List<EngineJoystick> present = [];

    public EngineGamepadConnectionPoller() => Enabled = false;

    public void StartPolling()
    {
        Enabled = true;
        LookAgain(); // at once, or their players would be without a device for a moment
        timer.SetNewDuration(FirstDelay); // when the program starts nobody has read the devices yet
    }

    public void StopPolling()
    {
        foreach (var joystick in connectedJoysticks)
            device.gamepads.CustomGamepads_OnEngineJoystickDisconnected(joystick);
        connectedJoysticks.Clear();
        Enabled = false;
    }

    /// <summary>After a profile has changed: it may fit a joystick that nobody could use before. True if a device was made.</summary>
    public bool EnsureCustomGamepadsAreInstantiated()
    {
        bool instantiatedSomething = false;
        foreach (var joystick in connectedJoysticks)
            instantiatedSomething |= device.gamepads.CustomGamepads_OnEngineJoystickConnected(joystick);
        return instantiatedSomething;
    }

    public override void Frame()
    {
        if (timer.IsDone)
            LookAgain();
    }

    private void LookAgain()
    {
        present.Clear();
        for (int slot = 0; slot < Joysticks.SlotCount; slot++)
        {
            if (Joysticks.Name(slot) is { Length: > 0 } name)
                present.Add(new EngineJoystick(name, slot));
        }
        foreach (var joystick in connectedJoysticks)
        {
            if (!present.Contains(joystick))
                device.gamepads.CustomGamepads_OnEngineJoystickDisconnected(joystick);
        }
        foreach (var joystick in present)
        {
            if (!connectedJoysticks.Contains(joystick))
                device.gamepads.CustomGamepads_OnEngineJoystickConnected(joystick);
        }
        (connectedJoysticks, present) = (present, connectedJoysticks);
        device.gamepads.LetKnownPadsRestIfNeeded();
        timer.SetNewDuration(Interval);
    }
}
