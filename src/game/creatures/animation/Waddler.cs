/*
 * Moves a walking body through half steps, up and down on one side and then on the other, and
 * takes legs, neck and footstep sounds along. StartWaddling begins a walk or, during one, renews
 * keepWaddling; Frame carries the step on, and Late clears the request, so it has to be made anew
 * in each frame. WaddleForcer makes the same request for a body that walks on the spot. When a
 * foot lands without a request, or ShouldWaddle no longer holds, Rest resets the pose and disables
 * the behaviour.
 */
namespace Cindervale;

/// <summary>
/// Rocks a body from one foot to the other while it walks. Whoever walks asks for the next step in every frame; when nobody asks any more, the body
/// comes down and rests.
/// </summary>
public sealed class Waddler : CinderBehaviour
{
    private const float DustInterval = 0.165f; // seconds

    public CreatureBody creatureBody = null!;

    /// <summary>Seconds of half a step.</summary>
    public float duration = 0.09f;

    public Vector2 upPosition = new(0f, 0.11f);
    public float westAngle = 6f;
    public float eastAngle = -6f;
    public LegWaddler? legWaddler;
    public SceneObject[] customDustPoints = [];

    public readonly Timer timer = new();
    public readonly Timer dustCloudTimer = new();
    [Own] public WaddlerState state;
    [Own] public bool keepWaddling;
    [Own] public bool waddleForcerIsActive;

    public Waddler() => Enabled = false;

    public bool ShouldWaddle => IsOnSomethingSolid || creatureBody.IsAboutToBeGrounded || IsMovingIntoWall || waddleForcerIsActive;
    /// <summary>
    /// Stricter than ShouldWaddle: a body that is about to land, or is forced to walk, raises no
    /// dust by that alone.
    /// </summary>
    public bool ShouldEmitDustClouds => dustCloudTimer.IsDone && (IsOnSomethingSolid || IsMovingIntoWall);
    public bool ShouldMoveLegs => state != WaddlerState.Null;

    private bool IsOnSomethingSolid => creatureBody.isGrounded || creatureBody.IsStandingOnCreature;
    private bool IsMovingIntoWall => creatureBody.CreatureStruct.movementDirection is Direction.East or Direction.West && creatureBody.IsFacingSomethingSolid;

    /// <summary>The fast take quicker steps, up to a quarter.</summary>
    public float Duration
    {
        get
        {
            float speed = creatureBody.CreatureStruct.AlterantTracker.MovementSpeed;
            // A speed of 1 or less keeps the full duration. At 1.4 the clamp gives 0.5 and the
            // factor is 0.875, so 0.09 becomes about 0.079; from 1.8 on the factor stays at 0.75.
            return speed == 1f ? duration : duration * (0.75f + 0.25f * Math.Clamp((1.8f - speed) / 0.8f, 0f, 1f));
        }
    }

    public void StartWaddling(Direction direction, bool playFootstepSoundImmediately)
    {
        if (!ShouldWaddle)
            return;
        keepWaddling = true;
        // A walk that is under way keeps its rhythm: the new direction does not change the foot.
        if (state != WaddlerState.Null)
        {
            if (playFootstepSoundImmediately)
                PlayFootstepSound();
            return;
        }

        PlayFootstepSound();
        Go(direction == Direction.West ? WaddlerState.GoingUpWest : WaddlerState.GoingUpEast);
        Enabled = true;
    }

    private void PlayFootstepSound()
    {
        if (creatureBody.BelongsToAPlayer)
            creatureBody.PlayFootstepSound();
    }

    private void Go(WaddlerState next)
    {
        state = next;
        // Duration is read anew for each half step, so a change of speed counts from the next one.
        timer.SetNewDuration(Duration);
    }

    private void Rest()
    {
        state = WaddlerState.Null;
        Object.LocalAngle = 0f;
        Object.LocalPosition = Vector2.Zero;
        creatureBody.neckRotator?.StayLevel(0f);
        Enabled = false;
    }

    public override void Frame()
    {
        if (ShouldWaddle)
        {
            if (ShouldEmitDustClouds)
            {
                var feet = customDustPoints.Length == 0 ? Object : customDustPoints[game.seedFactory_generic.GetRandomInt(0, customDustPoints.Length)];
                game.EmitDustClouds(feet.Position, creatureBody);
                dustCloudTimer.SetNewDuration(DustInterval);
            }

            Step();
        }
        else
        {
            Rest();
        }

        // Asked after the step, which may have come to rest: the legs are then straightened in
        // this same frame, as Rest has disabled the behaviour.
        if (state != WaddlerState.Null)
            legWaddler?.OnUpdate();
        else
            legWaddler?.OnWaddlingStopped();
    }

    private void Step()
    {
        bool goesUp = state is WaddlerState.GoingUpWest or WaddlerState.GoingUpEast;
        bool isWest = state is WaddlerState.GoingUpWest or WaddlerState.GoingDownWest;
        // Runs from 0 to 1 on the way up and back to 0 on the way down. With the default values,
        // halfway up on the west side it is 0.5, which gives 3 degrees and 0.055 units.
        float height = goesUp ? timer.PercentageDoneSmoothStep : timer.PercentageRemainingSmoothStep;
        Object.LocalAngle = (isWest ? westAngle : eastAngle) * height;
        Object.LocalPosition = upPosition * height;
        creatureBody.neckRotator?.StayLevel(Object.LocalAngle);
        if (!timer.IsDone)
            return;
        // The request counts only when the foot comes down, so a rise is followed by its descent
        // as long as ShouldWaddle holds.
        if (goesUp)
        {
            Go(isWest ? WaddlerState.GoingDownWest : WaddlerState.GoingDownEast);
        }
        else if (keepWaddling)
        {
            PlayFootstepSound();
            Go(isWest ? WaddlerState.GoingUpEast : WaddlerState.GoingUpWest);
        }
        else
        {
            Rest();
        }
    }

    public override void Late() => keepWaddling = false;
}

/// <summary>Lets a body walk on the spot, for scenes.</summary>
public sealed class WaddleForcer : CinderBehaviour
{
    public CreatureBody creatureBody = null!;

    public override void Frame()
    {
        if (creatureBody.waddler is not { } waddler)
            return;
        // Comes first, because StartWaddling turns back if ShouldWaddle is false.
        waddler.waddleForcerIsActive = true;
        waddler.StartWaddling(creatureBody.IsFacingWest ? Direction.West : Direction.East, playFootstepSoundImmediately: false);
    }
}

public enum WaddlerState : byte
{
    Null = 0,
    GoingUpWest = 1,
    GoingDownWest = 2,
    GoingUpEast = 3,
    GoingDownEast = 4,
}
