namespace Cindervale;

/// <summary>
/// Makes the panel of the held weapon small while its owner fights or is attacked, and large again when nobody is left to fight with. Only for whoever plays
/// alone.
/// </summary>
public sealed class WeaponInfoToggler : CinderBehaviour
{
    private const float TimerDuration = 2f;
    private const float PauseInFight = 10f; // seconds: whoever hides from a shot reads nothing new

    public Player player = null!;
    public readonly Timer timer = new();
    private readonly Timer pause = new();
    [Own] private bool inCombat;
    [Own] private MinimizerState previousMinimizerState;

    // The player chooses how far one looks about for others; whoever is near is fought, on whatever side.
    private static bool EnemiesAreVisible => game.fightWatch.IsOnOrNear ||
        (app.options.weaponInfo_enemyChecking.Value == EnemyChecking.WholeScreen ? game.HasEnemiesOnScreen : game.HasEnemiesOnWestSideOfScreen);

    /// <summary>Also while his foes are out of sight for a moment, as long as any are left.</summary>
    private bool FightGoesOn()
    {
        if (!EnemiesAreVisible)
            return inCombat && pause.IsRunning && db.faction_dark.creaturesInRoom.Exists(static foe => foe.Exists() && foe.IsAlive);
        pause.SetNewDuration(PauseInFight);
        return true;
    }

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

        if (!FightGoesOn())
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
        if (!inCombat && game.fightWatch.IsOnOrBegins && HudGround.SomebodyFights && player.hud is { WeaponInfoIsHidden: false })
            ToggleInfoForSingleplayerIfNeeded(CombatAction.Attacked);
        if (!inCombat || Clock.Scale <= 0f || !timer.HasDuration || !timer.IsDone || !MaximizeAfterCombat ||
            game.GameState is not { letPlayerOpenMainMenu: true } ||
            Minimizer is not { } minimizer || FightGoesOn())
        {
            return;
        }

        Restore(minimizer);
        inCombat = false;
        timer.Reset();
    }
}
