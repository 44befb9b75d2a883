/*
 * Flies a glowing orb to a creature on one of two routes, after Make has built it at its start.
 * BeginMoving heads straight for the target at a fixed speed, calls back on arrival and then
 * follows it unseen. BeginMovingAsOfferingCurseProjectile takes a fixed time along a bow and then
 * goes out, unless isForConchShell keeps it with the target. Late drives both and reads the
 * target's place anew, so the target may move meanwhile.
 */
namespace Cindervale;

/// <summary>A ball of light that scenes send from one place to a creature: a curse, a gift.</summary>
public sealed class CutsceneProjectile : CinderBehaviour
{
    public enum State : byte { Null, Lerping, Following, MovingAsOfferingCurseProjectile }

    private const float ScaleUpDuration = 0.65f; // seconds
    private const float Near = 0.1f; // units
    private const float Height = 2f, Depth = 3f; // units of an orb's curve, up and to its side

    private readonly Timer movementTimer = new();
    private readonly Timer scaleUpTimer = new();
    private Sprite glow = null!;
    private ParticleSystem particles = null!;
    private SceneObject? transformToFollow;
    private Callback? onArrived;
    private Vector2 fromPosition, side;
    private float speed, curveHeight;
    private Curve curve_y = null!;

    public State state { get; private set; }
    /// <summary>
    /// Also true before any flight has begun and all along the bowed route.
    /// </summary>
    public bool HasFinishedLerping => state != State.Lerping;

    /// <summary>It stays with whom it has reached.</summary>
    public bool isForConchShell;

    /// <param name="from">In the world.</param>
    /// <param name="size">Units across.</param>
    public static CutsceneProjectile Make(Vector2 from, Color color, float size)
    {
        var orb = new SceneObject("Orb") { Position = from }.Add(new CutsceneProjectile());
        // The bowed route measures from this fixed start, while the straight one goes on from
        // wherever the orb is.
        orb.fromPosition = from;
        orb.glow = orb.Object.AddPicture("fx/glow", Vector2.Zero, SortingLayers.FireballGlow);
        orb.glow.Blend = Blend.Additive;
        orb.glow.Tint = color;
        // Turns units into scale: a picture 4 units wide and a size of 2 give 0.5. The core is its
        // child, so its 0.45 is a part of that.
        orb.glow.Object.LocalScale = new Vector2(size / orb.glow.Picture!.WorldSize.X);
        var core = orb.glow.Object.AddPicture("fx/glow", Vector2.Zero, SortingLayers.FireballGlow, 1);
        (core.Blend, core.Object.LocalScale) = (Blend.Additive, new Vector2(0.45f));
        orb.particles = orb.Object.Add(
            new ParticleSystem { Recipe = ParticleRecipe.Get("spellTrail"), Color = color, SortingLayer = SortingLayers.FireballGlow });
        return orb;
    }

    /// <summary>Straight to a creature, and stays with it.</summary>
    /// <param name="unitsPerSecond">How fast.</param>
    /// <param name="whenArrived">Once.</param>
    public void BeginMoving(SceneObject target, float unitsPerSecond, Callback whenArrived)
    {
        (transformToFollow, speed, onArrived) = (target, unitsPerSecond, whenArrived);
        state = State.Lerping;
        scaleUpTimer.SetNewDuration(ScaleUpDuration);
        // Takes the first step at once, so the orb starts at half size instead of showing a frame
        // at full size.
        Late();
    }

    /// <summary>In a bow that swings to one side.</summary>
    /// <param name="rotationOffset">Degrees about the way up: orbs that start together part.</param>
    public void BeginMovingAsOfferingCurseProjectile(SceneObject target, float duration, Curve curveY, float rotationOffset)
    {
        (transformToFollow, curve_y) = (target, curveY);
        // Gives a height between 1.6 and 2.4 units, so orbs that start together don't all rise
        // alike.
        curveHeight = Height * game.seedFactory_generic.GetRandomFloat(0.8f, 1.2f);
        // An offset of 90 degrees swings 3 units to the right, 270 as far to the left, and 0 or
        // 180 hardly at all.
        side = new Vector2(MathF.Sin(rotationOffset * MathF.PI / 180f) * Depth, 0f);
        state = State.MovingAsOfferingCurseProjectile;
        movementTimer.SetNewDuration(duration);
        Late();
    }

    // After the creatures have moved.
    public override void Late()
    {
        // A target that is gone ends the orb without calling onArrived. One that is merely
        // inactive does so only once the orb has reached it.
        if (!transformToFollow.Exists() || state == State.Following && !transformToFollow.ActiveInTree)
        {
            Object.Destroy();
            return;
        }

        var target = transformToFollow.Position;
        switch (state)
        {
            case State.Lerping:
                Object.LocalScale = new Vector2(float.Lerp(0.5f, 1f, scaleUpTimer.PercentageDoneSmoothStep));
                var way = target - Object.Position;
                float left = way.Length(), step = speed * Clock.Delta;
                // The comparison keeps the orb from overshooting, and from dividing by zero when
                // it is already there.
                Object.Position = left <= step ? target : Object.Position + way * (step / left);
                // With 0.5 units left and a step of 0.45, the remaining 0.05 counts as arrived;
                // Following closes the gap in the next frame.
                if (left - step <= Near)
                    Arrive();
                break;
            case State.Following:
                Object.Position = target;
                break;
            case State.MovingAsOfferingCurseProjectile:
                float part = movementTimer.PercentageDone, bow = curve_y.At(part);
                // One curve drives rise and swing alike, so the orb ends on the target only if the
                // curve ends at 0.
                Object.Position = Vector2.Lerp(fromPosition, target, part) + new Vector2(0f, curveHeight * bow) + side * bow;
                // This route never calls onArrived; whoever starts it has to time its end.
                if (movementTimer.IsDone && !isForConchShell)
                    GoOut();
                break;
        }
    }

    private void Arrive()
    {
        // Set before the callback, which therefore finds HasFinishedLerping true, and which can't
        // be called again by the next Late.
        state = State.Following;
        glow.Object.Active = false;
        particles.EmissionIsOn = false;
        onArrived?.Invoke();
    }

    private void GoOut()
    {
        glow.Object.Active = false;
        particles.EmissionIsOn = false;
        // Late stops here, so the orb no longer follows its target. The object itself stays.
        Enabled = false;
    }
}
