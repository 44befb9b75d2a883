/*
 * Heals in single ticks and turns itself off once the creature is whole or dead, has no
 * regeneration, or stands in a room that forbids healing. EnableHealthRegenTickerIfNeeded has to
 * be called to wake it.
 */
namespace Cindervale;

/// <summary>Heals a creature beat by beat, once nobody has hurt it for a while. Rests when there is nothing to heal.</summary>
public sealed partial class HealthRegenTicker : CinderBehaviour
{
    public Creature creature = null!;

    private bool HasSomethingToHeal => creature is { IsHurtAndAlive: true, creatureStruct.AlterantTracker.healthRegenPerTick: > 0 };

    /// <summary>
    /// Only ever turns it on; turning it off is left to Frame.
    /// </summary>
    public void EnableHealthRegenTickerIfNeeded() => Enabled |= HasSomethingToHeal;

    public override void Frame()
    {
        // Online, only the machine that controls the creature heals it. Both waits leave Enabled
        // alone, so the next frame asks again.
        if (device.isOnline && !creature.IsControlledByDevice || !creature.creatureStruct.healthRegenCooldownTimer.IsDone)
            return;
        if (!HasSomethingToHeal || game.currentGameStruct.CurrentDungeonRoomStruct is { HealingIsAllowed: false })
        {
            Enabled = false;
            return;
        }

        var record = creature.creatureStruct;
        record.ReceiveHealing(record.AlterantTracker.healthRegenPerTick, showFloatingText: true, tellServer: device.isOnline);
        creature.OnHealedByHealthRegenTicker();
        if (creature.body.Exists())
            game.particles["healthRegenParticles"].Emit(16, creature.body.CenterPointPosition);
        // The cooldown starts anew only if there is more to heal.
        Enabled = creature.IsHurtAndAlive;
        if (Enabled)
            record.healthRegenCooldownTimer.SetNewDuration(FloatConsts.HealthRegenTickDuration);
    }
}
