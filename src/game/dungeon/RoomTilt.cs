namespace Cindervale;

/// <summary>Some rooms lean to one side. Records of what lies in them keep the place where it really is, so they turn it when they are made.</summary>
public static class RoomTilt
{
    /// <summary>Turns a place in the world about the origin of the room.</summary>
    /// <param name="angle">Of the room, in degrees; 0 for an upright one.</param>
    public static Vector2 TiltAboutRoom(Vector2 place, float angle)
    {
        if (angle == 0f)
            return place;
        var (sin, cos) = MathF.SinCos(angle * MathF.PI / 180f);
        return new Vector2(place.X * cos - place.Y * sin, place.X * sin + place.Y * cos);
    }

    /// <summary>
    /// How high a place lies after it was turned about another one. Whoever probes what is before him keeps its distance, and only looks higher or lower.
    /// </summary>
    public static float TiltedHeight(Vector2 pivot, Vector2 place, float angle) => angle == 0f ? place.Y : pivot.Y + TiltAboutRoom(place - pivot, angle).Y;
}
