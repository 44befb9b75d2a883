namespace Cindervale;

/// <summary>One finished run on a <see cref="HighScoreBoard"/>.</summary>
public sealed partial class HighScore : CinderClass
{
    public GameModeID gameModeID;
    public byte totalPlayers;

    /// <summary>The score.</summary>
    public ushort totalRoomsCleared;

    public int unixTimestamp_dateDied;
    public uint totalEnemiesSlain;

    /// <summary>Decides between equal scores: the quicker run is better.</summary>
    public float totalSecondsPlayed;

    /// <summary>The highest of the party; 0 if nobody wrote it down.</summary>
    public ushort characterLevel;

    public RulesetID rulesetID;
    public DifficultyID difficultyID = DifficultyID.Feral;

    public HighScore() { }

    /// <summary>"12 rooms", green if no cuddly run gets any further.</summary>
    public string RoomsInColor
    {
        get
        {
            string text = totalRoomsCleared == 1 && Language.Current.IsEnglish
                ? GetString("COMMON_1Room")
                : GetString("COMMON_XRooms").Replace("[number]", NumberFormatter.FormatNumber(totalRoomsCleared));
            return totalRoomsCleared >= GameMode.RoomCapInclusive_Cuddly ? text.WrapAsGreen() : text.WrapAsLightGoldColor();
        }
    }

    public HighScoreBoardID BoardID => new(gameModeID, totalPlayers, difficultyID);
}
