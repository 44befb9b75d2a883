namespace Cindervale;

/// <summary>Hurts its creature at a steady beat. Players bear it better: the beat is half as fast and each tick weaker, but it lasts longer.</summary>
public sealed partial class Debuff_Poisoned() : Debuff(DebuffID.Poisoned)
{
    private const float PLAYER_INCOMING_POISON_DAMAGE_AMOUNT_REDUCTION = 0.4f;
    private const float PlayerDelayMultiplier = 2f;

    public byte totalTicks; // sets the pace; nobody counts them down
    public uint damagePerTick;
    public float delayBetweenTicks; // seconds

    /// <summary>Named as the source of every tick.</summary>
    public InventoryItemID parentWeaponItemID;

    private Timer tickTimer = new();

    public override Debuff NewDebuff()
    {
        var poison = (Debuff_Poisoned)base.NewDebuff();
        poison.tickTimer = new Timer();
        return poison;
    }

    protected override void _ImportValuesFromDamageProfile(in DamageProfile_Debuff profile, InventoryItemID parentWeaponItemID)
    {
        (totalTicks, damagePerTick, this.parentWeaponItemID) = (profile.customByteA, profile.customUIntA, parentWeaponItemID);
        delayBetweenTicks = profile.duration / (totalTicks + 1);
        ResetTickTimer();
    }

    public override void OnAboutToAffectCreaturePlayer()
    {
        delayBetweenTicks *= PlayerDelayMultiplier;
        ResetTickTimer();
        timer.ExtendDuration(timer.Duration - delayBetweenTicks / 2f);
        damagePerTick = Math.Max(1, (uint)MathF.Round(damagePerTick * PLAYER_INCOMING_POISON_DAMAGE_AMOUNT_REDUCTION));
    }

    private DamageBlob Tick => new(damagePerTick, parentWeaponItemID, ElementID.Poison) { amountIsFromPoisonDebuff = true };

    /// <summary>What it will still take from a hero, who keeps the last bit of his health.</summary>
    public uint AmountLeft
    {
        get
        {
            float left = timer.SecondsRemaining - tickTimer.SecondsRemaining;
            if (creatureStruct is not { IsAlive: true } || left < 0f)
                return 0;
            uint ticks = 1 + (uint)(left / delayBetweenTicks);
            uint each = Math.Min(creatureStruct.GetAmountAfterResistances(Tick, isFromTrap: false), creatureStruct.AlterantTracker.IncomingDamageLimit);
            return Math.Min(ticks * each, creatureStruct.CurrentHealth - 1);
        }
    }

    private void ResetTickTimer() => tickTimer.SetNewDuration(delayBetweenTicks);

    protected override void _OnAppliedToCreatureStruct(CreatureStruct owner) => owner.creature?.ShowPoison(timer.SecondsRemaining);

    public override void OnUpdate()
    {
        creatureStruct?.creature?.LetPoisonWhisper();
        if (creatureStruct == null || !tickTimer.IsDone)
            return;
        ResetTickTimer(); // first, since the tick may kill
        var lastHit = new LastHitInfo(parentWeaponItemID, ElementID.Poison, creatureStruct.factionID.Opposing());
        creatureStruct.ReceiveDamage(null, Vector2.Zero, Tick, null, lastHit);
    }

    public override void OnAffectedCreatureDied(Creature deadCreature) => deadCreature.BurstWithPoison();

    public override void OnRemovedFromCreatureStruct(CreatureStruct owner)
    {
        owner.creature?.HidePoison();
        owner.creature?.OnPoisonHasLeft();
    }
}
