/*
 * Saves a weapon's element and its boomerang state through one table that writing and reading
 * share.
 */
namespace Cindervale;

public partial class WeaponStruct
{
    /// <summary>
    /// The projectile's NetID is written only while the boomerang is out; the element is written in
    /// any case, whatever its value.
    /// </summary>
    private static readonly RecordFields<WeaponStruct> fields = new("ERROR: WeaponStruct does not have case for byte")
    {
        { 1, static it => ref it.elementID, Written.Always },
        { 2, static it => ref it.waitingForBoomerangToReturn },
        {
            3, static it => it.waitingForBoomerangToReturn, static (it, to) => it.waitingForBoomerangToReturn_projectileNetID.AddBytesToWriter(to),
            static (it, from) => it.waitingForBoomerangToReturn_projectileNetID = from.GetNetID()
        },
    };

    protected override void _AddBytesToWriter(DataWriter writer) => fields.Write(this, writer);

    protected override void _ImportValuesFromReader(DataReader reader) => fields.Read(this, reader);
}
