namespace Cindervale;

public partial class WeaponStruct
{
    private const byte HeaderByte_Element = 1;
    private const byte HeaderByte_WaitingForBoomerangToReturn = 2;
    private const byte HeaderByte_WaitingForBoomerangToReturn_ProjectileNetID = 3;

    protected override void _AddBytesToWriter(DataWriter writer)
    {
        writer.Put(HeaderByte_Element);
        writer.Put(elementID);
        if (waitingForBoomerangToReturn)
        {
            writer.Put(HeaderByte_WaitingForBoomerangToReturn);
            writer.Put(waitingForBoomerangToReturn);
            writer.Put(HeaderByte_WaitingForBoomerangToReturn_ProjectileNetID);
            waitingForBoomerangToReturn_projectileNetID.AddBytesToWriter(writer);
        }

        writer.Put(HeaderByte_Stop);
    }

    protected override void _ImportValuesFromReader(DataReader reader)
    {
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_Element:
                    elementID = reader.GetKnown<ElementID>();
                    break;
                case HeaderByte_WaitingForBoomerangToReturn:
                    waitingForBoomerangToReturn = reader.GetBool();
                    break;
                case HeaderByte_WaitingForBoomerangToReturn_ProjectileNetID:
                    waitingForBoomerangToReturn_projectileNetID = reader.GetNetID();
                    break;
                default:
                    reader.OnUnknownTag($"ERROR: WeaponStruct does not have case for byte {tag}");
                    break;
            }
        }
    }
}
