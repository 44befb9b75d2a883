namespace Cindervale;

/// <summary>Makes the menu narrower until it lies within the screen, and within the part of it that the player's television shows.</summary>
public sealed class CanvasMenuWidthEnforcer : CinderBehaviour
{
    public const float DefaultWidth = 900f;
    private const float Step = 20f;
    private const float Narrowest = 500f; // nobody could read anything narrower

    public UIRect containerToResize = null!;

    /// <summary>As far out as anything reaches.</summary>
    public UIRect outerPointLeft = null!;

    public CanvasMenuWidthEnforcer() => Enabled = false;

    public void StartEnforcing()
    {
        if (Enabled)
            return;
        canvasMenu.ResizeContainer();
        containerToResize.SizeDelta = new Vector2(DefaultWidth, 0f);
        Enabled = true;
        Frame();
    }

    public override void Frame()
    {
        float edge = (1f - app.options.screenBounds_horizontal.IntAmount / 100f) * Screen.Width;
        while (outerPointLeft.ToPixel(Vector2.Zero).X < edge && containerToResize.Width > Narrowest)
            containerToResize.Width -= Step;
        Enabled = false;
    }
}
