namespace Cindervale;

// Marks that belong to the look of a room: grates in the walls, candles on the floor.
public sealed partial class DungeonRoom
{
    private readonly List<SceneObject> decals = [];

    private void CreateDecals(DungeonRoomStruct room)
    {
        foreach (var record in room.decalStructs)
        {
            if (PictureOf(record.id) is not { } picture)
            {
                Unfinished.Note("blood and scorch marks stay in their rooms");
                continue;
            }

            var decal = Object.AddPicture(picture, record.position, SortingLayers.WallMarks);
            decal.Object.LocalAngle = record.zRotation;
            decal.Object.LocalScale = new Vector2(record.xScale, 1f);
            decal.Tint = decorLight;
            Flames.Add(decal.Object, SortingLayers.WallMarks, 2, size: 0.4f, glow: 0.7f);
            skin!.Dress(decal.Object);
            decals.Add(decal.Object);
        }
    }

    private static string? PictureOf(DecalID id) => id switch
    {
        DecalID.HydraLairWallGrate => "prop/wall_grate",
        >= DecalID.HydraLairCandle_01 and <= DecalID.HydraLairCandle_06 => $"prop/candle_{(char)('a' + (id - DecalID.HydraLairCandle_01))}",
        _ => null,
    };

    private void DestroyDecals()
    {
        foreach (var decal in decals)
            decal.Destroy();
        decals.Clear();
    }
}
