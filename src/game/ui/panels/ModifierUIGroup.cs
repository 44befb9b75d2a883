namespace Cindervale;

/// <summary>
/// A panel that lists facts, one row for each: what an item does, what a skill brings, who plays on a server. This part makes the rows; what stands in them is
/// written in the parts beside it. In the menu the panel is only its rows; over the room it has a plate and a head of its own.
/// </summary>
public sealed partial class ModifierUIGroup : CinderBehaviour
{
    internal const string Sign_Dot = "ui/bullet", Sign_Sword = "ui/hud_attack", Sign_Heart = "ui/hud_heart", Sign_Coin = "ui/hud_gold";
    private const float LineHeight = 7f; // canvas units

    internal static readonly Color betterColor = Color.Hex("#9be15a"), worseColor = Color.Hex("#ff7a6a"), newColor = Color.Hex("#6fc8ff");

    public ModifierUIGroupID id;

    private ModifierUIStyle style = ModifierUIStyle.Menu;
    private UIRect divContainer = null!;
    private ModifierUIDivPool2 divPool2_generic = null!;
    private bool lineIsDue;

    /// <summary>What one gives or gets for the thing. Null if nobody trades.</summary>
    public UIText? Price { get; private set; }

    /// <summary>Where the list ends, for those who scroll it.</summary>
    public UIRect canvasMenuRightPanel_bottomPoint = null!;

    /// <summary>Only the rows, which fill the width of a page.</summary>
    public static ModifierUIGroup MakeForMenu(UIRect container, ModifierUIStyle style)
    {
        var group = container.Object.Add(new ModifierUIGroup { id = ModifierUIGroupID.CanvasMenuPanel });
        group.BuildRows(container, style, spacing: 5f);
        group.canvasMenuRightPanel_bottomPoint = Widgets.Group("end", group.divContainer, Vector2.Zero, Vector2.Zero, Vector2.Zero);
        group.canvasMenuRightPanel_bottomPoint.IgnoresLayout = true;
        return group;
    }

    private void BuildRows(UIRect parent, ModifierUIStyle newStyle, float spacing)
    {
        style = newStyle;
        divContainer = UIRect.Make("facts", parent);
        (divContainer.AnchorMin, divContainer.AnchorMax, divContainer.Pivot, divContainer.SizeDelta) =
            (Vector2.UnitY, Vector2.One, new Vector2(0.5f, 1f), Vector2.Zero);
        divContainer.Object.Add(new UILayoutVertical { Spacing = spacing, ControlsWidths = true, ControlsHeights = true, FillsWidth = true });
        divContainer.Object.Add(new UIFitter { Vertical = UIFit.Preferred });
        divPool2_generic = new ModifierUIDivPool2(divContainer, style);
    }

    #region Rows

    private void BeginRows()
    {
        divPool2_generic.ReturnDivsToPool();
        lineIsDue = false;
        Price = null;
    }

    private void EndRows() => divPool2_generic.CleanUp();

    /// <summary>Before the next row, if there is one.</summary>
    private void Line() => lineIsDue = divPool2_generic.Count > 0;

    /// <param name="words">May have tags.</param>
    /// <param name="colors">White for those who leave it out.</param>
    /// <param name="sign">Null for words without any.</param>
    /// <param name="size">Of the letters, as on the smallest panel.</param>
    /// <param name="isBold">For headings and prices.</param>
    private ModifierUIDiv Row(string words, ModifierColorProfile? colors = null, string? sign = null, int size = 15, bool isBold = false)
    {
        if (lineIsDue)
        {
            lineIsDue = false;
            divPool2_generic.CreateDiv().SetLine(LineHeight, isDrawn: style.IsOverRoom && divPool2_generic.Count == 2); // what comes later needs only some air
        }

        var div = divPool2_generic.CreateDiv();
        div.SetText(words, colors ?? Database.modifierColorProfile_whiteText, sign, size, isBold);
        return div;
    }

    /// <summary>A kind, not a number: small capitals.</summary>
    private void Kind(string words, ModifierColorProfile colors, string? sign = Sign_Dot, int size = 13) =>
        Row(words.InCapitalsButForTags(), colors, sign, size, isBold: true);

    #endregion
}
