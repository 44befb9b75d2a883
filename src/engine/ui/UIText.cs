namespace Cindervale.Engine;

/// <summary>A line around every letter.</summary>
public readonly record struct UIOutline(Color Color, float Width);

/// <summary>The text once more behind itself.</summary>
public readonly record struct UIShadow(Color Color, Vector2 Offset);

/// <summary>Letters cut from a thick plate: a light edge at the upper left and a dark one at the lower right.</summary>
public readonly record struct UIBevel(Color Light, Color Dark, float Width = 1f);

/// <summary>How far the corners of a text are pulled aside, in canvas units; the letters between them follow.</summary>
public readonly record struct UISlant(Vector2 UpperLeft, Vector2 UpperRight, Vector2 LowerLeft, Vector2 LowerRight)
{
    /// <summary>The upper edge goes to the right by that much, the lower one to the left.</summary>
    public static UISlant Lean(float by) => new(new Vector2(by, 0f), new Vector2(by, 0f), new Vector2(-by, 0f), new Vector2(-by, 0f));

    internal Vector2 At(Vector2 part) => Vector2.Lerp(Vector2.Lerp(LowerLeft, LowerRight, part.X), Vector2.Lerp(UpperLeft, UpperRight, part.X), part.Y);
}

/// <summary>
/// Words on a canvas. While it is <see cref="IsRich"/>, tags change colour and size: &lt;color=#rrggbb&gt;, &lt;color=#rrggbbaa&gt;, &lt;size=n&gt; and their
/// ends. Blanks are never merged or dropped, so they may make room for icons.
/// </summary>
public sealed partial class UIText : UIGraphic, IUIWisher
{
    /// <summary>No name is longer; some of those that come from outside have no other end.</summary>
    public const int LongestName = 64;

    [Copied] private string text = "";
    [Copied] private UIFont font = UIFont.Regular;
    [Copied] private int fontSize = 18;
    [Copied] private UIAlign align;
    [Copied] private float lineSpacing = 1f;
    [Copied] private bool wraps = true;
    [Copied] private bool isRich = true;
    [Copied] private bool isHidden;
    [Copied] private int lettersShown = int.MaxValue;
    [Copied] private UIOutline? outline;
    [Copied] private UIShadow? shadow;
    [Copied] private UIBevel? bevel;
    [Copied] private UISlant? slant;
    [Copied] private float? madeAtScale;

    private readonly TextBlock block = new();
    private bool isWritten;
    private float brokenAt = -1f;

    public string Text { get => text; set => Set(ref text, value); }
    public UIFont Font { get => font; set => Set(ref font, value); }

    /// <summary>In canvas units.</summary>
    public int FontSize { get => fontSize; set => Set(ref fontSize, value); }

    /// <summary>Where the lines lie in the rectangle. They may be larger than it.</summary>
    public UIAlign Align { get => align; set => SetLook(ref align, value); }

    /// <summary>The distance from line to line; 1 is what the font asks for.</summary>
    public float LineSpacing { get => lineSpacing; set => Set(ref lineSpacing, value); }

    /// <summary>Lines end at the edge of the rectangle.</summary>
    public bool Wraps { get => wraps; set => Set(ref wraps, value); }

    /// <summary>Reads tags. Off for what players typed.</summary>
    public bool IsRich { get => isRich; set => Set(ref isRich, value); }

    /// <summary>Takes room, but is not drawn.</summary>
    public bool IsHidden { get => isHidden; set => SetLook(ref isHidden, value); }

    /// <summary>How many signs are drawn, blanks included. All of them take room, so a text that is being typed lies where it will lie in the end.</summary>
    public int LettersShown { get => lettersShown; set => SetLook(ref lettersShown, value); }

    /// <summary>A tenth of the font size suits headings.</summary>
    public UIOutline? Outline { get => outline; set => SetLook(ref outline, value); }
    public UIShadow? Shadow { get => shadow; set => SetLook(ref shadow, value); }
    public UIBevel? Bevel { get => bevel; set => SetLook(ref bevel, value); }
    public UISlant? Slant { get => slant; set => SetLook(ref slant, value); }

    /// <summary>
    /// For words that fly about and are gone within a second: their letters are made only once, so many times as large as they are written, and stretched from
    /// there. Others get letters of their own for each size at which they rest.
    /// </summary>
    public float? MadeAtScale { get => madeAtScale; set => SetLook(ref madeAtScale, value); }

    /// <summary>What is read on the screen: the text without its tags.</summary>
    public string Words => isRich ? RichText.WithoutTags(text) : text;

    /// <summary>A text as it is read, for those who search in it.</summary>
    public static string WithoutTags(string text) => RichText.WithoutTags(text);

    /// <summary>Makes names and messages of other people harmless: no tags, no line breaks, and no end of letters.</summary>
    public static string Plain(string text, int longest = LongestName) => RichText.Plain(text, longest);

    /// <summary>The width of its longest line if none is wrapped; tags take no room.</summary>
    public float PreferredWidth
    {
        get
        {
            Write();
            return block.FullWidth;
        }
    }

    /// <summary>The width of its longest line so far, while letters are being typed.</summary>
    public float ShownWidth
    {
        get
        {
            HeightAt(Rect.Width);
            float widest = 0f;
            foreach (ref readonly var line in block.Lines)
            {
                float width = 0f;
                for (int i = line.First, end = Math.Min(line.First + line.Count, lettersShown); i < end; i++)
                    width += block.Letters[i].Advance;
                widest = MathF.Max(widest, width);
            }
            return widest;
        }
    }

    /// <summary>The height that it needs in a rectangle of that width.</summary>
    public float HeightAt(float width)
    {
        Write();
        float breakAt = wraps && width < block.FullWidth ? width : float.PositiveInfinity;
        if (breakAt != brokenAt)
            block.Break(breakAt, lineSpacing);
        brokenAt = breakAt;
        return block.Height;
    }

    UIWish IUIWisher.WishFor(int axis) => new(0f, axis == 0 ? PreferredWidth : HeightAt(Rect.Width));

    /// <summary>Fonts have changed: every text on the screen may have another size.</summary>
    internal static void MeasureAll()
    {
        var all = Lent<UIText>.Take();
        foreach (var root in Scene.Roots)
            root.GetAllBelow(all);
        foreach (var text in all)
            text.SizeChanged();
        Lent<UIText>.Return(all);
    }

    private protected override void SizeChanged()
    {
        isWritten = false;
        base.SizeChanged();
    }

    private void Write()
    {
        if (isWritten)
            return;
        isWritten = true;
        brokenAt = -1f;
        block.Write(text, font.Current, fontSize, isRich);
    }
}
