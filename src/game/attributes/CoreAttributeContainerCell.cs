/*
 * Builds one cell of a grid and switches it between three faces: a picture with name and text, a
 * group heading, or nothing. Make lays out the widgets once and hands them to the cell. After that
 * SetData, SetHeader and SetBlank each call Show, which turns the widgets of the wanted face on
 * and the others off. A cell can therefore change its face at any time, and the words of a hidden
 * face stay in their widgets until they are set again.
 */
namespace Cindervale;

/// <summary>An attribute or a blessing with its picture, its name and what it means; or the head of a group, or nothing at all.</summary>
public sealed class CoreAttributeContainerCell : CinderBehaviour
{
    private const float CircleSize = 62f, TextX = 84f; // canvas units

    private UIText text_name = null!, text_description = null!, text_header = null!;
    private UIImage image = null!, fade = null!, line = null!;
    private SceneObject circle = null!;
    private IconGlimmer glimmer = null!;

    public static CoreAttributeContainerCell Make(UIRect grid)
    {
        var rect = UIRect.Make("cell", grid);
        var fade = Widgets.Image("glow", rect, "fx/glow");
        // 62 + 60 = 122 units across, so the glow reaches out on all sides of the slot, which has
        // only 62.
        fade.Rect.Place(Vector2.UnitY, new Vector2(-22f, 14f), new Vector2(CircleSize + 60f));
        var slot = Widgets.Image("slot", rect, "ui/slot");
        slot.Rect.Place(Vector2.UnitY, new Vector2(7f, -8f), new Vector2(CircleSize));
        var image = Widgets.Image("picture", slot.Rect, null);
        image.KeepsAspect = true;
        // Edges of 11 leave 62 - 22 = 40 units for the picture inside the slot.
        image.Rect.Stretch(new UIEdges(11f));
        var name = Widgets.Label("name", rect, 17, UIAlign.LowerLeft);
        (name.Font, name.Wraps) = (UIFont.Bold, false);
        name.Rect.Place(Vector2.UnitY, new Vector2(TextX, -6f), new Vector2(300f, 28f)); // cells are higher in some languages
        var description = Widgets.Label("description", rect, 14, UIAlign.UpperLeft, Database.menuItemSubtitleColor);
        description.Rect.Stretch(new UIEdges(TextX, 12f, 38f, 0f));
        var header = Widgets.Heading("header", rect, 18, UIAlign.MiddleLeft, Widgets.Ember);
        header.Rect.Stretch(new UIEdges(8f, 0f, 26f, 8f));
        var line = Widgets.Image("line", header.Rect, "ui/streak", Widgets.Ember.WithAlpha(0.35f));
        line.Rect.Place(Vector2.Zero, new Vector2(0f, 4f), new Vector2(360f, 3f));
        return rect.Object.Add(new CoreAttributeContainerCell
        {
            text_name = name,
            text_description = description,
            text_header = header,
            image = image,
            fade = fade,
            line = line,
            circle = slot.Object,
            glimmer = IconGlimmer.Make(slot.Rect, CircleSize),
        });
    }

    /// <param name="picture">In the slot.</param>
    /// <param name="glow">Behind it.</param>
    /// <param name="name">With its number.</param>
    /// <param name="description">What it is good for.</param>
    /// <param name="life">Particles over the picture.</param>
    public void SetData(Picture picture, Color glow, string name, string description, string? life = null)
    {
        Show(isHeader: false, isBlank: false);
        glimmer.Show(life);
        (image.Picture, fade.Tint) = (picture, glow.WithAlpha(0.35f));
        // The label doesn't wrap, so the name must fit into what is left of the row: a cell 300
        // units wide leaves 300 - 84 - 6 = 210.
        text_name.WriteToFit(name, 17, Language.Current.CoreAttributeCellWidth - TextX - 6f);
        text_description.Text = description;
    }

    public void SetHeader(string words)
    {
        Show(isHeader: true, isBlank: false);
        text_header.Text = words.WithFancyHeaderSizes(23);
    }

    public void SetBlank() => Show(isHeader: false, isBlank: true);

    private void Show(bool isHeader, bool isBlank)
    {
        // The cell itself stays active even when blank; only its contents go.
        Object.Active = true;
        // The picture isn't named here because it lies below the slot and goes with it.
        circle.Active = fade.Object.Active = text_name.Object.Active = text_description.Object.Active = !isHeader && !isBlank;
        text_header.Object.Active = line.Object.Active = isHeader;
    }
}
