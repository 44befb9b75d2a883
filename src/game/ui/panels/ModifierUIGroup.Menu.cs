/*
 * Writes the facts of a thing as one text into a single label. MakeForMenu builds the label and
 * has to come first, as words is null until then. The Process methods choose the strings and pass
 * them to Write, which replaces what stood there before.
 */
#pragma warning disable IDE0060 // What stands in for the rows reads little yet.

namespace Cindervale;

// The facts on the page of the menu. Each kind of thing has its own.
public sealed partial class ModifierUIGroup
{
    private UIText words = null!;

    /// <summary>Where the list ends, for those who scroll it.</summary>
    public UIRect canvasMenuRightPanel_bottomPoint = null!;

    public static ModifierUIGroup MakeForMenu(UIRect container, int fontSize = 16)
    {
        var words = Widgets.Label("words", container, fontSize, UIAlign.UpperLeft, Widgets.Lilac);
        (words.Rect.AnchorMin, words.Rect.Pivot, words.Rect.SizeDelta) = (new Vector2(0f, 1f), new Vector2(0.5f, 1f), Vector2.Zero);
        // The height follows the text and the pivot is at the top, so longer facts grow downwards.
        words.Object.Add(new UIFitter { Vertical = UIFit.Preferred });
        // A child of the label, so it moves along when the text changes the height.
        var end = Widgets.Group("end", words.Rect, Vector2.Zero, Vector2.Zero, Vector2.Zero);
        return container.Object.Add(new ModifierUIGroup { words = words, canvasMenuRightPanel_bottomPoint = end });
    }

    public void ProcessInventoryItemStruct(InventoryItemStruct itemStruct, CreatureStruct? owner, InventoryActionIntention intention, bool isForBuyback)
    {
        Unfinished.Note("the facts of an item, and what is better about it");
        Write(itemStruct.Description, itemStruct.FlavourString);
    }

    public void ProcessSkill(Skill skill) => Write(skill.Description);
    public void ProcessGameMode(GameMode gameMode, DifficultyMode difficultyMode) => Write(gameMode.SmallDescription);
    public void ProcessTask(Task task) => Write(task.TitleAndDescriptionForAchievementBanner);
    /// <summary>
    /// Plain comes first because the label reads tags, as the coloured flavour in Write shows.
    /// </summary>
    public void ProcessServer(IServerStruct server) => Write(UIText.Plain(server.Address));
    public void ProcessAccountInfo() => Write("");

    /// <summary>
    /// With a flavour, the facts come first, then an empty line, then the flavour in brown; without
    /// one, the facts stand alone. Flavour may be empty but not null, as its length is read.
    /// </summary>
    private void Write(string facts, string flavour = "") => words.Text = flavour.Length > 0 ? facts + StringConsts.DoubleNewLine + flavour.WrapWithColor(Color.Hex("#c29a6b")) : facts;
}
