namespace Cindervale;

/// <summary>A hero's deeds of this run, as a page of the menu.</summary>
public sealed class JournalContainer : CinderBehaviour
{
    // Canvas units.
    private const float Width = 940f, HeaderHeight = 35f, RowHeight = 47f, Gap = 5f, SmallestScale = 0.55f, SideMargin = 24f;

    private static readonly Color ground = Color.Hex("#31204a"), labelColor = Color.Hex("#b9a6d4");

    /// <param name="Deeds">What a cell counts: the ID of its label, and the words for one hero.</param>
    private sealed record Line(string? Header, params (string Label, Func<CreatureStruct, Journal, GameStruct, string> Value)[] Deeds);

    private static readonly Line[] lines =
    [
        new("Journal_Summary"),
        new(null,
            ("COMMON_Character", static (hero, _, _) => GetString("Journal_LevelXCharacter").Replace("[x]", $"{hero.level}", StringComparison.Ordinal)
                .Replace("[character_class]", CreatureBodyProfile.Get(hero.creatureBodyID)?.Name, StringComparison.Ordinal)),
            ("Journal_RoomReached", static (_, _, run) => Number(run.highestRoomNumberReached)),
            ("Leaderboards_TimeElapsed", static (_, _, run) => run.TotalSecondsPlayed < 1f ? Nothing : run.TotalSecondsPlayed.ToHoursMinutesSeconds())),
        new(null,
            ("Journal_EnemiesSlain", static (_, deeds, run) => run.TotalEnemiesSpawned == 0
                ? Nothing
                : $"{NumberFormatter.FormatNumber(deeds.TotalEnemiesSlain)} / {NumberFormatter.FormatNumber(run.TotalEnemiesSpawned)}"),
            ("Journal_SoulsCollected", static (_, deeds, run) => device.isOnline || deeds.SoulsCollected + run.TotalSoulsSpawned == 0
                ? Number(deeds.SoulsCollected)
                : $"{NumberFormatter.FormatNumber(deeds.SoulsCollected)} / {NumberFormatter.FormatNumber(run.TotalSoulsSpawned)}"),
            ("Journal_Jumps", static (_, deeds, _) => Number(deeds.JumpCount))),
        new("Journal_Combat"),
        new(null,
            ("Journal_AttacksLaunched", static (_, deeds, _) => Number(deeds.AttacksLaunched)),
            ("Journal_AttacksLanded", static (_, deeds, _) => Number(deeds.AttacksLanded)),
            ("Journal_Accuracy", static (_, deeds, _) => Share(deeds.AttacksLanded, deeds.AttacksLaunched))),
        new(null, ("Journal_DamageDealt", static (_, deeds, _) => Number(deeds.DamageDealt)),
            ("Journal_HighestHit", static (_, deeds, _) => Number(deeds.HighestHit))),
        new(null,
            ("Journal_CritsLanded",
                static (_, deeds, _) => deeds.CritsLanded == 0 ? Nothing : $"{Number(deeds.CritsLanded)}  ( {Share(deeds.CritsLanded, deeds.AttacksLanded)} )"),
            ("Journal_DeathstrikesLanded", static (_, deeds, _) => Number(deeds.DeathstrikesLanded))),
        new("COMMON_Survival"),
        new(null, ("Journal_HitsBlocked", static (_, deeds, _) => Number(deeds.IncomingHitsBlocked)),
            ("Journal_HitsReceived", static (_, deeds, _) => Number(deeds.IncomingHitsReceived))),
        new(null, ("Journal_DamageBlocked", static (_, deeds, _) => Number(deeds.IncomingDamageBlocked)),
            ("Journal_DamageReceived", static (_, deeds, _) => Number(deeds.IncomingDamageReceived))),
        new("Debuff_Healing"),
        new(null,
            ("Journal_HeartsCollected", static (_, deeds, _) => Number(deeds.HeartsCollected)),
            ("Journal_PotionsConsumed", static (_, deeds, _) => Number(deeds.PotionsConsumed)),
            ("Journal_HealsFromCindervale", static (_, _, run) => Number(run.healsFromCindervale))),
        new(null, ("Journal_HealthRecovered", static (_, deeds, _) => Number(deeds.HealthRecovered))),
    ];

    private static string Nothing => "--".WrapAsGrey();
    private static string Number(uint number) => number == 0 ? Nothing : NumberFormatter.FormatNumber(number);
    private static string Share(uint part, uint all) => all == 0 ? Nothing : MathF.Min(1f, (float)part / all).ToPercentageString();

    private readonly List<(UIText Label, string LabelID, UIText? Value, Func<CreatureStruct, Journal, GameStruct, string>? Of)> cells = [];
    private UIRect whole = null!;

    /// <summary>Where it ends, for the scrollbar.</summary>
    public UIRect BottomPoint { get; private set; } = null!;

    public static JournalContainer Make(UIRect content)
    {
        var whole = Widgets.Group("journal", content, new Vector2(0.5f, 1f), new Vector2(0f, -6f), new Vector2(Width, 0f));
        var journal = new JournalContainer { whole = whole };
        float top = 0f;
        foreach (var line in lines)
        {
            if (line.Header != null)
                journal.AddHeader(line.Header, top);
            for (int i = 0; i < line.Deeds.Length; i++)
                journal.AddCell(line.Deeds[i], i, line.Deeds.Length, top);
            top += line.Header != null ? HeaderHeight : RowHeight + Gap;
        }

        whole.Height = top;
        journal.BottomPoint = Widgets.Group("end", whole, Vector2.Zero, Vector2.Zero, Vector2.Zero);
        return whole.Object.Add(journal);
    }

    private void AddHeader(string labelID, float top)
    {
        var header = Widgets.Heading("header", whole, 18, UIAlign.LowerLeft, Widgets.Ember);
        header.Rect.Place(new Vector2(0f, 1f), new Vector2(4f, -top), new Vector2(Width, HeaderHeight - 6f));
        cells.Add((header, labelID, null, null));
    }

    private void AddCell((string LabelID, Func<CreatureStruct, Journal, GameStruct, string> Of) deed, int column, int columns, float top)
    {
        float width = (Width - (columns - 1) * Gap) / columns;
        var cell = Widgets.Image(
            "deed", whole, null, ground).Rect.Place(new Vector2(0f, 1f), new Vector2(column * (width + Gap), -top), new Vector2(width, RowHeight));
        var label = Widgets.Label("label", cell, 13, UIAlign.UpperLeft, labelColor);
        label.Rect.Stretch(new UIEdges(14f, 8f, 2f, 0f));
        var value = Widgets.Label("value", cell, 19, UIAlign.LowerLeft);
        (value.Font, value.Wraps, label.Wraps) = (UIFont.Bold, false, false);
        value.Rect.Stretch(new UIEdges(14f, 8f, 0f, 2f));
        cells.Add((label, deed.LabelID, value, deed.Of));
    }

    public void UpdateAndShowJournalEntries(CreatureStruct hero, GameStruct run)
    {
        foreach (var (label, labelID, value, of) in cells)
        {
            label.Text = GetString(labelID);
            if (value != null)
                value.WriteToFit(of!(hero, hero.Journal, run), 19, value.Rect.Width);
        }

        float room = whole.Object.Parent!.Get<UIRect>()!.Width - 2f * SideMargin;
        whole.Object.LocalScale = new Vector2(Math.Clamp(room / Width, SmallestScale, 1f));
    }
}
