namespace Cindervale;

/// <summary>Where lists of servers and runs are asked for: the addresses that friends have told the player, and the game's own web service if there is one.</summary>
public static class KnownServers
{
    /// <summary>Where servers answer questions of this kind, unless somebody says otherwise.</summary>
    public const ushort StandardWebPort = 5880;

    private static readonly char[] between = [' ', ',', ';'];

    public static IEnumerable<string> WebAddresses => app.options.onlineServers.Text.Split(between, StringSplitOptions.RemoveEmptyEntries).Select(WebAddressOf)
        .Concat(GameWebService.IsThere ? [GameWebService.AddressOf("").TrimEnd('/')] : []).Distinct();

    public static bool Any => WebAddresses.Any();

    /// <param name="typed">"192.168.0.7", "keep.example.org:6000", or a whole address that somebody has pasted.</param>
    private static string WebAddressOf(string typed)
    {
        string address = typed.Contains("://", StringComparison.Ordinal) ? typed : "http://" + typed;
        return Uri.TryCreate(address, UriKind.Absolute, out var whole) && whole.IsDefaultPort && !typed.EndsWith(":80", StringComparison.Ordinal)
            ? new UriBuilder(whole) { Port = StandardWebPort }.Uri.GetLeftPart(UriPartial.Authority)
            : address.TrimEnd('/');
    }

    /// <summary>What a server should know before it answers.</summary>
    public static string Query =>
        $"?version={app.version.GetString_XXX(appendLetter: false)}&allowedClients={Uri.EscapeDataString("," + platform.ClientPlatformIDForHeartbeats + ",")}" +
        (app.options.useDevCommandServers.IsEnabled ? "&devCommandsEnabled=1" : "");
}
