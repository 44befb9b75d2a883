/*
 * Builds the screens, overlays and panels that lie over a run, keeps most of them in fields of
 * Game, and puts them back to rest. BuildRunInterface has to come first: the fields are null until
 * it has filled them, and both the reset and the overlays that Player hands out read them. It also
 * registers the screens that take input, each under its own InputOrder. HardResetRunInterface
 * quiets the parts without making them anew, so the same objects serve again.
 */
namespace Cindervale;

// What players see while a run goes on, beside the room itself.
public sealed partial class Game
{
    public TvRemotePoller tvRemotePoller = null!;
    public YourHealthIsLow yourHealthIsLow = null!;
    public Canvas_MiniWarnings canvas_miniWarnings = null!;
    public CriticalErrorCanvas criticalErrorCanvas = null!;
    public BigRoomName bigRoomName = null!;
    public RoomInfoPanel roomInfoPanel = null!;
    public ControlsPanel controlsPanel = null!;
    public IntermissionPanel intermissionPanel = null!;
    public RoomDimmer roomDimmer = null!;
    public ScreenHitFlasher screenHitFlasher = null!;
    public WhiteCanvasOverlay whiteCanvasOverlay = null!;
    public YouHaveDied youHaveDied = null!;
    public HighScoreCanvas highScoreCanvas = null!;
    public QuasiModalCanvas quasiModalCanvas = null!;
    public Cutscene cutscene = null!;
    public OfferingPopup offeringPopup = null!;
    public CreatureTouchAreas creatureTouchAreas = null!;
    public TouchscreenConfigurator touchscreenConfigurator = null!;

    /// <summary>For whoever plays alone; several players have their own at their displays.</summary>
    public Overlay overlay_stunned = null!;

    /// <inheritdoc cref="overlay_stunned"/>
    public Overlay overlay_poisoned = null!;

    private void BuildRunInterface(SceneObject container)
    {
        BuildHuds(container);
        overlay_stunned = Overlay.Make("Stunned", container, "overlayStunned_edge", "Overlay_Stunned", Overlay.StunColor).WithTimerLine(Overlay.StunColor);
        // The display says it, and for how long.
        overlay_poisoned = Overlay.Make("Poisoned", container, "overlayPoisoned_edge", languageString: "", Overlay.PoisonColor);
        screenHitFlasher = Part<ScreenHitFlasher>(container);
        tvRemotePoller = Part<TvRemotePoller>(container);
        yourHealthIsLow = Part<YourHealthIsLow>(container);
        canvas_miniWarnings = Part<Canvas_MiniWarnings>(container);
        // The results of these four are not kept, so HardResetRunInterface does not reach them.
        Part<SystemInfoPanel>(container);
        Part<VersionInfoOverlay>(container);
        Part<DebugPanel>(container);
        Part<LocalhostMarker>(container);
        devCreatureInfoCanvas = Part<DevCreatureInfoCanvas>(container);
        criticalErrorCanvas = Part<CriticalErrorCanvas>(container);
        bigRoomName = Part<BigRoomName>(container);
        roomInfoPanel = Part<RoomInfoPanel>(container);
        controlsPanel = Part<ControlsPanel>(container);
        intermissionPanel = Part<IntermissionPanel>(container);
        roomDimmer = Part<RoomDimmer>(container);
        whiteCanvasOverlay = Part<WhiteCanvasOverlay>(container);
        youHaveDied = Part<YouHaveDied>(container);
        cutscene = Part<Cutscene>(container);
        highScoreCanvas = Part<HighScoreCanvas>(container);
        chatPanel = Part<ChatPanel>(container);
        offeringPopup = Part<OfferingPopup>(container);
        creatureTouchAreas = Part<CreatureTouchAreas>(container);
        touchscreenConfigurator = Part<TouchscreenConfigurator>(container);
        quasiModalCanvas = Part<QuasiModalCanvas>(container, active: false);
        // Has to follow the Part calls above, before which these fields are still null.
        // miniPauseMenu is not made here, so it must exist before this method runs.
        SetInputTaker(InputOrder.IconChooser, quasiModalCanvas);
        SetInputTaker(InputOrder.GameOverScreen, youHaveDied);
        SetInputTaker(InputOrder.HighScores, highScoreCanvas);
        SetInputTaker(InputOrder.MiniPauseMenu, miniPauseMenu);
    }

    /// <summary>
    /// The objects live on, so whatever a part keeps from a run must be cleared here; a new part
    /// with such state needs its own line.
    /// </summary>
    private void HardResetRunInterface()
    {
        // Append yields the single player's HUD after the others and leaves couchCoopHuds itself
        // unchanged, so all are reset whichever mode was played.
        foreach (var hud in couchCoopHuds.Append(hud_singleplayer))
        {
            hud.SoftReset();
            hud.SetCanvasEnabled(false);
        }

        overlay_stunned.HardResetOverlay();
        overlay_poisoned.HardResetOverlay();
        screenHitFlasher.HardReset();
        whiteCanvasOverlay.HardReset();
        roomDimmer.Hide(hideImmediately: true);
        yourHealthIsLow.StopShowing();
        canvas_miniWarnings.HideImmediately();
        bigRoomName.HideImmediately();
        intermissionPanel.HardReset();
        youHaveDied.HideImmediately();
        youHaveDied.online_youHaveDiedStruct = default;
        cutscene.HardResetCutscene();
        highScoreCanvas.HardResetHighScoreCanvas();
        chatPanel.HardReset();
        offeringPopup.HardReset();
        creatureTouchAreas.HardReset();
        quasiModalCanvas.HardResetQuasiModalCanvas();
        // Reads the field and not levelUpCanvas, whose getter would make the canvas merely to
        // reset it.
        existingLevelUpCanvas?.HardReset();
    }
}

public sealed partial class Player
{
    /// <summary>
    /// In couch co-op the overlay belongs to the player's own HUD, and the result is null while he
    /// has none; otherwise every Player gets the one overlay of the game. Callers must allow for
    /// null.
    /// </summary>
    public Overlay? StunnedOverlay => game.IsCouchCoop ? hud?.CouchCoopStunOverlay : game.overlay_stunned;
    public Overlay? PoisonOverlay => game.IsCouchCoop ? hud?.CouchCoopPoisonOverlay : game.overlay_poisoned;
}
