/*
 * Fades a small line of text in and out in a corner of the screen. Late asks IsWanted in each
 * frame, moves the alpha towards the answer and calls Write. Write gathers the present Facts and
 * builds and places the text only if they differ from those last written. While the line is fully
 * hidden and unwanted, Late does nothing at all.
 */
namespace Cindervale;

/// <summary>
/// A quiet line in a corner, so that every picture that players take tells what it shows: the version, the rules, and online which server and game.
/// </summary>
public sealed class VersionInfoOverlay : CinderBehaviour
{
    private const float FadeDuration = 0.25f; // seconds
    private const float Brightest = 0.7f;
    private const string Slash = " <color=#909090>/</color> ", Raquo = " <color=#909090>»</color> ";

    private readonly StringBuilder sb = new();
    private UICanvas canvas = null!;
    private UIGroup canvasGroup = null!;
    private UIText textComponent = null!;
    /// <summary>
    /// What the text now on the screen was made from; BuildText reads it as well.
    /// </summary>
    private Facts written;

    /// <summary>
    /// Compared by value in Write, so whatever the text or its place depends on while the game runs
    /// belongs in here.
    /// </summary>
    private readonly record struct Facts(Language? Language, Ruleset? Ruleset, bool IsOnline, bool IsAbove, string Server, string Game, string GameID)
    {
        /// <summary>
        /// Online the ruleset is always told and the line is never above. Offline the ruleset
        /// counts only in the dungeon, and the names are empty.
        /// </summary>
        public static Facts Now => device.isOnline
            ? new(Language.Current, game.currentGameStruct.Ruleset, true, false, network.ServerName, game.currentGameStruct.gameName,
                game.currentGameStruct.onlineGameID)
            : new(Language.Current, game.PlayerIsRompingThroughDungeon ? game.currentGameStruct.Ruleset : null, false,
                game.IsCouchCoop && !canvasMenu.IsActive && !game.devConsole.IsVisibleAtAll, "", "", "");
    }

    public override void OnCreated()
    {
        canvas = Widgets.Canvas("canvas", Object, SortingLayers.Hud, order: 3, active: false);
        canvasGroup = canvas.Object.Add(new UIGroup { Alpha = 0f });
        textComponent = Widgets.Label("text", canvas.Rect, 12, tint: Widgets.Lilac);
        textComponent.Wraps = false;
        textComponent.Outline = new UIOutline(Widgets.Ink, 2f);
    }

    // Also while time stands still.
    public override void Late()
    {
        float wanted = IsWanted ? Brightest : 0f, alpha = canvasGroup.Alpha;
        // Once faded out there is nothing to move or write; the text catches up when it is wanted
        // again.
        if (wanted == 0f && alpha == 0f)
            return;
        // A frame of 0.025 seconds moves the alpha by 0.7 * 0.025 / 0.25 = 0.07, so the whole way
        // takes ten such frames.
        float step = Brightest * Clock.UnscaledDelta / FadeDuration;
        // Clamping the goal to one step around the present alpha lets it land exactly, without
        // overshooting.
        canvasGroup.Alpha = Math.Clamp(wanted, alpha - step, alpha + step);
        canvas.Object.Active = canvasGroup.Alpha > 0f;
        canvas.SortingLayer = game.devConsole.IsVisibleAtAll ? SortingLayers.Developer : SortingLayers.Hud; // pictures of the log tell it, too
        Write();
    }

    private static bool IsWanted
    {
        get
        {
            // A cutscene hides the line only for a single player; with several it may stay.
            if (app.options is not { HasFinishedImporting: true, bullshotMode.IsEnabled: false } options
                || game.cutscene.IsActive && game.TotalHumanPlayers == 1)
            {
                return false;
            }

            bool isPlaying = game.PlayerIsRompingThroughDungeon, menuRests = canvasMenu.IsShowingAndNotSliding;
            // A menu at rest needs the post-processing option as well, even if the game or the
            // console would want the line.
            bool isWanted = (isPlaying || game.dungeonRoomTransitioner.IsActiveOrFading || menuRests || game.devConsole.IsShowing)
                && (!menuRests || options.usePostProcessingEffects.IsEnabled);
            // With touch buttons the line is kept out of play, except while the small pause menu
            // is on the stack and no other menu rests on the screen; that case doesn't ask
            // isWanted.
            return InputDevice.ShouldShowTouchscreenButtons // thumbs need the corner
                ? isWanted && !isPlaying || db.gameState_usingMiniPauseMenu.IsOnStack && !menuRests
                : isWanted;
        }
    }

    private void Write()
    {
        var now = Facts.Now;
        if (now == written)
            return;
        // Before BuildText, which takes its facts from this field and not from a parameter.
        written = now;
        textComponent.Text = BuildText();

        // Several players have their displays below.
        var (corner, offset, align) = now.IsOnline ? (Vector2.UnitX, new Vector2(-8f, 27f), UIAlign.LowerRight)
            : now.IsAbove ? (Vector2.UnitY, new Vector2(8f, -8f), UIAlign.UpperLeft)
            : (Vector2.Zero, new Vector2(8f, 7f), UIAlign.LowerLeft);
        textComponent.Align = align;
        textComponent.Rect.Place(corner, offset, new Vector2(900f, 32f));
    }

    /// <summary>
    /// Up to two lines: the version with the ruleset, then server, game and ID. Either may be
    /// missing, and if both are, the text is empty.
    /// </summary>
    private string BuildText()
    {
        sb.Clear();
        if (platform.ShowAlphaEarlyAccessText)
        {
            sb.Append(GetString("COMMON_Cindervale2")).Append(Slash).Append(app.version.GetString_vXXX(appendLetter: true));
            if (written.Ruleset != null)
                sb.Append(Slash).Append(written.Ruleset.Name_RulesetXX);
        }

        // Offline, or online with all three names empty, the first line is all there is.
        if (!written.IsOnline || !written.Server.HasLength() && !written.Game.HasLength() && !written.GameID.HasLength())
            return sb.ToString();
        // The break is needed only if a version stands above.
        if (sb.Length > 0)
            sb.Append('\n');
        // The separator belongs to the server name and goes when that is empty; the one between
        // game and ID always stays.
        if (written.Server.HasLength())
            sb.Append(UIText.Plain(written.Server)).Append(Raquo);
        return sb.Append(UIText.Plain(written.Game)).Append(Raquo).Append(UIText.Plain(written.GameID)).ToString();
    }
}
