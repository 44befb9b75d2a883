namespace Cindervale;

// One of the great whose blow has come to nothing is open, and each picture of that says "now": his weapon hangs far behind his head, as large as he had raised it, chest and arms are
// wide open, and his head is in his neck. So he stays until he has caught himself, or a blow brings him down on his knee.
public sealed partial class BodyMotion
{
    private const float FliesUpIn = 0.034f; // seconds: his weapon, past his face
    private const float CatchesHimselfIn = 0.1f; // likewise: the last ones of the motion
    private const float FurthestOpenFace = 46f; // degrees

    private bool isOpen; // as long as he is stopped

    /// <summary>He is as wide open as he can be.</summary>
    private bool IsWideOpen => isOpen && stopped.HasDuration;

    /// <param name="seconds">The motion lasts longer than any opening: its end comes when his is over.</param>
    private void FlyOpen(float seconds)
    {
        LetWeaponSink("isOpen");
        stopped.SetNewDuration(seconds);
        isOpen = true;
    }

    /// <summary>Seconds into how he was stopped.</summary>
    private float TimeStopped => isOpen && stopped.SecondsRemaining < CatchesHimselfIn ? windUp!.Length - stopped.SecondsRemaining : MathF.Max(stopped.SecondsElapsed, Clock.FrameDelta);
}
