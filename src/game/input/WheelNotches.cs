namespace Cindervale;

/// <summary>Counts whole notches of the mouse wheel: fine wheels and touchpads send less at a time. Lists and choices go on by one for each.</summary>
public struct WheelNotches
{
    private float turned;

    /// <summary>Those that are complete since the last call; positive upwards.</summary>
    public int Take()
    {
        turned += Pointer.Wheel;
        int whole = (int)turned;
        turned -= whole;
        return whole;
    }
}
