namespace Cindervale;

public sealed partial class VesselStruct
{
    private const byte HeaderByte_VesselType = 1;
    private const byte HeaderByte_VesselRank = 2;
    private const byte HeaderByte_VesselExtensionID = 3;
    private const byte HeaderByte_AvailableCharges = 4;
    private const byte HeaderByte_VesselIntensity = 6;
    private const byte HeaderByte_MysteryMixtureSeedInt = 7;

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.PutFieldIfSet(HeaderByte_VesselExtensionID, extensionID);
        writer.Put(HeaderByte_VesselIntensity);
        writer.Put(intensity);
        if (mysteryMixtureSeedInt != 0)
        {
            writer.Put(HeaderByte_MysteryMixtureSeedInt);
            writer.Put(mysteryMixtureSeedInt);
        }

        writer.Put(HeaderByte_Stop);
    }

    public VesselStruct(DataReader reader)
    {
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_VesselType: // from old versions
                case HeaderByte_VesselRank:
                case HeaderByte_AvailableCharges:
                    reader.GetByte();
                    break;
                case HeaderByte_VesselExtensionID:
                    extensionID = reader.GetKnown<VesselExtensionID>();
                    break;
                case HeaderByte_VesselIntensity:
                    intensity = reader.GetKnown<VesselIntensity>();
                    break;
                case HeaderByte_MysteryMixtureSeedInt:
                    mysteryMixtureSeedInt = reader.GetInt();
                    break;
                default:
                    reader.OnUnknownTag();
                    break;
            }
        }
    }
}
