namespace Cindervale;

// One of the great whose blow has come to nothing is open, and never in one pose for long: his weapon throws him back, drags him along behind him, bends him over, and only then he has it on
// his shoulder and looks at the hero again. After a shield that goes otherwise than after a blow at nobody. What all of it has in common says "now": his weapon is behind him.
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
