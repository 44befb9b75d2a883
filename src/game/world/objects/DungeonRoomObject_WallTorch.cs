namespace Cindervale;

/// <summary>Burns on a wall and lights the room around it, but not those who stand before it.</summary>
public sealed class DungeonRoomObject_WallTorch : DungeonRoomObject
{
    public override void OnInstantiated(DungeonRoom dungeonRoom) => Hang(Object, Vector2.Zero, dungeonRoom.scenery);

    public static void Hang(SceneObject to, Vector2 at, Scenery scenery)
    {
        const float Reach = 8f;

        var torch = to.AddPicture("prop/torch", at, SortingLayers.Block, 27).Object; // what is left of the slain lies before it
        Flames.Add(torch, SortingLayers.Block, 26);
        Lights.AddRoomLight(torch, new Vector2(0f, 0.4f), Reach, scenery.TorchLightOnWall, scenery.Fire.Haze,
            SortingLayers.BlockFade, 10, SortingLayers.Block, 10, scenery.TorchLightOnRock);
    }
}

public partial class RoomObjectKind
{
    public static readonly RoomObjectKind wallTorch = new(DungeonRoomObjectID.WallTorch, static thing => thing.Add(new DungeonRoomObject_WallTorch()));
}
