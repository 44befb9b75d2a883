/*
 * Lays out one entry of a board in four columns and draws the value that the board counts a second
 * time, in large figures. Make builds the texts once; ImportLeaderboardEntry then refills them for
 * each entry, so it must set again whatever differs between kinds of board. The single score text
 * is moved to the room or the time column as needed, and the small text beneath it is hidden.
 * CanvasMenuItemGroupDiv builds its headings with MakeColumn too, so a change to the shares moves
 * both.
 */
namespace Cindervale;

/// <summary>What a row tells about somebody on a board: rank, name, room, time. The first three wear crowns, and what the board counts is large.</summary>
public sealed class CanvasMenuItemLeaderboardEntryContainer : CinderBehaviour
{
    private const int Rank = 0, Name = 1, Room = 2, Time = 3;
    private const int FontSize = 15, RankFontSize = 17, RoomsFontSize = 21, TimeFontSize = 18;
    private const float MiddleOfCrown = 0.122f, SizeOfCrown = 29f;

    // Shares of the row's width. Names begin at the left edge of their column, numbers end at the right one; the heading above has the same columns.
    private static readonly (float Left, float Right)[] columns = [(0.02f, 0.085f), (0.17f, 0.58f), (0.58f, 0.74f), (0.74f, 0.965f)];

    private readonly UIText[] texts = new UIText[columns.Length];
    private UIText score = null!;
    private UIImage crown = null!;

    public static CanvasMenuItemLeaderboardEntryContainer Make(UIRect row)
    {
        var whole = UIRect.Make("entry", row).Stretch();
        var container = new CanvasMenuItemLeaderboardEntryContainer { crown = Widgets.Image("crown", whole, null) };
        container.crown.KeepsAspect = true;
        container.crown.Rect.Place(new Vector2(MiddleOfCrown, 0.5f), Vector2.Zero, new Vector2(SizeOfCrown)).Pivot = new Vector2(0.5f);
        for (int i = 0; i < columns.Length; i++)
            container.texts[i] = MakeColumn(whole, i, FontSize, Widgets.Lilac);
        (container.texts[Name].Font, container.texts[Name].Tint) = (UIFont.Bold, Widgets.Cream);
        container.score = Widgets.Heading("score", whole, RoomsFontSize, UIAlign.MiddleRight, HighScoreRow.ScoreColor);
        (container.texts[Rank].Font, container.texts[Rank].Outline) = (container.score.Font, container.score.Outline);
        return whole.Object.Add(container);
    }

    /// <summary>
    /// Fixes the column only sideways, by anchors, and lets it fill the height of its parent. The
    /// index must be one of the four in columns.
    /// </summary>
    internal static UIText MakeColumn(UIRect parent, int column, int fontSize, Color tint)
    {
        var text = Widgets.Label("column", parent, fontSize, column == Name ? UIAlign.MiddleLeft : UIAlign.MiddleRight, tint);
        text.Wraps = false;
        PlaceInColumn(text, column);
        return text;
    }

    private static void PlaceInColumn(UIText text, int column) =>
        (text.Rect.AnchorMin, text.Rect.AnchorMax) = (new Vector2(columns[column].Left, 0f), new Vector2(columns[column].Right, 1f));

    public void ImportLeaderboardEntry(LeaderboardEntry entry)
    {
        bool isRace = entry.leaderboard.attackMode == LeaderboardAttackMode.TimeAttack;
        // In a race the score is itself the time in seconds, and the room is the target of the
        // board. Elsewhere the score is the room reached, and the time stands apart.
        int seconds = isRace ? entry.score : entry.secondsElapsed;
        // Ranks count from 1: rank 1 takes Crowns[0], and the last rank with a crown equals the
        // length of that array.
        bool hasCrown = entry.globalRank <= HighScoreRow.Crowns.Length;
        crown.Object.Active = hasCrown;
        if (hasCrown)
            crown.Picture = Pictures.Get(HighScoreRow.Crowns[entry.globalRank - 1]);
        texts[Rank].Tint = hasCrown ? Widgets.Cream : HighScoreRow.Quiet;
        texts[Rank].WriteToFit(NumberFormatter.FormatNumber(entry.globalRank) + ".", RankFontSize, texts[Rank].Rect.Width);
        texts[Name].WriteToFit(UIText.Plain(entry.Username), FontSize, texts[Name].Rect.Width - 8f);
        // A name that is still too wide after it has been fitted may break into a second line.
        texts[Name].Wraps = texts[Name].PreferredWidth > texts[Name].Rect.Width - 8f;
        texts[Room].Text = NumberFormatter.FormatNumber(isRace ? entry.leaderboard.roomTarget : entry.score);
        texts[Time].Text = seconds <= 0 ? "??" : seconds.ToHoursMinutesSeconds();

        int counted = isRace ? Time : Room;
        PlaceInColumn(score, counted);
        // Copies the words written into the counted column above, so it must come after them. The
        // score has to be placed first, as its width follows from its column.
        score.WriteToFit(texts[counted].Text, isRace ? TimeFontSize : RoomsFontSize, score.Rect.Width);
        (texts[Room].Object.Active, texts[Time].Object.Active) = (isRace, !isRace);
        SetActiveIfNeeded();
    }
}
