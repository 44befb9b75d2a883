namespace Cindervale;

/// <summary>The game's own web service, which takes scores, reports and sessions. As delivered there is none, and nothing is sent anywhere.</summary>
public static class GameWebService
{
    private static string BaseAddress => app.options.forceLocalhost.IsEnabled ? Makers.LocalWebService : Makers.WebService;

    public static bool IsThere => BaseAddress.HasLength();

    /// <summary>It is there, and so is a network.</summary>
    public static bool CanBeAsked => IsThere && device.HasInternet;

    /// <param name="path">Such as "SubmitLeaderboardEntry.request".</param>
    public static string AddressOf(string path) => BaseAddress.TrimEnd('/') + "/" + path.TrimStart('/');
}
