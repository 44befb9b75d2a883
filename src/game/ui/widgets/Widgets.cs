namespace Cindervale;

/// <summary>How panels, pictures and texts of the interface look, and the short way to make them. Buttons make themselves: <see cref="Button.Make"/>.</summary>
public static class Widgets
{
    public static readonly Color Ink = Color.Hex("#1a0f22");
    public static readonly Color Cream = Color.Hex("#fffdf4");
    public static readonly Color Ember = Color.Hex("#ffc46b");
    public static readonly Color Lilac = Color.Hex("#e8dcf4"); // longer texts on dark panels
    public static readonly Color Night = Color.Hex("#0c0814");

    /// <summary>A canvas over the screen, as far as the player sees it, whose units follow his UI scale.</summary>
    /// <param name="fillsScreen">To the very edges: for what has no words, or belongs to places in the room.</param>
    public static UICanvas Canvas(string name, SceneObject parent, SortingLayer layer, int order = 0, bool active = true, bool fillsScreen = false)
    {
        var thing = new SceneObject(name, parent, active) { Layer = Layer.UI };
        thing.Add(new UIScaler { FillsScreen = fillsScreen }); // first, so that the canvas has its size at once
        return thing.Add(new UICanvas { SortingLayer = layer, SortingOrder = order });
    }

    /// <summary>Behind everything else on a canvas, up to the very edges of the screen.</summary>
    public static UIImage Shade(string name, UIRect canvas, Color tint, string? picture = null)
    {
        var shade = Image(name, canvas, picture, tint);
        shade.Object.Add<UIBackdrop>();
        return shade;
    }

    /// <summary>For what hangs on the very edges of the screen and has no words.</summary>
    public static UIRect WholeScreen(string name, UIRect canvas)
    {
        var whole = UIRect.Make(name, canvas).Stretch();
        whole.Object.Add<UIBackdrop>();
        return whole;
    }

    /// <summary>Fills its parent until it is placed.</summary>
    public static UIImage Image(string name, UIRect parent, string? picture, Color? tint = null) =>
        UIRect.Make(name, parent).Stretch().Object.Add(new UIImage { Picture = picture == null ? null : Pictures.Get(picture), Tint = tint ?? Color.White });

    /// <inheritdoc cref="Image"/>
    public static UIText Label(string name, UIRect parent, int size, UIAlign align = UIAlign.Centre, Color? tint = null) =>
        UIRect.Make(name, parent).Stretch().Object.Add(new UIText { FontSize = size, Align = align, Tint = tint ?? Cream });

    /// <summary>Large words with a dark edge: titles, numbers, buttons.</summary>
    public static UIText Heading(string name, UIRect parent, int size, UIAlign align = UIAlign.Centre, Color? tint = null)
    {
        var label = Label(name, parent, size, align, tint);
        (label.Font, label.Outline, label.Wraps) = (UIFont.Heading, new UIOutline(Ink, MathF.Max(2f, size / 9f)), false);
        return label;
    }

    /// <summary>Words that are too long for their place, as they are in some languages, are written smaller.</summary>
    public static void WriteToFit(this UIText text, string words, int fontSize, float room)
    {
        int smallest = text.Font == UIFont.Heading ? 9 : 11; // drawn capitals fill their whole size
        text.Text = words;
        text.FontSize = fontSize;
        if (text.PreferredWidth is var width && width > room)
            text.FontSize = Math.Max(smallest, (int)(fontSize * room / width));
    }

    /// <summary>Equals in a row have letters of one size, that of the longest.</summary>
    public static void WriteAlike(IEnumerable<UIText> row)
    {
        var texts = row.ToList();
        int size = texts.Count == 0 ? 0 : texts.Min(static text => text.FontSize);
        foreach (var text in texts)
            text.FontSize = size;
    }

    /// <summary>The least width in which a text needs no more lines than in that one: its lines are about equally long.</summary>
    public static float BalancedWidth(this UIText text, float room)
    {
        const float Step = 16f;
        float height = text.HeightAt(room), width = MathF.Min(room, MathF.Ceiling(text.PreferredWidth));
        while (width > 2f * Step && text.HeightAt(width - Step) <= height)
            width -= Step;
        return width;
    }

    /// <summary>An empty rectangle of a size, held at a point of its parent.</summary>
    public static UIRect Group(string name, UIRect parent, Vector2 anchor, Vector2 offset, Vector2 size) =>
        UIRect.Make(name, parent).Place(anchor, offset, size);
}
