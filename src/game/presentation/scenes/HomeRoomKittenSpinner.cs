/*
 * Carries a kitten from its shelf to a waypoint in five timed steps, 5.25 seconds in all.
 * BeginSpinning notes the places and switches the component on; Frame then waits for the one
 * shared timer, and Enter sets the next state and restarts that timer together. The intro sequence
 * is told when the kitten sets off and when it arrives, and can ask IsDone. While time stands
 * still, nothing moves on.
 */
using static Cindervale.HomeRoomKittenSpinnerState;

namespace Cindervale;

/// <summary>Takes a kitten from its shelf: it rises, shivers, spins, and is gone in the waypoint.</summary>
public sealed class HomeRoomKittenSpinner : CinderBehaviour
{
    // Seconds.
    private const float UpDuration = 0.75f;
    private const float PauseDuration = 0.75f;
    private const float ShakingDuration = 1.5f;
    private const float SpinningInPlaceDuration = 1.5f;
    private const float DownDuration = 0.75f;

    private const float SpinSpeed = -1000f; // degrees a second
    private const float RisesBy = 0.4f; // units

    private readonly Timer timer = new();
    private Vector2 shelfPosition, upPosition, waypointPosition;
    private ScriptedSequence_HomeRoomIntro_v2 scriptedSequence = null!;
    private HomeRoomKittenSpinnerState state;

    /// <summary>
    /// Has to be set before OnReceivedCurse or BeginSpinning is called, since both use it
    /// unchecked.
    /// </summary>
    public CreatureBody creatureBody = null!;

    public HomeRoomKittenSpinner() => Enabled = false;

    public bool IsDone => state == Done;

    /// <summary>The curse has reached it.</summary>
    public void OnReceivedCurse()
    {
        creatureBody.kitten?.ShowGlowyEyes(true);
        creatureBody.hopper.Hop();
        creatureBody.spriteHitFlasher.FlashSprites_RedHit();
    }

    public void BeginSpinning(ScriptedSequence_HomeRoomIntro_v2 sequence, Vector2 waypoint)
    {
        (scriptedSequence, waypointPosition) = (sequence, waypoint);
        // Read now, because the rise is measured from the shelf and not from where the kitten is
        // in a later frame.
        shelfPosition = Object.Position;
        upPosition = shelfPosition.PlusY(RisesBy);
        // From here on Frame places the kitten by hand, and physics would pull against it.
        creatureBody.thisRigidbody.Simulated = false;
        Enter(GoingUp, UpDuration);
        Enabled = true;
    }

    private void Enter(HomeRoomKittenSpinnerState next, float duration)
    {
        state = next;
        timer.SetNewDuration(duration);
    }

    public override void Frame()
    {
        // Keeps the steps from running during a pause, such as the question whether to skip.
        if (Clock.Scale <= 0f)
            return;
        switch (state)
        {
            case GoingUp:
                Object.Position = Vector2.Lerp(shelfPosition, upPosition, timer.PercentageDoneSmoothStep);
                if (timer.IsDone)
                    Enter(MidPause, PauseDuration);
                break;
            case MidPause when timer.IsDone:
                creatureBody.shaker.Shake(ShakingDuration);
                // A kitten without a throat or chirper shivers silently. Shake and sound get the
                // length of the step, so they last as long as it does.
                creatureBody.throat?.chirper?.BeginChirping([db.kittenSounds_loud], ShakingDuration);
                Enter(Shaking, ShakingDuration);
                break;
            case Shaking when timer.IsDone:
                Enter(SpinningInPlace, SpinningInPlaceDuration);
                break;
            case SpinningInPlace:
                // Full speed is reached halfway: after 0.375 of 1.5 seconds a quarter is done,
                // which gives half the speed, 500 degrees a second.
                Spin(MathF.Min(2f * timer.PercentageDone, 1f));
                if (!timer.IsDone)
                    break;
                // Reached once, in the frame in which the timer runs out, because Enter leaves
                // this state right after.
                scriptedSequence.OnKittenLaunched();
                Enter(GoingToWaypoint, DownDuration);
                break;
            case GoingToWaypoint:
                Spin(1f);
                // Starts from upPosition, where the rise ended, so the kitten doesn't jump as it
                // sets off.
                Object.Position = Vector2.Lerp(upPosition, waypointPosition, timer.PercentageDoneSmoothStep);
                if (!timer.IsDone)
                    break;
                scriptedSequence.CreatePurpleWaypointFlare();
                // Set before the object is switched off, as no further Frame would do it; the
                // sequence can still read IsDone.
                state = Done;
                Object.Active = false;
                break;
        }
    }

    /// <summary>
    /// Adds to the angle by time passed, so the speed doesn't hang on the frame rate: 0.02 seconds
    /// at full part turn it by 20 degrees.
    /// </summary>
    private void Spin(float part) => creatureBody.spinner.Object.LocalAngle += SpinSpeed * part * Clock.Delta;
}
