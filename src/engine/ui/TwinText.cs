namespace Cindervale.Engine;

/// <summary>
/// One text in two: a hidden one that decides how large the box around it is, and a visible one that lies over it and may be moved, faded and
/// coloured without the box noticing.
/// </summary>
public sealed class TwinText : UIPart
{
    public UIText Hidden = null!;
    public UIText Visible = null!;

    public static TwinText Make(string name, SceneObject? parent = null)
    {
        var rect = UIRect.Make(name, parent);
        var hidden = rect.Object.Add(new UIText { IsHidden = true });
        var visible = UIRect.Make("visible", rect).Stretch().Object.Add<UIText>();
        visible.Rect.IgnoresLayout = true;
        return rect.Object.Add(new TwinText { Hidden = hidden, Visible = visible });
    }

    public string Text
    {
        get => Visible.Text;
        set
        {
            Hidden.Text = value;
            Visible.Text = value;
        }
    }

    public int FontSize
    {
        get => Visible.FontSize;
        set
        {
            Hidden.FontSize = value;
            Visible.FontSize = value;
        }
    }

    public Color Tint { get => Visible.Tint; set => Visible.Tint = value; }
}
