namespace Cindervale;

/// <summary>How large panels, bars and texts are, in per cent of what is usual on that screen: on one with more pixels all is as large as on others.</summary>
public sealed class Option_UIScale : Option_Number
{
    /// <summary>More than that, and no page fits on any screen.</summary>
    private const int Most = 150;

    public Option_UIScale() : base(OptionID.UIScale, OptionGroup.Video, 100, 100, 1000)
    {
        Stops = [100, 110, 120, 130, 140, Most];
        Wording = static number => number.InPercent();
    }

    /// <summary>From pixels to units of the interface.</summary>
    public float DownscalePercentage => 1f / UpscalePercentage;

    /// <summary>The other way round.</summary>
    public float UpscalePercentage => IntAmount / 100f * UIScaler.PixelsOnScreen(Screen.Size);

    public float OveragePercentage => UpscalePercentage - 1f;

    /// <summary>Not for good: the stored value stays until something is saved.</summary>
    /// <returns>Whether it was too large.</returns>
    public bool EnforceScaleCapIfNeeded()
    {
        if (IntAmount <= Most)
            return false;
        SetInt(Most, saveToDisk: false);
        return true;
    }

    protected override void Apply()
    {
        UIScaler.UIScale = IntAmount;
        if (game.Exists())
            game.OnScreenResolutionChanged();
    }
}
