namespace Cindervale;

// One of the great whose blow has come to nothing is open: his weapon stands in the floor before him, and he tears at it. That says "now". A shield throws him back instead, with his weapon
// behind him.
public sealed partial class BodyMotion
{
    private const float FliesUpIn = 0.034f; // seconds: his weapon, past his face
    private const float FurthestOpenFace = 46f, FurthestOpenLean = 34f; // degrees
    private const float BroadestOpen = 1.12f, LowestOpen = 0.86f; // of his own shape

    private bool isOpen; // as long as he is stopped

    /// <summary>He is as wide open as he can be.</summary>
    private bool IsWideOpen => isOpen && stopped.HasDuration;

    /// <param name="seconds">The motion takes that long.</param>
    /// <param name="isParried">A shield has done it.</param>
    private void FlyOpen(float seconds, bool isParried)
    {
        LetWeaponSink(isParried ? "isThrownOpen" : "isOpen");
        stopped.SetNewDuration(seconds);
        isOpen = true;
    }

    /// <summary>Seconds into how he was stopped.</summary>
    private float TimeStopped => MathF.Max(isOpen ? stopped.PercentageDone * windUp!.Length : stopped.SecondsElapsed, Clock.FrameDelta);
}
