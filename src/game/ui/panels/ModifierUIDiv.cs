namespace Cindervale;

/// <summary>
/// One fact in a panel: words, a sign before them, and behind them how much better or worse that is than what the hero has. Without words it is a line, or just
/// a gap.
/// </summary>
public sealed class ModifierUIDiv : CinderBehaviour
{
    private const float BulletSize = 0.4f; // of the size of a sign
    private const float SpaceBeforeDifference = 12f; // canvas units

    private static readonly Color lineColor = Color.Hex("#6a4a86");

    public UIText text_name = null!;
    public UIImage bullet = null!, image = null!, compareIcon = null!;
    public UIText text_forComparison_rightSideNumber = null!;
    private UISizeWish wish = null!;
    private ModifierUIStyle style = null!;

    public static ModifierUIDiv Make(UIRect parent, ModifierUIStyle style)
    {
        var text = Widgets.Label("fact", parent, style.SizeOf(15), UIAlign.UpperLeft);
        var row = text.Rect;
        var bullet = Widgets.Image("sign", row, null);
        bullet.KeepsAspect = true;
        var line = Widgets.Image("line", row, null, lineColor);
        (line.Rect.AnchorMin, line.Rect.AnchorMax) = (new Vector2(0f, 0.5f), new Vector2(1f, 0.5f));
        float margin = 2f * style.SignX + 4f;
        (line.Rect.SizeDelta, line.Rect.AnchoredPosition) = (new Vector2(-margin, 2f), new Vector2(0.5f * margin, 0f));
        var icon = Widgets.Image("better or worse", row, null);
        icon.KeepsAspect = true;
        var number = Widgets.Heading("difference", icon.Rect, style.SizeOf(20), UIAlign.MiddleLeft);
        return row.Object.Add(new ModifierUIDiv
        {
            text_name = text,
            bullet = bullet,
            image = line,
            compareIcon = icon,
            text_forComparison_rightSideNumber = number,
            style = style,
            wish = row.Object.Add<UISizeWish>(),
        });
    }

    /// <param name="words">May have tags.</param>
    /// <param name="colors">Of words and bullet.</param>
    /// <param name="sign">A picture; null for words that need none.</param>
    /// <param name="size">As on the smallest panel.</param>
    /// <param name="isBold">For headings, and for what counts most.</param>
    public void SetText(string words, ModifierColorProfile colors, string? sign, int size, bool isBold)
    {
        text_name.Font = isBold ? UIFont.Bold : UIFont.Regular;
        text_name.FontSize = style.SizeOf(size);
        text_name.Text = words;
        text_name.Tint = colors.mainTextColor;
        (wish.PreferredWidth, wish.PreferredHeight) = (-1f, -1f);
        compareIcon.Object.Active = image.Object.Active = false;
        bullet.Object.Active = sign != null;
        if (sign == null)
            return;
        bool isBullet = sign == ModifierUIGroup.Sign_Dot;
        bullet.Picture = Pictures.Get(sign);
        bullet.Tint = isBullet ? colors.bulletColor : Color.White;
        bullet.Rect.Place(new Vector2(0f, 1f), Vector2.Zero, new Vector2(style.SignSize * (isBullet ? BulletSize : 1f)));
        bullet.Rect.Pivot = new Vector2(0.5f);
        bullet.Rect.AnchoredPosition = new Vector2(style.SignX, -0.5f * text_name.HeightAt(float.MaxValue) / Math.Max(1, 1 + words.Count('\n')));
    }

    /// <summary>Parts what stands above from what stands below.</summary>
    public void SetLine(float height, bool isDrawn)
    {
        text_name.Text = "";
        bullet.Object.Active = compareIcon.Object.Active = false;
        image.Object.Active = isDrawn;
        (wish.PreferredWidth, wish.PreferredHeight) = (0f, height);
    }

    /// <summary>Behind the words.</summary>
    public void SetCompareIcon(ComparisonIconType type, string number)
    {
        var (picture, color) = type switch
        {
            ComparisonIconType.Better => ("ui/better", ModifierUIGroup.betterColor),
            ComparisonIconType.New => ("ui/new", ModifierUIGroup.newColor),
            _ => ("ui/worse", ModifierUIGroup.worseColor),
        };
        float size = style.SignSize * 0.8f, words = text_name.PreferredWidth;
        compareIcon.Object.Active = true;
        compareIcon.Picture = Pictures.Get(picture);
        var difference = text_forComparison_rightSideNumber;
        (difference.Text, difference.Tint, difference.FontSize) = (number, color, style.SizeOf(type == ComparisonIconType.New ? 14 : 20)); // "new" is a word
        wish.PreferredWidth = words + SpaceBeforeDifference + size + 4f + difference.PreferredWidth;
        compareIcon.Rect.Place(new Vector2(0f, 0.5f), Vector2.Zero, new Vector2(size));
        compareIcon.Rect.Pivot = new Vector2(0f, 0.5f);
        compareIcon.Rect.AnchoredPosition = new Vector2(words + SpaceBeforeDifference, 0f);
        difference.Rect.Place(new Vector2(0f, 0.5f), Vector2.Zero, new Vector2(difference.PreferredWidth, size));
        difference.Rect.AnchoredPosition = new Vector2(size + 4f, 0f);
    }
}

/// <summary>The rows of a panel. They are used again for the next thing that it shows.</summary>
public sealed class ModifierUIDivPool2(UIRect parent, ModifierUIStyle style)
{
    private readonly List<ModifierUIDiv> divs = [];

    /// <summary>How many there are at the moment, from the top.</summary>
    public int Count { get; private set; }

    public ModifierUIDiv this[int index] => divs[index];

    public ModifierUIDiv CreateDiv()
    {
        if (Count == divs.Count)
            divs.Add(ModifierUIDiv.Make(parent, style));
        var div = divs[Count++];
        div.Object.Active = true;
        return div;
    }

    /// <summary>They stay where they are until it is known how many the next thing needs.</summary>
    public void ReturnDivsToPool() => Count = 0;

    public void CleanUp()
    {
        for (int i = Count; i < divs.Count; i++)
            divs[i].Object.Active = false;
    }
}
