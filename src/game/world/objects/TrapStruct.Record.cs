/*
 * Maps a trap's values to numbered record fields; a condition decides whether fields 3 and 5 are
 * written.
 */
namespace Cindervale;

public sealed partial class TrapStruct
{
    /// <summary>
    /// Both places share field 3: A is put first, and the tuple reads from left to right, so A also
    /// comes back first.
    /// </summary>
    private static readonly RecordFields<TrapStruct> fields = new()
    {
        { 1, static it => ref it.positionID },
        { 2, static it => it.timer },
        {
            3, static it => it.UsesWorldPositions, static (it, to) => { to.Put(it.worldPositionA); to.Put(it.worldPositionB); },
            static (it, from) => (it.worldPositionA, it.worldPositionB) = (from.GetVector2(), from.GetVector2())
        },
        { 4, static it => ref it.lerpPhase },
        { 5, static it => it.lerpDuration > 0f, static (it, to) => to.Put(it.lerpDuration), static (it, from) => it.lerpDuration = from.GetFloat() },
        { 6, static it => ref it.spinningTrapZRotation },
    };

    private protected override IRecordFields OwnFields => fields;
}
