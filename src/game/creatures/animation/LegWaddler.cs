namespace Cindervale;

/// <summary>Swings the legs to and fro as long as a <see cref="Waddler"/> asks it to.</summary>
public sealed class LegWaddler : CinderBehaviour
{
    public float duration = 0.18f; // seconds from one side to the other: apart in the air, together on the ground, so that no foot slides
    public float hipZA = -42f; // degrees
    public float hipZB = 42f;
    public Leg[] legs = [];

    public readonly Timer timer = new();
    [Own] public LegWaddlerState state;

    public void OnUpdate()
    {
        if (state == LegWaddlerState.Null)
        {
            // The first step begins with both legs under the body.
            timer.SetDurationAndPercentageDone(duration, 0.5f);
            state = LegWaddlerState.GoingToA;
        }

        float progress = timer.PercentageDoneSmoothStep;
        foreach (var leg in legs)
            leg.OnUpdate(state == LegWaddlerState.GoingToA ? progress : 1f - progress);
        if (!timer.IsDone)
            return;
        timer.SetNewDuration(duration);
        state = state == LegWaddlerState.GoingToA ? LegWaddlerState.GoingToB : LegWaddlerState.GoingToA;
    }

    public void OnWaddlingStopped()
    {
        state = LegWaddlerState.Null;
        foreach (var leg in legs)
            leg.Object.LocalAngle = 0f;
    }
}

public sealed class Leg : CinderBehaviour
{
    public LegPosition position;
    public LegWaddler legWaddler = null!;

    /// <param name="progress">From B (0) to A (1) for the left leg, the other way round for the right one.</param>
    public void OnUpdate(float progress) =>
        Object.LocalAngle = float.Lerp(legWaddler.hipZA, legWaddler.hipZB, position == LegPosition.Left ? progress : 1f - progress);
}

public enum LegWaddlerState : byte
{
    Null = 0,
    GoingToA = 1,
    GoingToB = 2,
}
