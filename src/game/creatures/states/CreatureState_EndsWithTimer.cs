namespace Cindervale;

/// <summary>A leap, or a walk through a corridor: over when its time is over.</summary>
public class CreatureState_EndsWithTimer : CreatureState
{
    public override void Frame()
    {
        if (timer.IsDone)
            ReturnCreatureStateToPool();
    }
}

/// <summary>Too hurt to act for a blink.</summary>
public sealed class CreatureState_Flinching : CreatureState_EndsWithTimer
{
    public override void OnCreatureBecameAffected() => NullifyCreatureStuff_AtackAgain_PendingMovementDirection();
}

/// <summary>Shows the item in the chest next to its own.</summary>
public sealed class CreatureState_InspectingTreasureChest : CreatureState;

/// <summary>Bends over a fallen friend.</summary>
public sealed class CreatureState_RevivingCreature : CreatureState
{
    public override void OnCreatureBecameAffected() => Player?.HideWeaponModifierUI();
}

/// <summary>Chooses a weapon. Whoever plays alone reads meanwhile all that there is to say about it.</summary>
public sealed class CreatureState_UsingWeaponWheel : CreatureState
{
    private MinimizerState originalMinimizerState;

    private UIMinimizer? Minimizer => creature?.HUD?.WeaponInfoMinimizer;

    public override void OnCreatureBecameAffected()
    {
        if (Minimizer is not { } minimizer)
            return;
        originalMinimizerState = minimizer.state; // his friend may leave before he has chosen
        if (game.TotalHumanPlayers == 1)
            minimizer.BeginMaximizingIfNeeded(CondensingFrom.UsingWeaponWheel);
    }

    public override void OnReturnedToPool()
    {
        if (game.TotalHumanPlayers == 1)
            Minimizer?.ReturnTo(originalMinimizerState);
    }
}

/// <summary>Another bloat's burst has set it off.</summary>
public sealed class CreatureState_DeathCountdown : CreatureState
{
    public override void Frame()
    {
        if (timer.IsDone)
            SlayCreature();
    }
}
