namespace Cindervale;

// What one remembers of a room: what runs down its walls, and where its light comes from.
public sealed partial class DungeonRoom
{
    private const int WayOfLight = 18; // cells through a room until it has lost as much as it loses

    private static readonly Color farFromLight = new(0.72f, 0.7f, 0.86f);

    private RoomPieces landmarks = null!, litFaces = null!;
    private Vector2 litCorner; // of the open cells

    private void MakeLandmarks()
    {
        landmarks = new RoomPieces(new SceneObject("Landmarks", shape), SortingLayers.Wall, 2);
        litFaces = new RoomPieces(new SceneObject("LitFaces", shape), SortingLayers.Block, 6);
    }

    private void FindLitCorner()
    {
        var (min, max) = FindOutermostCells();
        litCorner = new Vector2(scenery.From.X < 0f ? min.X : max.X, scenery.From.Y < 0f ? min.Y : max.Y);
    }

    /// <summary>It grows darker and colder away from the light.</summary>
    private Color WallLightAt(Vector2 cell)
    {
        var way = Vector2.Abs(cell - litCorner) * Vector2.Abs(scenery.From);
        return wallLight * Color.Blend(Color.White, farFromLight, (way.X + way.Y) / WayOfLight);
    }

    /// <summary>Whatever face of the rock looks towards the light shines in it.</summary>
    private void LightFaces()
    {
        var picture = Pictures.Get("fx/lit_face");
        litFaces.Begin();
        foreach (var block in blockVectors)
        {
            Light(north, 0f);
            Light(west, 90f);
            Light(south, 180f);
            Light(east, 270f);

            void Light(Vector2 side, float angle)
            {
                float strength = Vector2.Dot(side, scenery.From);
                if (strength <= 0f || !IsLit(block + side))
                    return;
                var face = litFaces.Place(picture, block * Scale + side, angle);
                face.Blend = Blend.Light;
                face.Tint = scenery.Light.WithAlpha(strength * 0.6f);
            }
        }

        litFaces.End();
    }

    /// <summary>From the ceiling to the floor, wherever no window hangs and no door stands.</summary>
    private void PlaceLandmarks()
    {
        landmarks.Begin();
        if (scenery.Landmark is { } landmark)
        {
            var shaft = scenery.GetTile(landmark.Name + "_shaft");
            var head = scenery.GetTile(landmark.Name + "_head");
            var foot = scenery.GetTile(landmark.Name + "_foot");
            foreach (var cell in finalWallVectors)
            {
                if (!IsColumnOfLandmark(cell) || IsOpen(cell + north))
                    continue;
                var last = cell;
                while (IsOpen(last + south))
                    last += south;
                if (!HasRoomForLandmark(cell, last))
                    continue;
                for (var next = cell; next.Y >= last.Y; next += south)
                    Place(shaft, next);
                Place(foot, last);
                Place(head, cell);
            }
        }

        landmarks.End();

        void Place(Picture picture, Vector2 cell) => landmarks.Place(picture, CornerOf(cell)).Tint = WallLightAt(cell);
    }

    private bool IsColumnOfLandmark(Vector2 cell) => scenery.Landmark is { } landmark && cell.X % landmark.Between == 0f;

    private bool HasRoomForLandmark(Vector2 first, Vector2 last)
    {
        foreach (var sill in windows)
        {
            if (IsInColumn(sill, halfWidth: 1.6f))
                return false;
        }

        foreach (var roomObject in instantiatedDungeonRoomObjects)
        {
            // What is seen through an open door must not look like a closed one.
            if (roomObject is DungeonRoomObject_Door or DungeonRoomObject_Corridor && IsInColumn(roomObject.spawnVector, halfWidth: 1f))
                return false;
        }

        return true;

        bool IsInColumn(Vector2 place, float halfWidth) => MathF.Abs(place.X - first.X) < halfWidth && place.Y >= last.Y && place.Y <= first.Y;
    }
}
