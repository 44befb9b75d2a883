/*
 * Decides in each frame whether the banner has news: one to three fallen party members come first,
 * then the worst health among the human players here. Frame asks FindSomethingToTell, which hands
 * the news to Tell, and then either hides the canvas or lets Pulse take the next step of the
 * throb. The fields state and timer carry the throb from frame to frame, and told remembers what
 * the banner says. OnCreated has to run first, because the other steps use the canvas and banner
 * it makes.
 */
using static Cindervale.YourHealthIsLowState;

namespace Cindervale;

/// <summary>Throbs at the top of the screen while somebody here is nearly dead, and tells a party who has fallen.</summary>
public sealed class YourHealthIsLow : CinderBehaviour
{
    private const float ShrinkingDuration = 0.4f; // seconds
    private const float WaitingDuration = 0.9f;
    private const float LargeScale = 1.22f;

    internal static readonly SoundEffectProfile chime = new("health_low");
    private static readonly Color red = Color.Hex("#ff5a5a"), darkRed = Color.Hex("#5a0f24d0");

    public Shaker shaker = null!;

    private readonly Timer timer = new();
    private UICanvas canvas = null!;
    private Banner banner = null!;
    private YourHealthIsLowState state;

    /// <summary>What the words were made of; they are only made anew when it changes.</summary>
    private (HealthSeverity Severity, int Fallen, string? Name, bool IsMe) told;

    public bool IsVisible => canvas.Object.Active;

    public override void OnCreated()
    {
        canvas = Widgets.Canvas("canvas", Object, SortingLayers.Messages, active: false);
        canvas.IsPixelPerfect = false;
        // The shaker sits on a parent of its own, so shaking does not disturb the scale that Pulse
        // sets on the banner's container.
        var shaken = UIRect.Make("shaken", canvas.Rect).Stretch();
        shaker = shaken.Object.Add(new Shaker { maxAmount = 5f });
        banner = new Banner(shaken, new Vector2(0.5f, 1f), new Vector2(0f, -64f), fontSize: 30, height: 58f);
        banner.SetColors(red, darkRed);
        // With told cleared, the next Tell makes the words again in the new language.
        game.LanguageChanged += () => told = default;
    }

    /// <summary>
    /// The timer is left running, so BeginToShrink can tell when a new warning follows closely on
    /// the last one.
    /// </summary>
    public void StopShowing()
    {
        state = Null;
        told = default;
        canvas.Object.Active = false;
    }

    public override void Frame()
    {
        var run = game.currentGameStruct;
        // The count is tested here because FindSomethingToTell reads activeHumanPlayers[0].
        bool isPlaying = game.PlayerIsRompingThroughDungeon && game.activeHumanPlayers.Count > 0 && !run.PartyHasDiedOrTouchedKittenStatue &&
            !db.gameState_gameOverScreen.IsOnStack &&
            !db.gameState_singleplayer_respawning.IsOnStack;
        // The search also sets the banner's words, and the short circuit keeps it from running
        // outside play.
        if (!isPlaying || !FindSomethingToTell(run))
        {
            if (IsVisible)
                StopShowing();
            return;
        }

        if (db.gameState_usingQuasiModalCanvas.IsOnStack || db.gameState_showingCutscene.IsOnStack || SomebodyLooksIntoAChest)
            canvas.Object.Active = false; // somebody reads, or watches
        else
            Pulse();
    }

    private bool FindSomethingToTell(GameStruct run)
    {
        var players = run.netIDDatabase.playerStructs;
        int fallen = 0;
        PlayerStruct? last = null;
        // With a single player the loop does not run, so a lone death is not told as a fallen
        // member.
        for (int i = 0; players.Count > 1 && i < players.Count; i++)
        {
            var player = players.At(i).Value;
            // A player without a creature record fails this pattern too and counts as fallen.
            if (player.CreatureStruct is { IsAlive: true })
                continue;
            fallen++;
            last = player;
        }

        // When the whole party is down there is nobody left to warn.
        if (fallen > 0 && fallen == players.Count)
            return false;
        if (fallen is >= 1 and <= 3)
        {
            Tell((HealthSeverity.NotSevere, fallen, last!.name, device.isOnline && game.activeHumanPlayers[0].CreatureStruct is { IsAlive: false }));
            return true;
        }

        // Reached with nobody fallen, or with more than three, say four of five. The comparison
        // below keeps the gravest value, so one critical player outweighs two who are merely low.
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
        // The same news arrives frame after frame; the tuple comparison spares the lookup and the
        // new text.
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

    /// <summary>Large at once, then back to its size, then a rest.</summary>
    private void Pulse()
    {
        canvas.Object.Active = true;
        // Null starts at once, Waiting only after its rest. One full round lasts 0.4 + 0.9 = 1.3
        // seconds.
        if (state == Null || state == Waiting && timer.IsDone)
            BeginToShrink();
        if (state != Shrinking)
            return;
        // Runs from 1.22 at the start to 1 at the end; halfway it is 1.22 - 0.22 * 0.5 = 1.11.
        banner.container.Object.LocalScale = new Vector2(LargeScale + (1f - LargeScale) * timer.PercentageDoneSmoothStep);
        if (!timer.IsDone)
            return;
        state = Waiting;
        timer.SetNewDuration(WaitingDuration);
    }

    private void BeginToShrink()
    {
        state = Shrinking;
        // If the timer still runs from a warning that was just hidden, the shrinking uses up what
        // is left of it and no chime sounds, so a flickering warning does not ring again and
        // again.
        if (!timer.IsDone)
            return;
        if (app.options.lowHealthChime.IsEnabled && !game.intermissionPanel.IsActive)
            chime.PlaySoundEffect();
        timer.SetNewDuration(ShrinkingDuration);
    }
}

/// <summary>
/// Null lets Pulse begin at once; from then on it goes back and forth between the other two until
/// StopShowing.
/// </summary>
public enum YourHealthIsLowState : byte
{
    Null = 0,
    Shrinking = 1,
    Waiting = 2,
}
