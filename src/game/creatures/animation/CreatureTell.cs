namespace Cindervale;

/// <summary>
/// The glow that warns of an attack: a hot line around the figure, and eyes that light up. Creatures and traps have one each. Its object is only there while it
/// glows.
/// </summary>
public sealed class CreatureTell : CinderBehaviour
{
    // Seconds.
    public const float glowDuration = 0.325f;
    public const float fadeOutDuration = 0.325f;
    public const float TotalDuration = 0.55f; // until the attack may begin

    private const float WidthOfEdge = 0.17f; // units
    private const float HazeOfEdge = 1.6f;

    public CreatureTellProfile? profile;

    /// <summary>Of traps.</summary>
    public Sprite[] glows = [];

    public Sprite[] eyes = [];

    /// <summary>Keeps to the figure, so that neighbours don't burn as one.</summary>
    public PuppetRim? edge;

    [Own] public CreatureTellMode mode;
    public readonly Timer glowTimer = new();

    public bool IsShowing => mode == CreatureTellMode.Showing;
    public bool IsShowingOrFadingOut => mode != CreatureTellMode.Null;
    public bool IsFullyPrimedForTrap => IsShowing && glowTimer.IsDone;

    /// <returns>False if it glows already.</returns>
    public bool StartTell(CreatureTellProfile? newProfile)
    {
        if (IsShowing)
            return false;
        profile = newProfile ?? profile;
        Begin(CreatureTellMode.Showing, glowDuration);
        return true;
    }

    public void FadeOut() => Begin(CreatureTellMode.FadingOut, fadeOutDuration);

    private void Begin(CreatureTellMode newMode, float seconds)
    {
        mode = newMode;
        glowTimer.SetNewDuration(seconds);
        Object.Active = true;
        Enabled = true;
        Frame();
    }

    public override void Frame()
    {
        if (profile == null)
            return;
        SetGlowColor(IsShowing ? glowTimer.PercentageDoneSmoothStep : glowTimer.PercentageRemainingSmoothStep);
        if (!glowTimer.IsDone)
            return;
        Enabled = false;
        if (IsShowing)
            return;
        mode = CreatureTellMode.Null;
        Object.Active = false;
    }

    private void SetGlowColor(float strength)
    {
        foreach (var eye in eyes)
        {
            eye.Tint = profile!.eyeColor.WithAlpha(strength);
            eye.Enabled = strength > 0f;
        }

        foreach (var glow in glows)
            glow.Tint = profile!.glowColor.WithAlpha(strength);
        if (edge == null)
            return;
        edge.Color = Color.Blend(profile!.glowColor, profile.eyeColor, IsShowing ? strength * strength : 1f); // red, then yellow: now
        edge.Width = WidthOfEdge * strength;
        edge.Haze = profile.hazeColor;
        edge.Shade = HazeOfEdge * strength;
        edge.Enabled = strength > 0f;
    }
}

/// <summary>In which colours an attack is announced.</summary>
public sealed record CreatureTellProfile(Color eyeColor, Color glowColor) : IShared
{
    /// <summary>Deeper than fire and fur.</summary>
    public readonly Color hazeColor = Color.Hex("#d3102f");

    public static readonly CreatureTellProfile Red = new(Color.Hex("#ffe98a"), Color.Hex("#ff4a2e"));
}

public enum CreatureTellMode : byte
{
    Null = 0,
    Showing = 1,
    FadingOut = 2,
}
