namespace Cindervale;

// Controls on the screen that fire actions.
public sealed partial class InputAction
{
    private bool waitsForNewTouch; // prohibited while touch buttons are shown
    private int frameStoppedBeingProhibited; // 0 for never
    private bool isHeldBack;

    private bool JustStoppedBeingProhibited => Clock.FrameNumber <= frameStoppedBeingProhibited + 1;

    /// <summary>The first area that counts now answers for all.</summary>
    private TouchArea? CurrentTouchArea
    {
        get
        {
            foreach (var area in touchAreas)
            {
                if (area.Object.ActiveInTree && (area.requiredGameState == null || area.requiredGameState == game.GameState))
                    return area;
            }
            return null;
        }
    }

    public bool SomethingIsDownFromTouchArea => CurrentTouchArea is { IsDown: true };

    public bool SomethingIsHeldFromTouchArea => CurrentTouchArea is { } area
        && (needsWestDraggingFromTouchArea ? area.IsDraggingWest : needsEastDraggingFromTouchArea ? area.IsDraggingEast : area.IsHeld);

    private void SetTouchAreaGlowsFalse()
    {
        foreach (var area in touchAreas)
            area.SetGlowsFalse();
    }

    /// <summary>A finger that already lay there when a dialogue closed or a stun ended moves nobody before it was lifted.</summary>
    private bool TouchStartsNow()
    {
        if (waitsForNewTouch || !persistBoolsThroughGameStateChange)
            return SomethingIsDownFromTouchArea;
        if (frameStoppedBeingProhibited == 0)
            return SomethingIsHeldFromTouchArea;

        if (JustStoppedBeingProhibited ? SomethingIsDownFromTouchArea : SomethingIsHeldFromTouchArea)
        {
            SetBoolsToFalse();
            SetTouchAreaGlowsFalse();
        }
        else if (!JustStoppedBeingProhibited)
        {
            frameStoppedBeingProhibited = 0;
        }
        return false;
    }

    /// <summary>A step that begins right when it is allowed again stays off until it is asked for anew.</summary>
    private void HoldBackMovesAfterProhibition()
    {
        if (id is not (InputActionID.Creature_MoveWest or InputActionID.Creature_MoveEast) || frameStoppedBeingProhibited == 0 && !isHeldBack)
            return;
        if (isDown)
            isHeldBack = JustStoppedBeingProhibited;
        if (isHeldBack)
            SetBoolsToFalse();
    }

    /// <summary>The button on the screen lights up, whatever device pressed it. One is enough.</summary>
    private void LightTouchAreas(GameState? state)
    {
        bool isLit = false;
        foreach (var area in touchAreas)
        {
            if (area.canvasButton is not { } button || !button.Object.ActiveInTree || button.isOnlyForHumanPlayers && player!.IsSystemPlayer)
                continue;
            if (state is { onlyAllowInputFromCanvasMenuPlayer: true } && canvasMenu.CurrentPlayer != player
                || state is { OnlyAllowInputFromQuasiModalCanvas: true } && !state.InputIsAllowedFromPlayer(player!))
            {
                continue;
            }

            button.SetCursorIsOverButton(!isLit);
            isLit = true;
        }
    }
}
