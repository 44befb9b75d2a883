namespace Cindervale;

/// <summary>Moves its object from one place to another along a curve, and back again and again if asked to.</summary>
public class LocalPositionLerper : CinderBehaviour, IUpdatable
{
    public float duration; // seconds
    public Curve? curve;
    public Vector2 positionA;
    public Vector2 positionB;
    public bool pingPong = true;
    [Own] public bool goingToA;
    public readonly Timer timer = new();

    public bool IsDone => timer.IsDone;

    public void OnUpdate()
    {
        float at = goingToA ? timer.PercentageDone : timer.PercentageRemaining;
        Object.LocalPosition = Vector2.Lerp(positionA, positionB, Math.Clamp(curve?.At(at) ?? at, 0f, 1f));
        if (!pingPong || !timer.IsDone)
            return;
        goingToA = !goingToA;
        timer.SetNewDuration(duration);
    }
}
