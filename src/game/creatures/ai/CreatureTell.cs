namespace Cindervale;

/// <summary>
/// The glow that warns of an attack: a hot line around the figure, and eyes that light up. A ring closes in on whoever strikes next, and meets him when the blow
/// comes; others who are about to strike have a thin line that heats up. Creatures and traps have one each. Its object is only there while it glows.
/// </summary>
public sealed class CreatureTell : CinderBehaviour
{
    // Seconds.
    public const float glowDuration = 0.325f;
    public const float fadeOutDuration = 0.325f;
    public const float TotalDuration = 0.55f; // until the attack may begin

    // Units.
    private const float WidthOfNext = 0.12f;
    private const float WidthOfBand = 0.2f;
    private const float WidthOfLater = 0.045f;
    private const float WidthOfFaint = 0.03f;
    private const float FarthestRing = 0.42f;

    private const float HazeOfNext = 1.6f;
    private const float DarkAfterBlow = 0.06f; // seconds, before it may warn of the next

    public CreatureTellProfile? profile;

    /// <summary>Of traps.</summary>
    public Sprite[] glows = [];

    public Sprite[] eyes = [];

    /// <summary>Keeps to the figure, so that neighbours don't burn as one.</summary>
    public PuppetRim? edge;

    [Own] public CreatureTellMode mode;
    [Own] private float faintness;
    public readonly Timer glowTimer = new();
    private readonly Timer darkTimer = new();
    [Own] private bool warnsAgain;

    public bool IsShowing => mode == CreatureTellMode.Showing;

    /// <summary>It is about to happen.</summary>
    public bool IsBurning => IsShowing && Calm < 0.5f;

    public bool IsShowingOrFadingOut => mode != CreatureTellMode.Null;
    public bool IsFullyPrimedForTrap => IsShowing && glowTimer.IsDone;

    /// <summary>0 to 1. Whoever is dangerous all the time glows a little; only the full glow, with lit eyes, says that it happens now.</summary>
    public float Faintness
    {
        get => faintness;
        set
        {
            if (faintness == value)
                return;
            faintness = value;
            if (mode == CreatureTellMode.Null)
                ShowFaintly();
        }
    }

    /// <summary>0 to 1. A blow that goes round and round is announced once, but it does not burn all the time.</summary>
    [field: Own] public float Calm { get; set; }

    /// <summary>Somebody beside it strikes sooner: one blaze says more than three.</summary>
    [field: Own] public bool IsLater { get; set; }

    /// <summary>0 to 1: the blow comes at 1.</summary>
    [field: Own] public float Nearness { get; set; }

    private void ShowFaintly()
    {
        Object.Active = faintness > 0f;
        ShowEdge(strength: 0f);
    }

    /// <returns>False if it glows already.</returns>
    public bool StartTell(CreatureTellProfile? newProfile)
    {
        if (IsShowing)
            return false;
        profile = newProfile ?? profile;
        Calm = 0f;
        Begin(CreatureTellMode.Showing, glowDuration);
        return true;
    }

    /// <summary>The blow has landed, or missed: what still glowed would be taken for the warning of another.</summary>
    public void GoOut()
    {
        Calm = 1f;
        warnsAgain = false;
        darkTimer.SetNewDuration(DarkAfterBlow);
    }

    /// <summary>Another blow of the same row is coming.</summary>
    public void WarnAgain() => warnsAgain = IsShowing;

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
        if (warnsAgain && darkTimer.IsDone)
            (Calm, warnsAgain) = (0f, false);
        // It is seen at once: each frame of a warning counts.
        Show(mode == CreatureTellMode.Showing ? 1f - MathF.Pow(glowTimer.PercentageRemaining, 3f) : glowTimer.PercentageRemainingSmoothStep);
        if (mode == CreatureTellMode.Showing || !glowTimer.IsDone)
            return;
        Enabled = false;
        mode = CreatureTellMode.Null;
        ShowFaintly();
    }

    private void Show(float strength)
    {
        strength *= 1f - Calm;
        foreach (var eye in eyes)
        {
            eye.Tint = profile!.eyeColor.WithAlpha(strength);
            eye.Enabled = strength > 0f;
        }

        foreach (var glow in glows)
            glow.Tint = profile!.glowColor.WithAlpha(strength);
        ShowEdge(strength);
    }

    private void ShowEdge(float strength)
    {
        if (edge == null || profile == null)
            return;
        bool isNext = IsBurning && !IsLater;
        edge.Color = Color.Blend(profile.glowColor, profile.eyeColor, isNext ? 1f : IsBurning ? Nearness * 0.6f : 0f);
        edge.Width = MathF.Max((isNext ? WidthOfNext : WidthOfLater) * strength, WidthOfFaint * faintness);
        (edge.Band, edge.WidthOfBand) = (profile.glowColor, isNext ? WidthOfBand * strength : 0f);
        edge.Haze = profile.hazeColor;
        edge.Shade = isNext ? HazeOfNext * strength : 0f;
        edge.Ring = isNext && Nearness < 1f ? float.Lerp(FarthestRing, WidthOfBand, Nearness) : 0f;
        edge.Enabled = edge.Width > 0f;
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
