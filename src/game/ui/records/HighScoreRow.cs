/*
 * Builds and fills one line of the table: ground, number, five right-aligned texts and, for the
 * first three places, a crown and a glow. The index given to the constructor decides the looks: 0
 * and above is a place on the board, -1 the line of heads that MakeHeads creates. The widgets are
 * made once, and Show or ShowHeads rewrites them at each showing. ShowHeads relies on the signs
 * that MakeHeads adds, so it belongs to a row made there.
 */
using System.Globalization;

namespace Cindervale;

/// <summary>One line of a board: a run, or the place where one may stand some day. The heads of the columns are a line, too.</summary>
internal sealed class HighScoreRow
{
    // Canvas units.
    private const float RightEdgeOfNumber = 72f, MiddleOfCrown = 112f, Sign = 24f;
    private const int FontSize = 20, RoomsFontSize = 26, BestRoomsFontSize = 32;

    // Right edges of time, rooms, level, slain and date.
    private static readonly float[] columns = [323f, 494f, 649f, 822f, 1069f];
    /// <summary>
    /// In the order of the columns, but one shorter: the date has no sign, hence the checks against
    /// signs.Length.
    /// </summary>
    private static readonly string[] signs = ["icon/stopwatch", "icon/task_reach_room", "ui/star", "ui/skull"];
    /// <summary>
    /// Index of the rooms column in columns and texts; it has its own font and colour.
    /// </summary>
    private const int Rooms = 1;

    private static readonly Color
        odd = Color.Hex("#3a2750"), even = Color.Hex("#31204a"), own = Color.Hex("#3f7c44"),
        gold = Color.Hex("#ffb23e"), silver = Color.Hex("#b9c6e6"), bronze = Color.Hex("#e07a4a"),
        head = Color.Hex("#b9a6d4");

    internal static readonly Color Quiet = Color.Hex("#8f7ab0"), ScoreColor = Color.Hex("#ffe3a0");
    private static readonly Color waiting = Quiet.WithAlpha(0.6f);

    /// <summary>Of the first three.</summary>
    internal static readonly string[] Crowns = ["ui/crown_gold", "ui/crown_silver", "ui/crown_bronze"];

    /// <summary>
    /// Counted from zero, so the line numbered 1 has index 0; the heads have -1.
    /// </summary>
    private readonly int index;
    private readonly UIImage background;
    private readonly UIText number;
    private readonly UIText[] texts = new UIText[columns.Length];
    /// <summary>
    /// Null from the fourth place on and for the heads, which is why Show reaches them with a
    /// question mark.
    /// </summary>
    private readonly UIImage? crown, glow;
    private readonly UIImage[] signsOfHeads = new UIImage[signs.Length];

    public HighScoreRow(UIRect parent, int index, float top)
    {
        // Has to be set before the ground is made, because Ground reads it.
        this.index = index;
        Rect = Widgets.Group(
            $"run {index + 1}", parent, new Vector2(0f, 1f), new Vector2(0f, -top), new Vector2(HighScoreTable.Width, HighScoreTable.RowHeight));
        background = Widgets.Image("ground", Rect, null, Ground);
        if (index >= 0 && index < Crowns.Length)
        {
            var window = UIRect.Make("window", Rect).Stretch();
            window.Object.Add<UIMask>();
            glow = Widgets.Image("glow", window, "fx/glow", index switch { 0 => gold, 1 => silver, _ => bronze });
            glow.Rect.Place(new Vector2(0f, 0.5f), Vector2.Zero, new Vector2(760f, 190f)).Pivot = new Vector2(0.5f);
            crown = Widgets.Image("crown", Rect, Crowns[index]);
            crown.KeepsAspect = true;
            crown.Rect.Place(new Vector2(0f, 0.5f), new Vector2(MiddleOfCrown, 0f), new Vector2(40f)).Pivot = new Vector2(0.5f);
        }

        number = Widgets.Heading("number", Rect, FontSize + 2, UIAlign.MiddleRight);
        number.Rect.Place(new Vector2(0f, 0.5f), Vector2.Zero, new Vector2(RightEdgeOfNumber, HighScoreTable.RowHeight));
        for (int i = 0; i < columns.Length; i++)
        {
            // The head of the rooms column has index -1 and so gets a plain label like the other
            // heads.
            texts[i] = i == Rooms && index >= 0
                ? Widgets.Heading("text", Rect, index == 0 ? BestRoomsFontSize : RoomsFontSize, UIAlign.MiddleRight, ScoreColor)
                : Widgets.Label("text", Rect, FontSize, UIAlign.MiddleRight, Widgets.Lilac);
            texts[i].Wraps = false;
            // Each box is 200 wide and ends at the right edge of its column: the time, with its
            // edge at 323, begins at 123.
            texts[i].Rect.Place(new Vector2(0f, 0.5f), new Vector2(columns[i] - 200f, 0f), new Vector2(200f, HighScoreTable.RowHeight));
        }
    }

    public UIRect Rect { get; }

    /// <summary>
    /// The names count from one: index 0 is the first line and takes the odd colour, index 1 the
    /// even one.
    /// </summary>
    private Color Ground => index < 0 ? Color.Clear : index % 2 == 1 ? even : odd;

    /// <summary>Signs help where words have to be small.</summary>
    public static HighScoreRow MakeHeads(UIRect parent, float top)
    {
        var row = new HighScoreRow(parent, index: -1, top);
        foreach (var text in row.texts)
            (text.Font, text.Tint) = (UIFont.Bold, head);
        for (int i = 0; i < signs.Length; i++)
        {
            // A child of the text, to be measured from its right edge; its place depends on the
            // words and is set in ShowHeads.
            var sign = row.signsOfHeads[i] = Widgets.Image("sign", row.texts[i].Rect, signs[i]);
            sign.KeepsAspect = true;
        }

        return row;
    }

    public void ShowHeads(bool endsInDeath)
    {
        const float RoomOfWords = 118f;
        // Has to follow the order of the columns.
        string[] stringIDs = ["TimeElapsed", "RoomsCleared", "CharacterLevel", "EnemiesSlain", endsInDeath ? "DateOfDeath" : "Date"];
        for (int i = 0; i < texts.Length; i++)
        {
            texts[i].WriteToFit(GetString("HighScore_" + stringIDs[i]), FontSize - 2, i < signs.Length ? RoomOfWords : 200f);
            // The width is known once the words are written. Words 90 units wide put the sign at
            // -98 from the right edge.
            if (i < signs.Length)
                signsOfHeads[i].Rect.Place(new Vector2(1f, 0.5f), new Vector2(-texts[i].PreferredWidth - 8f, 0f), new Vector2(Sign));
        }
    }

    /// <param name="score">Null: nobody has been here yet.</param>
    /// <param name="isNew">The run that has just ended.</param>
    public void Show(HighScore? score, bool isNew)
    {
        number.Text = $"{index + 1}.";
        // An empty place is faint whatever its rank; the first three and the new run are bright,
        // the rest quiet.
        number.Tint = score == null ? waiting : index <= 2 || isNew ? Widgets.Cream : Quiet;
        background.Tint = isNew ? own : Ground;
        crown?.Object.Active = score != null;
        glow?.Object.Active = score != null;
        // Changes the alpha alone, so the gold, silver or bronze given by the constructor stays.
        glow?.Tint = glow.Tint.WithAlpha(isNew ? 0.55f : 0.5f);
        for (int i = 0; i < texts.Length; i++)
        {
            texts[i].Object.Active = score != null;
            // Rows are used again for other boards, so the plain look has to be restored as well.
            if (i != Rooms)
                (texts[i].Font, texts[i].Tint) = isNew ? (UIFont.Bold, Widgets.Cream) : (UIFont.Regular, Widgets.Lilac);
        }

        // The texts are hidden by now, so what an earlier board left in them does not show.
        if (score == null)
            return;
        texts[0].Text = score.totalSecondsPlayed.ToHoursMinutesSeconds();
        texts[Rooms].Text = NumberFormatter.FormatNumber(score.totalRoomsCleared);
        // Level 0 stands for a level that is not known.
        texts[2].Text = score.characterLevel == 0 ? "??" : NumberFormatter.FormatNumber(score.characterLevel);
        texts[3].Text = NumberFormatter.FormatNumber(score.totalEnemiesSlain);
        // The stored seconds count in UTC, so the day shown is that of the player's own time zone.
        // The invariant culture keeps the Gregorian calendar in any language.
        texts[4].Text = DateTimeOffset.FromUnixTimeSeconds(score.unixTimestamp_dateDied).LocalDateTime.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
    }
}
