using System.Globalization;

namespace Cindervale;

/// <summary>How many pictures a second the player gets. Runs only while the setting asks for it.</summary>
public sealed class FrameCounter : CinderBehaviour
{
    private const float TimeBetweenUpdates = 0.5f; // seconds; faster than that, nobody can read it

    private float untilUpdate;

    /// <summary>"60 FPS"</summary>
    public string Text { get; private set; } = "";

    public override void Frame()
    {
        untilUpdate -= Clock.UnscaledDelta;
        if (untilUpdate > 0f || Clock.UnscaledDelta <= 0f)
            return;
        untilUpdate = TimeBetweenUpdates;
        Text = string.Create(CultureInfo.InvariantCulture, $"{(int)(1f / Clock.UnscaledDelta + 0.001f)} FPS");
    }
}
