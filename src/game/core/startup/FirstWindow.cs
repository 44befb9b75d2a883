namespace Cindervale;

/// <summary>How the window opens, read from the settings before anything else is there: the first thing seen has its final size already.</summary>
public static class FirstWindow
{
    /// <param name="desktop">The display as it is.</param>
    public static (ScreenMode Mode, bool IsFullScreen) In(ScreenMode desktop)
    {
        var settings = new Ini(null, importCommandLineArguments: false, convertKeysToLowercase: true, Files.ReadText(File.NameWithExtension_Options_Local));
        bool isFullScreen = !settings.ContainsKey(OptionID.Fullscreen.ToString()) || settings.GetBool(OptionID.Fullscreen.ToString());
        var wished = new ScreenMode(
            Number(OptionID.ScreenResolution_Width), Number(OptionID.ScreenResolution_Height), Number(OptionID.ScreenResolution_RefreshRate));
        if (wished.Width <= 0 || wished.Height <= 0)
            wished = desktop;
        return (App.FittingTo(desktop, wished, isFullScreen), isFullScreen);

        int Number(OptionID setting) => settings.GetInt(setting.ToString(), 0);
    }
}
