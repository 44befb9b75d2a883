/*
 * Adds one flag to its base record and hands it over through OwnFields as field 1, by reference,
 * so that it can be read and set.
 */
namespace Cindervale;

/// <summary>Sets something off when a player walks into it.</summary>
public sealed class DungeonRoomObjectStruct_GenericTrigger(DungeonRoomObjectID id, Vector2 spawnVector, bool enableTrigger)
    : DungeonRoomObjectStruct(id, spawnVector)
{
    private static readonly RecordFields<DungeonRoomObjectStruct_GenericTrigger> fields = new() { { 1, static it => ref it.enabled, Written.Always } };

    public bool enabled = enableTrigger;

    private protected override IRecordFields OwnFields => fields;
}
