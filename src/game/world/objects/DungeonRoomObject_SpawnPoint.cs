/*
 * Makes itself known to its room as the spawn point when it is instantiated, and lets players
 * appear one unit below its middle, on the floor.
 */
namespace Cindervale;

/// <summary>Where a party appears that came through no corridor.</summary>
public sealed partial class DungeonRoomObject_SpawnPoint : DungeonRoomObject
{
    public override bool MustBeGrounded => true;
    public override string GetName(NameScope scope) => GetString("DungeonRoomObject_SpawnPoint");
    public override Vector2 WorldPositionForPlayerSpawning => Object.ToWorld(new Vector2(0f, -1f));

    public override void OnInstantiated(DungeonRoom dungeonRoom) => dungeonRoom.spawnPoint = this;
}

public partial class RoomObjectKind
{
    /// <summary>
    /// Without a record maker of its own, it gets a plain DungeonRoomObjectStruct.
    /// </summary>
    public static readonly RoomObjectKind spawnPoint = new(DungeonRoomObjectID.SpawnPoint, static thing => thing.Add(new DungeonRoomObject_SpawnPoint()));
}
