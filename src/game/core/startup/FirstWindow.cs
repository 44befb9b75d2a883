namespace Cindervale;

/// <summary>How the window opens, read from the settings before anything else is there: the first thing seen has its final size already.</summary>
public static class FirstWindow
{
    /// <param name="desktop">The display as it is.</param>
    public static (ScreenMode Mode, bool IsFullScreen) In(ScreenMode desktop)
    {
        var settings = new Ini(null, importCommandLineArguments: false, convertKeysToLowercase: true, Files.ReadText(File.NameWithExtension_Options_Local));
        bool isFullScreen = !settings.ContainsKey(nameof(OptionID.Fullscreen)) || settings.GetBool(nameof(OptionID.Fullscreen));
        int width = settings.GetInt(nameof(OptionID.ScreenResolution_Width), 0), height = settings.GetInt(nameof(OptionID.ScreenResolution_Height), 0);
        var wished = width > 0 && height > 0 ? new ScreenMode(width, height, settings.GetInt(nameof(OptionID.ScreenResolution_RefreshRate), desktop.RefreshRate)) : desktop;
        return (App.FittingTo(desktop, wished, isFullScreen), isFullScreen);
    }
}
