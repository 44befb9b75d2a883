namespace Cindervale;

/// <summary>One mark on a wall or floor, as its room remembers it.</summary>
public sealed partial class DecalStruct : CinderClass
{
    public DecalID id;
    public Vector2 position; // in the world
    public float zRotation; // degrees
    public float xScale = 1f;

    /// <summary>The door or the like on which it sticks; zero for none.</summary>
    public NetID parentDungeonRoomObjectNetID;

    public DecalStruct() { }

    /// <summary>A mark on the wall of a room that leans by so many degrees.</summary>
    /// <param name="place">In the world, as if the room were upright.</param>
    public DecalStruct(DecalID id, Vector2 place, float tiltedAngle)
    {
        this.id = id;
        position = RoomTilt.TiltAboutRoom(place, tiltedAngle);
        zRotation = tiltedAngle;
    }

    public override string ToString() => $"{id} {position}";
}
