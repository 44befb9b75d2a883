namespace Cindervale.Engine;

/// <summary>A shade or a background on a canvas that leaves the edges of the screen free: it covers them, too. See <see cref="UIScaler.SeenPart"/>.</summary>
/// <remarks>Its parent fills the canvas.</remarks>
public sealed class UIBackdrop : UIPart
{
    private static readonly List<UIBackdrop> shown = [];

    internal static void FitAll()
    {
        foreach (var backdrop in shown)
            backdrop.Fit();
    }

    public override void OnEnabled()
    {
        base.OnEnabled();
        shown.Add(this);
        Fit();
    }

    public override void OnDisabled()
    {
        shown.Remove(this);
        base.OnDisabled();
    }

    private void Fit()
    {
        var beyond = (Vector2.One / UIScaler.SeenPart - Vector2.One) * 0.5f;
        (Rect.AnchorMin, Rect.AnchorMax) = (-beyond, Vector2.One + beyond);
    }
}
