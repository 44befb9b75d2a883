namespace Cindervale;

// Marks on walls and floors: those that belong to the look of a room, and those that its visitors have left.
public sealed partial class DungeonRoom
{
    private const int MostMarksOutOfSight = 150;

    private readonly List<SceneObject> decals = [];

    /// <summary>What has happened here, the oldest first.</summary>
    [Own] public readonly List<Decal> instantiatedDecals = [];

    /// <summary>Another mark comes. Out of sight none would ever fade, so if there are very many, the oldest that nobody sees is used again.</summary>
    internal void MakeRoomForDecal(bool isPuddle)
    {
        if (instantiatedDecals.Count < app.options.decalLimit.IntAmount + MostMarksOutOfSight)
            return;
        foreach (var decal in instantiatedDecals)
        {
            if (decal.IsVisible || decal.IsPuddle != isPuddle)
                continue;
            instantiatedDecals.Remove(decal);
            decal.ReturnToGroup();
            return;
        }
    }

    /// <summary>Before the run is saved or sent: the record remembers the marks as they are now, or as they were while none is to be seen.</summary>
    internal void UpdateDecalStructs(DungeonRoomStruct room)
    {
        if (instantiatedDecals.Count == 0)
            return;
        room.decalStructs.RemoveAll(static record => db.GetDecalGroup(record.id) != null);
        foreach (var decal in instantiatedDecals)
            room.decalStructs.Add(decal.NewDecalStruct());
    }

    /// <summary>Blood stays away if the player has switched it off since.</summary>
    private static void RestoreDecal(DecalGroup group, DecalStruct record)
    {
        var decal = group.CreateDecal(record.id, record.position, record.zRotation, record.xScale, out _);
        if (decal == null || !record.parentDungeonRoomObjectNetID.HasValue)
            return;
        if (game.currentGameStruct.netIDDatabase.GetDungeonRoomObjectStruct(record.parentDungeonRoomObjectNetID)?.roomObject is { } parent)
            decal.ParentOntoDungeonRoomObject(parent);
        else
            Log.Warn($"WARNING: the mark {record} has lost what it stuck to.");
    }

    private void CreateDecals(DungeonRoomStruct room)
    {
        foreach (var record in room.decalStructs)
        {
            if (PictureOf(record.id) is not { } picture)
            {
                if (db.GetDecalGroup(record.id) is { } group)
                    RestoreDecal(group, record);
                continue;
            }

            var decal = Object.AddPicture(picture, record.position, SortingLayers.WallMarks);
            decal.Object.LocalAngle = record.zRotation;
            decal.Object.LocalScale = new Vector2(record.xScale, 1f);
            decal.Tint = decorLight;
            Flames.Add(decal.Object, SortingLayers.WallMarks, 2, size: 0.4f, glow: 0.7f);
            skin!.Dress(decal.Object, scenery.Recolouring, scenery.Fire);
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
        foreach (var decal in instantiatedDecals)
            decal.ReturnToGroup();
        instantiatedDecals.Clear();
    }
}
