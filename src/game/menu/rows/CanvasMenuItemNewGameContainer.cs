/*
 * Fills a tall row with a picture and large words. SetPlayerCount, SetAsFolder and
 * SetForOnlineCoop only choose the two; Show puts them in place and Write finds the size of the
 * words. Being chosen brightens both and slides the picture in, and DimPersonIcon takes the
 * brightness back.
 */
namespace Cindervale;

/// <summary>What a tall row shows: a picture and large words, for new runs and for the ways to old ones.</summary>
public sealed class CanvasMenuItemNewGameContainer : CinderBehaviour
{
    private const float IconDuration = 0.15f; // seconds

    private static readonly Color color_newGamePersonIcon_dimmed = new(0.75f, 0.7f, 0.82f);
    private static readonly Color color_newGameContainerText_regular = Color.Hex("#a48fbb");

    /// <summary>
    /// CanvasMenuItemPanel gathers this text from its tall rows after each update and hands them
    /// together to Widgets.WriteAlike, so the size set by Write need not be the last word.
    /// </summary>
    public UIText text_large = null!;
    private UIImage personIcon = null!;
    private AnchoredPositionLerper iconPositionLerper = null!;

    /// <summary>Fills a row of <see cref="Action.MenuItemHeight_Chunky"/>.</summary>
    public static CanvasMenuItemNewGameContainer Make(UIRect row)
    {
        var whole = UIRect.Make("new run", row).Stretch();
        var icon = Widgets.Image("picture", whole, null);
        icon.KeepsAspect = true;
        icon.Rect.Place(new Vector2(0f, 0.5f), new Vector2(19f, 0f), new Vector2(70f));
        // The slide ends at 19, the place given to the picture above; change both together, or it
        // will rest elsewhere once the row has been chosen.
        var lerper = icon.Object.Add(new AnchoredPositionLerper { rectTransform = icon.Rect, xA = 9f, xB = 19f });
        lerper.timer.useUnscaledTime = true;
        var words = Widgets.Heading("words", whole, 20, UIAlign.MiddleLeft);
        words.Rect.Stretch(new UIEdges(104f, 22f, 0f, 0f));
        return whole.Object.Add(new CanvasMenuItemNewGameContainer { text_large = words, personIcon = icon, iconPositionLerper = lerper });
    }

    /// <summary>
    /// One player gets the words for a new game; 3 players get the couch picture and a text in
    /// which "[number]" becomes 3.
    /// </summary>
    public void SetPlayerCount(byte playerCount) => Show(
        playerCount == 1 ? "portrait/cat_beast" : "icon/task_couch_coop",
        playerCount == 1 ? GetString("GameSetup_NewGame") : GetString("HighScore_XPlayers").Replace("[number]", NumberFormatter.FormatNumber(playerCount)));

    public void SetAsFolder() => Show("icon/folder", GetString("GameSetup_LoadGame"));

    public void SetForOnlineCoop(Action action)
    {
        // An action of another class gives null here, which matches no case: picture and words
        // then stay as they were.
        switch ((action as Action_ShowCanvasMenuWithCategory)?.ForceCategoryType)
        {
            case ForceCategoryType.OnlineCoop_Load:
                SetAsFolder();
                break;
            case ForceCategoryType.OnlineCoop_Host:
                Show("icon/task_online_coop", GetString("Multiplayer_CreateGame"));
                break;
            case ForceCategoryType.OnlineCoop_Join:
                Show("icon/online", GetString("Network_JoinGame"));
                break;
        }
    }

    private void Show(string pictureName, string words)
    {
        personIcon.Picture = Pictures.Get(pictureName);
        Write(words.InCapitals());
        SetActiveIfNeeded();
    }

    /// <summary>The row is high enough for two lines, so long words need not be small.</summary>
    private void Write(string words)
    {
        const int Largest = 20, SmallestOfOneLine = 18;
        float room = text_large.Rect.Width;
        text_large.Wraps = false;
        text_large.WriteToFit(words, Largest, room);
        // Words that fit on one line at 18 or more stay there, and so does a single word, which
        // has no space to break at.
        if (text_large.FontSize >= SmallestOfOneLine || !words.Contains(' '))
            return;
        // Written only to find the size at which the longest word fits the width; the whole text
        // then replaces it at that size and wraps. Words that would need size 14 on one line can
        // so come back to 20 on two.
        text_large.WriteToFit(words.Split(' ').Longest(), Largest, room);
        (text_large.Text, text_large.Wraps) = (words, true);
    }

    /// <summary>
    /// The row dims the icons of its category before it calls this, so the bright tints must be set
    /// after that.
    /// </summary>
    public void OnBecameSelectedItem()
    {
        (personIcon.Tint, text_large.Tint) = (Color.White, Widgets.Cream);
        iconPositionLerper.BeginLerping(IconDuration);
    }

    /// <summary>Another row is chosen.</summary>
    public void DimPersonIcon() => (personIcon.Tint, text_large.Tint) = (color_newGamePersonIcon_dimmed, color_newGameContainerText_regular);
}
