/*
 * Turns what the player's device reports into the flags isDown, isHeld, isUp and the repeat tick.
 * Frame first passes three gates: states of the creature, a change of the game's state, and the
 * action's scope. Behind them GoOn continues or ends a press, or StartsNow begins one; moves may
 * then be held back. Taking an action away clears its flags without isUp.
 */
namespace Cindervale;

// How the flags follow the device, once a frame, after the devices were read and before anybody asks.
public sealed partial class InputAction
{
    public const float LongRepeatDelay = 0.3f; // seconds from the press to the first repeat
    public const float ShortRepeatDelay = 0.105f; // seconds between further ones

    private readonly Timer repeatTimer = new() { useUnscaledTime = true }; // menus repeat while time stands still
    private GameState? lastGameState;

    public override void OnCreated()
    {
        if (requiredPlayerType != PlayerType.Null && player.Exists() && player.type != requiredPlayerType)
            Object.Active = false;
    }

    public override void OnDisabled() => ResetStates();

    public override void Frame()
    {
        if (IsProhibitedByCreature())
            return;

        var state = game.GameState;
        // The frame of a change reads no input, so the press that closed a menu does not also
        // attack. Actions that persist keep isHeld and go on in the next frame.
        if (state != lastGameState)
        {
            lastGameState = state;
            if (!persistBoolsThroughGameStateChange)
                SetBoolsToFalse();
            return;
        }
        if (!player.Exists() || !IsAllowedIn(state))
        {
            SetBoolsToFalse();
            return;
        }

        // These three last one frame; isHeld stays, as it decides between going on and starting.
        isDown = isHeld_repeatTickThisFrame = isUp = false;
        if (isHeld)
        {
            GoOn();
        }
        else if (StartsNow(state))
        {
            // The press counts as the first tick: ticks come at about 0, 0.3, 0.405 and 0.51
            // seconds.
            isDown = isHeld = isHeld_repeatTickThisFrame = true;
            repeatTimer.SetNewDuration(LongRepeatDelay);
            LightTouchAreas(state);
        }

        // Comes last because it may clear the isDown that was set just above.
        HoldBackMovesAfterProhibition();
    }

    /// <summary>
    /// Also notes when a prohibition begins and ends for touch; TouchStartsNow and
    /// HoldBackMovesAfterProhibition depend on that.
    /// </summary>
    private bool IsProhibitedByCreature()
    {
        if (prohibitedCreatureStates.Length == 0 || player?.creature is not { } creature)
            return false;
        foreach (var prohibited in prohibitedCreatureStates)
        {
            if (!creature.StateStackContains(prohibited) || game.IsCouchCoop && Array.IndexOf(creatureStatesAllowedInCouchCoop, prohibited) >= 0)
                continue;
            if (touchscreen_requiresIsDownAfterBeingProhibited && InputDevice.ShouldShowTouchscreenButtons)
                waitsForNewTouch = true;
            SetBoolsToFalse();
            return true;
        }

        if (waitsForNewTouch)
        {
            // With 100 noted here, JustStoppedBeingProhibited holds in frames 100 and 101.
            frameStoppedBeingProhibited = Clock.FrameNumber;
            waitsForNewTouch = false;
        }
        return false;
    }

    /// <summary>
    /// At most one tick a frame, however long the frame took.
    /// </summary>
    private void GoOn()
    {
        if (InputIsHeld)
        {
            if (!repeatTimer.IsDone)
                return;
            isHeld_repeatTickThisFrame = true;
            repeatTimer.SetNewDuration(ShortRepeatDelay);
            return;
        }
        isHeld = false;
        isUp = true;
        foreach (var area in touchAreas)
            area.canvasButton?.SetCursorIsOverButton(false);
    }

    private bool InputIsHeld => player!.inputDevice switch
    {
        null => false,
        { usesKeyboardKeys: true } => MainKeyCodeCombo.IsHeld || AltKeyCodeCombo.IsHeld,
        { usesGlyphs: true } => MainControllerButton.IsHeld || AltControllerButton.IsHeld || OkayToDoThirdButtonBindingCheck && AltAltControllerButton.IsHeld,
        var device => device.IsTouchscreen && SomethingIsHeldFromTouchArea,
    };

    /// <summary>Its key or button was pressed, whatever the game is doing and whether or not the action counts there.</summary>
    public bool InputWentDown => player!.inputDevice is { usesKeyboardKeys: true }
        ? MainKeyCodeCombo.IsDown || AltKeyCodeCombo.IsDown
        : MainControllerButton.IsDown || AltControllerButton.IsDown || OkayToDoThirdButtonBindingCheck && AltAltControllerButton.IsDown;

    private bool StartsNow(GameState? state)
    {
        if (player!.inputDevice is not { } device)
            return false;
        if (device.usesKeyboardKeys)
        {
            // Held is enough here, so walking resumes after a screen closes without a new press.
            if (persistBoolsThroughGameStateChange)
                return InputIsHeld;
            // No state or no list prohibits nothing: IndexOf then gives -1.
            return InputWentDown && Array.IndexOf(state?.prohibitedKeyboardInputActionIDs ?? [], id) < 0;
        }
        if (device.usesGlyphs)
            return persistBoolsThroughGameStateChange ? MainControllerButton.IsHeld || AltControllerButton.IsHeld : InputWentDown;
        return device.IsTouchscreen && TouchStartsNow();
    }

    private void SetBoolsToFalse()
    {
        ResetStates();
        if (touchAreas.Length == 0)
            return;
        foreach (var area in touchAreas)
        {
            // Buttons whose area is allowed in the current state keep their light; a release in
            // GoOn puts out all.
            if (!area.allowedGameStates.Contains(game.GameState!))
                area.canvasButton?.SetCursorIsOverButton(false);
        }
    }
}
