using static Cindervale.YourHealthIsLowState;

namespace Cindervale;

/// <summary>Throbs at the top of the screen while somebody here is nearly dead, and tells a party who has fallen.</summary>
public sealed class YourHealthIsLow : CinderBehaviour
{
    private const float ShrinkingDuration = 0.4f; // seconds
    private const float WaitingDuration = 0.9f;
    private const float LargeScale = 1.22f;
    private const float BelowWords = 102f; // canvas units, from their middle to the lower edge of the hint
    private const float HalfHeight = 36f;
    private const float Speed = 500f; // canvas units per second, out of the way of an achievement

    internal static readonly SoundEffectProfile chime = new("health_low");
    private static readonly SoundEffectProfile heartbeat = new("heartbeat");
    private static readonly Color red = Color.Hex("#ff5a5a"), darkRed = Color.Hex("#5a0f24d0");

    public Shaker shaker = null!;

    private readonly Timer timer = new();
    private UICanvas canvas = null!;
    private UIRect lowered = null!;
    private Banner banner = null!;
    private YourHealthIsLowState state;

    /// <summary>The key for a potion, until the player has pressed it once: newcomers die with all of theirs.</summary>
    private Tooltip hint = null!;
    private UIRect placeOfHint = null!;
    private InputDevice? hintIsFor;
    private bool hasHealed;

    /// <summary>What the words were made of; they are only made anew when it changes.</summary>
    private (HealthSeverity Severity, int Fallen, string? Name, bool IsMe) told;

    public bool IsVisible => canvas.Object.Active;

    /// <summary>How much of the upper edge it takes, with the hint, in canvas units.</summary>
    public float Bottom => IsVisible
        ? banner.Below - lowered.AnchoredPosition.Y + banner.Scale * (hint.Object.Active ? MathF.Max(HalfHeight, -placeOfHint.AnchoredPosition.Y) : HalfHeight)
        : 0f;

    public override void OnCreated()
    {
        canvas = Widgets.Canvas("canvas", Object, SortingLayers.Messages, active: false);
        canvas.IsPixelPerfect = false;
        lowered = UIRect.Make("lowered", canvas.Rect).Stretch();
        var shaken = UIRect.Make("shaken", lowered).Stretch();
        shaker = shaken.Object.Add(new Shaker { maxAmount = 5f });
        banner = new Banner(shaken, new Vector2(0.5f, 1f), new Vector2(0f, -64f), fontSize: 30, height: 58f);
        banner.SetColors(red, darkRed);
        placeOfHint = UIRect.Make("hint", banner.container);
        placeOfHint.SizeDelta = Vector2.Zero;
        placeOfHint.Object.LocalScale = new Vector2(1.4f); // it is read in passing
        hint = Tooltip.Make(placeOfHint, Vector2.Zero, Vector2.Zero);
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

        if (db.gameState_usingQuasiModalCanvas.IsOnStack || db.gameState_showingCutscene.IsOnStack || canvasMenu.IsVisibleAtAll || SomebodyLooksIntoAChest)
            canvas.Object.Active = false; // somebody reads, or watches
        else
            Pulse();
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

        var severity = HealthSeverity.NotSevere;
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature.Exists() && player.CreatureStruct is { MaxHealth: > 0 } record
                && record.GetHealthPercentage.GetHealthSeverity() is var own && own > severity)
            {
                severity = own;
            }
        }

        if (severity != HealthSeverity.NotSevere)
            Tell((severity, 0, null, false));
        return severity != HealthSeverity.NotSevere;
    }

    private void Tell((HealthSeverity Severity, int Fallen, string? Name, bool IsMe) news)
    {
        if (told == news)
            return;
        told = news;
        banner.Text = news.Fallen switch
        {
            0 => GetString(news.Severity == HealthSeverity.Low ? "HUD_LowHealth" : "HUD_CriticalHealth").InCapitals(),
            1 when news.IsMe => GetString("Multiplayer_Fallen").InCapitals(),
            1 => GetString("Multiplayer_PlayerXHasFallen").Replace("[player_name]", UIText.Plain(news.Name ?? ""), StringComparison.Ordinal),
            2 => GetString("Multiplayer_TwoPlayersHaveFallen"),
            _ => GetString("Multiplayer_ThreePlayersHaveFallen"),
        };
        Place();
    }

    internal static bool SomebodyLooksIntoAChest
    {
        get
        {
            foreach (var player in game.activeHumanPlayers)
            {
                if (player.hud?.ModifierUIForChest is { Object.ActiveInTree: true })
                    return true;
            }

            return false;
        }
    }

    /// <summary>Between the display of a single hero and the name of the room, where nobody fights; on small screens below them, if there is no room.</summary>
    private void Place()
    {
        const float BelowEdge = 56f, BelowDisplay = 116f, BesideDisplay = 12f, BesideWords = 24f, WidthOfHint = 280f; // canvas units
        float left = BesideDisplay;
        if (!game.IsCouchCoop && game.hud_singleplayer.obstructor is { } display)
            left += (display.Pixels.topRight.X - canvas.Rect.PixelBox.Min.X) * app.options.uiScale.DownscalePercentage;
        bool isAtEdge = banner.TryMoveBetween(left, Banner.WidthOfScreen - game.roomInfoPanel.WidthOfName - BesideDisplay, BelowEdge, LargeScale);
        if (!isAtEdge)
            banner.MoveTo(new Vector2(0.5f, 1f), new Vector2(0f, -BelowDisplay));
        // From further down the hint would hang before the hero.
        bool isBelow = isAtEdge || banner.HalfWidth * banner.Scale + WidthOfHint > Banner.WidthOfScreen / 2f;
        placeOfHint.AnchoredPosition = isBelow ? new Vector2(0f, -BelowWords) : new Vector2(banner.HalfWidth + BesideWords, 0f);
        hint.panel.Pivot = isBelow ? new Vector2(0.5f, 0f) : new Vector2(0f, 0.5f);
    }

    private void ShowHint()
    {
        var player = game.activeHumanPlayers[0];
        hasHealed |= player.quickHeal.isDown;
        bool isWanted = !hasHealed && told.Severity != HealthSeverity.NotSevere && game.TotalHumanPlayers == 1 && game.account.IsOfNewcomer &&
            player.inputDevice is { IsTouchscreen: false } && player.CreatureStruct is { CanHealByPotion: true };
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
        if (state == Null || state == Waiting && timer.IsDone)
            BeginToShrink();
        if (state != Shrinking)
            return;
        banner.container.Object.LocalScale = new Vector2(LargeScale + (1f - LargeScale) * timer.PercentageDoneSmoothStep);
        if (!timer.IsDone)
            return;
        state = Waiting;
        timer.SetNewDuration(WaitingDuration);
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
            chime.PlaySoundEffect();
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
