namespace Cindervale.Engine;

/// <summary>All that lies on one side of a line through a picture.</summary>
/// <param name="Point">On the line, in pixels.</param>
/// <param name="Inwards">Away from the line, of length 1.</param>
/// <param name="Middle">Of what it is there for, in pixels: what can be seen in two parts belongs to the one in which it is nearer to that.</param>
public readonly record struct PartOfPicture(Vector2 Point, Vector2 Inwards, Vector2 Middle)
{
    /// <summary>How many pixels somewhere is behind the line; less than 0 before it.</summary>
    public float Beyond(Vector2 pixel) => Vector2.Dot(Point - pixel, Inwards);

    /// <summary>The smallest box that holds all of it.</summary>
    /// <param name="picture">Its size, in pixels.</param>
    internal Box BoxIn(Vector2 picture)
    {
        var box = new Box(new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity));
        var corner = Vector2.Zero;
        for (int i = 0; i < 4; i++)
        {
            var next = i switch { 0 => picture with { Y = 0f }, 1 => picture, 2 => picture with { X = 0f }, _ => Vector2.Zero };
            float here = Beyond(corner), there = Beyond(next);
            if (here <= 0f)
                box = box.With(new Box(corner, corner));
            if (here * there < 0f && Vector2.Lerp(corner, next, here / (here - there)) is var crossing)
                box = box.With(new Box(crossing, crossing));
            corner = next;
        }

        return box.Min.X <= box.Max.X ? box : new Box(Point, Point);
    }
}
