/*
 * Saves a flail's own state behind that of any weapon.
 */
namespace Cindervale;

public sealed partial class WeaponStruct_Flail
{
    private static readonly RecordFields<WeaponStruct_Flail> fields = new("ERROR: WeaponStruct_Flail does not have case for byte")
    {
        { 1, static it => it.timer },
        { 2, static it => it.chainLength > 0f, static (it, to) => to.Put(it.chainLength), static (it, from) => it.chainLength = from.GetFloat() },
        { 3, static it => ref it.state },
    };

    protected override void _AddBytesToWriter(DataWriter writer)
    {
        // The numbers 1 to 3 are used by the base class, too, so its block must come first here
        // and in reading alike.
        base._AddBytesToWriter(writer);
        fields.Write(this, writer);
    }

    protected override void _ImportValuesFromReader(DataReader reader)
    {
        base._ImportValuesFromReader(reader);
        fields.Read(this, reader);
    }
}
