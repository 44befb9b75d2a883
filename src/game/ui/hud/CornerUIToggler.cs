namespace Cindervale;

/// <summary>
/// The corners of the screen are empty while a scene is played, and while somebody chooses, arranges his controls or reads the records. Beside the large menu
/// they stay on screens that have room for both.
/// </summary>
public sealed class CornerUIToggler : CinderBehaviour
{
    private const float FadeDuration = 0.15f; // seconds
    private const int WidthBesideMenu = 1920; // pixels
    private const int LargestUIScaleBesideMenu = 110;

    /// <summary>Of everything that lies there.</summary>
    public UIGroup[] corners = [];
    private float alpha = 1f;

    private static bool AreShown => !game.PlayerHudsShouldBeForcedDisabled && (game.PlayerIsRompingThroughDungeon && canvasMenu.IsVisibleAtAll
        ? Screen.Width >= WidthBesideMenu && app.options.uiScale.IntAmount <= LargestUIScaleBesideMenu
        : !CreatureTouchAreas.IsBeingArranged && !db.gameState_viewingHighScoreCanvas.IsOnStack);

    // Also while time stands still.
    public override void Frame()
    {
        float wanted = AreShown ? 1f : 0f;
        if (alpha == wanted)
            return;
        float step = Clock.UnscaledDelta / FadeDuration;
        alpha = Math.Clamp(wanted, alpha - step, alpha + step);
        foreach (var corner in corners)
            corner.Alpha = alpha;
    }
}
