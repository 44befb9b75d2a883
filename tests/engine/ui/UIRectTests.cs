/*
 * Checks how anchors, pivot, position and SizeDelta turn into a place in the world, and what
 * becomes of them when the object is moved, copied or given to another parent. SetUp makes a
 * parent with its lower left corner at the origin, so the boxes follow by hand: a size is the
 * anchors' share of the parent plus SizeDelta, and the pivot says which point of the rect is held.
 */
namespace Cindervale.Tests;

public sealed class UIRectTests : EngineTest
{
    private UIRect parent = null!;

    [SetUp]
    public void SetUp()
    {
        parent = UIRect.Make("parent").Place(new(0.5f), new(100, 50), new(200, 100)); // from (0, 0) to (200, 100)
    }

    [TestCase(0, 0, 0, 0, 0, 0, /* expected */ 0, 0, 40, 20, TestName = "held at the lower left corner")]
    [TestCase(1, 1, 1, 1, 1, 1, /* expected */ 160, 80, 200, 100, TestName = "held at the upper right corner")]
    [TestCase(0.5f, 0.5f, 0.5f, 0.5f, 0, 1, /* expected */ 100, 30, 140, 50, TestName = "hangs from the middle by its upper left corner")]
    [TestCase(0, 0, 1, 1, 0.5f, 0.5f, /* expected */ -20, -10, 220, 110, TestName = "stretched, and larger than its parent")]
    [TestCase(0, 1, 1, 1, 0.5f, 1, /* expected */ -20, 80, 220, 100, TestName = "stretched along the upper edge")]
    public void AnchorsAndPivotDecideWhereItLies(
        float minX, float minY, float maxX, float maxY, float pivotX, float pivotY, float left, float bottom, float right, float top)
    {
        // Stretched from 0 to 1, the width is 200 + 40 = 240; with the pivot in the middle that is
        // 20 beyond either side, from -20 to 220.
        var rect = UIRect.Make("rect", parent);
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.SizeDelta) = (new(minX, minY), new(maxX, maxY), new(pivotX, pivotY), new(40, 20));

        Assert.That(rect.WorldBox, Is.EqualTo(new Box(new(left, bottom), new(right, top))));

        // The same place, reached by changing the parent last.
        parent.Place(new(0.5f), new(0, 0), new(10, 10));
        parent.Place(new(0.5f), new(100, 50), new(200, 100));
        Assert.That(rect.WorldBox, Is.EqualTo(new Box(new(left, bottom), new(right, top))));
    }

    [Test]
    public void MovingTheObjectMovesTheAnchoredPosition()
    {
        var rect = UIRect.Make("rect", parent).Place(new(1, 1), new(-10, -10), new(40, 20));
        rect.Object.Position += new Vector2(3, 4);
        Assert.That(rect.AnchoredPosition, Is.EqualTo(new Vector2(-7, -6)));

        parent.Width = 300; // its right edge moves by 50, and what is held there goes along
        // Across it is 250 - 7 = 243, and upwards still 100 - 6 = 94.
        Assert.That(rect.WorldBox.Max, Is.EqualTo(new Vector2(243, 94)));
    }

    [TestCase(true, 190, 90)]
    [TestCase(false, 990, 490)]
    public void InANewParentItKeepsItsPlaceInTheWorldOrItsValues(bool keepPlace, float right, float top)
    {
        var other = UIRect.Make("other").Place(new(0.5f), new(500, 250), new(1000, 500));
        // Its upper right corner lies at (190, 90). Keeping the place makes the anchored position
        // 190 - 1000 = -810 and 90 - 500 = -410; keeping the values puts the corner at (1000 - 10,
        // 500 - 10).
        var rect = UIRect.Make("rect", parent).Place(new(1, 1), new(-10, -10), new(40, 20));
        rect.Object.SetParent(other.Object, keepPlace);

        Assert.That(rect.WorldBox.Max, Is.EqualTo(new Vector2(right, top)));
        Assert.That(rect.AnchoredPosition, Is.EqualTo(new Vector2(right - 1000, top - 500)));
    }

    [Test]
    public void ACopyFitsItselfIntoItsNewParent()
    {
        var template = UIRect.Make("template", parent, active: false).Stretch(new UIEdges(10));
        UIRect.Make("corner", template).Place(new(1, 0), new(0, 0), new(4, 4));
        var other = UIRect.Make("other").Place(new(0.5f), new(500, 250), new(1000, 500));

        var copy = template.Copy(other.Object);
        // The stretched copy lies 10 inside its new parent of 1000 by 500. Its child is held at
        // the lower right corner of that, so the child's top is 10 + 4 = 14.
        Assert.That(copy.WorldBox, Is.EqualTo(new Box(new(10, 10), new(990, 490))));
        Assert.That(copy.Object.Child(0).Get<UIRect>()!.WorldBox.Max, Is.EqualTo(new Vector2(990, 14)));
    }
}
