/*
 * Shake starts the timer, and each Frame puts the object at a new random offset whose range
 * follows the timer. Regular fades to nothing and then disables itself; RampUp stays at full
 * strength after the timer ends, until Enabled is cleared from outside.
 */
namespace Cindervale;

/// <summary>Shakes its object. It calms down by itself, or grows until somebody switches it off.</summary>
public sealed class Shaker : CinderBehaviour
{
    public float maxAmount = 0.08f; // units
    public float maxRotation; // degrees; 0 for none
    public ShakerMode mode;
    public readonly Timer timer = new();

    public Shaker() => Enabled = false;

    public void Shake(float seconds)
    {
        timer.SetNewDuration(seconds);
        Enabled = true;
        Frame();
    }

    public override void Frame()
    {
        if (Clock.Scale <= 0f)
            return;
        float progress = timer.PercentageDoneSmoothStep;
        float strength = mode == ShakerMode.RampUp ? progress : 1f - progress;
        var chance = game.seedFactory_generic;
        float amount = maxAmount * strength;
        // Set outright, not added to the last offset, so the object shakes around its parent's
        // origin and can't drift. With maxAmount 0.08 and strength 0.5, each axis stays within
        // 0.04.
        Object.LocalPosition = new Vector2(chance.GetRandomFloat(-amount, amount), chance.GetRandomFloat(-amount, amount));
        if (maxRotation > 0f)
            Object.LocalAngle = chance.GetRandomFloat(-maxRotation, maxRotation) * strength;
        if (mode == ShakerMode.Regular && timer.IsDone)
            Enabled = false;
    }
}

public enum ShakerMode : byte
{
    Regular = 0,
    RampUp = 1,
}
