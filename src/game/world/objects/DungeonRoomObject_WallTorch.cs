namespace Cindervale;

/// <summary>Burns on a wall and lights the room around it, but not those who stand before it.</summary>
public sealed class DungeonRoomObject_WallTorch : DungeonRoomObject
{
    public override void OnInstantiated(DungeonRoom dungeonRoom) => Hang(Object, Vector2.Zero, dungeonRoom.scenery);

    public static void Hang(SceneObject to, Vector2 at, Scenery scenery)
    {
        var torch = to.AddPicture("prop/torch", at, SortingLayers.Block, 27).Object; // what is left of the slain lies before it
        Flames.Add(torch, SortingLayers.Block, 26);
        Shine(torch, new Vector2(0f, 0.4f), scenery, scenery.TorchLightOnWall);
    }

    /// <summary>What any fire of its size does to the room.</summary>
    /// <param name="light">On what is behind it: black on the sky.</param>
    public static void Shine(SceneObject fire, Vector2 at, Scenery scenery, Color light)
    {
        const float Reach = 7f;

        Lights.AddRoomLight(fire, at, Reach, light, scenery.Fire.Haze,
            SortingLayers.BlockFade, 10, SortingLayers.Block, 10, scenery.TorchLightOnRock, scenery.TorchHazeOnWall);
    }
}

public partial class RoomObjectKind
{
    public static readonly RoomObjectKind wallTorch = new(DungeonRoomObjectID.WallTorch, static thing => thing.Add(new DungeonRoomObject_WallTorch()));
}
