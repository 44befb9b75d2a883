namespace Cindervale;

/// <summary>What can still be seen. Players whose screens hide their edges can make the usable part smaller.</summary>
public static partial class ExtensionMethods
{
    private const float SmallestPanel = 0.5f;
    private const float ScaleStep = 0.02f;

    /// <summary>The part of the screen that is used, in pixels.</summary>
    public static Box UsableScreen(bool factorInScreenBoundOptions)
    {
        if (!factorInScreenBoundOptions)
            return new Box(Vector2.Zero, Screen.Size);
        var options = app.options;
        var part = new Vector2(options.screenBounds_horizontal.IntAmount, options.screenBounds_vertical.IntAmount) / 100f;
        return new Box((Vector2.One - part) * Screen.Size, part * Screen.Size);
    }

    /// <summary>The same for the whole screen, and again whenever the window changes while the panel is open.</summary>
    public static void EnsurePanelIsVisible(this SceneObject panel, SceneObject topPoint, SceneObject bottomPoint, bool factorInScreenBoundOptions)
    {
        var fitted = panel.Get<FittedPanel>() ?? panel.Add(new FittedPanel());
        (fitted.topPoint, fitted.bottomPoint, fitted.factorInScreenBoundOptions) = (topPoint, bottomPoint, factorInScreenBoundOptions);
        fitted.Fit();
    }

    /// <summary>Makes a panel smaller until its top and its bottom can be seen, but never unreadable.</summary>
    public static void FitInto(this SceneObject panel, in Box pixels, SceneObject topPoint, SceneObject bottomPoint)
    {
        for (float scale = 1f; scale >= SmallestPanel; scale -= ScaleStep)
        {
            panel.LocalScale = new Vector2(scale);
            if (pixels.Contains(UICanvas.ToPixel(topPoint, topPoint.Position)) && pixels.Contains(UICanvas.ToPixel(bottomPoint, bottomPoint.Position)))
                return;
        }
    }
}

/// <summary>Remembers how a panel was made visible.</summary>
internal sealed class FittedPanel : CinderBehaviour
{
    public SceneObject topPoint = null!, bottomPoint = null!;
    public bool factorInScreenBoundOptions;

    public void Fit() => Object.FitInto(ExtensionMethods.UsableScreen(factorInScreenBoundOptions), topPoint, bottomPoint);

    public override void OnNotice(Notice notice)
    {
        if (notice == Notice.ScreenSizeChanged)
            Fit();
    }
}
