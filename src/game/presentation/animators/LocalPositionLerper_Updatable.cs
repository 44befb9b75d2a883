/*
 * Drives the inherited movement from its own Frame once RestartLevitator has enabled it.
 * ForChestFakeObject leaves each step to OnUpdate, which doesn't disable it at the end; otherwise
 * it makes one pass from positionA to positionB and stops.
 */
namespace Cindervale;

/// <summary>A <see cref="LocalPositionLerper"/> that needs nobody to run it.</summary>
public sealed class LocalPositionLerper_Updatable : LocalPositionLerper
{
    public LocalPositionLerperMode mode;

    public LocalPositionLerper_Updatable() => Enabled = false;

    /// <summary>Does nothing while it moves already.</summary>
    public void RestartLevitator()
    {
        if (Enabled)
            return;
        timer.SetNewDuration(duration);
        // OnUpdate takes true as the way from positionA to positionB, so the first pass starts at
        // positionA.
        goingToA = true;
        Enabled = true;
        Frame();
    }

    public override void Frame()
    {
        if (mode == LocalPositionLerperMode.ForChestFakeObject)
        {
            OnUpdate();
            return;
        }

        float part = timer.PercentageDone;
        Object.LocalPosition = Vector2.Lerp(positionA, positionB, Math.Clamp(curve?.At(part) ?? part, 0f, 1f));
        if (timer.IsDone)
            Enabled = false;
    }
}
