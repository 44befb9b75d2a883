/*
 * Shows either one heading or the four column names of a board, depending on whether
 * categoryItemGroup is null. Both setters store that choice and end in Write, which fills the
 * texts; OnLanguageChanged runs Write again on the stored choice. Make builds both sets of texts
 * up front and takes its columns from CanvasMenuItemLeaderboardEntryContainer, so that the names
 * stand over the numbers of the rows.
 */
namespace Cindervale;

/// <summary>A heading between rows. Over a board it names the columns.</summary>
public sealed class CanvasMenuItemGroupDiv : CinderBehaviour
{
    public const float Height = 21f;

    private static readonly Color muted = Color.Hex("#a48fbb");
    /// <summary>
    /// Functions and not strings, so that Write asks for the words anew after a change of language.
    /// Their order is that of the columns in CanvasMenuItemLeaderboardEntryContainer, and there
    /// must be one for each of the four texts.
    /// </summary>
    private static readonly Func<string>[] columns =
        [static () => GetString("Leaderboards_Rank"), static () => GetString("Leaderboards_Player"), static () => GetString("Leaderboards_RoomReached"),
            static () => Language.Current.String_LeaderboardHeader_TimeElapsed];

    private readonly UIText[] texts = new UIText[4];
    private UIText textComponent = null!;
    private UIRect extraTextsContainer = null!;
    private CategoryItemGroup? categoryItemGroup;

    /// <summary>As wide as a layout makes it.</summary>
    public static CanvasMenuItemGroupDiv Make(string name, UIRect parent)
    {
        var whole = Widgets.Group(name, parent, new Vector2(0f, 1f), Vector2.Zero, new Vector2(300f, Height));
        var heading = Widgets.Label("words", whole, 12, UIAlign.MiddleLeft, muted);
        (heading.Font, heading.Wraps) = (UIFont.Bold, false);
        heading.Rect.Stretch(new UIEdges(10f, 10f, 0f, 0f));
        var div = new CanvasMenuItemGroupDiv { textComponent = heading, extraTextsContainer = UIRect.Make("columns", whole).Stretch() };
        for (int i = 0; i < div.texts.Length; i++)
        {
            div.texts[i] = CanvasMenuItemLeaderboardEntryContainer.MakeColumn(div.extraTextsContainer, i, 12, muted);
            div.texts[i].Font = UIFont.Bold;
        }

        return whole.Object.Add(div);
    }

    public void SetCategoryItemGroup(CategoryItemGroup newGroup)
    {
        categoryItemGroup = newGroup;
        Write();
    }

    public void SetForLeaderboards()
    {
        categoryItemGroup = null;
        Write();
    }

    public void OnLanguageChanged() => Write();

    private void Write()
    {
        extraTextsContainer.Object.Active = categoryItemGroup == null;
        textComponent.Text = categoryItemGroup?.LocalisedString.InCapitals() ?? "";
        // With a group the loop ends before its first step: the column texts keep their old words,
        // hidden with their container.
        for (int i = 0; i < texts.Length && categoryItemGroup == null; i++)
            texts[i].Text = columns[i]().InCapitals();
    }
}
