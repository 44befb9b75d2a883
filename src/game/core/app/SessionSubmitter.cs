using System.Globalization;

namespace Cindervale;

/// <summary>
/// Sends the whole session so far to the makers of the game, if the player has allowed it. What doesn't arrive is told again with the next one.
/// </summary>
public sealed class SessionSubmitter : CinderBehaviour
{
    private readonly WebRequester webRequester = new(nameof(SessionSubmitter));
    private readonly Dictionary<string, string?> postParams = [];
    private SessionActionID viaSessionActionID_latest;

    /// <param name="via">Why now. For the same reason as the last time, nothing is sent.</param>
    public void BeginSubmitting(SessionActionID via)
    {
        if (via == viaSessionActionID_latest || webRequester.IsRunning || game is not { DevCheatsAreActive: false }
            || !app.options.shareAnonymousStatsWithDev.IsEnabled
            || !GameWebService.CanBeAsked || !device.CanSendAutomaticAnalyticalData)
        {
            return;
        }
        viaSessionActionID_latest = via;
        postParams.Clear();
        postParams["Version"] = app.version.GetString_XXX(appendLetter: true);
        Add("PlatformID", (int)platform.id);
        postParams["EngineDeviceID"] = Machine.InstallationId;
        Add("LanguageID", (int)Language.Current.id);
        Add("TimestampStarted", session.timestampStarted);
        postParams["Actions"] = session.ActionsForWebsite;
        AddTotal("TotalGamesStarted", session.totalGamesStarted);
        AddTotal("TotalGamesEnded", session.totalGamesEnded);
        AddTotal("TotalGamesDeleted", session.totalGamesDeleted);
        AddTotal("TotalKittensRescued", session.totalKittensRescued);
        AddTotal("TotalKittensSlayed", session.totalKittensSlayed);
        AddTotal("TotalEnemiesSlayed", session.totalEnemiesSlayed);
        webRequester.POST(GameWebService.AddressOf("SetClientSessionData.request"), postParams);
        Enabled = true;
    }

    private void Add(string name, int number) => postParams[name] = number.ToString(CultureInfo.InvariantCulture);

    private void AddTotal(string name, int number)
    {
        if (number != 0)
            Add(name, number);
    }

    public override void Frame() => Enabled = !webRequester.IsDone;
}
