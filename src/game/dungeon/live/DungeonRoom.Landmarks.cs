namespace Cindervale;

// What one remembers of a room: what runs down its walls, and where its light comes from.
public sealed partial class DungeonRoom
{
    private const int WayOfLight = 18; // cells through a room until it has lost as much as it loses

    private static readonly Color farFromLight = new(0.72f, 0.7f, 0.86f), besideTorch = Grey(0.75f);

    private RoomPieces landmarks = null!, litFaces = null!;
    private Vector2 litCorner; // of the open cells

    private void MakeLandmarks()
    {
        landmarks = new RoomPieces(new SceneObject("Landmarks", shape), SortingLayers.Wall, 3);
        murals = new RoomPieces(new SceneObject("Murals", shape), SortingLayers.Wall, 1);
        MakeMarksOfAge();
        litFaces = new RoomPieces(new SceneObject("LitFaces", shape), SortingLayers.Block, 2);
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
                face.Tint = scenery.Light.WithAlpha(strength * 0.9f);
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
            foreach (var cell in finalWallVectors)
            {
                if (IsColumnOfLandmark(cell) && !IsOpen(cell + north) && !IsColumnOfArrival(cell))
                    PlaceLandmark(landmark, scenery.Recolouring, cell);
            }
        }

        if (arrival.Columns is { } columns)
        {
            foreach (var cell in finalWallVectors)
            {
                if (IsColumnOfArrival(cell) && !IsOpen(cell + north))
                    PlaceLandmark(columns, columns == Landmark.water ? clearWater : scenery.Recolouring, cell);
            }
        }

        landmarks.End();
    }

    private void PlaceLandmark(Landmark landmark, Recolouring colours, Vector2 first)
    {
        var last = first;
        while (IsOpen(last + south))
            last += south;
        if (!HasWall(first) || !HasRoomForLandmark(first, last))
            return;
        for (var next = first; next.Y >= last.Y; next += south)
            Place("_shaft", next);
        Place("_foot", last);
        Place("_head", first);

        void Place(string part, Vector2 cell) =>
            landmarks.Place(Pictures.Get(landmark.Name + part, colours), CornerOf(cell)).Tint = WallLightAt(cell) * PaleLightAt(cell);
    }

    /// <summary>For what is paler than the wall: right beside a torch, it would outshine those who fight before it.</summary>
    private Color PaleLightAt(Vector2 cell)
    {
        const float Glare = 2.5f; // cells

        return IsFarFromAll(torches, cell, Glare) ? Color.White : besideTorch;
    }

    private bool IsColumnOfLandmark(Vector2 cell) => scenery.Landmark is { } landmark && cell.X % landmark.Between == 0f;

    private bool HasRoomForLandmark(Vector2 first, Vector2 last)
    {
        foreach (var sill in windows)
        {
            if (IsInColumn(sill, halfWidth: 1.6f))
                return false;
        }

        foreach (var painting in paintings)
        {
            if (painting.Min.X < first.X && painting.Max.X > first.X && painting.Max.Y > last.Y && painting.Min.Y < first.Y)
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
