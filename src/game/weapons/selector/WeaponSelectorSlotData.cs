namespace Cindervale;

/// <summary>One place of the weapon wheel or grid.</summary>
public partial class WeaponSelectorSlotData(WeaponSelectorLayoutID layoutID, byte slotIndex) : CinderClass
{
    private const byte HeaderByte_ItemNetID = 1;

    public readonly WeaponSelectorLayoutID layoutID = layoutID;
    public readonly byte slotIndex = slotIndex;

    /// <summary>Zero if the place is empty.</summary>
    public NetID itemNetID;

    public bool ContainsItem => itemNetID.HasValue;
    public bool IsEmpty => !itemNetID.HasValue;

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.PutFieldIfSet(HeaderByte_ItemNetID, itemNetID);
        writer.Put(HeaderByte_Stop);
    }

    /// <summary>Layout and index are not in the record: they follow from its place.</summary>
    public WeaponSelectorSlotData(DataReader reader, WeaponSelectorLayoutID layoutID, byte slotIndex) : this(layoutID, slotIndex)
    {
        while (reader.GetTag(out byte tag))
        {
            if (tag != HeaderByte_ItemNetID)
            {
                reader.OnUnknownTag($"ERROR: WeaponSelectorSlotData constructor: No case for headerByte {tag}");
                return;
            }

            itemNetID = reader.GetNetID();
        }
    }
}
