/*
 * Eases the scale of its object to and fro between scaleA and scaleB. OnCreated picks the first
 * direction and starts the timer; Frame follows the timer, and at the end of each half turns the
 * state round and draws a new duration.
 */
namespace Cindervale;

/// <summary>Breathing: a body is never quite still.</summary>
public sealed class Squisher : CinderBehaviour
{
    private const float Duration_Usual = 0.375f; // seconds of half a breath
    private const float Duration_Hydra = 1.75f;

    public SquisherProfile profile;
    public Vector2 scaleA = Vector2.One;
    public Vector2 scaleB = Vector2.One;

    public readonly Timer timer = new();
    [Own] public SquisherState state;

    public override void OnCreated()
    {
        state = game.seedFactory_generic.GetRandomInt(0, 2) != 0 ? SquisherState.GoingToB : SquisherState.GoingToA;
        Restart();
    }

    // Never quite the same, or a crowd breathes in step.
    private void Restart() =>
        timer.SetNewDuration((profile == SquisherProfile.Hydra ? Duration_Hydra : Duration_Usual) * game.seedFactory_generic.GetRandomFloat(0.9f, 1.1f));

    public override void Frame()
    {
        float progress = timer.PercentageDoneSmoothStep;
        // Going back reads the progress in reverse, so the turn has no jump: one half ends at
        // scaleB with 1, and the next begins there with 1 - 0.
        Object.LocalScale = Vector2.Lerp(scaleA, scaleB, state == SquisherState.GoingToB ? progress : 1f - progress);
        if (!timer.IsDone)
            return;
        state = state == SquisherState.GoingToB ? SquisherState.GoingToA : SquisherState.GoingToB;
        Restart();
    }
}

public enum SquisherState : byte
{
    Null = 0,
    GoingToA = 1,
    GoingToB = 2,
}
