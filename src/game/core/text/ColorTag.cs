namespace Cindervale;

/// <summary>Opening tags of coloured text; each is closed by <see cref="StringConsts.ClosingColorTag"/>.</summary>
public static class ColorTag
{
    public const string Green = "<color=#9be15a>";
    public const string Red = "<color=#ff7a6a>";
    public const string Grey = "<color=#a58fc0>";
    public const string Orange = "<color=#ff6600>";
    public const string LightOrange = "<color=#ff9a57>";
    public const string Yellow = "<color=#ffcc5e>";
    public const string BrownDescription = "<color=#a37700>";
}
