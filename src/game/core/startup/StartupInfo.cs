namespace Cindervale;

/// <summary>The screen as the game found it; "best resolution" and "give my desktop back" are measured against it.</summary>
public sealed class StartupInfo : CinderBehaviour
{
    public static StartupInfo Global { get; private set; } = null!;

    public ScreenMode Resolution { get; private set; }

    public override void OnCreated()
    {
        if (Global.Exists())
        {
            Object.Destroy();
            return;
        }
        Global = this;
        Resolution = Screen.AtStart;
        Log.Info($"StartupInfo.Awake: resolution is {Resolution.Width} x {Resolution.Height} @ {Resolution.RefreshRate}");
    }

    public override void OnDestroyed()
    {
        if (Global == this)
            Global = null!;
    }
}
