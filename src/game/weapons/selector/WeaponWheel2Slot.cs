/*
 * Shows one weapon place and moves it, with a state and a single timer behind all its motion. On
 * the wheel, OnAboutToBeShownOnWheel starts a short wait, Frame then grows the slot out of the
 * middle to its target, and BeginShrinking sends it back; in the menu, PutAt skips the flight.
 * Make builds the widgets once and Init fills them again for another weapon. Wait, flight and pop
 * share the timer, so starting one replaces the duration of another.
 */
using static Cindervale.WeaponWheel2SlotState;

namespace Cindervale;

/// <summary>A place for a weapon: on the wheel, where it flies out of the hero and back, and in the menu, where it rests.</summary>
public sealed class WeaponWheel2Slot : CinderBehaviour
{
    private const float BackgroundSize = 92f, ChosenSize = 100f, IconSize = 52f; // canvas units, with the marks around the frame
    /// <summary>
    /// Half the slot's own rect, which is thus 68 units wide. Touches are measured against that
    /// rect, not against the frame picture of 92 or 100 that reaches beyond it.
    /// </summary>
    private const float Radius = 34f;
    private const float DelayIncrement = 0.01f, FadeDuration = 0.1f; // seconds
    private const float PopScale = 1.3f, PopDuration = 0.15f, PopScale_Loadout = 1.155f, PopDuration_Loadout = 0.125f;

    public readonly Timer timer = new();
    public WeaponWheel2SlotState state;
    public bool isForLoadout;
    private UIRect rect = null!;
    private UIImage background = null!;
    private InventoryItemIconObject icon = null!;
    private UIText number = null!;
    /// <summary>
    /// Frame looks at this only in the state Visible.
    /// </summary>
    private bool animating;

    /// <summary>From the middle of the wheel.</summary>
    public Vector2 targetLocalPosition { get; private set; }

    public bool ContainsItem { get; private set; }

    public static WeaponWheel2Slot Make(UIRect parent, bool isForLoadout)
    {
        var rect = Widgets.Group("slot", parent, new Vector2(0.5f), Vector2.Zero, new Vector2(2f * Radius));
        var slot = new WeaponWheel2Slot { rect = rect, isForLoadout = isForLoadout, background = Widgets.Image("frame", rect, "ui/wheel_slot") };
        slot.icon = InventoryItemIconObject.Make(rect, new Vector2(Radius, 0f), IconSize);
        slot.icon.glow.Enabled = false;
        slot.number = Widgets.Label("key", rect, 14, UIAlign.Centre, Widgets.Cream);
        (slot.number.Font, slot.number.Outline) = (UIFont.Bold, new UIOutline(Widgets.Ink, 2.5f));
        slot.number.Rect.Place(new Vector2(1f, 0f), new Vector2(2f, 2f), new Vector2(16f));
        // The pop in the menu keeps its pace even if game time is slowed or stopped.
        if (isForLoadout)
            slot.timer.useUnscaledTime = true;
        return rect.Object.Add(slot);
    }

    /// <param name="weapon">Null for an empty place.</param>
    /// <param name="numberKey">Brings it at once; 0 if there is none.</param>
    public void Init(WeaponStruct? weapon, int numberKey)
    {
        ContainsItem = icon.Object.Active = weapon != null;
        if (weapon != null)
            icon.ShowItem(weapon);
        // An empty place shows no key, even when numberKey is above 0.
        number.Text = numberKey > 0 && weapon != null ? $"{numberKey}" : "";
        // Drops a pop left from the last use. The scale is put right later, by the Show call in
        // OnAboutToBeShownOnWheel or PutAt.
        animating = false;
        SetAsRegularSlot();
        Object.Active = true;
    }

    /// <param name="frame">Its picture.</param>
    /// <param name="animate">It pops: somebody has just come here.</param>
    public void SetAsSelectedSlot(string frame, bool animate)
    {
        SetFrame(frame, ChosenSize);
        Object.ChildIndex = Object.Parent!.ChildCount - 1; // its marks lie over the others
        animating = animate;
        if (animate)
            timer.SetNewDuration(isForLoadout ? PopDuration_Loadout : PopDuration);
    }

    /// <summary>
    /// Changes the frame alone: a pop that is still running goes on until the scale is 1.
    /// </summary>
    public void SetAsRegularSlot() => SetFrame("ui/wheel_slot", BackgroundSize);

    private void SetFrame(string picture, float size)
    {
        background.Picture = Pictures.Get(picture);
        background.Rect.Place(new Vector2(0.5f), Vector2.Zero, new Vector2(size));
    }

    #region Flying out, and back

    /// <param name="place">Where it will stand.</param>
    /// <param name="delayIndex">One after the other.</param>
    public void OnAboutToBeShownOnWheel(Vector2 place, int delayIndex)
    {
        targetLocalPosition = place;
        state = Delay;
        // Index 0 waits 0.01 s and index 7 waits 0.08 s, so the slots leave in turn.
        timer.SetNewDuration((delayIndex + 1) * DelayIncrement);
        Show(0f);
    }

    /// <summary>In the menu it is simply there.</summary>
    public void PutAt(Vector2 place)
    {
        (targetLocalPosition, state) = (place, Visible);
        Show(1f);
    }

    /// <summary>
    /// Within 0.1 s Frame takes the slot to scale 0 in the middle and sets the state to Null. The
    /// object itself stays active.
    /// </summary>
    public void BeginShrinking()
    {
        state = Shrinking;
        timer.SetNewDuration(FadeDuration);
    }

    /// <summary>
    /// One number drives size and place: at 0.5 a slot bound for (0, 200) has half its size and
    /// stands at (0, 100).
    /// </summary>
    private void Show(float part)
    {
        Object.LocalScale = new Vector2(part);
        rect.AnchoredPosition = targetLocalPosition * part;
    }

    public override void Frame()
    {
        float done = timer.PercentageDoneSmoothStep;
        switch (state)
        {
            case Delay when timer.IsDone:
                state = Enlarging;
                timer.SetNewDuration(FadeDuration);
                break;
            case Enlarging:
                // A finished timer gives exactly 1, so the slot ends on its target.
                Show(timer.IsDone ? 1f : done);
                if (timer.IsDone)
                    state = Visible;
                break;
            case Visible when animating:
                float pop = isForLoadout ? PopScale_Loadout : PopScale;
                // Starts large and settles: with 1.3 and done at 0.5 the scale is 1.3 - 0.3 * 0.5
                // = 1.15. The position is left alone.
                Object.LocalScale = new Vector2(timer.IsDone ? 1f : pop + (1f - pop) * done);
                animating = !timer.IsDone;
                break;
            case Shrinking:
                Show(timer.IsDone ? 0f : 1f - done);
                if (timer.IsDone)
                    state = Null;
                break;
        }
    }

    #endregion

    public bool IsDoubleTapped(InputDevice_Touchscreen fingers) => fingers.IsDoubleTappingWithinArea(rect.PixelBox);
    /// <summary>
    /// Tests a circle, not the square rect: with a width of 68 pixels, a point 30 right and 30 up
    /// is about 42 away and lies outside 34.
    /// </summary>
    public bool Contains(Vector2 pixel) => Vector2.Distance(rect.ToPixel(new Vector2(0.5f)), pixel) < rect.PixelBox.Width / 2f;
}
