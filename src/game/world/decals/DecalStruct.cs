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

    public override string ToString() => $"{id} {position}";
}
