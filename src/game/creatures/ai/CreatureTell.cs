namespace Cindervale;

/// <summary>
/// The glow that warns of an attack: an aura behind, a bright edge, and eyes that light up. Creatures and traps have one each. Its object is only there while it
/// glows.
/// </summary>
public sealed class CreatureTell : CinderBehaviour
{
    // Seconds.
    public const float glowDuration = 0.325f;
    public const float fadeOutDuration = 0.325f;
    public const float TotalDuration = 0.55f; // until the attack may begin

    private const float ShareOfFaint = 0.45f;
    private const float WidthOfEdge = 0.1f; // units
    private const float CalmAfterBlow = 0.75f;
    private const float ShareOfLater = 0.4f;

    public CreatureTellProfile? profile;
    public Sprite? glow;
    public Sprite[] additionalGlows = [];

    /// <summary>Pale, around the aura: red alone is lost before red rock and beside torches.</summary>
    public Sprite? rimOfGlow;

    public Sprite[] eyes = [];

    /// <summary>Around the figure: seen in any crowd.</summary>
    public PuppetRim? edge;

    /// <summary>The aura grows to this.</summary>
    public Vector2 glowScale = Vector2.One;

    [Own] public CreatureTellMode mode;
    [Own] private float faintness;
    [Own] private float calm;
    [Own] private bool isLater;
    public readonly Timer glowTimer = new();

    public bool IsShowing => mode == CreatureTellMode.Showing;
    /// <summary>It is about to happen; an ember that is left of it means nothing.</summary>
    public bool IsBurning => IsShowing && calm < 0.5f;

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
    public float Calm
    {
        get => calm;
        set
        {
            if (calm == value)
                return;
            calm = value;
            if (mode == CreatureTellMode.Showing && !Enabled)
                Show(strength: 1f);
        }
    }

    /// <summary>Somebody beside it strikes sooner: one blaze says more than three.</summary>
    public bool IsLater
    {
        get => isLater;
        set
        {
            if (isLater == value)
                return;
            isLater = value;
            if (mode == CreatureTellMode.Showing && !Enabled)
                Show(strength: 1f);
        }
    }

    private void ShowFaintly()
    {
        Object.Active = faintness > 0f;
        if (profile != null)
            SetGlowColor(faintness * ShareOfFaint);
    }

    /// <returns>False if it glows already.</returns>
    public bool StartTell(CreatureTellProfile? newProfile)
    {
        if (IsShowing)
            return false;
        profile = newProfile ?? profile;
        calm = 0f;
        Begin(CreatureTellMode.Showing, glowDuration);
        return true;
    }

    /// <summary>The blow has landed: what still glows must not be taken for the warning of another.</summary>
    public void SinkToEmbers() => Calm = MathF.Max(calm, CalmAfterBlow);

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
        // It is seen at once: each frame of a warning counts.
        Show(mode == CreatureTellMode.Showing ? 1f - MathF.Pow(glowTimer.PercentageRemaining, 3f) : glowTimer.PercentageRemainingSmoothStep);
        if (!glowTimer.IsDone)
            return;
        Enabled = false;
        if (mode == CreatureTellMode.Showing)
            return;
        mode = CreatureTellMode.Null;
        ShowFaintly();
    }

    private void Show(float strength)
    {
        strength *= 1f - calm;
        foreach (var eye in eyes)
        {
            eye.Tint = profile!.eyeColor.WithAlpha(strength);
            eye.Enabled = strength > 0f;
        }

        if (isLater)
            strength *= ShareOfLater;
        rimOfGlow?.Tint = profile!.eyeColor.WithAlpha(strength);
        ShowEdge(strength);
        SetGlowColor(MathF.Max(strength, faintness * ShareOfFaint));
    }

    private void ShowEdge(float strength)
    {
        if (edge == null)
            return;
        edge.Color = profile!.eyeColor;
        edge.Width = WidthOfEdge * strength;
        edge.Enabled = strength > 0f;
    }

    public void SetGlowColor(float percentage)
    {
        var color = profile!.glowColor.WithAlpha(Math.Clamp(percentage, 0f, 1f));
        if (glow != null)
        {
            glow.Tint = color;
            glow.Object.LocalScale = glowScale * float.Lerp(0.55f, 1f, percentage);
        }

        foreach (var other in additionalGlows)
            other.Tint = color;
    }
}

/// <summary>In which colours an attack is announced.</summary>
public sealed record CreatureTellProfile(Color eyeColor, Color glowColor) : IShared
{
    public static readonly CreatureTellProfile Red = new(Color.Hex("#ffe98a"), Color.Hex("#ff4a2e"));
}

public enum CreatureTellMode : byte
{
    Null = 0,
    Showing = 1,
    FadingOut = 2,
}
