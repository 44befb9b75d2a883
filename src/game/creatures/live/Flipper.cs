namespace Cindervale;

/// <summary>
/// Turns a body around by squeezing it to half its width and out to the other side: eyes and feelers, by which it finds its way. Its figure stays nearly as wide as it is, and
/// <see cref="BodyMotion"/> makes a turn of it.
/// </summary>
public sealed class Flipper : CinderBehaviour
{
    public const float Duration = 0.15f; // seconds
    private const float LeastWidth = 0.5f;
    private const float LeastOfFigure = 0.88f; // nobody is a card that shows its edge

    public CreatureBody creatureBody = null!;

    /// <summary>Carries all pictures.</summary>
    public SceneObject figure = null!;

    public readonly Timer timer = new();
    [Own] public FlipperState state;
    [Own] public Vector2 scaleA;
    [Own] public Vector2 scaleB;
    [Own] public float timeFinishedFlipping;

    public Flipper() => Enabled = false;

    public bool IsFlipping => Enabled;

    /// <summary>It looks to where it turns, or has turned.</summary>
    public bool IsPastMiddle => Object.LocalScale.X * WidthOnceTurned > 0f;

    /// <summary>0 in the middle of a turn, 1 before and after it.</summary>
    public float ShareOfWidth => (MathF.Abs(Object.LocalScale.X) - LeastWidth) / (1f - LeastWidth);

    /// <summary>Of its figure; less than 0 if it looks to the west.</summary>
    public float WidthOfFigure => Object.LocalScale.X * figure.LocalScale.X;

    private float WidthOnceTurned => IsFlipping ? scaleB.X : Object.LocalScale.X;

    /// <summary>Once it has turned, if it does.</summary>
    public bool WillFaceX(float worldX) => (worldX - Object.Position.X) * WidthOnceTurned > 0f;

    /// <summary>What lies there now for hand and eye, lies at this place once it has turned: for whoever turns and strikes at once.</summary>
    public Vector2 BeforeTurn(Vector2 place)
    {
        float middle = Object.Position.X;
        return place with { X = middle + (place.X - middle) * WidthOfFigure / WidthOnceTurned };
    }

    public void FlipEast(float duration) => Flip(FlipperState.FlippingEast, Vector2.One, duration);
    public void FlipWest(float duration) => Flip(FlipperState.FlippingWest, new Vector2(-1f, 1f), duration);

    public void FlipTowardsPositionX(float worldX, float duration)
    {
        float x = Object.Position.X;
        if (worldX > x)
            FlipEast(duration);
        else if (worldX < x)
            FlipWest(duration);
    }

    private void Flip(FlipperState newState, Vector2 scale, float duration)
    {
        if (state == newState || Vector2.DistanceSquared(Object.LocalScale, scale) < 1e-10f)
            return;
        if (Others.Listen && creatureBody.creature.IsControlledByDevice && timer.SecondsElapsed < creatureBody.ShortestTurn)
            return;
        float width = Object.LocalScale.X;
        (scaleA, scaleB) = (new Vector2(MathF.CopySign((MathF.Abs(width) - LeastWidth) / (1f - LeastWidth), width), 1f), scale);
        state = newState;
        timer.SetNewDuration(duration);
        if (creatureBody.creature.IsControlledByDevice)
        {
            Others.Hear(Network.message_makeCreatureFaceDirection,
                new(creatureBody.CreatureNetID, newState == FlipperState.FlippingEast ? Direction.East : Direction.West));
        }

        if (Enabled)
            return;
        Enabled = true;
        Frame();
    }

    /// <summary>Looks there without turning.</summary>
    public void FaceImmediately(float worldX)
    {
        Object.LocalScale = Object.Position.X < worldX ? Vector2.One : new Vector2(-1f, 1f);
        figure.LocalScale = Vector2.One;
        state = FlipperState.Null;
        Enabled = false;
    }

    public void Finish()
    {
        if (!IsFlipping)
            return;
        timer.SetDurationAndPercentageDone(timer.Duration, percentageDone: 1f);
        Frame();
    }

    public override void Frame()
    {
        var scale = Vector2.Lerp(scaleA, scaleB, timer.PercentageDone);
        scale.X = MathF.CopySign(float.Lerp(LeastWidth, 1f, MathF.Abs(scale.X)), scale.X);
        Object.LocalScale = scale;
        figure.LocalScale = new Vector2(float.Lerp(LeastOfFigure, 1f, ShareOfWidth) / MathF.Abs(scale.X), 1f);
        if (!timer.IsDone)
            return;
        state = FlipperState.Null;
        Enabled = false;
        timeFinishedFlipping = Clock.Time;
    }
}

public enum FlipperState : byte
{
    Null = 0,
    FlippingWest = 1,
    FlippingEast = 2,
}
