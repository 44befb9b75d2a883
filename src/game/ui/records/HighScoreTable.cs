/*
 * Lists the scores of one board in a fixed set of rows and marks one of them as new. Make builds
 * all widgets once; Show may then be called again and again to fill them for another board. A
 * board without scores hides the lines and shows a message instead. Enabled doubles as the sign
 * that there is a new line: Show sets it, and Frame then moves the glint and the glow, both driven
 * by sinceShown.
 */
namespace Cindervale;

/// <summary>The ten best runs of one kind. Stands on the screen after a run, and on a page of the menu.</summary>
public sealed class HighScoreTable : CinderBehaviour
{
    // Canvas units.
    public const float Width = 1097f, RowHeight = 47f;
    /// <summary>
    /// With ten rows this is 88 + 10 * 47 = 558.
    /// </summary>
    public const float Height = Top + HighScoreBoard.MaximumScores * RowHeight;
    private const float Top = 88f, HeadsTop = 43f;

    // Seconds, for the line that is new.
    private const float BetweenGlints = 2.5f, GlintDuration = 0.5f, Breath = 1.6f;

    private readonly HighScoreRow[] rows = new HighScoreRow[HighScoreBoard.MaximumScores];
    private UIText text_gameMode = null!;
    private EmptyMessageContainer noScoresYet = null!;
    private HighScoreRow heads = null!;
    private SceneObject lines = null!;
    private UIRect newLine = null!;
    private UIImage greenBorder = null!, greenGlow = null!, glint = null!;
    private float sinceShown;

    public HighScoreTable() => Enabled = false;

    /// <summary>
    /// Read from the message itself, so it tells the state left by the last Show.
    /// </summary>
    public bool IsEmpty => noScoresYet.Object.Active;
    public UIRect Rect { get; private set; } = null!;

    /// <summary>Where it ends, for a scrollbar.</summary>
    public UIRect BottomPoint { get; private set; } = null!;

    public static HighScoreTable Make(UIRect parent)
    {
        var whole = Widgets.Group("records", parent, new Vector2(0.5f, 1f), Vector2.Zero, new Vector2(Width, Height));
        var table = new HighScoreTable
        {
            Rect = whole,
            BottomPoint = Widgets.Group("end", whole, Vector2.Zero, Vector2.Zero, Vector2.Zero),
            text_gameMode = Widgets.Label("kind of run", whole, 19),
        };
        (table.text_gameMode.Font, table.text_gameMode.Wraps) = (UIFont.Bold, false);
        table.text_gameMode.Rect.Place(new Vector2(0.5f, 1f), Vector2.Zero, new Vector2(Width, 36f));
        var lines = UIRect.Make("lines", whole).Stretch();
        // Heads, rows and the green marks all hang here, so Show can hide them with one switch.
        table.lines = lines.Object;
        table.heads = HighScoreRow.MakeHeads(lines, HeadsTop);
        for (int i = 0; i < table.rows.Length; i++)
            table.rows[i] = new HighScoreRow(lines, i, Top + i * RowHeight);
        table.BuildNewLine(lines);
        table.noScoresYet = EmptyMessageContainer.Make(whole, 540f);
        return whole.Object.Add(table);
    }

    private void BuildNewLine(UIRect lines)
    {
        const float Thinner = 0.8f, Outside = 5f;
        // Hangs beside newLine and not under it, so Show has to place and switch it separately.
        greenGlow = Widgets.Image("glow of the new one", lines, "fx/glow", Color.Hex("#a8f06a"));
        newLine = Widgets.Group("new one", lines, new Vector2(0f, 1f), Vector2.Zero, new Vector2(Width, RowHeight));
        var window = UIRect.Make("window", newLine).Stretch();
        // Keeps the glint within the line; at both ends of its way it lies outside and is not
        // seen.
        window.Object.Add<UIMask>();
        glint = Widgets.Image("glint", window, "fx/line_glint", Color.White.WithAlpha(0.3f));
        greenBorder = Widgets.Image("border", newLine, "ui/focus", Color.Hex("#a8f06a"));
        // Divided by the scale that follows, so the border still measures 1107 by 57, while its
        // drawn edge becomes thinner.
        greenBorder.Rect.Place(new Vector2(0.5f), Vector2.Zero, new Vector2(Width + 2f * Outside, RowHeight + 2f * Outside) / Thinner);
        greenBorder.Object.LocalScale = new Vector2(Thinner);
    }

    /// <summary>All but the plate, whose words stay as large as everywhere.</summary>
    public void SetScale(float scale)
    {
        // The message is scaled by the inverse: at 0.5 it gets 2, and the product stays 1. The
        // scale must not be zero.
        Object.LocalScale = new Vector2(scale);
        noScoresYet.Object.LocalScale = new Vector2(1f / scale);
    }

    /// <param name="boardID">Also of a board that nobody has made yet.</param>
    /// <param name="greenRowIndex">The place of the run that has just ended; another number for none.</param>
    public void Show(HighScoreBoardID boardID, int greenRowIndex = -1)
    {
        var gameMode = GameMode.Get(boardID.gameModeID);
        var difficulty = DifficultyMode.Get(boardID.difficultyID);
        // An unknown mode or difficulty leaves the title blank; the scores are still shown.
        text_gameMode.Text = gameMode == null || difficulty == null ? ""
            : gameMode.Name.InCapitals().WrapAsLightGoldColor() + "    •    ".WrapAsGrey() + difficulty.Name.InCapitals().WrapWithColor(difficulty.titleColor);

        var board = game.account.GetHighScoreBoard(boardID);
        // True for a missing board as well as for one without scores.
        bool isEmpty = board is not { scores.Count: > 0 };
        noScoresYet.Object.Active = isEmpty;
        lines.Active = !isEmpty;
        noScoresYet.SetText(GetString("HighScore_NoScoresHaveBeenRecorded"));
        // A place outside the scores, such as -1, means no new line, and Frame stays off.
        Enabled = !isEmpty && greenRowIndex >= 0 && greenRowIndex < board!.scores.Count;
        newLine.Object.Active = greenGlow.Object.Active = Enabled;
        if (isEmpty)
            return;

        // The last column speaks of death for a feral difficulty whose room cap is 0, otherwise
        // just of a date. An unknown mode or difficulty gives the plain date.
        heads.ShowHeads(endsInDeath: difficulty is { IsFeral: true } && gameMode?.GetRoomCapInclusive(difficulty) == 0);
        // All rows are written, also those past the last score, so nothing remains of a longer
        // board shown before.
        for (int i = 0; i < rows.Length; i++)
            rows[i].Show(i < board!.scores.Count ? board.scores[i] : null, Enabled && i == greenRowIndex);
        if (!Enabled)
            return;
        // Index 2 gives -88 - 2 * 47 = -182, the top of the third row. The glow is placed by its
        // middle, half a row lower at -205.5.
        newLine.AnchoredPosition = new Vector2(0f, -Top - greenRowIndex * RowHeight);
        greenGlow.Rect.Place(new Vector2(0.5f, 1f), new Vector2(0f, -Top - (greenRowIndex + 0.5f) * RowHeight),
            new Vector2(Width * 1.35f, RowHeight * 4.5f)).Pivot = new Vector2(0.5f);
        // Each showing starts the glint afresh, and the call to Frame puts it in place before the
        // first tick.
        sinceShown = 0f;
        Frame();
    }

    /// <summary>Only for the new line: a glint runs along it, and its light breathes.</summary>
    public override void Frame()
    {
        sinceShown += Clock.UnscaledDelta;
        // The run takes the first 0.5 of each 2.5 seconds: 0.25 gives 0.5, and from 0.5 on the
        // value rests at 1, where the glint waits beyond the right edge.
        float way = Math.Min(1f, sinceShown % BetweenGlints / GlintDuration);
        glint.Rect.Place(new Vector2(0f, 0.5f), new Vector2(-150f + (Width + 150f) * way, 0f), new Vector2(140f, RowHeight));
        // The alpha swings between 0.10 and 0.22, once in 1.6 seconds; 0.4 seconds after the start
        // it is at its peak.
        greenGlow.Tint = greenGlow.Tint.WithAlpha(0.16f + 0.06f * MathF.Sin(sinceShown * MathF.Tau / Breath));
    }
}
