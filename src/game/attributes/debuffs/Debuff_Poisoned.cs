namespace Cindervale;

/// <summary>Hurts its creature again and again.</summary>
public sealed partial class Debuff_Poisoned() : Debuff(DebuffID.Poisoned)
{
    public byte totalTicks;
    public uint damagePerTick;
    public float delayBetweenTicks; // seconds

    /// <summary>Named as the source of every tick.</summary>
    public InventoryItemID parentWeaponItemID;
}
