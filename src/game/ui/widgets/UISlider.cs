namespace Cindervale;

/// <summary>A value that the notched slider can take.</summary>
/// <param name="byteAmount">As the setting keeps it.</param>
/// <param name="textOverride">What players read; without it the text of the ID.</param>
/// <param name="stringID">Of that text.</param>
public sealed record UISliderNotchValue(byte byteAmount, string textOverride = "", string stringID = "")
{
    public string Text => textOverride.Length > 0 ? textOverride : stringID.Length > 0 ? GetString(stringID) : "<UISliderNotchValue.Text>";
}

/// <summary>A finger drags its handle from notch to notch; a balloon over it says what that one means.</summary>
public sealed class UISlider : CinderBehaviour
{
    private const float Border = 3f; // of the track
    private const float LowestPitch = 0.93f, PitchRange = 0.14f;

    private static readonly SoundEffectProfile adjustSound = new("menu_slider");

    private readonly List<UIImage> notches = []; // left to right; those behind the last value are hidden
    private UISliderNotchValue[] values = [];
    private UIRect track = null!, filled = null!, handle = null!;
    private UIText balloon = null!;
    private TouchArea_GenericArea touchArea = null!;

    /// <summary>Hears each value that the handle comes to.</summary>
    public Action<UISliderNotchValue>? Moved;

    public int CurrentNotch { get; private set; } = -1;
    public bool IsBeingDragged => touchArea.IsHeld;

    public static UISlider Make(UIRect parent, Vector2 anchor, Vector2 offset, float width)
    {
        var whole = Widgets.Group("slider", parent, anchor, offset, new Vector2(width, 46f));
        var slider = new UISlider { track = Widgets.Image("track", whole, "ui/slider_track").Rect, touchArea = whole.Object.Add<TouchArea_GenericArea>() };
        slider.track.Stretch(new UIEdges(0f, 0f, 14f, 14f));
        slider.filled = Widgets.Image("filled", slider.track, "ui/slider_fill").Rect.Stretch(new UIEdges(Border));
        slider.handle = Widgets.Image("handle", slider.track, "ui/slider_handle").Rect;
        slider.handle.Size = new Vector2(34f, 40f);
        var bubble = Widgets.Image("balloon", slider.handle, "ui/tooltip").Rect.Place(new Vector2(0.5f, 1f), new Vector2(0f, 40f), new Vector2(1f, 34f));
        bubble.Object.Add(new UILayoutHorizontal { Padding = new UIEdges(16f, 16f, 6f, 6f), ControlsWidths = true, ControlsHeights = true });
        bubble.Object.Add(new UIFitter { Horizontal = UIFit.Preferred });
        slider.balloon = Widgets.Label("text", bubble, 16);
        return whole.Object.Add(slider);
    }

    /// <param name="newValues">Without any it is hidden.</param>
    /// <param name="current">The setting's present value; one that is no notch rests at the first, and stays as it is.</param>
    public void SetNotches(UISliderNotchValue[] newValues, byte current)
    {
        values = newValues;
        CurrentNotch = -1;
        Object.Active = values.Length > 0;
        if (values.Length == 0)
            return;
        while (notches.Count < values.Length)
            notches.Add(Widgets.Image("notch", track, "ui/slider_notch"));
        for (int i = 0; i < notches.Count; i++)
        {
            notches[i].Object.Active = i < values.Length;
            HoldAt(notches[i].Rect, i, new Vector2(10f, 18f));
        }
        MoveToNotch(Math.Max(0, Array.FindIndex(values, value => value.byteAmount == current)));
    }

    private void HoldAt(UIRect part, int notch, Vector2 size) =>
        part.Place(new Vector2(0.5f), Vector2.Zero, size).AnchorMin = part.AnchorMax = new Vector2((notch + 0.5f) / values.Length, 0.5f);

    /// <returns>False if it was there already.</returns>
    private bool MoveToNotch(int notch)
    {
        if (notch == CurrentNotch)
            return false;
        CurrentNotch = notch;
        HoldAt(handle, notch, handle.Size);
        filled.AnchorMax = new Vector2(handle.AnchorMax.X, 1f);
        handle.Object.ChildIndex = int.MaxValue;
        balloon.Text = values[notch].Text;
        for (int i = 0; i < values.Length; i++)
            notches[i].Picture = Pictures.Get(i == notch ? "ui/slider_notch_on" : "ui/slider_notch");
        return true;
    }

    public override void Frame()
    {
        if (!touchArea.IsHeld)
            return;
        float x = touchArea.TouchPosition.X;
        int nearest = 0;
        for (int i = 1; i < values.Length; i++)
        {
            if (DistanceTo(i) < DistanceTo(nearest))
                nearest = i;
        }

        if (!MoveToNotch(nearest))
            return;
        adjustSound.PlaySoundEffect(LowestPitch + PitchRange * nearest / Math.Max(1, values.Length - 1));
        Moved?.Invoke(values[nearest]);

        float DistanceTo(int notch) => MathF.Abs(notches[notch].Rect.PixelBox.Centre.X - x);
    }
}
