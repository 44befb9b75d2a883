/*
 * Sets its object 0.1 units up for 0.1 seconds: Hop lifts it and enables the component, then Frame
 * puts it back and switches itself off.
 */
namespace Cindervale;

/// <summary>A little hop, whenever the creature does something with its hands.</summary>
public sealed class CreatureBodyHopper : CinderBehaviour
{
    public const float HopDuration = 0.1f; // seconds
    public const float HoldToAttackCooldown = 0.2f;

    public readonly Timer timer = new();
    /// <summary>
    /// Runs on after the hop has ended; the body lets a held attack repeat only once both timers
    /// are done.
    /// </summary>
    public readonly Timer timer_holdToAttackCooldown = new();

    public CreatureBodyHopper() => Enabled = false;

    public void Hop()
    {
        Object.LocalPosition = new Vector2(0f, 0.1f);
        timer.SetNewDuration(HopDuration);
        timer_holdToAttackCooldown.SetNewDuration(HoldToAttackCooldown);
        Enabled = true;
        Frame();
    }

    public override void Frame()
    {
        if (!timer.IsDone)
            return;
        Object.LocalPosition = Vector2.Zero;
        Enabled = false;
    }
}
