/*
 * Maps a pedestal's values to numbered record fields. The offering is written only if its ID is
 * not Null; without field 1, reading leaves offeringStruct as it was.
 */
namespace Cindervale;

public sealed partial class PedestalStruct
{
    private static readonly RecordFields<PedestalStruct> fields = new()
    {
        {
            1, static it => it.offeringStruct.offeringID != OfferingID.Null, static (it, to) => it.offeringStruct.AddBytesToWriter(to),
            static (it, from) => it.offeringStruct = OfferingStruct.NewFromReader(from)
        },
        { 2, static it => ref it.inventoryItemNetID },
        { 3, static it => ref it.offeringHasBeenAccepted, Written.AsTagAlone },
        { 4, static it => ref it.maskCurse, Written.AsTagAlone },
    };

    private protected override IRecordFields OwnFields => fields;
}
