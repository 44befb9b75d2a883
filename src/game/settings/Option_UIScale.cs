namespace Cindervale;

/// <summary>How large panels, bars and texts are, in per cent. Menus offer up to 150; large screens bear more.</summary>
public sealed class Option_UIScale : Option_Number
{
    private const int PixelHeight_1080p = 1080;
    private const int MaxValue_1080p = 150;

    public Option_UIScale() : base(OptionID.UIScale, OptionGroup.Video, 100, 100, 1000)
    {
        Stops = [100, 110, 120, 130, 140, MaxValue_1080p];
        Wording = static number => number.InPercent();
    }

    /// <summary>From pixels to units of the interface.</summary>
    public float DownscalePercentage => 1f / UpscalePercentage;

    /// <summary>The other way round.</summary>
    public float UpscalePercentage => IntAmount / 100f * UIScaler.PixelsOnScreen(Screen.Size);

    public float OveragePercentage => UpscalePercentage - 1f;

    /// <summary>Not for good: the stored value stays until something is saved.</summary>
    /// <returns>Whether it was too large for this screen.</returns>
    public bool EnforceScaleCapIfNeeded()
    {
        int cap = MaxValue_1080p * Math.Max(Screen.Height, PixelHeight_1080p) / PixelHeight_1080p;
        if (IntAmount <= cap)
            return false;
        SetInt(cap, saveToDisk: false);
        return true;
    }

    protected override void Apply()
    {
        UIScaler.UIScale = IntAmount;
        if (game.Exists())
            game.OnScreenResolutionChanged();
    }
}
