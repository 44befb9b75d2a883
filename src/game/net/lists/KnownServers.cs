using System.Net;
using System.Net.Sockets;

namespace Cindervale;

/// <summary>
/// Where lists of servers and runs are asked for: the addresses that friends have told the player, and the game's own web service if there is one.
/// </summary>
public static class KnownServers
{
    /// <summary>Where servers answered questions of this kind before they did so at the port of the games. They still listen there.</summary>
    public const ushort OlderWebPort = 5880;

    private static readonly char[] between = [' ', ',', ';'];

    public static IEnumerable<string> WebAddresses => app.options.onlineServers.Text.Split(between, StringSplitOptions.RemoveEmptyEntries).Select(WebAddressOf)
        .Concat(GameWebService.IsThere ? [GameWebService.AddressOf("").TrimEnd('/')] : []).Distinct();

    public static bool Any => WebAddresses.Any();

    /// <summary>If nobody answers, the player sees what he has typed, and can type it anew on the spot.</summary>
    public static bool MayBeMistyped => WhyNobodyCanBeAsked == null && !string.IsNullOrWhiteSpace(app.options.onlineServers.Text);

    /// <param name="typed">"192.168.0.7", "keep.example.org:6000", or a whole address that somebody has pasted.</param>
    internal static string WebAddressOf(string typed)
    {
        if (IPAddress.TryParse(typed, out var number) && number.AddressFamily == AddressFamily.InterNetworkV6)
            typed = $"[{number}]"; // or its last part would be taken for a port
        string address = typed.Contains("://", StringComparison.Ordinal) ? typed : "http://" + typed;
        if (!Uri.TryCreate(address, UriKind.Absolute, out var whole))
            return address;
        bool saysPort = !whole.IsDefaultPort || address.TrimEnd('/').EndsWith($":{whole.Port}", StringComparison.Ordinal);
        return saysPort || whole.Scheme != Uri.UriSchemeHttp ? address.TrimEnd('/') : WithPort(whole, RelayServerStruct.StandardPort);
    }

    private static string WithPort(Uri address, int port) => new UriBuilder(address) { Port = port }.Uri.GetLeftPart(UriPartial.Authority);

    /// <summary>Where to ask if nobody answers there; null if there is no such place.</summary>
    public static string? OlderAddressOf(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var whole) && whole.Port == RelayServerStruct.StandardPort ? WithPort(whole, OlderWebPort) : null;

    /// <summary>What every page has to say before anything about its own list, the most basic reason first. Null if nothing stands in the way.</summary>
    public static string? WhyNobodyCanBeAsked => !platform.UserIsAllowedToPlayOnline ? GetString("CloudSync_PleaseSignInFirst")
        : !device.HasInternet ? GetString("Network_YourDeviceAppearsToBeOffline") + StringConsts.DoubleNewLine
            + GetString("Internet_PleaseCheckYourInternetConnectionAndTryAgain")
        : !Any ? GetString("Network_NoServerIsKnown")
        : null;

    /// <summary>Whoever has switched that on looks in vain for all the others. Empty for players.</summary>
    public static string NoteForDevelopers => app.options.useDevCommandServers.IsEnabled
        ? StringConsts.DoubleNewLine + "WARNING: UseDevCommandServers is active. Only dev-command servers will appear in the server list.".WrapAsOrangeWarning()
        : "";

    /// <summary>What a server should know before it answers.</summary>
    public static string Query =>
        $"?version={app.version.GetString_XXX(appendLetter: false)}&allowedClients={Uri.EscapeDataString("," + platform.ClientPlatformIDForHeartbeats + ",")}" +
        (app.options.useDevCommandServers.IsEnabled ? "&devCommandsEnabled=1" : "");
}
