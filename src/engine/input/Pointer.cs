namespace Cindervale.Engine;

public static class Pointer
{
    /// <summary>In pixels from the lower left corner of the window.</summary>
    public static Vector2 Position { get; private set; }

    /// <summary>In this frame.</summary>
    public static bool HasMoved { get; private set; }

    /// <summary>From its last move or click until a key is pressed: whoever takes the keys wants no marks where the mouse rests.</summary>
    public static bool IsInUse { get; private set; }

    /// <summary>Notches in this frame, away from the player.</summary>
    public static float Wheel { get; private set; }

    public static bool IsVisible
    {
        get => Host.Window.ShowsPointer;
        set
        {
            if (Host.Window.ShowsPointer != value)
                Host.Window.ShowsPointer = value;
        }
    }

    internal static void Reset() => (Position, HasMoved, IsInUse, Wheel) = (default, false, false, 0f);

    internal static void Update(InputReport report)
    {
        HasMoved = report.Pointer != Position;
        Position = report.Pointer;
        IsInUse |= HasMoved;
        foreach (var (key, isDown) in report.Keys)
        {
            if (isDown)
                IsInUse = key is >= KeyCode.MouseLeft and <= KeyCode.Mouse6;
        }

        Wheel = report.Wheel;
    }
}
