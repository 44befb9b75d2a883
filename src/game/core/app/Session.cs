/*
 * Keeps a timed list of what the player did since the program started, along with running totals.
 * LogAction is the way in: it appends the action, raises the total that belongs to it and, at
 * certain moments, asks the submitter to send. The submitter then reads the totals, the start time
 * and ActionsForWebsite back from here. OnCreated must have run before such an action is logged,
 * since it makes the submitter.
 */
using System.Globalization;

namespace Cindervale;

/// <summary>What happened, and how many seconds after the start of the program.</summary>
public readonly record struct SessionAction(SessionActionID sessionActionID, float secondsAfterSessionStarted)
{
    /// <summary>Such as "12.5 2000" and a line break.</summary>
    public void AddToStringBuilder(StringBuilder text) =>
        text.Append(secondsAfterSessionStarted.ToString("G7", CultureInfo.InvariantCulture)).Append(' ').Append((ushort)sessionActionID).Append('\n');
}

/// <summary>
/// What happened between the start of the program and its end. <see cref="SessionSubmitter"/> tells the makers of the game, if the player lets it.
/// </summary>
public sealed class Session : CinderBehaviour
{
    /// <summary>
    /// Only ever grows, so each submission holds the whole session so far, in the order of logging.
    /// </summary>
    private readonly List<SessionAction> sessionActions = [];

    public SessionSubmitter submitter = null!;

    /// <summary>Unix seconds.</summary>
    public int timestampStarted;

    public ushort totalGamesStarted, totalGamesEnded, totalGamesDeleted, totalKittensRescued, totalKittensSlayed, totalEnemiesSlayed;

    public static Session Global { get; internal set; } = null!;

    public override void OnCreated()
    {
        if (Global.Exists())
        {
            Object.Destroy();
            return;
        }
        Global = this;
        timestampStarted = App.GetUnixTimestamp();
        // Starts disabled; BeginSubmitting enables it when a request goes out, and its Frame turns
        // it off once that is done.
        submitter = Object.Add(new SessionSubmitter { Enabled = false });
    }

    public override void OnDestroyed()
    {
        if (Global == this)
            Global = null!;
    }

    public string ActionsForWebsite
    {
        get
        {
            var text = New.StringBuilder();
            foreach (var action in sessionActions)
                action.AddToStringBuilder(text);
            // Each action ends with a line break, and Trim drops the last one. Without actions the
            // text is empty.
            return text.ToString().Trim();
        }
    }

    public void LogAction(SessionActionID action) => LogAction(new SessionAction(action, (float)Clock.RealTime));

    public void LogAction(SessionAction action)
    {
        // A null game doesn't match, so actions from before the game exists, such as the launch,
        // are kept. With cheats active nothing is listed, counted or sent.
        if (game is { DevCheatsAreActive: true })
            return;
        // Added before the switch, so a submission started below already contains this action.
        sessionActions.Add(action);
        switch (action.sessionActionID)
        {
            case SessionActionID.StartedSingleplayerGame:
            case SessionActionID.StartedCouchCoopGame_2Players:
            case SessionActionID.StartedCouchCoopGame_3Players:
            case SessionActionID.StartedCouchCoopGame_4Players:
                // Raised before submitting, because the submitter reads the totals at once.
                totalGamesStarted++;
                submitter.BeginSubmitting(action.sessionActionID);
                break;
            case SessionActionID.OpenedMiniPauseMenu:
            case SessionActionID.ReturnedToTitleScreen:
                // Opening the pause menu twice in a row sends once: the submitter skips a reason
                // equal to its last one.
                submitter.BeginSubmitting(action.sessionActionID);
                break;
            case SessionActionID.AllPlayersDied:
                totalGamesEnded++;
                submitter.BeginSubmitting(action.sessionActionID);
                break;
            case SessionActionID.DeletedSavedGameManually:
                totalGamesDeleted++;
                break;
            case SessionActionID.RescuedKitten:
                totalKittensRescued++;
                break;
            case SessionActionID.SlayedEnemy:
                totalEnemiesSlayed++;
                break;
            case SessionActionID.SlayedKitten:
                totalKittensSlayed++;
                break;
        }
    }
}
