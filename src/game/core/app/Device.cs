namespace Cindervale;

/// <summary>This machine: its screen and pads, and the part it plays in an online run.</summary>
public sealed partial class Device : CinderBehaviour
{
    public static Device Global { get; internal set; } = null!;

    public readonly DeviceScreen screen = new();
    public GamepadManager gamepads = null!;

    /// <summary>Connected to an online run, or serving one.</summary>
    public bool isOnline;

    public bool IsOnline => isOnline;
    public bool IsOffline => !isOnline;

    public bool HasInternet => Machine.HasNetwork;
    public bool IsUsingMobileData => Machine.IsNetworkByCarrier;

    /// <summary>One of the players here is the captain of the run.</summary>
    public bool IsHostOrCaptain
    {
        get
        {
            foreach (var player in game.activeHumanPlayers)
            {
                if (player.playerStruct is { } record && record.netID == game.currentGameStruct.captainPlayerNetID)
                    return true;
            }
            return false;
        }
    }

    /// <summary>Enemies think on exactly one machine of a run.</summary>
    public bool HasAIAuthority => !isOnline || IsHostOrCaptain;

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
    public void HardReset() => desiredOnlineGameID = "";
}
