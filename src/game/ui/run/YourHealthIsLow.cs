using static Cindervale.YourHealthIsLowState;

namespace Cindervale;

/// <summary>
/// Bright letters beside the health of a hero who has lost most of it, larger for whoever is nearly dead, with the key for a potion. After two beats they are small and faint, as long as it is true.
/// A party reads at the top of the screen who has fallen. On a couch both are read in the displays, and it is only heard: nothing lies over the fight.
/// </summary>
public sealed class YourHealthIsLow : CinderBehaviour
{
    private const float ShrinkingDuration = 0.4f; // seconds
    private const float WaitingDuration = 0.9f;
    private const float TellingDuration = 2f * ShrinkingDuration + WaitingDuration + FadingDuration; // two beats
    private const float FadingDuration = 0.2f; // of these
    private const float LargeScale = 1.22f;
    private const float SizeBesideHealth = 0.9f, SmallSize = 0.7f; // of what is told of a fall
    private const float SizeOfHint = 1.2f; // it is read in passing
    private const float Faintness = 0.55f; // of words that have been read
    private const float LeastDanger = 0.4f; // before, nothing is said: what is half there can't be read
    private const float BesideWords = 42f; // canvas units, to the hint
    private const float HalfHeight = 36f;
    private const float Speed = 500f; // canvas units per second, out of the way of an achievement

    internal static readonly SoundEffectProfile chime = new("health_low");
    private static readonly SoundEffectProfile heartbeat = new("heartbeat");
    private static readonly Color pale = Color.Hex("#fff0e0"), red = Color.Hex("#c01c34");

    public Shaker shaker = null!;

    private readonly Timer timer = new();
    private UICanvas canvas = null!;
    private UIRect lowered = null!;
    private Banner banner = null!;
    private YourHealthIsLowState state;

    /// <summary>The key for a potion, until the player has drunk one: newcomers die with all of theirs.</summary>
    private Tooltip hint = null!;
    private UIRect besideWords = null!;
    private InputDevice? hintIsFor;
    private bool hasHealed;

    /// <summary>What the words were made of; they are only made anew when it changes.</summary>
    private (HealthSeverity Severity, int Fallen, string? Name, bool IsMe) told;

    /// <summary>Seconds until the words are faint. Whoever has fallen far from his friends is told of until he stands.</summary>
    private float wordsLeft;

    private float danger; // from 0 to 1

    /// <summary>Somebody is in danger.</summary>
    public bool IsVisible => canvas.Object.Active;

    private float Loudness => told.Severity == HealthSeverity.Low ? danger : 1f;

    private bool HasBeenRead => told.Fallen == 0 && wordsLeft <= 0f;

    /// <summary>How much of the upper edge it takes, in canvas units. Small words make way for all others.</summary>
    public float Bottom => IsVisible && !game.IsCouchCoop && told.Severity != HealthSeverity.Low && !HasBeenRead ? banner.Below - lowered.AnchoredPosition.Y + banner.Scale * HalfHeight : 0f;

    /// <summary>Where nothing else can be written, with the key for a potion. Null if nothing is told, or only in the displays of a couch.</summary>
    public Box? Words => !IsVisible || game.IsCouchCoop ? null
        : hint.IsRead ? banner.PixelBox.With(hint.panel.PixelBox) : banner.PixelBox;

    public override void OnCreated()
    {
        canvas = Widgets.Canvas("canvas", Object, SortingLayers.WordsOverRoom, active: false);
        canvas.IsPixelPerfect = false;
        lowered = UIRect.Make("lowered", canvas.Rect).Stretch();
        var shaken = UIRect.Make("shaken", lowered).Stretch();
        shaker = shaken.Object.Add(new Shaker { maxAmount = 5f });
        banner = new Banner(shaken, new Vector2(0.5f, 1f), new Vector2(0f, -64f), fontSize: 30, height: 58f, isAlarm: true);
        besideWords = UIRect.Make("hint", banner.place);
        besideWords.SizeDelta = Vector2.Zero;
        hint = Tooltip.Make(besideWords, Vector2.Zero, Vector2.Zero);
        hint.panel.Pivot = new Vector2(0f, 0.5f);
        game.LanguageChanged += () => (told, hintIsFor) = (default, null);
    }

    public void StopShowing()
    {
        state = Null;
        told = default;
        canvas.Object.Active = false;
    }

    public override void Frame()
    {
        var run = game.currentGameStruct;
        bool isPlaying = game.PlayerIsRompingThroughDungeon && game.activeHumanPlayers.Count > 0 && !run.PartyHasDiedOrTouchedKittenStatue &&
            !db.gameState_gameOverScreen.IsOnStack &&
            !db.gameState_singleplayer_respawning.IsOnStack;
        if (!isPlaying || !FindSomethingToTell(run))
        {
            if (IsVisible)
                StopShowing();
            return;
        }

        if (db.gameState_usingQuasiModalCanvas.IsOnStack || db.gameState_showingCutscene.IsOnStack || canvasMenu.IsVisibleAtAll || SomebodyLooksIntoAChest
            || !game.overlay_stunned.IsHidden || game.nameOfFallen.Words != null)
        {
            canvas.Object.Active = false; // somebody reads, or watches, or can do nothing about it before he comes to
        }
        else
        {
            Pulse();
        }
    }

    private bool FindSomethingToTell(GameStruct run)
    {
        var players = run.netIDDatabase.playerStructs;
        int fallen = 0;
        PlayerStruct? last = null;
        for (int i = 0; players.Count > 1 && i < players.Count; i++)
        {
            var player = players.At(i).Value;
            if (player.CreatureStruct is { IsAlive: true })
                continue;
            fallen++;
            last = player;
        }

        if (fallen > 0 && fallen == players.Count)
            return false;
        if (fallen is >= 1 and <= 3)
        {
            Tell((HealthSeverity.NotSevere, fallen, last!.name, device.isOnline && game.activeHumanPlayers[0].CreatureStruct is { IsAlive: false }));
            return true;
        }

        float least = 1f;
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature.Exists() && player.CreatureStruct is { MaxHealth: > 0 } record)
                least = MathF.Min(least, record.GetHealthPercentage);
        }

        danger = least.GetDanger();
        var severity = danger < LeastDanger ? HealthSeverity.NotSevere : least.GetHealthSeverity();
        if (severity != HealthSeverity.NotSevere)
            Tell((severity, 0, null, false));
        return severity != HealthSeverity.NotSevere;
    }

    private void Tell((HealthSeverity Severity, int Fallen, string? Name, bool IsMe) news)
    {
        if (told == news)
            return;
        if (news.Severity >= told.Severity)
        {
            (wordsLeft, state) = (TellingDuration, Null);
            timer.Reset();
        }

        (told, hintIsFor) = (news, null);
        banner.Text = news.Fallen switch
        {
            0 => WordsFor(news.Severity),
            1 when news.IsMe => GetString("Multiplayer_Fallen").InCapitals(),
            1 => WordsForFallen(news.Name ?? ""),
            2 => GetString("Multiplayer_TwoPlayersHaveFallen"),
            _ => GetString("Multiplayer_ThreePlayersHaveFallen"),
        };
        Place();
    }

    public static string WordsFor(HealthSeverity severity) => GetString(severity == HealthSeverity.Low ? "HUD_LowHealth" : "HUD_CriticalHealth").InCapitals();

    public static string WordsForFallen(string name) =>
        GetString("Multiplayer_PlayerXHasFallen").Replace("[player_name]", UIText.Plain(name), StringComparison.Ordinal);

    private static bool SomebodyLooksIntoAChest
    {
        get
        {
            foreach (var player in game.activeHumanPlayers)
            {
                if (player.hud?.ModifierUIForChest is { IsSeen: true })
                    return true;
            }

            return false;
        }
    }

    /// <summary>
    /// What is told about his health stands beside it, where a single hero looks for it and nobody fights; who has fallen, between his display and the name of the
    /// room. On small screens below them, if there is no room.
    /// </summary>
    private void Place()
    {
        const float BelowEdge = 56f, BelowDisplay = 116f, BesideDisplay = 12f; // canvas units
        bool isAboutHealth = told.Fallen == 0;
        float display = isAboutHealth ? game.hud_singleplayer.RightOfHealth : game.hud_singleplayer.obstructor?.Pixels.topRight.X ?? 0f;
        float left = BesideDisplay + MathF.Max(0f, display - canvas.Rect.PixelBox.Min.X) * app.options.uiScale.DownscalePercentage;
        float right = Banner.WidthOfScreen - BesideDisplay - game.roomInfoPanel.Width;
        bool hasRoom = isAboutHealth
            ? banner.TryMoveBetween(left, right, BelowEdge, size: told.Severity == HealthSeverity.Low || HasBeenRead ? SmallSize : SizeBesideHealth, wished: left)
            : banner.TryMoveBetween(left, right, BelowEdge, LargeScale);
        if (!hasRoom)
            banner.MoveTo(new Vector2(0.5f, 1f), new Vector2(0f, -BelowDisplay));
        besideWords.AnchoredPosition = new Vector2(banner.HalfWidth + BesideWords, 0f);
        besideWords.Object.LocalScale = new Vector2(SizeOfHint / banner.Scale);
    }

    private void ShowHint()
    {
        var player = game.activeHumanPlayers[0];
        hasHealed |= player.creature is { IsDrinkingPotion: true };
        bool isWanted = !hasHealed && told.Severity != HealthSeverity.NotSevere && game.TotalHumanPlayers == 1 && game.account.IsOfNewcomer &&
            player is { inputDevice.IsTouchscreen: false, creature.IsAffectedByStunDebuff: false }
                && player.CreatureStruct is { CanHealByPotion: true };
        if (!isWanted)
        {
            hint.Hide();
            return;
        }

        if (hintIsFor != player.inputDevice)
        {
            hintIsFor = player.inputDevice;
            hint.SetTooltipTextWithKey(player.quickHeal.Name, player.inputDevice, player.quickHeal);
        }

        hint.ShowTooltipIfNeeded();
    }

    /// <summary>Large at once, then back to its size, then a rest.</summary>
    private void Pulse()
    {
        canvas.Object.Active = true;
        MakeRoomForAchievement();
        ShowHint();
        QuietenWords();
        if (state == Null || state == Waiting && timer.IsDone)
            BeginToShrink();
        if (state != Shrinking)
            return;
        banner.container.Object.LocalScale = new Vector2(float.Lerp(LargeScale, 1f, timer.PercentageDoneSmoothStep));
        if (!timer.IsDone)
            return;
        state = Waiting;
        timer.SetNewDuration(WaitingDuration);
    }

    /// <summary>The fight that hurt him goes on.</summary>
    private void QuietenWords()
    {
        bool wasRead = HasBeenRead;
        wordsLeft = MathF.Max(0f, wordsLeft - Clock.UnscaledDelta);
        if (HasBeenRead && !wasRead)
            Place();
        float alpha = game.IsCouchCoop || told.Severity == HealthSeverity.Low && game.bigRoomName.Alpha > 0f ? 0f
            : told.Fallen > 0 ? 1f : float.Lerp(Faintness, 1f, MathF.Min(1f, wordsLeft / FadingDuration));
        banner.SetColors(pale.WithAlpha(alpha), red.WithAlpha(alpha));
    }

    private void MakeRoomForAchievement()
    {
        const float FirstLine = 22f; // the words begin there when nothing is above them
        float wanted = -MathF.Max(0f, game.achievementBannerCanvas.Bottom - FirstLine), step = Speed * Clock.UnscaledDelta, now = lowered.AnchoredPosition.Y;
        if (now != wanted)
            lowered.AnchoredPosition = new Vector2(0f, Math.Clamp(wanted, now - step, now + step));
    }

    private void BeginToShrink()
    {
        Place(); // gold and names may have grown
        state = Shrinking;
        if (!timer.IsDone)
            return;
        if (app.options.lowHealthChime.IsEnabled && !game.intermissionPanel.IsActive)
        {
            chime.PlaySofter(Loudness);
            if (told.Severity == HealthSeverity.Critical)
                heartbeat.PlaySoundEffect();
        }

        timer.SetNewDuration(ShrinkingDuration);
    }
}

public enum YourHealthIsLowState : byte
{
    Null = 0,
    Shrinking = 1,
    Waiting = 2,
}
