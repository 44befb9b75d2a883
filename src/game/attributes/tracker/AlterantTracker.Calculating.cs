/*
 * Turns the gathered alterants into maximum health, attack power and regeneration.
 * AlterantRebuilder enters through RecalculateAlterantsViaAlterantRebuilder, which sums the core
 * attributes, sets a starting strength by kind of owner, adds the alterants and, for creatures,
 * applies the factors of the Dark faction before it settles current health. The steps hand results
 * on through the tracker's fields, so each works on what the one before left there. Set, Add and
 * Multiply also take a reason for the log.
 */
namespace Cindervale;

// From everything that was gathered to health and attack power. The order of the steps is part of the balance: what is added before a factor is
// multiplied by it.
public sealed partial class AlterantTracker
{
    private const uint KittenHealthMultiplier = 4;

    private const AlterantField Health = AlterantField.MaxHealth;
    private const AlterantField Attack = AlterantField.BaseAttackPower;

    /// <param name="rebuild">Also asks anew who has a say.</param>
    /// <param name="filter">What is done besides.</param>
    public void RecalculateAlterantsViaAlterantRebuilder(bool rebuild, AlterantRebuildFilter filter)
    {
        // Must be read before the steps below overwrite it. OnFinishedRebuilding needs it to tell
        // whether the creature was at full health; 0 means that no health was calculated before.
        uint oldMaxHealth = maxHealth;
        if (rebuild)
            RebuildAlterants();
        // Has to precede SetStrengthOfPlayer, which adds some of these sums to the attack power.
        RecalculateCoreAttributes();
        ClearLogEntries();

        // Without a run the core attributes are new, but health and attack power keep their former
        // values.
        if (FindRun() is not { } run)
            return;

        var ruleset = run.Ruleset;
        if (Owner is not { } creature)
            SetStrengthOfTrap(alterantUser.ThisTrapStruct!, run, ruleset);
        else if (creature.BelongsToAPlayer)
            SetStrengthOfPlayer(creature, run, ruleset);
        else
            SetStrengthOfOthers(creature, run, ruleset);

        AddAlterants(ruleset);
        if (Owner is { } owner)
        {
            // Regeneration is a share of this health, so the factors for elites, bosses and
            // several players do not raise it. SquishyMonsters is already included.
            uint healthBeforeFactors = maxHealth;
            if (owner.factionID == FactionID.Dark)
                MultiplyForDarkFaction(owner, run, ruleset);
            SetHealthRegen(healthBeforeFactors, ruleset);
            if (oldMaxHealth == 0)
                RecalculateCoreAttributes(); // some are a share of the health, which nobody knew before
            OnFinishedRebuilding(owner, oldMaxHealth, filter);
        }
    }

    /// <summary>Nobody has any strength outside of a run.</summary>
    private GameStruct? FindRun()
    {
        // A trap without a run gives null silently; a creature without one is also logged, with
        // the link that is missing.
        if (Owner is not { } creature)
            return alterantUser.ThisTrapStruct?.GameStruct;
        if (creature.GameStruct is { } run)
            return run;
        string missing = creature.parentNetIDDatabase == null ? "parentNetIDDatabase" : "parentNetIDDatabase.gameStruct";
        Log.Warn($"WARNING: AlterantTracker.RecalculateAlterantsViaAlterantRebuilder:\ncreatureStruct.{missing} is null");
        return null;
    }

    private void SetStrengthOfTrap(TrapStruct trap, GameStruct run, Ruleset ruleset)
    {
        var strength = ruleset.GetEnemyHealthAndAttackPowerForAlterantRebuilder(trap, run.enemyLevelUpResults, run.gameMode);
        // AlterantLogEntry fills the placeholders: {0} and {1} are the numbers passed along, {2}
        // is the value and {3} the alterant.
        Set(Attack, strength.baseAttackPower, "ruleset.GetEnemyBaseAttackPower -- roomNumber {0}", trap.ParentDungeonRoomStruct?.roomNumber ?? 0);
        Add(Attack, strength.additionalAttackPower, "trap_additionalAttackPower: {2}");
    }

    private void SetStrengthOfPlayer(CreatureStruct creature, GameStruct run, Ruleset ruleset)
    {
        // The field still holds the result of the last rebuild, and Add would pile up on it. A
        // player without a main item starts from this 0.
        Set(Attack, 0, "Setting to 0 initially");
        Set(Health, ruleset.PLAYER_BASE_HEALTH, "Setting as ruleset.PLAYER_BASE_HEALTH");
        Add(Health, run.difficultyMode.PlayerExtraMaxHealth, "Extra max health for difficulty");
        if (creature.MainItemStruct is { } item)
        {
            Add(Attack, item.BaseDamageAsPlayerWeapon, "Player's main item base damage");
            IncreaseBaseAttackPower(CoreAttribute.OfWeapon(item.itemID));
            IncreaseBaseAttackPower(CoreAttribute.OfElement(item.ThisWeaponStruct?.elementID ?? ElementID.Null));
            IncreaseBaseAttackPower(CoreAttribute.OfReach(item.itemID));
        }

        Add(Health, creature.CurrentShieldStruct?.BaseHealthAsPlayerShield ?? 0, "Player's shield.BaseHealth");
    }

    private void IncreaseBaseAttackPower(CoreAttributeID attribute)
    {
        // Null means that the item has no attribute of this sort, so nothing is added or logged.
        if (attribute != CoreAttributeID.Null)
            Add(Attack, this[attribute], CoreAttribute.Get(attribute).LogReason);
    }

    private void SetStrengthOfOthers(CreatureStruct creature, GameStruct run, Ruleset ruleset)
    {
        var strength = ruleset.GetEnemyHealthAndAttackPowerForAlterantRebuilder(creature, run.enemyLevelUpResults, run.gameMode);
        Set(Health, strength.baseHealth, "ruleset.GetEnemyBaseHealth -- creatureLevel {0}", creature.level);
        Set(Attack, strength.baseAttackPower, "ruleset.GetEnemyBaseAttackPower -- creatureLevel {0}", creature.level);
        Add(Health, strength.additionalHealth, "enemy_additionalHealth: {2}");
        Add(Attack, strength.additionalAttackPower, "enemy_additionalAttackPower: {2}");

        // Works on the health after the additions above. A factor of 0.3 on 1 health rounds to 0,
        // which AtLeast1 lifts to 1.
        if (creature.HealthFactor is var healthFactor and not 1f)
            Set(Health, AtLeast1(MathF.Round(healthFactor * maxHealth)), "Multiplying by creature's healthFactor {0}", healthFactor);
        if (creature.DamageFactor is var damageFactor and not 1f)
            Set(Attack, AtLeast1(MathF.Round(damageFactor * baseAttackPower)), "Multiplying by creature's damageFactor {0}", damageFactor);
        if (creature.IsKitten)
            Set(Health, maxHealth * KittenHealthMultiplier, "Setting kitten's maxHealth to {2}");
    }

    private static uint AtLeast1(float value) => Math.Max(1, (uint)value);

    /// <summary>
    /// Starts by resetting what it collects, since the fields outlive a rebuild, then walks the
    /// alterants in the order in which they were gathered.
    /// </summary>
    private void AddAlterants(Ruleset ruleset)
    {
        (extraAttackPower, projectileSize, projectileSpeed) = (0, ProjectileSizeID.Null, ProjectileSpeed.Default);
        hasDoubleDamage = hasStunImmunity = hasPoisonImmunity = hasBouncyProjectiles = hasInvincibility = false;
        foreach (var alterant in alterants)
        {
            Add(Attack, alterant.BaseDamage, "Alterant {3}.BaseDamage", alterant);
            Add(Health, alterant.MaxHealthIncrease, "Alterant {3}.MaxHealthIncrease", alterant);
            // Scales only what was added so far. With 100 health, a factor of 0.5 and 20 more from
            // another alterant, the result is 60 if that one comes earlier and 70 if it comes
            // later.
            if (alterant.SquishyMonsters)
                Multiply(Health, ruleset.SquishyMonsterHealthMultiplier, "SquishyMonsters, multiplying maxHealth by squishFactor {0}");
            // The largest size wins, whatever the order.
            if (alterant.ProjectileSize > projectileSize)
                projectileSize = alterant.ProjectileSize;
            // Here the last one that differs from the default wins.
            if (alterant.ProjectileSpeed != ProjectileSpeed.Default)
                projectileSpeed = alterant.ProjectileSpeed;
            hasStunImmunity |= alterant.StunImmunity;
            hasPoisonImmunity |= alterant.PoisonImmunity;
            hasBouncyProjectiles |= alterant.MakesProjectilesBouncy;
            hasInvincibility |= alterant.GrantsInvincibility;
        }

        // Regular is filled in only now, so that it does not compete with the sizes that alterants
        // ask for.
        if (projectileSize == ProjectileSizeID.Null)
            projectileSize = ProjectileSizeID.Regular;

        AddExtraAttackPower();
    }

    /// <summary>Comes last, since some of it depends on how much of the whole health is missing.</summary>
    private void AddExtraAttackPower()
    {
        long extra = 0;
        foreach (var alterant in alterants)
        {
            extra += alterant.ExtraDamage;
            if (alterant.BaseDamageMultiplier is var multiplier and not 0f)
            {
                hasDoubleDamage = true;
                // Two multipliers of 2 on a base of 100 add 100 each, for 300 in all and not 400.
                // A multiplier of 0.5 takes 50 away.
                extra += (long)((multiplier - 1f) * baseAttackPower); // several are added, not multiplied by each other
            }
        }

        // The sum may be negative, hence the long; the result stops at 0 and at what still fits in
        // a uint together with the present base.
        extraAttackPower = (uint)Math.Clamp(extra, 0, uint.MaxValue - baseAttackPower);
    }

    /// <summary>
    /// Rounds up, so half of 7 becomes 4 and a positive factor does not bring 1 down to 0. Repeated
    /// calls compound.
    /// </summary>
    private void Multiply(AlterantField field, float factor, string reason) =>
        Set(field, (uint)MathF.Ceiling(factor * (field == Health ? maxHealth : baseAttackPower)), reason, factor);

    private void MultiplyForDarkFaction(CreatureStruct creature, GameStruct run, Ruleset ruleset)
    {
        foreach (var alterant in alterants)
        {
            if (alterant.TankyMonsters)
                Multiply(Health, ruleset.TankyMonsterHealthMultiplier, "TankyMonsters, multiplying maxHealth by tankFactor {0}");
        }

        // A creature marked as both counts as elite only. The extra health is added before the
        // factor: 100 with 20 extra and a factor of 2 gives 240.
        if (creature.isElite)
        {
            Multiply(Attack, ruleset.ELITE_DAMAGE_MULTIPLIER, "Multiplying by ruleset.ELITE_DAMAGE_MULTIPLIER {0}");
            Add(Health, ruleset.EliteExtraBaseHealth, "Adding ruleset.EliteExtraBaseHealth {2}");
            Multiply(Health, ruleset.ELITE_HEALTH_MULTIPLIER, "Multiplying by ruleset.ELITE_HEALTH_MULTIPLIER {0}");
        }
        else if (creature.isBoss)
        {
            uint ofDamage = ruleset.BOSS_DAMAGE_MULTIPLIER, ofHealth = ruleset.BOSS_HEALTH_MULTIPLIER;
            Set(Attack, baseAttackPower * ofDamage, "Multiplying by ruleset.BOSS_DAMAGE_MULTIPLIER {0}", ofDamage);
            Set(Health, maxHealth * ofHealth, "Multiplying by ruleset.BOSS_HEALTH_MULTIPLIER {0}", ofHealth);
        }

        int players = run.netIDDatabase.playerStructs.Count;
        if (players > 1)
        {
            float factor = ruleset.EnemyMaxHealthCoopMultiplier;
            // The product is made in 64 bits, since health times players may exceed a uint. With
            // 1000 health, 2 players and a factor of 0.75 this gives 1500; a lone player skips the
            // factor too.
            uint health = (uint)MathF.Ceiling(factor * ((ulong)maxHealth * (ulong)players));
            Set(Health, health, "Multiplying by totalPlayers ({0}) * coopMultiplier ({1})", players, factor);
        }
    }

    private void SetHealthRegen(uint healthBeforeFactors, Ruleset ruleset)
    {
        healthRegenPerTick = 0;
        foreach (var alterant in alterants)
        {
            healthRegenPerTick += alterant.HealthRegenPerTick;
            // One alterant gives one of the two shares, the enemy one first, but several alterants
            // add up. Each share is rounded up by itself: 0.01 of 250 gives 3.
            if (alterant.EnemyHealthRegen)
                healthRegenPerTick += (uint)MathF.Ceiling(ruleset.EnemyHealthRegenTickPercentage * healthBeforeFactors);
            else if (alterant.GenericHealthRegen)
                healthRegenPerTick += (uint)MathF.Ceiling(ruleset.GenericHealthRegenTickPercentage * healthBeforeFactors);
        }
    }

    private void OnFinishedRebuilding(CreatureStruct creature, uint oldMaxHealth, AlterantRebuildFilter filter)
    {
        uint health = creature.CurrentHealth;
        // With a former maximum of 80 and a new one of 100, 80 health becomes 100 while 50 stays
        // 50. If the maximum falls to 60, 70 health is cut to 60.
        bool wasFull = oldMaxHealth != 0 && health >= oldMaxHealth;
        if (wasFull || filter.makeCurrentHealthEqualMaxHealth || health > maxHealth)
            health = maxHealth;
        if (creature.IsAlive && health != creature.CurrentHealth) // new numbers wake no dead
        {
            creature.CurrentHealth = health;
            // Some extra attack power depends on missing health, which has just changed.
            if (shouldRecalculateWhenUserReceivesDamage)
                AddExtraAttackPower();
        }

        // Told after each finished rebuild, even if the health stayed the same or the creature is
        // dead.
        if (creature.creature.Exists())
            creature.creature.OnAttributesRebuilt();
    }
}
