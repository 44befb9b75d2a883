namespace Cindervale;

// Out of a shaft that leans with its room, and over what is higher than both floors.
public sealed partial class CreatureAI
{
    private const float HighestWall = 6f; // units above the higher one of both floors

    private float overWall; // units, in the leap that it has looked at last

    /// <summary>Units to the side for each one up.</summary>
    private float LeanOfWalls => Body.CurrentRoomTiltedAngle is not 0f and var angle ? -MathF.Tan(angle * MathF.PI / 180f) : 0f;

    private Vector2 AlongWalls(Vector2 place, float height) => new(place.X + (height - place.Y) * LeanOfWalls, height);

    /// <summary>One of the great rises straight up until nothing is in his way.</summary>
    private bool GetsOverWall(Vector2 centre, Vector2 place)
    {
        while (overWall < HighestWall)
        {
            overWall += DungeonRoom.Scale;
            if (!IsFree(centre, AlongWalls(centre, CrossingOf(centre, place))))
                break;
            if (IsFreeFrom(centre, place))
                return true;
        }

        overWall = 0f;
        return false;
    }
}
