namespace Cindervale;

/// <summary>
/// Fingers on the screen. Whoever plays alone has controls for them, the <see cref="CreatureTouchAreas"/>; among several players they can only pause.
/// </summary>
public sealed class InputDevice_Touchscreen : InputDevice
{
    private bool isDown, isHeld, isUp;

    [Own] public readonly TapLog tapLog = new();

    public override bool IsTouchscreen => true;
    public override bool AnyTouchIsDown => isDown;
    public override bool AnyTouchIsHeld => isHeld;
    public override bool AnyTouchIsUp => isUp;
    public override int TouchCount => Touches.Count;
    public override Vector2 GetFirstTouchPosition => Touches.Count > 0 ? Touches.All[0].Position : default;

    /// <summary>Where a finger came down last; the other thumb may lie elsewhere all the time.</summary>
    public Vector2 FreshTouchPosition { get; private set; }

    public override void Frame()
    {
        if (InputPreventer.IsOn)
            return;
        bool wasHeld = isHeld;
        isHeld = Touches.Count > 0;
        isDown = isHeld && !wasHeld;
        isUp = !isHeld && wasHeld;
        foreach (var touch in Touches.All)
        {
            if (touch.Phase == TouchPhase.Began)
            {
                isDown = true;
                FreshTouchPosition = touch.Position;
                tapLog.AddTap(touch.Position);
            }
            else if (touch.Phase == TouchPhase.Ended)
            {
                isUp = true;
            }
        }

        if (isDown && game.SystemPlayer?.inputDevice == this)
            PauseAmongSeveral();
    }

    /// <summary>After keys or a pad, the first touch only brings the menus here; it pauses all the same.</summary>
    public override void OnBecameActiveDeviceForPlayer(Player player)
    {
        if (player.IsSystemPlayer && PauseAmongSeveral())
            InputPreventer.PreventInput();
    }

    /// <summary>Nobody arranges what he does not play with.</summary>
    public override void OnStoppedBeingActiveDeviceForPlayer(Player player) => db.gameState_usingTouchscreenConfigurator.RemoveFromStack();

    private static bool PauseAmongSeveral() =>
        game.TotalHumanPlayers > 1 && game.GameState is { letPlayerOpenMainMenu: true } && db.gameState_usingMiniPauseMenu.AddToStack();

    public bool IsDoubleTappingWithinArea(in Box pixels) => tapLog.HasDoubleTapWithinArea(pixels);
}

/// <summary>The last few taps, to find two that belong together.</summary>
public sealed class TapLog
{
    private const int HistoryLimit = 4;
    private const float DoubleTapDuration = 0.25f; // seconds

    private readonly List<(Vector2 Position, float Time)> taps = [];

    public void AddTap(Vector2 position)
    {
        if (taps.Count == HistoryLimit)
            taps.RemoveAt(0);
        taps.Add((position, Clock.UnscaledTime));
    }

    /// <summary>Both in the area, whatever else was tapped meanwhile.</summary>
    public bool HasDoubleTapWithinArea(in Box pixels)
    {
        int found = 0;
        foreach (var (position, time) in taps)
        {
            if (time >= Clock.UnscaledTime - DoubleTapDuration && pixels.Contains(position))
                found++;
        }
        return found >= 2;
    }
}
