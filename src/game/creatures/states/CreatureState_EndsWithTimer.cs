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
    public override bool AffectsNeckRotator => true;

    public override void OnCreatureBecameAffected() => NullifyCreatureStuff_AtackAgain_PendingMovementDirection();
}

/// <summary>Shows the item in the chest next to its own.</summary>
public sealed class CreatureState_InspectingTreasureChest : CreatureState
{
    public override void OnCreatureBecameAffected() => creature?.HUD?.SetInteractable(creature, forChest: true);
}

/// <summary>Another bloat's burst has set it off.</summary>
public sealed class CreatureState_DeathCountdown : CreatureState
{
    public override void Frame()
    {
        if (timer.IsDone && creature is { body: { } body } dying)
            dying.SlayOrFallOver(body.CenterPointPosition, forceZavivuExplosionNow: false);
    }
}
