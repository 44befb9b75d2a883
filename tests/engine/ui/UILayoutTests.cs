/*
 * Checks the sizes and places that layouts and fitters give to trees of rects. The tests build a
 * tree, have it laid out by LayoutNow or a Step, and compare the result with sums worked out by
 * hand. Sizes pass both ways: a parent's width limits how its texts break, and the height of the
 * texts decides how high the parent becomes.
 */
namespace Cindervale.Tests;

public sealed class UILayoutTests : EngineTest
{
    [TestCase(false, TestName = "at the end of the frame")]
    [TestCase(true, TestName = "when asked in between")]
    public void ATextInAFitterInAColumnInAFitterSettlesAtOnce(bool now)
    {
        var panel = UIRect.Make("panel").Place(new(0.5f, 1), new(0, 0), new(1, 1));
        panel.Width = 220;
        panel.Object.Add(new UILayoutVertical { Padding = new(10), Spacing = 5 });
        panel.Object.Add(new UIFitter { Vertical = UIFit.Preferred });
        var heading = AddText(panel, "Kittens", UIFit.Preferred);
        // Between paddings of 10 a width of 220 leaves 200, at which this text breaks into four
        // lines.
        var story = AddText(panel, "They were last seen near the lake of fire, and none of them looked worried.", UIFit.Off);
        var badge = UIRect.Make("badge", panel).Place(new(0, 0), new(0, 0), new(30, 30));

        Settle();
        // Measured and not written down, so that the sums do not depend on the font's line height.
        float line = heading.Rect.Height;
        Assert.That(heading.Rect.Width, Is.EqualTo(heading.PreferredWidth));
        Assert.That(story.Rect.Height, Is.EqualTo(4 * line).Within(0.01f));
        Assert.That(panel.Height, Is.EqualTo(10 + line + 5 + 4 * line + 5 + 30 + 10).Within(0.01f));
        Assert.That(badge.WorldBox.Min.Y, Is.EqualTo(panel.WorldBox.Min.Y + 10).Within(0.01f), "the last child ends at the padding");

        // One change at the leaf goes all the way up.
        story.Text = "Found!";
        badge.Object.Active = false;
        Settle();
        // The inactive badge takes its spacing along, so only one gap of 5 is left.
        Assert.That(panel.Height, Is.EqualTo(10 + line + 5 + line + 10).Within(0.01f));

        // LayoutNow is asked of a leaf, the second time even of an inactive one, and has to reach
        // the panel above it.
        void Settle()
        {
            if (now)
                badge.LayoutNow();
            else
                Step();
        }

        static UIText AddText(UIRect into, string text, UIFit horizontal)
        {
            // The fitter has to replace the height of 7.
            var rect = UIRect.Make("text", into).Place(new(0, 1), new(0, 0), new(200, 7));
            rect.Object.Add(new UIFitter { Horizontal = horizontal, Vertical = UIFit.Preferred });
            return rect.Object.Add(new UIText { Text = text });
        }
    }

    // Three children that want 50, 50 and 20; the last one takes at least 20.
    [TestCase(200, false, false, "40-90 90-140 140-160", TestName = "what keeps its size lies in the middle")]
    [TestCase(180, true, true, "0-70 70-140 140-180", TestName = "room that is left over is shared")]
    [TestCase(70, true, true, "0-25 25-50 50-70", TestName = "with too little room nobody gets less than the minimum")]
    public void ARowSharesItsRoom(float width, bool controls, bool fills, string expected)
    {
        // Together the children want 120. At 200 the 80 left over are split, 40 on either side. At
        // 180 each child gets 20 of the 60 left over. At 70 the last one keeps its 20, and the
        // other two share 50.
        var row = UIRect.Make("row").Place(new(0, 0), new(0, 0), new(width, 10));
        row.Object.Add(new UILayoutHorizontal { ControlsWidths = controls, FillsWidth = fills, Align = UIAlign.UpperCentre });
        // The size is set as well as wished for, because without ControlsWidths the row takes its
        // children as large as they are.
        foreach (var (wanted, least) in new[] { (50, 0), (50, 0), (20, 20) })
        {
            var child = UIRect.Make("child", row).Place(new(0, 0), new(0, 0), new(wanted, 10));
            child.Object.Add(new UISizeWish { PreferredWidth = wanted, MinimumWidth = least });
        }

        // It comes last and takes no room, which is why the check below stops at places - 1.
        UIRect.Make("beside", row).IgnoresLayout = true;
        row.LayoutNow();

        var places = row.Object.Children.Count;
        Assert.That(string.Join(' ', Enumerable.Range(0, places - 1).Select(i => row.Object.Child(i).Get<UIRect>()!.WorldBox)
            .Select(box => $"{box.Min.X}-{box.Max.X}")), Is.EqualTo(expected));
    }

    [Test]
    public void ACopyCanBeMeasuredBeforeItIsShown()
    {
        var into = UIRect.Make("into");
        var template = UIRect.Make("template", into, active: false);
        template.Object.Add(new UILayoutHorizontal { ControlsWidths = true, ControlsHeights = true });
        template.Object.Add(new UIFitter { Horizontal = UIFit.Preferred, Vertical = UIFit.Preferred });
        UIRect.Make("text", template).Object.Add(new UIText { Text = "short" });

        // The copy is still inactive, and LayoutNow has to measure it all the same; showing it
        // later must not change the width.
        var copy = template.Copy(into.Object);
        var text = copy.Object.GetBelow<UIText>()!;
        copy.LayoutNow();
        Assert.That(copy.Width, Is.EqualTo(text.PreferredWidth));
        text.Text = "quite a bit longer";
        copy.LayoutNow();
        Assert.That(copy.Width, Is.EqualTo(text.PreferredWidth));
        copy.Object.Active = true;
        Step();
        Assert.That(copy.Width, Is.EqualTo(text.PreferredWidth));
    }

    [Test]
    public void AGridGrowsByRows()
    {
        var grid = UIRect.Make("grid").Place(new(0, 1), new(0, 0), new(100, 1));
        // Three cells and two gaps fill the width exactly: 3 * 30 + 2 * 5 = 100. So seven cells
        // need three rows, and four once there are two columns.
        var layout = grid.Object.Add(new UILayoutGrid { CellSize = new(30, 20), Spacing = new(5, 2) });
        grid.Object.Add(new UIFitter { Vertical = UIFit.Preferred });
        for (int i = 0; i < 7; i++)
            UIRect.Make("cell", grid);

        grid.LayoutNow();
        Assert.That(grid.Height, Is.EqualTo(3 * 20 + 2 * 2));
        layout.Columns = 2;
        grid.LayoutNow();
        Assert.That(grid.Height, Is.EqualTo(4 * 20 + 3 * 2));
        // The seventh cell begins the fourth row, 3 * (20 + 2) = 66 below the upper edge.
        Assert.That(grid.Object.Child(6).Get<UIRect>()!.WorldBox, Is.EqualTo(new Box(new(0, -86), new(30, -66))));
    }
}
