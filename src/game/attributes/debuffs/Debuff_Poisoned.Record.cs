namespace Cindervale;

public sealed partial class Debuff_Poisoned
{
    private const byte HeaderByte_TotalTicks = 1;
    private const byte HeaderByte_DamagePerTick = 2;
    private const byte HeaderByte_DelayBetweenTicks = 3;
    private const byte HeaderByte_ParentWeaponItemID = 4;

    protected override void _AddBytesToWriter(DataWriter writer)
    {
        writer.Put(HeaderByte_TotalTicks);
        writer.Put(totalTicks);
        writer.Put(HeaderByte_DamagePerTick);
        writer.Put(damagePerTick);
        writer.Put(HeaderByte_DelayBetweenTicks);
        writer.Put(delayBetweenTicks);
        writer.PutFieldIfSet(HeaderByte_ParentWeaponItemID, parentWeaponItemID);
        writer.Put(HeaderByte_Stop);
    }

    protected override void _ImportValuesFromReader(DataReader reader)
    {
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_TotalTicks:
                    totalTicks = reader.GetByte();
                    break;
                case HeaderByte_DamagePerTick:
                    damagePerTick = reader.GetUInt();
                    break;
                case HeaderByte_DelayBetweenTicks:
                    delayBetweenTicks = reader.GetFloat();
                    break;
                case HeaderByte_ParentWeaponItemID:
                    parentWeaponItemID = reader.Get<InventoryItemID>();
                    break;
                default:
                    reader.OnUnknownTag();
                    break;
            }
        }

        ResetTickTimer(); // or each loading would cost a tick
    }
}
