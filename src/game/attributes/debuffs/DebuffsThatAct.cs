/*
 * Debuffs that answer to events instead of only supplying numbers: being applied, dealing damage
 * and being hurt. Their rows stand in Debuff.All.
 */
namespace Cindervale;

/// <summary>Holds its creature where it is and keeps it from acting.</summary>
public sealed class Debuff_Stunned() : Debuff(DebuffID.Stunned)
{
    /// <summary>
    /// Uses the time remaining, not the full duration, because this runs again when the live form
    /// is made anew and the stun must not start over.
    /// </summary>
    protected override void _OnAppliedToCreatureStruct(CreatureStruct owner)
    {
        if (owner.creature.Exists())
            owner.creature.BecomeStunned(timer.SecondsRemaining);
    }
}

/// <summary>Poisons whatever its creature hits.</summary>
public sealed class Debuff_ViperVenom_TempPoisonOnHit() : Debuff(DebuffID.ViperVenom_TempPoisonOnHit)
{
    public override void OnDealtDamage(
        Creature? creatureReceivingDamage, SeedFactory seedFactory, uint amountDealt, in DamageBlob damageBlob, bool actuallyDealtDamage)
    {
        // Online, a hit counts only if it really dealt damage; offline or without a device, any
        // hit on an existing creature does.
        if (creatureReceivingDamage.Exists() && (actuallyDealtDamage || device?.isOnline != true))
        {
            // The poison is worked out from the amount in the blob, not from amountDealt.
            creatureReceivingDamage.creatureStruct.ApplyDebuff(
                DamageProfile_Debuff.CreateDamageProfileForPoison(damageBlob.amount), beingAppliedForFirstTime: true, damageBlob.parentWeaponItemID,
                tellServer: true);
        }
    }
}

/// <summary>Shoots quills in all directions whenever its creature is hurt.</summary>
public sealed class Debuff_PorcupineQuills() : Debuff(DebuffID.PorcupineQuills)
{
    private const int TotalQuills = 14;
    private const float DegreesBetweenQuills = 360f / TotalQuills;

    public override void OnReceivedDamage(CreatureStruct creatureStructReceivingDamage, bool actuallyReceivedDamage)
    {
        if (!creatureStructReceivingDamage.creature.Exists())
            return;
        // The quills leave at 0, 25.7 and so on up to about 334.3 degrees; a fifteenth would
        // repeat the first.
        for (int i = 0; i < TotalQuills; i++)
        {
            creatureStructReceivingDamage.creature.LaunchProjectile(
                ProjectileID.PorcupineQuill, rotation: i * DegreesBetweenQuills, factionToHit: creatureStructReceivingDamage.factionID.Opposing());
        }
    }
}
