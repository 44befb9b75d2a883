namespace Cindervale;

/// <summary>The shape of the player's screen.</summary>
public sealed class DeviceScreen
{
    public ScreenStyle style = ScreenStyle.Regular;
    public CornerRadius cornerRadius;

    /// <summary>Nearly square, as old monitors are.</summary>
    public static bool RatioIsFourThree => (float)Screen.Height / Screen.Width >= 0.7f;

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

    public bool HasNotch => style == ScreenStyle.Notched;

    /// <summary>The part of the width, in percent, that nothing covers.</summary>
    public int DefaultBounds_Horizontal => HasNotch && !RatioIsFourThree ? 97 : 100;
}
