/*
 * Identifies one score list by six values. Being a record struct, two lists are equal when all six
 * match. IsValid decides which combinations are accepted, and the score submitter drops a result
 * whose list fails it. AddBytesToWriter stores the values as tagged fields, and NewFromReader lays
 * them over an all-default value, so both must agree on each tag's number and on the type that
 * follows it.
 */
namespace Cindervale;

/// <summary>Names one list of the best: which kind of score, under which rules, for how many players.</summary>
/// <param name="roomTarget">The room to be reached in the shortest time; 0 if the list is about the furthest room.</param>
public readonly record struct Leaderboard(
    LeaderboardAttackMode attackMode, ushort roomTarget, GameSetupMode gameSetupMode, byte playerCount, RulesetID rulesetID, GameModeID gameModeID)
{
    /// <summary>
    /// Tag numbers go into the stored bytes, so giving one another meaning would make bytes already
    /// written read as the wrong field.
    /// </summary>
    private const byte HeaderByte_SteamLeaderboardID = 1;
    private const byte HeaderByte_AttackMode = 3;
    private const byte HeaderByte_RoomTarget = 4;
    private const byte HeaderByte_GameSetupMode = 5;
    private const byte HeaderByte_PlayerCount = 6;
    private const byte HeaderByte_RulesetID = 7;
    private const byte HeaderByte_GameModeID = 8;

    /// <summary>
    /// All values at zero. It fails IsValid, because no kind of party is accepted with 0 players.
    /// </summary>
    public static Leaderboard Null => default;

    /// <summary>Only these are compared: the usual run, for each kind of party how far it came, and how fast it was in room 60.</summary>
    public bool IsValid =>
        gameModeID == GameModeID.ClassicEndless
        && (attackMode == LeaderboardAttackMode.RoomAttack
            || attackMode == LeaderboardAttackMode.TimeAttack && roomTarget == LeaderboardEntrySubmitter.SpeedrunRoom)
        && (gameSetupMode, playerCount) is (GameSetupMode.Singleplayer, 1) or (GameSetupMode.CouchCoop, 2) or (GameSetupMode.NetworkCoop, 2 or 3 or 4);

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.PutFieldIfSet(HeaderByte_AttackMode, attackMode);
        writer.PutFieldIfSet(HeaderByte_RoomTarget, roomTarget);
        writer.PutFieldIfSet(HeaderByte_GameSetupMode, gameSetupMode);
        writer.PutFieldIfSet(HeaderByte_PlayerCount, playerCount);
        // Unlike the four fields above, these two are written whatever they hold.
        writer.Put(HeaderByte_RulesetID);
        writer.Put(rulesetID);
        writer.Put(HeaderByte_GameModeID);
        writer.Put(gameModeID);
        // The list is stored inside an entry, as its field 1. The stop tag marks where the list
        // ends, so that the entry's next tags are not taken for the list's own.
        writer.Put(CinderClass.HeaderByte_Stop);
    }

    public static Leaderboard NewFromReader(DataReader reader)
    {
        // Tags may come in any order, and a missing one leaves the default. If one comes twice,
        // the later value wins.
        var leaderboard = Null;
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_SteamLeaderboardID:
                    // Read only to move past the string; the next GetTag would otherwise start in
                    // the middle of it.
                    reader.CV2_GetString();
                    break;
                case HeaderByte_AttackMode:
                    leaderboard = leaderboard with { attackMode = reader.Get<LeaderboardAttackMode>() };
                    break;
                case HeaderByte_RoomTarget:
                    leaderboard = leaderboard with { roomTarget = reader.GetUShort() };
                    break;
                case HeaderByte_GameSetupMode:
                    leaderboard = leaderboard with { gameSetupMode = reader.Get<GameSetupMode>() };
                    break;
                case HeaderByte_PlayerCount:
                    leaderboard = leaderboard with { playerCount = reader.GetByte() };
                    break;
                case HeaderByte_RulesetID:
                    leaderboard = leaderboard with { rulesetID = reader.Get<RulesetID>() };
                    break;
                case HeaderByte_GameModeID:
                    leaderboard = leaderboard with { gameModeID = reader.Get<GameModeID>() };
                    break;
                default:
                    reader.OnUnknownTag();
                    break;
            }
        }

        return leaderboard;
    }
}
