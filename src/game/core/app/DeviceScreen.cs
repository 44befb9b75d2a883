namespace Cindervale;

/// <summary>The shape of the player's screen.</summary>
public sealed class DeviceScreen
{
    // The lowest pictures that menus still fit into.
    private const int DesiredHeight_Wide = 560;
    private const int DesiredHeight_FourThree = 1024;

    private const int HighestOnLargeTablets = 1434;
    private const int EnoughResolutions = 4;

    public DeviceScreenProfile profile = new(CornerRadius.Null, ScreenStyle.Regular);

    /// <summary>Nearly square, as old monitors are.</summary>
    public static bool RatioIsFourThree => IsFourThree(new ScreenMode(Screen.Width, Screen.Height, 0));

    private static bool IsFourThree(ScreenMode mode) => (float)mode.Height / mode.Width >= 0.7f;

    public static int HighestPossibleRefreshRate
    {
        get
        {
            int highest = Screen.RefreshRate;
            foreach (var mode in Screen.Modes)
                highest = Math.Max(highest, mode.RefreshRate);
            return highest;
        }
    }

    public bool HasNotch => profile.screenStyle == ScreenStyle.Notched;

    /// <summary>The part of the width, in percent, that nothing covers.</summary>
    public int DefaultBounds_Horizontal => HasNotch && !RatioIsFourThree ? 97 : 100;

    /// <summary>Smaller pictures of the same shape, for screens that only know one size: steps of a tenth, the given one first.</summary>
    public static List<ScreenMode> GetMobileResolutions(ScreenMode full)
    {
        int desiredHeight = IsFourThree(full) ? DesiredHeight_FourThree : DesiredHeight_Wide;
        var resolutions = new List<ScreenMode> { full };
        for (int i = 1; i < 10; i++)
        {
            float factor = 1f - 0.1f * i;
            var mode = full with { Width = (int)MathF.Ceiling(factor * full.Width), Height = (int)MathF.Ceiling(factor * full.Height) };
            if (mode.Height >= desiredHeight)
                resolutions.Add(mode);
        }
        if (resolutions[^1].Height > desiredHeight)
            resolutions.Add(full with { Width = (int)MathF.Ceiling((float)desiredHeight / full.Height * full.Width), Height = desiredHeight });

        if (IsFourThree(full) && resolutions.Count >= EnoughResolutions && resolutions[^1].Height <= HighestOnLargeTablets)
            resolutions.RemoveAll(static mode => mode.Height > HighestOnLargeTablets);
        return resolutions;
    }
}
