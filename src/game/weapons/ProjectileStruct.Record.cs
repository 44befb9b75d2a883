/*
 * Turns a projectile's record into tagged data and back. One table serves both directions: each
 * entry ties a number to a field, or to a pair of functions that write and read it, some with a
 * condition for writing. AddBytesToWriter and the reading constructor only hand the record to that
 * table.
 */
namespace Cindervale;

public partial class ProjectileStruct
{
    /// <summary>
    /// The numbers are the format: data already written is read by them, so an entry must keep its
    /// number and type, and a new field needs an unused one, such as 24. A conditional entry leaves
    /// out what the reader has anyway: a Regular size writes no tag 13, and the record read back
    /// keeps Regular from its initializer.
    /// </summary>
    private static readonly RecordFields<ProjectileStruct> fields = new("ERROR: ProjectileStruct does not have a case for header byte")
    {
        { 1, static (it, to) => to.Put(it.id), static (it, from) => it.id = from.Get<ProjectileID>() }, // kinds that are gone fly no more
        { 2, static it => ref it.position, Written.Always },
        { 3, static it => ref it.velocity, Written.Always },
        {
            4, static it => it.destroyTimerData is { IsWorthAddingToWriter: true }, static (it, to) => it.destroyTimerData!.AddBytesToWriter(to),
            static (it, from) => it.destroyTimerData = from.GetTimerData()
        },
        { 5, static it => ref it.parentTrapNetID },
        { 6, static it => ref it.parentDungeonRoomNetID, Written.Always },
        { 7, static it => ref it.parentCreatureNetID },
        { 8, static it => ref it.netID, Written.Always },
        { 9, static it => ref it.facingWest },
        { 10, static it => ref it.zRotation, Written.Always },
        {
            11, static it => it.ownerTimer is { HasDuration: true, IsDone: false }, static (it, to) => it.ownerTimer.TimerData.AddBytesToWriter(to),
            static (it, from) => it.ownerTimer.ImportTimerData(from.GetTimerData())
        },
        { 12, static (it, to) => it.damageBlob.AddBytesToWriter(to), static (it, from) => it.damageBlob = DamageBlob.NewFromReader(from) },
        {
            13, static it => it.sizeID is not (ProjectileSizeID.Regular or ProjectileSizeID.Null), static (it, to) => to.Put(it.sizeID),
            static (it, from) => it.sizeID = from.Get<ProjectileSizeID>()
        },
        { 14, static it => ref it.boomerang_targetCreatureNetID },
        { 15, static it => ref it.boomerang_spawnPosition },
        { 16, static it => ref it.boomerang_timeElapsed },
        { 17, static it => ref it.boomerang_projectileState },
        { 18, static it => ref it.parentWeaponNetID },
        { 19, static it => ref it.speed },
        { 20, static it => ref it.onlyHitCertainFactionID },
        {
            21, static it => it.projectileShieldStruct != null, static (it, to) => it.projectileShieldStruct!.Value.AddBytesToWriter(to),
            static (it, from) => it.projectileShieldStruct = ProjectileShieldStruct.NewFromReader(from)
        },
        { 22, static it => ref it.isBouncy, Written.AsTagAlone },
        { 23, static it => ref it.boomerang_aboutFacePositionX },
    };

    /// <summary>
    /// Writes the fields as they stand; for a projectile in flight, UpdateWithBehaviourValues must
    /// first copy its place, speed, angle and timer into them.
    /// </summary>
    public void AddBytesToWriter(DataWriter writer) => fields.Write(this, writer);

    /// <summary>
    /// Field initializers run first, so the timer to import into exists. The live projectile, the
    /// seed factory and the cached belongsToAPlayer are not in the table and start as null.
    /// </summary>
    public ProjectileStruct(DataReader reader) => fields.Read(this, reader);
}
