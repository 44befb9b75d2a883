/*
 * Forwards events to the gathered alterants, in their order, and adds the effects that come from
 * summed core attributes: lifesteal, shock and healing on a kill. Those sums are from the last
 * recalculation. Healing is decided on the device that controls the owner, which then tells the
 * server; lifesteal is also allowed offline.
 */
namespace Cindervale;

// Passes on what happens around the owner. An event may change who has a say (a debuff ends, a weapon breaks), but that list only changes with the
// next rebuild, so walking it is safe.
public sealed partial class AlterantTracker
{
    public void OnFinishedCastingOrSwinging(SeedFactory seedFactory, Weapon weapon)
    {
        foreach (var alterant in alterants)
            alterant.OnFinishedCastingOrSwinging(seedFactory, weapon);
    }

    public void OnProjectileSpawned(Projectile projectile)
    {
        // Traps have no owner creature, and an owner may have no living scene object; the
        // alterants are then not told.
        if (Owner?.creature is not { } creature || !creature.Exists())
            return;
        foreach (var alterant in alterants)
            alterant.OnProjectileSpawned(creature, projectile);
    }

    public void OnDealtDamage(
        Creature? creatureReceivingDamage, SeedFactory seedFactory, uint amountDealt, in DamageBlob damageBlob, bool actuallyDealtDamage)
    {
        foreach (var alterant in alterants)
            alterant.OnDealtDamage(creatureReceivingDamage, seedFactory, amountDealt, damageBlob, actuallyDealtDamage);
        StealLife(seedFactory);
        // A chance of 0 or of 100 and more is settled without a roll. Otherwise the roll comes
        // before the check of the target, so the stream advances even if the target is gone.
        if (IsLucky(this[CoreAttributeID.ShockOnHitChance], seedFactory) && creatureReceivingDamage.Exists())
            creatureReceivingDamage.ShockNearbyCreatures(damageBlob);
    }

    private void StealLife(SeedFactory seedFactory)
    {
        // Luck falls differently on each machine: that of the thief counts, and the others hear of it.
        uint amount = this[CoreAttributeID.LifestealAmount];
        // The roll stands last, so nothing is drawn from the stream unless the owner lives, has an
        // amount and is decided here. An owner with only a chance has the default amount of 1, and
        // one with only an amount the default chance of 5.
        if (Owner is { IsAlive: true } creature && amount != 0 && (device.IsOffline || IsControlledByDevice(creature))
            && seedFactory.LuckyRoll((byte)this[CoreAttributeID.LifestealChance]))
        {
            creature.ReceiveHealing(amount, showFloatingText: true, tellServer: true);
        }
    }

    public void OnReceivedDamage(bool actuallyReceivedDamage)
    {
        if (Owner is not { } creature)
            return;
        foreach (var alterant in alterants)
            alterant.OnReceivedDamage(creature, actuallyReceivedDamage);
    }

    public void OnKilledCreature(Creature creatureThatIsDying)
    {
        uint amount = this[CoreAttributeID.HealthOnKill];
        // Pays only for a victim of the opposing faction, and only if the living owner has health
        // to regain.
        if (amount != 0 && Owner is { IsAlive: true, HasFullHealth: false } creature && IsControlledByDevice(creature) &&
            creatureThatIsDying.creatureStruct.factionID is { } factionID && factionID == creature.factionID.Opposing())
        {
            creature.ReceiveHealing(amount, showFloatingText: true, tellServer: true);
        }
    }

    /// <summary>
    /// A creature without a scene object counts as not controlled.
    /// </summary>
    private static bool IsControlledByDevice(CreatureStruct creature) => creature.creature is { IsControlledByDevice: true };

    public void OnGainedFullHealth()
    {
        foreach (var alterant in alterants)
            alterant.OnGainedFullHealth();
    }

    public void OnLanded()
    {
        foreach (var alterant in alterants)
            alterant.OnLanded();
    }

    public void OnEliteBecameNear(Creature creature)
    {
        foreach (var alterant in alterants)
            alterant.OnEliteBecameNear(creature);
    }

    /// <summary>
    /// Reaches those gathered at this moment: an alterant that joined after the elite came near
    /// hears of its leaving without having heard of its coming.
    /// </summary>
    public void OnEliteIsNoLongerNear(Creature creature)
    {
        foreach (var alterant in alterants)
            alterant.OnEliteIsNoLongerNear(creature);
    }

    public void OnRoomIsBeingRevealed(Creature creature)
    {
        foreach (var alterant in alterants)
            alterant.OnRoomIsBeingRevealed(creature);
    }

    public void OnThisCreatureDied(Creature deadCreature)
    {
        foreach (var alterant in alterants)
            alterant.OnThisCreatureDied(deadCreature);
    }
}
