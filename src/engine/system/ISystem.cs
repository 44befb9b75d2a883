namespace Cindervale.Engine;

/// <summary>What only the player's own system can tell or do.</summary>
internal interface ISystem
{
    /// <summary>Shows a page in the browser.</summary>
    bool Open(Uri page);

    /// <summary>The player's language by its two letters, such as "de".</summary>
    string Language { get; }

    /// <summary>Charge from 0 to 1, below 0 without a battery.</summary>
    (float Charge, bool IsCharging) Battery { get; }

    string Graphics { get; }

    int GraphicsMegabytes => 0;
}

internal sealed class HeadlessSystem : ISystem
{
    public List<Uri> Opened { get; } = [];
    public string Language { get; set; } = "en";
    public (float Charge, bool IsCharging) Battery { get; set; } = (-1f, false);
    public string Graphics => "none";

    public bool Open(Uri page)
    {
        Opened.Add(page);
        return true;
    }
}

internal sealed class DesktopSystem(string graphics) : ISystem
{
    public string Graphics => graphics;
    public int GraphicsMegabytes => Sdl.GraphicsMemory >> 10;

    public bool Open(Uri page) => Sdl.OpenPage(page.AbsoluteUri) == 0;

    public string Language => Sdl.Language is { Length: > 0 } language ? language : "en";

    public (float Charge, bool IsCharging) Battery => Sdl.GetPower(out _, out int percent) switch
    {
        Sdl.PowerState.Unknown or Sdl.PowerState.NoBattery => (-1f, false),
        var state => (percent < 0 ? -1f : percent / 100f, state is Sdl.PowerState.Charging or Sdl.PowerState.Charged),
    };
}
