namespace Cindervale;

/// <summary>After a press was taken, nobody else gets any input for the rest of the frame.</summary>
public static class InputPreventer
{
    private static (Game? Game, int Frame) taken; // frames are counted anew in every test

    public static bool IsOn => taken == (game, Clock.FrameNumber);

    public static void PreventInput() => taken = (game, Clock.FrameNumber);
}
