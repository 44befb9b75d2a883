/*
 * Describes one run for a report, from the bytes of a saved game or of the run in progress. The
 * constructor reads the bytes into a GameStruct, copies the telling values into plain fields, then
 * cleans the struct and adds it whole as base64.
 */
using System.Globalization;

namespace Cindervale;

/// <summary>What a report tells of one run. The names and the order of the fields are those of its JSON form.</summary>
public sealed class GameClientFeedback_SavedGameInfo : CinderClass
{
    public int savefileID = -1;
    public string? gameClientVersion;
    public int gameStructVersion = -1;
    public int gameModeID = -1;
    public int difficultyModeID = -1;
    public int gameSetupMode = -1;
    public int timestamp_created = -1;
    public int timestamp_lastSaved = -1;
    public int totalPlayers = -1;
    public int highestRoomNumberReached = -1;
    public int currentRoomNumber = -1;
    public int numberOfTimesEnemiesHaveLeveledUp = -1;
    public List<int>? blessingsReceived;
    public List<string>? worldEvents;
    public List<int>? currentRoomModifiers;
    public string? gameStruct_base64;

    /// <summary>
    /// Leaves the initial values, which stand for "no run".
    /// </summary>
    public GameClientFeedback_SavedGameInfo() { }

    /// <summary>Says nothing about a run that cannot be read.</summary>
    public GameClientFeedback_SavedGameInfo(byte[] bytes, Discretion discretion)
    {
        // Covers both null and a struct that was never set. The report is still made, with -1 and
        // null in this entry.
        if (GameStruct.NewFromUncompressedBytes(bytes) is not { hasBeenSet: true } run)
        {
            Log.Info("GameClientFeedback_SavedGameInfo: WARNING: Failed to create gameStruct from bytes. gameStruct.hasBeenSet is false.");
            return;
        }

        savefileID = run.savefileID;
        gameClientVersion = app.version.GetString_XXX(appendLetter: true);
        gameStructVersion = run.gameStructVersion;
        gameModeID = (int)run.gameModeID;
        difficultyModeID = (int)run.difficultyID;
        gameSetupMode = (int)run.gameSetupMode;
        timestamp_created = run.timestamp_created;
        timestamp_lastSaved = run.timestamp_lastSaved;
        totalPlayers = run.netIDDatabase.playerStructs.Count;
        highestRoomNumberReached = run.highestRoomNumberReached;
        numberOfTimesEnemiesHaveLeveledUp = run.numberOfTimesEnemiesHaveLeveledUp;
        blessingsReceived = [.. run.acquiredBlessings.Select(static blessing => (int)blessing)];
        // Each event becomes "id,happened,amount": event 7 that has happened, with the amount 2,
        // gives "7,1,2".
        worldEvents = [.. run.dict_worldEvents.Values.Select(
            static it => string.Create(CultureInfo.InvariantCulture, $"{(int)it.id},{(it.hasHappened ? 1 : 0)},{it.amount}"))];
        // Between rooms, or wherever there is no current one, the number stays -1 and the
        // modifiers null.
        if (run.CurrentDungeonRoomStruct is { } room)
        {
            currentRoomNumber = room.roomNumber;
            currentRoomModifiers = [.. room.roomModifierIDs.Select(static modifier => (int)modifier)];
        }

        // Must come before the encoding, or names would leave with the base64 text. The struct was
        // built from the bytes here, so the run being played isn't changed.
        discretion.Clean(run);
        gameStruct_base64 = new File(run, bytes.Length).bytes.ToBase64();
    }
}
