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

    private void ResetTickTimer() => tickTimer.SetNewDuration(delayBetweenTicks);

    protected override void _OnAppliedToCreatureStruct(CreatureStruct owner) => owner.creature?.ShowPoison(timer.SecondsRemaining);

    public override void OnUpdate()
    {
        if (creatureStruct == null || !tickTimer.IsDone)
            return;
        ResetTickTimer(); // first, since the tick may kill
        var blob = new DamageBlob(damagePerTick, parentWeaponItemID, ElementID.Poison) { amountIsFromPoisonDebuff = true };
        var lastHit = new LastHitInfo(parentWeaponItemID, ElementID.Poison, creatureStruct.factionID.Opposing());
        creatureStruct.ReceiveDamage(null, Vector2.Zero, blob, null, lastHit);
    }

    public override void OnAffectedCreatureDied(Creature deadCreature) => deadCreature.BurstWithPoison();

    public override void OnRemovedFromCreatureStruct(CreatureStruct owner) => owner.creature?.HidePoison();
}
