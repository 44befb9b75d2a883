namespace Cindervale;

/// <summary>Turns the pads that are plugged in into input devices, and takes them away again.</summary>
public sealed partial class GamepadManager : CinderBehaviour
{
    public void OnAwake() { }

    public void OnStartup() => Unfinished.Note("gamepads");
}
