namespace Cindervale;

/// <summary>
/// The corners of the screen are empty while the large menu is open, a scene is played or a run has ended: two things never ask for the same eye.
/// </summary>
public sealed class CornerUIToggler : CinderBehaviour
{
    private const float FadeDuration = 0.15f; // seconds

    /// <summary>Of everything that lies there.</summary>
    public UIGroup[] corners = [];
    private float alpha = 1f;

    // Also while time stands still.
    public override void Frame()
    {
        float wanted = canvasMenu.IsVisibleAtAll || CreatureTouchAreas.IsBeingArranged || game.youHaveDied.CoversScreen
            || game.cutscene is { IsActive: true, IsRevealingRoom: false } ? 0f : 1f;
        if (alpha == wanted)
            return;
        float step = Clock.UnscaledDelta / FadeDuration;
        alpha = Math.Clamp(wanted, alpha - step, alpha + step);
        foreach (var corner in corners)
            corner.Alpha = alpha;
    }
}
