/*
 * Shrinks the held weapon's panel when a lone player acts with enemies in view, and brings it back
 * after the fight. ToggleInfoForSingleplayerIfNeeded handles each action and keeps the panel's
 * state from before the fight; Frame restores it once two seconds have passed since the last
 * action that counted and no enemy is in view. Both work on the same timer, fight flag and kept
 * state.
 */
namespace Cindervale;

/// <summary>
/// Makes the panel of the held weapon small while its owner fights, and large again when nobody is left to fight with. Only for whoever plays alone.
/// </summary>
public sealed class WeaponInfoToggler : CinderBehaviour
{
    private const float TimerDuration = 2f; // seconds

    public Player player = null!;
    public readonly Timer timer = new();
    [Own] private bool inCombat;
    [Own] private MinimizerState previousMinimizerState;

    private static bool EnemiesAreVisible =>
        app.options.weaponInfo_enemyChecking.Value == EnemyChecking.WholeScreen ? game.HasEnemiesOnScreen : game.HasEnemiesOnWestSideOfScreen;

    private static bool MaximizeAfterCombat => app.options.weaponInfo_outOfCombat_showFullInfo.IsEnabled;
    /// <summary>
    /// A panel that was already small before the fight stays small after it.
    /// </summary>
    private bool WasPreviouslyMaximized => previousMinimizerState is MinimizerState.Maximized or MinimizerState.Maximizing;

    /// <param name="action">What he has just done.</param>
    public void ToggleInfoForSingleplayerIfNeeded(CombatAction action)
    {
        if (game.TotalHumanPlayers != 1 || player.creature is not { } creature || !creature.Exists()
            || player.hud is not { WeaponInfoMinimizer: { } minimizer } hud)
        {
            return;
        }

        if (hud.WeaponInfoIsHidden)
        {
            hud.SetInventoryItem(creature, ForceBool.ForceFalse);
            inCombat = false;
            timer.Reset();
            return;
        }

        bool enemiesAreVisible = EnemiesAreVisible;
        // With enemies in view, an action whose option is off neither shrinks the panel nor
        // prolongs the wait.
        if (enemiesAreVisible && !MinimizesWhen(action))
            return;
        // Kept only on the way into a fight: a second blow would otherwise store the small state
        // that the first one caused, and the panel would never grow back.
        if (!inCombat)
            (inCombat, previousMinimizerState) = (enemiesAreVisible, minimizer.state);
        if (enemiesAreVisible)
        {
            if (minimizer.IsMaximized)
                Minimize(minimizer);
            // Restarted even if the panel is already small, so the two seconds count from the
            // latest action.
            timer.SetNewDuration(TimerDuration);
            return;
        }

        // Acting with no enemy in view ends the fight at once, without waiting for the timer.
        inCombat = false;
        if (MaximizeAfterCombat && WasPreviouslyMaximized)
            minimizer.BeginMaximizingIfNeeded(CondensingFrom.AutoToggler);
    }

    private static bool MinimizesWhen(CombatAction action) => (action switch
    {
        CombatAction.Attacked => app.options.weaponInfo_minimizeWhenAttacking,
        CombatAction.Jumped => app.options.weaponInfo_minimizeWhenJumping,
        _ => app.options.weaponInfo_minimizeWhenUsingShield,
    }).IsEnabled;

    private static void Minimize(UIMinimizer minimizer)
    {
        if (app.options.weaponInfo_minimizedMode.Value == MinimizedMode.BasicInfo)
            minimizer.BeginCondensing(CondensingFrom.AutoToggler);
        else
            minimizer.BeginMinimizing(CondensingFrom.AutoToggler);
    }

    public override void Frame()
    {
        // A finished timer stays finished while another condition fails, so if enemies are still
        // in view after two seconds, the panel grows in the first frame without them.
        if (Clock.Scale <= 0f || !timer.HasDuration || !timer.IsDone || !MaximizeAfterCombat || game.TotalHumanPlayers != 1
            || !game.PlayerIsRompingThroughDungeon || game.GameState is not { letPlayerOpenMainMenu: true }
            || player.hud is not { WeaponInfoIsHidden: false, WeaponInfoMinimizer: { IsMaximized: false } minimizer } || EnemiesAreVisible)
        {
            return;
        }

        inCombat = false;
        if (WasPreviouslyMaximized)
            minimizer.BeginMaximizingIfNeeded(CondensingFrom.AutoToggler);
        // Once for each fight: otherwise a panel that the player condenses afterwards would grow
        // again by itself.
        timer.Reset();
    }
}
