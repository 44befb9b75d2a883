namespace Cindervale;

public sealed partial class ItemModifier
{
    private const byte HeaderByte_CustomData = 1;
    private const byte HeaderByte_Amount = 1;

    private enum Width { None, Byte, SByte, UShort, UInt }

    private static Width WidthOf(ItemModifierID itemModifierID) => itemModifierID switch
    {
        ItemModifierID.AllResist or ItemModifierID.ArcaneResist or ItemModifierID.FireResist or ItemModifierID.LightningResist
            or ItemModifierID.PhysicalResist or ItemModifierID.PoisonResist => Width.UShort,
        ItemModifierID.ExtraCritDamage or ItemModifierID.ExtraMaxHealth or ItemModifierID.HealthOnKill
            or ItemModifierID.ExtraHealthRegenPerTick => Width.UInt,
        ItemModifierID.ExtraMovementSpeed => Width.SByte,
        ItemModifierID.BouncyProjectiles or ItemModifierID.ExtraDamage or ItemModifierID.Multishot_VANILLA_0_2 or ItemModifierID.PoisonImmunity
            or ItemModifierID.StunImmunity => Width.None,
        ItemModifierID.StunOnHit => throw new DamagedDataException($"No item can have {itemModifierID}."),
        _ => Width.Byte,
    };

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(ItemModifierID);
        var width = WidthOf(ItemModifierID);
        if (width != Width.None)
        {
            writer.Put(HeaderByte_CustomData);
            writer.Put(HeaderByte_Amount);
            PutAmount(writer, width);
            writer.Put(HeaderByte_Stop);
        }

        writer.Put(HeaderByte_Stop);
    }

    private void PutAmount(DataWriter writer, Width width)
    {
        switch (width)
        {
            case Width.SByte:
                writer.Put((sbyte)Amount);
                break;
            case Width.UShort:
                writer.Put((ushort)Amount);
                break;
            case Width.UInt:
                writer.Put((uint)Amount);
                break;
            default:
                writer.Put((byte)Amount);
                break;
        }
    }

    public static ItemModifier NewFromReader(DataReader reader)
    {
        var itemModifierID = reader.GetKey<ItemModifierID>();
        var width = WidthOf(itemModifierID);
        long amount = 0;
        while (reader.GetTag(out byte tag))
        {
            if (tag == HeaderByte_CustomData && width != Width.None)
                amount = ReadCustomData(reader, itemModifierID, width);
            else
                reader.OnUnknownTag($"ERROR: ItemModifier {itemModifierID} does not have a case for headerByte {tag}");
        }

        return new ItemModifier(itemModifierID, amount);
    }

    private static long ReadCustomData(DataReader reader, ItemModifierID itemModifierID, Width width)
    {
        long amount = 0;
        while (reader.GetTag(out byte tag))
        {
            if (tag == HeaderByte_Amount)
                amount = ReadAmount(reader, itemModifierID, width);
            else
                reader.OnUnknownTag();
        }

        return amount;
    }

    private static long ReadAmount(DataReader reader, ItemModifierID itemModifierID, Width width) => itemModifierID switch
    {
        ItemModifierID.Knockback => (long)reader.GetKnown<KnockbackProfileID>(),
        ItemModifierID.ModifyProjectileSize => (long)reader.GetKnown<ProjectileSizeID>(),
        ItemModifierID.Magnetism => (long)reader.GetKnown<MagnetismStrength>(),
        _ => width switch
        {
            Width.SByte => reader.GetSByte(),
            Width.UShort => reader.GetUShort(),
            Width.UInt => reader.GetUInt(),
            _ => reader.GetByte(),
        },
    };
}
