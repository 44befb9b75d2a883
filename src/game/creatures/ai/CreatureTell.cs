namespace Cindervale;

/// <summary>
/// Warns of an attack. In the last half second, and not sooner, a flame climbs up a thin line around the figure, red at first, then orange. When it meets above the head,
/// he flashes in bright gold, and stays so until the blow comes, always as long after it: whoever raises his shield now stops it. Then all is dark at once, until the next
/// one begins. It never climbs down before a blow. Creatures and traps have one each. Its object is only there while it glows.
/// </summary>
public sealed class CreatureTell : CinderBehaviour
{
    // Seconds.
    public const float glowDuration = 0.325f;
    public const float fadeOutDuration = 0.325f;
    public const float TotalDuration = 0.55f; // until the attack may begin

    /// <summary>From the first flame at his feet to the blow.</summary>
    public const float FlameDuration = 0.55f;

    /// <summary>From the flash to the blow, whoever strikes, and with whatever: people need that long to press a key.</summary>
    public const float FlashBefore = 0.2f;

    /// <summary>However many strike: for so long it burns before each blow, which can be answered.</summary>
    public const float LeastFlame = 0.4f;

    /// <summary>A blow that was seen to come, and is put off by more than that, threatens nobody for now.</summary>
    public const float LongestLine = 0.8f;

    /// <summary>From one blow to the next of the same row: darkness, then a warning that can be answered.</summary>
    public const float LeastBetweenBlows = 0.52f;

    /// <summary>A blow that is put off by less is still the same.</summary>
    public const float PutOffBy = 0.1f;

    private const float WaitsFor = 0.5f; // one of the great, with his flame as high as it was: another has struck the hero meanwhile
    private const float StaysGoldFor = 0.5f; // when a ball on a chain passes him by at the last moment: it comes with the next round

    private const float DarkAfterBlow = 0.1f;
    private const float FlashDuration = 0.08f; // then it is steady
    private const float FallsIn = 0.1f; // when the blow is put off
    private const float ClimbsIn = LeastFlame - FlashBefore; // at the fastest: it never appears halfway up
    private const float BurstDuration = 0.12f;

    // Units.
    private const float WidthOfLine = 0.15f;
    private const float WidthOfFaint = 0.03f;
    private const float WidthAroundSlain = 0.06f; // as of bombs
    private const float WidthOfFlame = 0.1f, WidthAtEnd = 0.13f;
    private const float WidthOfSecond = 0.07f;
    private const float WidthOfFlash = 0.14f; // more
    private const float WidthOfResolve = 0.19f;
    private const float FlameInLine = 0.75f; // of its width: it climbs inside the line
    private const float WiderWithEachThird = 0.4f; // of the usual width, around one of the great
    private const float WidthOfBurst = 0.14f; // at first

    private const float HasteOfLine = 3f; // all of it is there in the third picture
    private const float SteadyFlash = 0.25f; // until the blow

    private static readonly Color air = Color.Hex("#c9b9a8"), coreOfAir = Color.Hex("#f3e8d8"); // as dust, and like no blow
    private static readonly Color ash = Color.Hex("#8d8797"); // neither the blue of heroes nor the gold of whoever strikes

    public CreatureTellProfile? profile;

    /// <summary>Of traps.</summary>
    public Sprite[] glows = [];

    public Sprite[] eyes = [];

    /// <summary>Keeps to the figure, so that neighbours don't burn as one.</summary>
    public PuppetRim? edge;

    [Own] public CreatureTellMode mode;
    [Own] private float faintness;
    public readonly Timer glowTimer = new();
    private readonly Timer darkTimer = new(), flashTimer = new(), burstTimer = new();
    [Own] private float flame, line, besideFlame, first; // 0 to 1
    [Own] private bool warnsAgain;
    [Own] private bool isGold; // and stays so until the blow
    [Own] private bool comesSoon; // also if it is put off a little: a ball on a chain is never quite on time
    [Own] private float flashedAt = float.NegativeInfinity; // game time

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

    /// <summary>Until the blow comes.</summary>
    [field: Own]
    public float SecondsLeft
    {
        get;
        set
        {
            field = value;
            comesSoon = value < MathF.Max(LongestLine, Lasts) + (!comesSoon ? 0f : isOfElite ? WaitsFor : PutOffBy);
        }
    } = float.PositiveInfinity;

    /// <summary>From the first flame to the blow: one of the great burns for as long as his leap takes.</summary>
    [field: Own] public float Lasts { get; set; } = FlameDuration;

    /// <summary>No other blow at the same hero comes first. If one does, only a flail burns all the same, thin and red.</summary>
    [field: Own] public bool IsNext { get; set; } = true;

    /// <summary>Of all blows that are on their way to one hero, players look at the first: only its flame is wide and pale.</summary>
    [field: Own] public bool IsSoonest { get; set; } = true;

    /// <summary>It follows a beat after another one, and both are seen to burn.</summary>
    [field: Own] public bool IsInPhrase { get; set; }

    /// <summary>Others strike first, and there is so much time that it doesn't glow yet.</summary>
    [field: Own] public bool GivesWay { get; set; }

    /// <summary>It goes round and round, and may miss him by a hair: it is still the same blow.</summary>
    [field: Own] public bool Circles { get; set; }

    /// <summary>Players see it, or will in a moment: nobody comes before him.</summary>
    public bool IsSeen => IsShowing && !GivesWay;

    /// <summary>One sees that a blow is about to come.</summary>
    public bool Threatens => IsBurning && !GivesWay && comesSoon && !darkTimer.IsRunning;

    /// <summary>It comes next, and within half a second.</summary>
    public bool IsUrgent => IsBurning && IsNext && SecondsLeft < FlameDuration;

    /// <summary>Nothing strikes that hero sooner, be it his turn or not: he stands before all others, and only he has an outline.</summary>
    public bool IsBrightest => IsBurning && IsSoonest && SecondsLeft < FlameDuration;

    [Own] private int strikesStillIn = -2; // frame

    /// <summary>What has left him is there in a moment, sooner than anybody could look at it: he keeps that light until it is.</summary>
    public bool StrikesStill => mode != CreatureTellMode.Null && Clock.FrameNumber - strikesStillIn <= 1;

    /// <summary>For this frame.</summary>
    public void StrikeStill() => strikesStillIn = Clock.FrameNumber;

    /// <summary>1 at first, then less, and 0 from the blow on: now is the moment to raise a shield. 0 as well while another strikes sooner, unless he was gold before.</summary>
    public float Flash => StrikesStill ? SteadyFlash : !HasFlashed || !IsSoonest && !isGold ? 0f : flashTimer.IsRunning ? float.Lerp(SteadyFlash, 1f, flashTimer.PercentageRemaining) : SteadyFlash;

    /// <summary>The blow comes now, unless a hit stops it: players rely on it.</summary>
    [field: Own] public bool HasFlashed { get; private set; }

    /// <summary>Until the blow, once he has flashed.</summary>
    public float SecondsAfterFlash => MathF.Max(FlashBefore - SecondsSinceFlash, 0f);

    public float SecondsSinceFlash => Clock.Time - flashedAt;

    /// <summary>How far fire has risen in whatever announces a blow: all the way when he flashes.</summary>
    /// <param name="secondsLeft">Until the blow.</param>
    /// <param name="duration">Of the whole warning.</param>
    /// <returns>0 to 1.</returns>
    public static float RisenAt(float secondsLeft, float duration) => 1f - Math.Clamp((secondsLeft - FlashBefore) / (duration - FlashBefore), 0f, 1f);

    /// <summary>No hit stops this blow: what the great announce, comes, and nobody loses two blows in a row.</summary>
    public bool IsSure => isFirm || isOfElite;

    /// <summary>He has taken enough, and strikes back: before others.</summary>
    [field: Own] public bool IsAnswer { get; private set; }

    [Own] private bool isFirm; // he has taken enough, and this one won't be stopped

    public bool isOfElite;

    /// <summary>Thirds of his health that one of the great has lost: his flame grows with each.</summary>
    [field: Own] public int Chapter { get; set; }

    /// <summary>What is left of him still bursts: a line as around a bomb, for flames and lit eyes are those of the living.</summary>
    [field: Own] public bool IsOfSlain { get; set; }

    /// <summary>It has just struck.</summary>
    public bool IsDark => darkTimer.IsRunning;

    /// <summary>It has struck, or was stopped, in this moment.</summary>
    public bool IsOver => IsDark || mode == CreatureTellMode.FadingOut;

    public float SecondsSinceBlow => darkTimer.HasDuration ? darkTimer.SecondsElapsed : float.PositiveInfinity;

    private void ShowFaintly()
    {
        Object.Active = faintness > 0f;
        ShowEdge(strength: 0f);
    }

    /// <returns>False if it glows already.</returns>
    public bool StartTell(CreatureTellProfile? newProfile, bool isAnswer = false, bool isSure = false)
    {
        if (IsShowing)
            return false;
        (profile, IsAnswer, isFirm, IsOfSlain) = (newProfile ?? profile, isAnswer, isSure, false);
        Calm = 0f;
        Lasts = FlameDuration;
        SecondsLeft = float.PositiveInfinity; // until it is known: those of the last blow would flare up
        Begin(CreatureTellMode.Showing, glowDuration);
        return true;
    }

    /// <summary>The blow has landed, or missed: what still glowed would be taken for the warning of another.</summary>
    public void GoDark()
    {
        darkTimer.SetNewDuration(DarkAfterBlow);
        IsAnswer = isFirm = false; // the next one of a row can be stopped again
        GoOut();
    }

    /// <summary>Nothing comes of it.</summary>
    public void GoOut()
    {
        Calm = 1f;
        Lasts = FlameDuration; // his way was the wind-up for this blow only
        flame = line = 0f;
        HasFlashed = warnsAgain = false;
    }

    /// <summary>One still sees that a hit has stopped it.</summary>
    public bool IsBursting => burstTimer.IsRunning;

    /// <summary>A hit has stopped it: the flame is blown off him.</summary>
    public void Burst()
    {
        burstTimer.SetNewDuration(BurstDuration);
        HasFlashed = false;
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
        // It is seen at once: each frame of a warning counts.
        Show(mode == CreatureTellMode.Showing ? 1f - MathF.Pow(glowTimer.PercentageRemaining, 3f) : glowTimer.PercentageRemainingSmoothStep);
        if (warnsAgain && darkTimer.IsDone)
            (Calm, warnsAgain) = (0f, false); // seen in the next frame, when it is known how long it still takes
        if (mode == CreatureTellMode.Showing || !glowTimer.IsDone || StrikesStill)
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
            eye.Enabled = strength > 0f && !IsOfSlain;
        }

        foreach (var glow in glows)
            glow.Tint = profile!.glowColor.WithAlpha(strength);
        ShowEdge(strength);
    }

    private void ShowEdge(float strength)
    {
        if (edge == null || profile == null)
            return;
        FlashInTime();
        if (IsOfSlain)
        {
            (edge.Color, edge.Core, edge.Width, edge.Risen, edge.Enabled) = (profile.glowColor, profile.glowColor, WidthAroundSlain, 0f, IsShowing);
            return;
        }

        float wished = IsBurning && !GivesWay ? RisenAt(SecondsLeft, Lasts) : 0f;
        if (Threatens)
            wished = MathF.Max(wished, flame); // it only climbs: a blow that is put off a little waits at that height
        float step = Clock.FrameDelta / FallsIn;
        flame = Math.Clamp(wished, flame - step, flame + Clock.FrameDelta / ClimbsIn);
        first = flame == 0f ? IsSoonest ? 1f : 0f : Math.Clamp(IsSoonest ? 1f : 0f, first - step, first + step);
        (edge.Color, edge.Core) = profile.FlameAt(flame);
        edge.Core = Color.Blend(edge.Color, edge.Core, first);
        edge.Shade = 0f;
        // While another burns, only he has a line: where all have one, nobody sees who strikes.
        besideFlame = Math.Clamp(game.fightWatch.SeesFlame && !IsBrightest && !IsInPhrase ? 1f : 0f, besideFlame - step, besideFlame + step);
        bool mayThinkBetter = IsAnswer && line == 0f && !IsUrgent && Lasts <= FlameDuration; // whoever answers at once may see that he can't reach the hero, and nobody has hit him; but not in a leap that is his wind-up
        line = MathF.Max(IsBurning && !GivesWay && !mayThinkBetter ? MathF.Min(1f, HasteOfLine * strength) : 0f, line - step);
        float resolve = IsSure ? WidthOfResolve : 0f;
        edge.Width = IsDark ? 0f : MathF.Max(MathF.Max(WidthOfLine, resolve) * line, WidthOfFaint * faintness) * (1f - besideFlame);
        edge.Risen = IsDark ? 0f : flame;
        edge.RisenWidth = float.Lerp(IsInPhrase ? FlameInLine * WidthOfFlame : WidthOfSecond, FlameInLine * float.Lerp(WidthOfFlame, WidthAtEnd, flame * flame), first);
        float wider = 1f + WiderWithEachThird * Chapter;
        (edge.Width, edge.RisenWidth) = (edge.Width * wider, edge.RisenWidth * wider);
        if (Flash > 0f) // of several, only the first: who is of bright gold strikes now
            (edge.Color, edge.Core, edge.Risen, edge.RisenWidth) = (CreatureTellProfile.now.Edge, CreatureTellProfile.now.Core, 1f, (WidthAtEnd + WidthOfFlash * Flash) * wider);
        if (burstTimer.IsRunning)
            (edge.Color, edge.Width, edge.Risen) = (ash, WidthOfBurst * burstTimer.PercentageRemaining, 0f);
        edge.Enabled = edge.Width > 0f || edge.Risen > 0f;
    }

    /// <summary>One of the great is about to break free: something pale climbs around him, and no fire, for his roar harms nobody.</summary>
    /// <param name="share">From 0 to 1; 0 when it is over.</param>
    public void Gather(float share)
    {
        if (edge == null || profile == null || IsShowing)
            return;
        (edge.Color, edge.Core) = (air, coreOfAir);
        (edge.Risen, edge.RisenWidth, edge.Width) = (share, float.Lerp(WidthOfFlame, WidthAtEnd, share), WidthOfResolve);
        edge.Shade = 0f;
        edge.Enabled = share > 0f;
    }

    private void FlashInTime()
    {
        bool isClose = Threatens && SecondsLeft <= FlashBefore;
        if (isClose && !HasFlashed)
        {
            flashedAt = Clock.Time;
            flashTimer.SetNewDuration(FlashDuration);
        }

        isGold = HasFlashed && Flash > 0f;
        HasFlashed = isClose || HasFlashed && Threatens && (SecondsLeft < FlashBefore + PutOffBy || Circles && SecondsSinceFlash < StaysGoldFor);
    }
}

/// <summary>In which colours an attack is announced.</summary>
public sealed record CreatureTellProfile(Color eyeColor, Color glowColor) : IShared
{
    public static readonly CreatureTellProfile Red = new(Color.Hex("#ffe98a"), Color.Hex("#ff4a2e"));

    /// <summary>Whatever always turns, runs or stands there: red only when it is about to hurt a hero at his place.</summary>
    public static readonly CreatureTellProfile Trap = new(Color.Hex("#dfe3f2"), Color.Hex("#c01c38"));

    /// <summary>Until then it is cold steel, and nobody takes it for one who is about to strike.</summary>
    /// <param name="alarm">Of the trap.</param>
    public static Color LightOfTrap(float alarm) => Color.Blend(steel, Trap.glowColor, MathF.Min(1f, 2f * alarm)); // all of it at once

    private static readonly Color steel = Color.Hex("#8796b4");

    /// <summary>It strikes now, whatever it is. Nothing else has this colour: whoever is struck himself is white. It is brighter than all that comes before it, also for eyes that don't tell red from green.</summary>
    public static readonly (Color Edge, Color Core) now = (Color.Hex("#ffc814"), Color.Hex("#ffec70"));

    /// <summary>Of what will hurt nobody for now, because no hero is near: cold, and not red.</summary>
    public static readonly Color embers = Color.Hex("#5c4e7c");

    private const float RedUntil = 0.35f, OrangeFrom = 0.75f; // of the way up
    private static readonly Color orange = Color.Hex("#ff8a1f"), coreOfOrange = Color.Hex("#ffb65c");

    private const float LightOfLater = 0.55f;

    /// <summary>Of all that is announced, what hurts next is bright, and what comes later dark: so one sees the order.</summary>
    public Color GlowOfLater => Color.Blend(Color.Black, glowColor, LightOfLater);

    /// <summary>The higher it has climbed, the hotter: first red, then orange.</summary>
    /// <param name="risen">0 to 1.</param>
    public (Color Edge, Color Core) FlameAt(float risen)
    {
        float heat = Timer.SmoothStep(Math.Clamp((risen - RedUntil) / (OrangeFrom - RedUntil), 0f, 1f));
        return (Color.Blend(glowColor, orange, heat), Color.Blend(glowColor, coreOfOrange, heat));
    }

    /// <summary>Around the picture of a thing that may hurt a hero; it burns while it is enabled.</summary>
    public SpriteRim AddRim(SceneObject thing, SortingLayer layer, int order = -1) =>
        thing.Add(new SpriteRim { Color = glowColor, Core = eyeColor, SortingLayer = layer, SortingOrder = order, Enabled = false });
}

public enum CreatureTellMode : byte
{
    Null = 0,
    Showing = 1,
    FadingOut = 2,
}
