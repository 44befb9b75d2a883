/*
 * Lays out a run's statistics in two columns of chapters, described by the static table columns.
 * Each entry there pairs a string ID with a function that turns hero, journal and run into words,
 * so a new statistic needs one more entry and no layout code. Make walks the table once and
 * creates labels without text, remembering in headers and rows which entry each belongs to.
 * UpdateAndShowJournalEntries then fills them and fits the page to its parent, so it has to run
 * before there is anything to read.
 */
namespace Cindervale;

/// <summary>A hero's deeds of this run, as a page of the menu.</summary>
public sealed class JournalContainer : CinderBehaviour
{
    // Canvas units.
    private const float Width = 940f, Gap = 36f, ColumnWidth = (Width - Gap) / 2f;
    /// <summary>
    /// SideMargin is kept free on both sides when the page is scaled; Margin is the inset of the
    /// words within a row.
    /// </summary>
    private const float HeaderHeight = 50f, RowHeight = 37f, BetweenChapters = 16f, Margin = 12f, SmallestScale = 0.55f, SideMargin = 24f;

    private static readonly Color ground = Color.Hex("#31204a"), labelColor = Color.Hex("#b9a6d4");

    /// <param name="Label">The ID of what is counted.</param>
    /// <param name="Value">The words for one hero.</param>
    private sealed record Deed(string Label, Func<CreatureStruct, Journal, GameStruct, string> Value);

    /// <summary>
    /// Header is a string ID like the label of a deed, looked up at each update.
    /// </summary>
    private sealed record Chapter(string Header, params Deed[] Deeds);

    /// <summary>Two columns of about the same length.</summary>
    private static readonly Chapter[][] columns =
    [
        [
            new("Journal_Summary",
                new("COMMON_Character", static (hero, _, _) => GetString("Journal_LevelXCharacter").Replace("[x]", $"{hero.level}", StringComparison.Ordinal)
                    .Replace("[character_class]", CreatureBodyProfile.Get(hero.creatureBodyID)?.Name, StringComparison.Ordinal)),
                new("Journal_RoomReached", static (_, _, run) => Number(run.highestRoomNumberReached)),
                new("Leaderboards_TimeElapsed", static (_, _, run) => run.TotalSecondsPlayed < 1f ? Nothing : run.TotalSecondsPlayed.ToHoursMinutesSeconds()),
                new("Journal_EnemiesSlain", static (_, deeds, run) => run.TotalEnemiesSpawned == 0
                    ? Nothing
                    : $"{NumberFormatter.FormatNumber(deeds.TotalEnemiesSlain)} / {NumberFormatter.FormatNumber(run.TotalEnemiesSpawned)}"),
                new("Journal_SoulsCollected", static (_, deeds, run) => device.isOnline || deeds.SoulsCollected + run.TotalSoulsSpawned == 0
                    ? Number(deeds.SoulsCollected)
                    : $"{NumberFormatter.FormatNumber(deeds.SoulsCollected)} / {NumberFormatter.FormatNumber(run.TotalSoulsSpawned)}"),
                new("Journal_Jumps", static (_, deeds, _) => Number(deeds.JumpCount))),
            new("COMMON_Survival",
                new("Journal_HitsBlocked", static (_, deeds, _) => Number(deeds.IncomingHitsBlocked)),
                new("Journal_HitsReceived", static (_, deeds, _) => Number(deeds.IncomingHitsReceived)),
                new("Journal_DamageBlocked", static (_, deeds, _) => Number(deeds.IncomingDamageBlocked)),
                new("Journal_DamageReceived", static (_, deeds, _) => Number(deeds.IncomingDamageReceived))),
        ],
        [
            new("Journal_Combat",
                new("Journal_AttacksLaunched", static (_, deeds, _) => Number(deeds.AttacksLaunched)),
                new("Journal_AttacksLanded", static (_, deeds, _) => Number(deeds.AttacksLanded)),
                new("Journal_Accuracy", static (_, deeds, _) => Share(deeds.AttacksLanded, deeds.AttacksLaunched)),
                new("Journal_DamageDealt", static (_, deeds, _) => Number(deeds.DamageDealt)),
                new("Journal_HighestHit", static (_, deeds, _) => Number(deeds.HighestHit)),
                new("Journal_CritsLanded",
                    static (_, deeds, _) =>
                        deeds.CritsLanded == 0 ? Nothing : $"{Number(deeds.CritsLanded)}  ( {Share(deeds.CritsLanded, deeds.AttacksLanded)} )"),
                new("Journal_DeathstrikesLanded", static (_, deeds, _) => Number(deeds.DeathstrikesLanded))),
            new("Debuff_Healing",
                new("Journal_HeartsCollected", static (_, deeds, _) => Number(deeds.HeartsCollected)),
                new("Journal_PotionsConsumed", static (_, deeds, _) => Number(deeds.PotionsConsumed)),
                new("Journal_HealsFromCindervale", static (_, _, run) => Number(run.healsFromCindervale)),
                new("Journal_HealthRecovered", static (_, deeds, _) => Number(deeds.HealthRecovered))),
        ],
    ];

    /// <summary>
    /// Stands in for a zero or for a share that cannot be worked out.
    /// </summary>
    private static string Nothing => "--".WrapAsGrey();
    private static string Number(uint number) => number == 0 ? Nothing : NumberFormatter.FormatNumber(number);
    /// <summary>
    /// The check for zero avoids a division by zero. The result is capped, so 12 of 10 still reads
    /// as a full share, while 3 of 4 gives 0.75.
    /// </summary>
    private static string Share(uint part, uint all) => all == 0 ? Nothing : MathF.Min(1f, (float)part / all).ToPercentageString();

    /// <summary>
    /// Together with rows this links each label to its entry, so an update can rewrite the words
    /// without building anything anew.
    /// </summary>
    private readonly List<(UIText Label, Chapter Chapter)> headers = [];
    private readonly List<(UIText Label, UIText Value, Deed Deed)> rows = [];
    /// <summary>
    /// Parent of all headers and rows; its height is set in Make and its scale at each update.
    /// </summary>
    private UIRect whole = null!;

    /// <summary>Where it ends, for the scrollbar.</summary>
    public UIRect BottomPoint { get; private set; } = null!;

    public static JournalContainer Make(UIRect content)
    {
        // The height starts at zero and grows with the columns below.
        var whole = Widgets.Group("journal", content, new Vector2(0.5f, 1f), new Vector2(0f, -20f), new Vector2(Width, 0f));
        var journal = new JournalContainer { whole = whole };
        for (int i = 0; i < columns.Length; i++)
        {
            // Distance from the top of the page, counted downwards; each column starts again at
            // zero. The second column begins at 452 + 36 = 488 from the left.
            float top = 0f;
            foreach (var chapter in columns[i])
                top = journal.AddChapter(chapter, i * (ColumnWidth + Gap), top) + BetweenChapters;
            // The longer column decides. The first ends at 502 and the second at 539, each with
            // the gap after its last chapter, so the page is 539 high.
            whole.Height = MathF.Max(whole.Height, top);
        }

        // Anchored to the lower edge of the page, so it has to do with the final height and not
        // with either column.
        journal.BottomPoint = Widgets.Group("end", whole, Vector2.Zero, Vector2.Zero, Vector2.Zero);
        return whole.Object.Add(journal);
    }

    /// <returns>Where it ends.</returns>
    private float AddChapter(Chapter chapter, float left, float top)
    {
        // Header and rows are placed from the upper left corner of the page, so top is negated
        // each time. A chapter of four deeds takes 50 + 4 * 37 = 198 units; the gap after it is
        // added by Make.
        var header = Widgets.Heading("header", whole, 18, UIAlign.MiddleLeft, Widgets.Ember);
        header.Rect.Place(Vector2.UnitY, new Vector2(left + Margin, -top), new Vector2(ColumnWidth - Margin, HeaderHeight));
        headers.Add((header, chapter));
        top += HeaderHeight;
        for (int i = 0; i < chapter.Deeds.Length; i++, top += RowHeight)
        {
            // The colour alternates by alpha alone, and the count starts anew in each chapter, so
            // its first row is tinted.
            var row = Widgets.Image("deed", whole, null, ground.WithAlpha(i % 2 == 0 ? 1f : 0f)).Rect; // stripes lead the eye from the word to its number
            row.Place(Vector2.UnitY, new Vector2(left, -top), new Vector2(ColumnWidth, RowHeight));
            var label = Widgets.Label("label", row, 16, UIAlign.MiddleLeft, labelColor);
            var value = Widgets.Label("value", row, 18, UIAlign.MiddleRight);
            (value.Font, value.Wraps, label.Wraps) = (UIFont.Bold, false, false);
            // Label and value both fill the row and are kept apart by their alignment alone; a
            // long pair would overlap if the update did not fit the value to the space left.
            label.Rect.Stretch(new UIEdges(Margin, Margin, 0f, 0f));
            value.Rect.Stretch(new UIEdges(Margin, Margin, 0f, 0f));
            // The order here does not matter to the update, which goes by the entry stored with
            // each pair.
            rows.Add((label, value, chapter.Deeds[i]));
        }

        return top;
    }

    /// <summary>
    /// May be called as often as needed. The labels are looked up again too, so they follow a
    /// change of language.
    /// </summary>
    public void UpdateAndShowJournalEntries(CreatureStruct hero, GameStruct run)
    {
        foreach (var (label, chapter) in headers)
            label.Text = GetString(chapter.Header);
        foreach (var (label, value, deed) in rows)
        {
            label.Text = GetString(deed.Label);
            // The label has to be written first, since its width decides what is left for the
            // value. Of 452 units three margins go, one at each side and one between: a label 200
            // wide leaves 216.
            value.WriteToFit(deed.Value(hero, hero.Journal, run), 18, ColumnWidth - 3f * Margin - label.PreferredWidth);
        }

        // Measured on the parent, so the page must already hang under an object that has a UIRect.
        float room = whole.Object.Parent!.Get<UIRect>()!.Width - 2f * SideMargin;
        // A parent 748 wide leaves 700, and 700 / 940 gives a scale of about 0.74. The page is not
        // enlarged beyond 1, and with less than 517 units of room it stays at 0.55 and is wider
        // than that room.
        whole.Object.LocalScale = new Vector2(Math.Clamp(room / Width, SmallestScale, 1f));
    }
}
