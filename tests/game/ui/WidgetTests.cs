/*
 * Tries the parts of the interface one by one on a bare canvas that is made anew for each test:
 * buttons, a slider, the fading frame, the item panel, number input and notifications. A test
 * makes its part, feeds it with touches, presses or calls, and lets some frames pass before it
 * reads the result, because layout, input and movement are worked out as the game steps. Expected
 * places are taken from the pixel boxes of the parts themselves, not from fixed numbers.
 */
namespace Cindervale.Tests;

/// <summary>The small parts that every screen is made of.</summary>
public sealed class WidgetTests : GameTest
{
    private UIRect canvas = null!;

    [SetUp]
    public void OpenCanvas() => canvas = Widgets.Canvas("test", Game.Object, SortingLayers.Menu).Rect;

    #region Buttons

    [Test]
    public void AButtonShowsWhatPressesItOnTheDeviceInHand()
    {
        var player = Game.SystemPlayer!;
        var button = Button.Make("button", canvas, 240f);
        button.UpdateButton(player, player.menusGoForward, "Take", null, touchscreen_showGlyphs: true);
        Assert.That(UIWords(button.VisibleText), Is.EqualTo("[E] Take"));

        var pad = Engine.Devices.AttachPad("Pad");
        Step(2);
        // The pad has to be used, after being attached, for the button to change over. The key
        // then leaves the text, and the pad's glyph stands in an image of its own.
        pad.Press(PadControl.South);
        Step(3);
        Assert.That(button.VisibleText, Is.EqualTo("Take"));
        Assert.That(button.glyphImage.Picture, Is.SameAs(player.menusGoForward.ControllerButtonGlyph));
    }

    /// <summary>
    /// Puts the string through a throwaway UIText, whose Words can be compared as plain text.
    /// </summary>
    private static string UIWords(string text) => new UIText { Text = text }.Words;

    private sealed class Refused : Action
    {
        public override bool DimConfirmButton => true;
    }

    [Test]
    public void WhatCannotBeDoneNowCannotBePressed()
    {
        var button = Button.Make("button", canvas, 240f);
        button.UpdateButton(Game.SystemPlayer, null, "Drink", new Refused(), touchscreen_showGlyphs: true);
        Assert.That((button.IsDimmed, button.IsClickable), Is.EqualTo((true, false)));
        // The same button is updated once more without an action, so the dimming of the refused
        // one must not stick to it.
        button.UpdateButton(Game.SystemPlayer, null, "Drink", null, touchscreen_showGlyphs: true);
        Assert.That((button.IsDimmed, button.IsClickable), Is.EqualTo((false, true)));
        // The test runs while the title is shown, so listing that state forbids pressing a button
        // that was clickable a moment ago.
        button.gameStatesThatProhibitPressing = [Database.gameState_showingTitleScreen];
        Assert.That(button.IsClickable, Is.False);
    }

    [Test]
    public void AClickCountsWhereItBeganAndEnded()
    {
        var button = Button.Make("button", canvas, 240f);
        Step();
        int clicks = 0;
        var (inside, outside) = (button.panelRect.PixelBox.Centre, new Vector2(5f));
        // Of the three ways a finger can go, only the one that both begins and ends on the button
        // counts, hence one click in all.
        foreach (var (from, to) in new[] { (inside, inside), (inside, outside), (outside, inside) })
        {
            Engine.Devices.Touch(1, from);
            Step(2);
            Engine.Devices.Touch(1, to);
            Step();
            Engine.Devices.EndTouch(1, to);
            Step();
            // The release is read one step after the finger is lifted, and a further step passes
            // before the next touch, so that no release is counted twice.
            clicks += button.touchArea.IsUp ? 1 : 0;
            Step();
        }

        Assert.That(clicks, Is.EqualTo(1));
        Assert.That(button.IsHovered, Is.False);
    }

    #endregion

    /// <summary>Exactly between two notches the left one wins.</summary>
    [TestCase(0f, 1)]
    [TestCase(0.5f, 1)]
    [TestCase(0.99f, 3)]
    public void AFingerMovesASliderToTheNearestNotch(float part, int expected)
    {
        var slider = UISlider.Make(canvas, new Vector2(0.5f), Vector2.Zero, 400f);
        // The current value 9 belongs to none of the three notches, so the slider also has to cope
        // with a value it does not offer.
        slider.SetNotches([new(1, "small"), new(2, "large"), new(3, "larger")], current: 9);
        Step();
        byte moved = 1;
        slider.Moved = value => moved = value.byteAmount;
        var box = slider.Object.Get<UIRect>()!.PixelBox;
        // A part of 0.5 is only a sign here: the finger goes to a third of the width. With three
        // notches in the middle of their thirds, at 1/6, 1/2 and 5/6, that is exactly between the
        // first and the second, and the left one with value 1 must win.
        float x = part == 0.5f ? box.Min.X + box.Width / 3f : box.Min.X + box.Width * part;
        Engine.Devices.Touch(1, new Vector2(x, box.Centre.Y));
        Step(3);
        Assert.That(moved, Is.EqualTo(expected));
    }

    #region Faders

    [Test]
    public void TheFrameOfTheScreenBoundsIsGoneHoweverQuicklyItIsLeft()
    {
        var bounds = Game.canvas_screenBounds;
        bounds.Show(true);
        // The frame is told to go while it is still appearing; its child must end up inactive all
        // the same.
        Run(seconds: 0.1f);
        bounds.Show(false);
        Run(seconds: 1f);
        Assert.That(bounds.Object.Child(0).Active, Is.False);
    }

    #endregion

    [Test]
    public void TheItemPanelIsCondensedThenHiddenThenBack()
    {
        var minimizer = ModifierUIGroup.MakeOverRoom(canvas, Vector2.Zero).minimizer;
        var states = new List<MinimizerState>();
        for (int i = 0; i < 3; i++)
        {
            // If the second call counted as well, each pass would move on by two and the list
            // would read Minimized, Condensed, Maximized. The 0.4 seconds let the movement end, so
            // that the next pass is heard again.
            minimizer.ToggleState();
            minimizer.ToggleState(); // during the movement nobody listens
            Run(seconds: 0.4f);
            states.Add(minimizer.state);
        }

        Assert.That(states, Is.EqualTo([MinimizerState.Condensed, MinimizerState.Minimized, MinimizerState.Maximized]));
        Assert.That((minimizer.Object.Active, minimizer.Object.LocalScale), Is.EqualTo((true, Vector2.One)));
    }

    /// <summary>
    /// The last number consists of digits only but is beyond the 2147483647 an int can hold, so
    /// like the empty text it gives null and does not throw.
    /// </summary>
    [TestCase("123", 123)]
    [TestCase("", null)]
    [TestCase("99999999999", null)]
    public void ANumberThatIsNoneIsNoCrash(string typed, int? expected)
    {
        var text = new CustomString(64) { onlyAllowNumbers = true };
        text.SetStringAndTrimIfNeeded(typed);
        Assert.That(text.Int, Is.EqualTo(expected));
    }

    [Test]
    public void TheNewestNotificationStandsOnTopAndAllGoAway()
    {
        foreach (string title in new[] { "one", "two", "three" })
            NotificationSystem.CreateNotification(null, title, "It <size=90>happened</size>.", NotificationSystem.colorProfile_default, duration: 2f);
        Run(seconds: 1f);
        // The cards show their titles in capitals. They are listed from the newest to the oldest,
        // and as Y grows upwards, falling heights mean that the newest is on top.
        float[] heights = [.. new[] { "THREE", "TWO", "ONE" }.Select(title => Engine.FindText(title)!.Rect.PixelBox.Centre.Y)];
        Assert.That(heights, Is.Ordered.Descending);
        // Five seconds have then passed since they were created, well beyond their duration of
        // two.
        Run(seconds: 4f);
        Assert.That(Engine.FindText("ONE"), Is.Null);
    }

    /// <summary>Whoever buys one thing after the other needs them.</summary>
    [Test]
    public void NewsNeverLieOverTheButtonsOfTheMenu()
    {
        new Action_ShowCanvasMenuWithCategory(Game.GetCategory(CategoryID.AudioOptions)!).ExecuteAction();
        Run(seconds: 1f);
        foreach (string title in new[] { "one", "two", "three", "four" })
            NotificationSystem.CreateNotification(null, title, "Loose Bow\nGold: 99", NotificationSystem.colorProfile_gold);
        Run(seconds: 1.5f);
        var cards = Engine.All<NotificationDiv>().Where(static card => card.Object.ActiveInTree).Select(static card => card.panelRect.PixelBox.Min.Y).ToArray();
        // Four cards must still be there, and the lower edge of the lowest may not be below the
        // upper edge of the back button.
        Assert.That(cards, Has.Length.EqualTo(4).And.All.GreaterThanOrEqualTo(Game.canvasMenu.backButton.panelRect.PixelBox.Max.Y));
    }
}
