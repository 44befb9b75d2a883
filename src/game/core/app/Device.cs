namespace Cindervale;

/// <summary>This machine: its screen and pads, and the part it plays in an online run.</summary>
public sealed partial class Device : CinderBehaviour
{
    public static Device Global { get; internal set; } = null!;

    public readonly DeviceScreen screen = new();
    public GamepadManager gamepads = null!;
    public GameClientFeedbackSubmitter feedbackSubmitter = null!;

    public bool HasInternet => Machine.HasNetwork;
    public bool IsUsingMobileData => Machine.IsNetworkByCarrier;

    /// <summary>Before the registries are filled.</summary>
    public void OnAwake() => Global = this;

    /// <summary>After the registries are filled.</summary>
    public void OnAwake2() { }

    public override void OnDestroyed()
    {
        if (Global == this)
            Global = null!;
    }

    /// <summary>The way back to the title does not end a connection; only its own end does.</summary>
    public void HardReset() => ForgetOnlineRun();
}
