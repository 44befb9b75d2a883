namespace Cindervale;

// How a creature is hurt. Online exactly one machine takes the health away; the others only show the hit and hear of the new health later.
public partial class CreatureStruct
{
    public bool CanReceivePinwheelDamage => pinwheelDamageCooldownTimer.IsDone;

    public bool IsInvincible => AlterantTracker.hasInvincibility || IsKitten && GameStruct is { difficultyMode.IsCuddly: true };

    /// <summary>Some rules spare all kittens. The server asks the same.</summary>
    public bool IsSparedKitten => IsKitten && GameStruct is { Ruleset.KittensAreInvulnerable: true } or { difficultyMode.KittensAreInvulnerable: true };

    /// <param name="attacker">Null for traps and poison, and for whatever a blow leads to elsewhere.</param>
    /// <param name="fromPosition">Where the damage comes from.</param>
    /// <param name="damageBlob">The hit.</param>
    /// <param name="trap">Null if no trap dealt it.</param>
    /// <param name="lastHitInfo">What is remembered of it.</param>
    /// <returns>Whether the hit counts. Its harm may still be another machine's affair, and may be none.</returns>
    public bool ReceiveDamage(Creature? attacker, Vector2 fromPosition, in DamageBlob damageBlob, Trap? trap, LastHitInfo lastHitInfo)
    {
        if (!CanReceiveDamageNow())
            return false;
        attacker = attacker.Exists() ? attacker : null;
        bool isLocalPlayer = creature!.player.Exists();
        bool isPoisonTick = damageBlob.amountIsFromPoisonDebuff;

        // Asked for each hit: an attacker has one chance, used or not.
        bool isDeathstrike = CanBeAffectedByDeathstrike(attacker) && damageBlob.isDeathstrike;
        uint amount = isDeathstrike ? CurrentHealth : GetAmountAfterResistances(damageBlob, isFromTrap: trap.Exists());
        if (isDeathstrike)
            game.EmitDeathstrikeEffect(creature.body!.CenterPointPosition);
        if (isLocalPlayer)
        {
            if (isPoisonTick && CurrentHealth == 1)
                return false;
            amount = LimitForPlayer(amount, damageBlob);
            FeelHit(creature);
        }

        bool decides = device.IsOffline || ThisDeviceDecides(attacker);
        if (decides)
            Others.Hear(Network.message_dealDamageToCreature, new(netID, amount, fromPosition.X, creature.body!.Object.Position));
        if (decides && amount != 0)
        {
            AlterCurrentHealthViaDamage(amount, isPoisonTick);
            localLastHitInfo = attacker == null ? lastHitInfo : lastHitInfo with { creatureThatDealtDamageNetID = attacker.NetID };
            if (attacker?.creatureStruct.journal is { } journal && GameStruct?.CurrentDungeonRoomStruct is { } room)
                journal.RecordEvent_DealtDamage(room.roomNumber, damageBlob.attackID, amount, isDeathstrike, wasCrit: damageBlob.isCrit && !isDeathstrike);
        }

        AlterantTracker.OnReceivedDamage(decides);
        attacker?.creatureStruct.AlterantTracker.OnDealtDamage(creature, game.seedFactory_generic, amount, damageBlob, decides);
        healthRegenCooldownTimer.SetNewDuration(FloatConsts.HealthRegenHurtDelay);

        // Whoever heard of the hit may have answered with one that slew this creature.
        if (!creature.Exists() || !creature.body.Exists())
            return true;
        if (amount != 0)
        {
            if (decides)
                creature.healthRegenTicker.EnableHealthRegenTickerIfNeeded();
            if (decides || attacker is { player: { } } || isPoisonTick && !BelongsToAPlayer)
                ShowAmount(creature.body, amount, damageBlob.isCrit);
            ShowHarm(creature, damageBlob);
        }

        if (isLocalPlayer)
            ShowHitOfPlayer(attacker, damageBlob);
        if (IsAlive && damageBlob.damageProfile_debuff.IsValid)
            ApplyDebuff(damageBlob.damageProfile_debuff, beingAppliedForFirstTime: true, damageBlob.parentWeaponItemID, tellServer: decides);
        if (IsZavivu)
            BounceOff(creature.body, attacker is { body: { } attackersBody } ? attackersBody.CenterPointPosition.X : fromPosition.X, tellServer: decides);
        if (IsAlive)
            Survive(creature, fromPosition, damageBlob, trap);
        else if (device.IsOffline)
            creature.SlayOrFallOver(fromPosition, forceZavivuExplosionNow: false);
        return true;
    }

    private bool CanReceiveDamageNow()
    {
        if (!IsAlive || !creature.Exists() || !creature.body.Exists() || GameStruct == null || MaxHealth == 0 || IsInvincible || IsSparedKitten)
            return false;
        if (!game.dungeonRoomTransitioner.CreaturesCanReceiveDamage || cheats.nullifyAllDamage.isEnabled)
            return false;
        return !(BelongsToAPlayer || IsKitten) || !game.PlayerIsInvulnerable;
    }

    /// <summary>Every attacker has a single chance to slay this creature at one blow, and asking uses it up.</summary>
    public bool CanBeAffectedByDeathstrike(Creature? attacker) =>
        !BelongsToAPlayer && !isBoss && !IsKitten && attacker != null && hashSet_creatureNetIDDeathstrikes.Add(attacker.NetID);

    #region How much it is

    /// <summary>What is left of a hit after everything that protects this creature. Whatever it had to get through still hurts a little.</summary>
    public uint GetAmountAfterResistances(in DamageBlob damageBlob, bool isFromTrap)
    {
        uint amount = damageBlob.amount;
        if (isElite)
            amount = amount.Plus(damageBlob.extraDamageAgainstElites);
        if (isFromTrap && !BelongsToAPlayer)
            amount = (uint)MathF.Ceiling((Ruleset?.TrapDamageAgainstEnemyMultiplier ?? 1f) * amount);
        uint resistance = GetResistance(damageBlob.elementID);
        return resistance == 0 ? amount : Math.Max(1, amount.Minus(resistance));
    }

    private uint GetResistance(ElementID elementID)
    {
        var tracker = AlterantTracker;
        uint ofElement = elementID switch
        {
            ElementID.Arcane => tracker[CoreAttributeID.ArcaneResist],
            ElementID.Fire => tracker[CoreAttributeID.FireResist],
            ElementID.Lightning => tracker[CoreAttributeID.LightningResist],
            ElementID.Poison => tracker[CoreAttributeID.PoisonResist],
            ElementID.Cold or ElementID.Dark or ElementID.Holy => 0,
            _ => tracker[CoreAttributeID.PhysicalResist],
        };
        bool isElemental = elementID is not (ElementID.Null or ElementID.Physical);
        return tracker[CoreAttributeID.AllResist] + ofElement + (isElemental ? tracker[CoreAttributeID.ElementalResist] : 0);
    }

    /// <summary>Poison leaves a player the last bit of health, and no blow takes more than a share of it.</summary>
    private uint LimitForPlayer(uint amount, in DamageBlob damageBlob)
    {
        if (cheats.unlimitedHealth.isEnabled)
            return 0;
        if (damageBlob.amountIsFromPoisonDebuff)
            amount = Math.Min(amount, CurrentHealth - 1);
        return damageBlob.isDeathstrike ? amount : Math.Min(amount, AlterantTracker.IncomingDamageLimit);
    }

    #endregion

    /// <summary>
    /// Online: players' own machines decide what their heroes suffer and what these do to enemies; the captain's decides the rest. Where nobody attacks, as
    /// with a blast or a thrown key, an enemy would otherwise be struck everywhere and hurt nowhere.
    /// </summary>
    private bool ThisDeviceDecides(Creature? attacker) => creature!.player.Exists()
        || !BelongsToAPlayer && (attacker is { player: { } } || device.IsHostOrCaptain && attacker is not { BelongsToAPlayer: true });

    public void AlterCurrentHealthViaDamage(uint amount, bool isPoisonTick)
    {
        uint taken = Math.Min(amount, CurrentHealth);
        CurrentHealth -= taken;
        if (device is { isOnline: true } && CurrentHealth == 0 && creature.Exists() && !creature.player.Exists())
            CurrentHealth = 1; // the server says who dies
        if (GameStruct is { } run)
            journal?.RecordEvent_ReceivedDamage(run.CurrentRoomNumber, taken, isPoisonTick);
    }
}
