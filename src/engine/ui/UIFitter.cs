namespace Cindervale.Engine;

public enum UIFit : byte { Off, Minimum, Preferred }

/// <summary>Gives its rectangle the size that its content wants.</summary>
public sealed class UIFitter : UIPart
{
    [Copied] private UIFit horizontal;
    [Copied] private UIFit vertical;

    public UIFit Horizontal { get => horizontal; set => Set(ref horizontal, value); }
    public UIFit Vertical { get => vertical; set => Set(ref vertical, value); }
}

/// <summary>Asks for a size of its own in place of what the content wants; -1 leaves that value to the content.</summary>
public sealed class UISizeWish : UIPart
{
    [Copied] private float minimumWidth = -1f, minimumHeight = -1f, preferredWidth = -1f, preferredHeight = -1f;

    public float MinimumWidth { get => minimumWidth; set => Set(ref minimumWidth, value); }
    public float PreferredWidth { get => preferredWidth; set => Set(ref preferredWidth, value); }
    public float PreferredHeight { get => preferredHeight; set => Set(ref preferredHeight, value); }

    internal UIWish Over(UIWish content, int axis)
    {
        var (minimum, preferred) = axis == 0 ? (minimumWidth, preferredWidth) : (minimumHeight, preferredHeight);
        return new UIWish(minimum < 0f ? content.Minimum : minimum, preferred < 0f ? content.Preferred : preferred);
    }
}
