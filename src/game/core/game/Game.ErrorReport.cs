/*
 * Reacts to a critical error and describes the game's state as plain text for a report.
 * OnCriticalError shows the error canvas and tells the feedback submitter;
 * OnCriticalError_LogGameStuff appends to the caller's builder, with LogRun adding the run's part.
 * Each entry brings its own leading newline, and what has no value at that moment is mostly left
 * out.
 */
namespace Cindervale;

// What the game says about itself when something went wrong.
public sealed partial class Game
{
    internal void OnCriticalError()
    {
        // The option governs only the canvas; the submitter below hears of the error either way.
        if (app.options.showErrorMessages.IsEnabled)
            criticalErrorCanvas?.Show(); // not built yet while the game wakes
        device.feedbackSubmitter.OnCriticalError();
    }

    /// <summary>Adds to an error report what the game was doing.</summary>
    public void OnCriticalError_LogGameStuff(StringBuilder text)
    {
        if (gameStateStack.Count > 0)
            text.Append('\n').Append(GameStatesAsString);
        if (alertBox.Exists() && alertBox.currentAlert is { } alert)
            text.Append($"\nAlertBox.currentAlert:\n- alert.id: {alert.id}\n- alert.title: {alert.title}\n- alert.description: {alert.description}");
        text.Append($"\nOnlineGameInfo: Device is {(device.isOnline ? "online" : "offline")}.");
        // A missing or empty GameID drops both lines; one still held while offline is labelled as
        // the previous server.
        if (network is { GameID.Length: > 0 })
            text.Append(device.isOnline ? "\nServer: " : "\nPrevious server: ").Append(network.ServerName).Append("\nGameID: ").Append(network.GameID);
        // Text goes straight into the builder, so whatever LogRun wrote before an exception stays
        // in the report, and the devices and account name below still follow.
        try
        {
            if (PlayerIsRompingThroughDungeon || dungeonRoomTransitioner.IsActiveOrFading)
                LogRun(text);
            if (canvasMenu is { IsActive: true, CurrentCategory: { } page })
                text.Append($"\nCanvasMenu.CurrentCategory: {page.ID}");
        }
        catch (Exception exception)
        {
            // The run may be the very thing that is broken.
            text.Append($"\nThe run cannot be described: {exception.GetType().Name}");
        }
        if (SystemPlayer?.inputDevice is { } held)
            text.Append($"\nSystemPlayer InputDevice: {held.Name}");
        foreach (var player in activeHumanPlayers)
            text.Append($"\nHumanPlayer {player.HumanPlayerNumber_1234} InputDevice: {player.inputDevice?.Name ?? "None"}");
        text.Append($"\nAccountDisplayName: {platform.AccountDisplayName}");
    }

    private void LogRun(StringBuilder text)
    {
        var run = currentGameStruct;
        text.Append($"\nGameSetupMode: {run.gameSetupMode}\nPlayers: {run.netIDDatabase.playerStructs.Count}");
        text.Append($"\nDifficulty: {run.difficultyID}\nGameMode: {run.gameModeID}");
        text.Append($"\nDungeonRoomTransitioner.state: {dungeonRoomTransitioner.State}\nDungeonRoom.state: {dungeonRoom.state}");
        if (run.CurrentDungeonRoomStruct is { } room)
        {
            // An ID that finds no modifier leaves its brackets empty, while a room without
            // modifiers reads "None".
            string modifiers = string.Join(", ", room.roomModifierIDs.Select(static id => $"{id} ({RoomModifier.Get(id)?.Name})"));
            text.Append($"\nRoom: {room.roomNumber} / {run.highestRoomNumberReached}\nRoomModifiers: {(modifiers.Length > 0 ? modifiers : "None")}");
        }
        else
        {
            text.Append("\nRoom: Null");
        }

        text.Append($"\nYouHaveDiedState: {youHaveDied.State}");
    }
}
