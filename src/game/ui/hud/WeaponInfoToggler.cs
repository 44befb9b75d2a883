namespace Cindervale;

/// <summary>
/// Makes the panel of the held weapon small while its owner fights, and large again when nobody is left to fight with. Only for whoever plays alone.
/// </summary>
public sealed class WeaponInfoToggler : CinderBehaviour
{
    private const float TimerDuration = 2f;

    public Player player = null!;
    public readonly Timer timer = new();
    [Own] private bool inCombat;
    [Own] private MinimizerState previousMinimizerState;

    private static bool EnemiesAreVisible =>
        app.options.weaponInfo_enemyChecking.Value == EnemyChecking.WholeScreen ? game.HasEnemiesOnScreen : game.HasEnemiesOnWestSideOfScreen;

    private static bool MaximizeAfterCombat => app.options.weaponInfo_outOfCombat_showFullInfo.IsEnabled;
    private bool WasPreviouslyMaximized => previousMinimizerState is MinimizerState.Maximized or MinimizerState.Maximizing;
    private UIMinimizer? Minimizer => game.TotalHumanPlayers == 1 && player.hud is { WeaponInfoMinimizer: { } minimizer } ? minimizer : null;

    /// <param name="action">What he has just done.</param>
    public void ToggleInfoForSingleplayerIfNeeded(CombatAction action)
    {
        if (Minimizer is not { } minimizer)
            return;
        if (player.hud is { WeaponInfoIsHidden: true } hud)
        {
            if (player.creature is { } creature)
                hud.SetInventoryItem(creature, ForceBool.ForceFalse);
            inCombat = false;
            timer.Reset();
            return;
        }

        bool enemiesAreVisible = EnemiesAreVisible;
        if (!enemiesAreVisible)
        {
            if (!minimizer.IsMaximized)
                Restore(minimizer);
            inCombat = false;
            return;
        }

        var options = app.options;
        var wish = action switch
        {
            CombatAction.Attacked => options.weaponInfo_minimizeWhenAttacking,
            CombatAction.Jumped => options.weaponInfo_minimizeWhenJumping,
            _ => options.weaponInfo_minimizeWhenUsingShield,
        };
        if (!wish.IsEnabled)
            return;
        if (!inCombat)
            (inCombat, previousMinimizerState) = (true, minimizer.state);
        timer.SetNewDuration(TimerDuration);
        if (!minimizer.IsMaximized)
            return;
        if (options.weaponInfo_minimizedMode.Value == MinimizedMode.BasicInfo)
            minimizer.BeginCondensing(CondensingFrom.AutoToggler);
        else
            minimizer.BeginMinimizing(CondensingFrom.AutoToggler);
    }

    /// <summary>Whoever had made it small by hand finds it small.</summary>
    private void Restore(UIMinimizer minimizer)
    {
        if (inCombat && MaximizeAfterCombat && WasPreviouslyMaximized)
            minimizer.BeginMaximizingIfNeeded(CondensingFrom.AutoToggler);
    }

    public override void Frame()
    {
        if (!inCombat || Clock.Scale <= 0f || !timer.HasDuration || !timer.IsDone || !MaximizeAfterCombat ||
            game.GameState is not { letPlayerOpenMainMenu: true } ||
            Minimizer is not { } minimizer || EnemiesAreVisible)
        {
            return;
        }

        Restore(minimizer);
        inCombat = false;
        timer.Reset();
    }
}
