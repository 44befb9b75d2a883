namespace Cindervale;

// What happens around the creature. An AlterantTracker tells it to everything that the creature has.
public partial class Alterant
{
    /// <summary>The creature that carries a debuff; other families find theirs in their own way.</summary>
    protected Creature? parentCreature;

    /// <summary>Comes again with every rebuild. Only blessings are told.</summary>
    public void OnAddedToAlterantTracker(Creature? blessedPlayerCreature)
    {
        if (blessedPlayerCreature.Exists())
            _OnAddedToAlterantTracker(blessedPlayerCreature);
    }

    protected virtual void _OnAddedToAlterantTracker(Creature blessedPlayerCreature) { }

    /// <summary>A blow has come down. Of shots, each projectile tells.</summary>
    public virtual void OnFinishedCastingOrSwinging(SeedFactory seedFactory, Weapon weapon) { }

    public virtual void OnProjectileSpawned(Creature parentCreature, Projectile projectile) { }

    /// <param name="creatureReceivingDamage">Null if it is no longer in the scene.</param>
    /// <param name="seedFactory">For what the hit decides by chance.</param>
    /// <param name="amountDealt">What was left after the target's resistances.</param>
    /// <param name="damageBlob">The hit.</param>
    /// <param name="actuallyDealtDamage">Online, only one machine decides.</param>
    public virtual void OnDealtDamage(
        Creature? creatureReceivingDamage, SeedFactory seedFactory, uint amountDealt, in DamageBlob damageBlob, bool actuallyDealtDamage)
    { }

    public virtual void OnReceivedDamage(CreatureStruct creatureStructReceivingDamage, bool actuallyReceivedDamage) { }
    public virtual void OnGainedFullHealth() { }
    public virtual void OnLanded() { }
    public virtual void OnEliteBecameNear(Creature blessedPlayerCreature) { }
    public virtual void OnEliteIsNoLongerNear(Creature blessedPlayerCreature) { }
    public virtual void OnRoomIsBeingRevealed(Creature blessedPlayerCreature) { }
    public virtual void OnThisCreatureDied(Creature deadCreature) { }
}
