namespace Cindervale;

public partial struct DamageBlob
{
    /// <summary>A blow, with everything that its attacker's attributes and chance make of it. Runs do not repeat it, so chance is the generic one.</summary>
    /// <param name="attacker">Null makes a blow without any strength.</param>
    /// <param name="parentWeaponItemID">Null if no weapon deals it.</param>
    /// <param name="elementID">Null counts as physical.</param>
    /// <param name="damageSource">Only blows by the attacker's own hand have what his weapon adds.</param>
    public DamageBlob(AlterantTracker? attacker, InventoryItemID parentWeaponItemID, ElementID elementID, DamageSource damageSource)
        : this(attacker?.RandomDamageForDealingDamage ?? 0, parentWeaponItemID, elementID == ElementID.Null ? ElementID.Physical : elementID)
    {
        if (attacker == null)
            return;
        extraDamageAgainstElites = (ushort)Math.Min(attacker[CoreAttributeID.ExtraDamageAgainstElites], ushort.MaxValue);
        if (amount == 0)
            return;

        var seedFactory = game.seedFactory_generic;
        if (AlterantTracker.IsLucky(attacker[CoreAttributeID.DeathstrikeChance], seedFactory))
        {
            ImportDamageProfile(DamageProfile.Deathstrike);
        }
        else
        {
            if (AlterantTracker.IsLucky(attacker[CoreAttributeID.CritChance], seedFactory))
            {
                ImportDamageProfile(DamageProfile.GenericCrit);
                amount = amount.Plus(amount).Plus(attacker[CoreAttributeID.ExtraCritDamage]);
            }

            if (damageSource != DamageSource.StormCloud && AlterantTracker.IsLucky(attacker[CoreAttributeID.ChanceToStunOnHit], seedFactory))
                ImportDamageProfile(DamageProfile_Debuff.Stun);
        }

        if (attacker.alterantUser.ThisCreatureStruct is { } creature)
        {
            if (damageSource == DamageSource.Generic && creature.CurrentWeaponStruct?.GetDamageProfile(creature) is { } ofWeapon)
                ImportDamageProfile(ofWeapon);
            if (creature.journal != null)
                attackID = Clock.FrameNumber;
        }

        if (!isDeathstrike && attacker.Knockback is { } knockbackProfile)
            ImportDamageProfile(DamageProfile.Knockback(knockbackProfile.profileID));
    }
}

public partial class WeaponStruct
{
    /// <summary>What its element adds to each hit; null for most.</summary>
    public DamageProfile? GetDamageProfile(CreatureStruct wielder) => elementID switch
    {
        ElementID.Arcane => DamageProfile_Debuff.Stun,
        ElementID.Poison => DamageProfile_Debuff.CreateDamageProfileForPoison(wielder.AlterantTracker.CombinedAttackPower),
        _ => null,
    };
}
