namespace Cindervale;

/// <summary>The ten best runs of one kind, the best first.</summary>
public sealed partial class HighScoreBoard : CinderClass
{
    public const int MaximumScores = 10;

    public readonly List<HighScore> scores = [];
    public HighScoreBoardID boardID;

    public HighScoreBoard() { }

    public HighScoreBoard(HighScoreBoardID boardID) => this.boardID = boardID;
}
