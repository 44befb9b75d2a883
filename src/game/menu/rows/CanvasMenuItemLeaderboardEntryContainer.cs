namespace Cindervale;

/// <summary>What a row tells about somebody on a board: rank, name, room, time.</summary>
public sealed class CanvasMenuItemLeaderboardEntryContainer : CinderBehaviour
{
    /// <summary>Where the columns begin, as shares of the row's width. The heading above them has the same.</summary>
    public static readonly float[] Columns = [0.03f, 0.17f, 0.6f, 0.78f];

    private readonly UIText[] texts = new UIText[4];

    public static CanvasMenuItemLeaderboardEntryContainer Make(UIRect row)
    {
        var whole = UIRect.Make("entry", row).Stretch();
        var container = new CanvasMenuItemLeaderboardEntryContainer();
        for (int i = 0; i < container.texts.Length; i++)
            container.texts[i] = MakeColumn(whole, i, 15);
        return whole.Object.Add(container);
    }

    internal static UIText MakeColumn(UIRect parent, int column, int fontSize, Color? tint = null)
    {
        var text = Widgets.Label("column", parent, fontSize, UIAlign.MiddleLeft, tint);
        (text.Font, text.Wraps) = (UIFont.Bold, false);
        (text.Rect.AnchorMin, text.Rect.AnchorMax) =
            (new Vector2(Columns[column], 0f), new Vector2(column + 1 < Columns.Length ? Columns[column + 1] : 1f, 1f));
        return text;
    }

    public void ImportLeaderboardEntry(LeaderboardEntry entry)
    {
        bool isRace = entry.leaderboard.attackMode == LeaderboardAttackMode.TimeAttack;
        int seconds = isRace ? entry.score : entry.secondsElapsed;
        texts[0].Text = NumberFormatter.FormatNumber(entry.globalRank) + Language.Current.period;
        texts[1].WriteToFit(UIText.Plain(entry.Username), 15, texts[1].Rect.Width - 8f);
        texts[1].Wraps = texts[1].PreferredWidth > texts[1].Rect.Width - 8f;
        texts[2].Text = NumberFormatter.FormatNumber(isRace ? entry.leaderboard.roomTarget : entry.score);
        texts[3].Text = seconds <= 0 ? "??" : seconds.ToHoursMinutesSeconds();
        SetActiveIfNeeded();
    }
}
