namespace Cindervale;

/// <summary>After a press was taken, nobody else gets any input for the rest of the frame.</summary>
public static class InputPreventer
{
    private static int frame = -1;

    public static bool IsOn => frame == Clock.FrameNumber;

    public static void PreventInput() => frame = Clock.FrameNumber;
}
