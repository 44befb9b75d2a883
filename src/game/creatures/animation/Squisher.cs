namespace Cindervale;

/// <summary>Breathing: a body is never quite still.</summary>
public sealed class Squisher : CinderBehaviour
{
    private const float Duration_Usual = 0.375f; // seconds of half a breath
    private const float Duration_Hydra = 1.75f;
    private const float Duration_Wild = 0.27f; // of one of the great in his last third
    private const float DepthOfWild = 2.6f; // times the usual breath
    private const float ToMouth = 0.6f; // units

    public CreatureBody creatureBody = null!;
    public SquisherProfile profile;
    public Vector2 scaleA = Vector2.One;
    public Vector2 scaleB = Vector2.One;

    /// <summary>Of the whole figure: whoever steps back looks smaller.</summary>
    [Own] public float size = 1f;

    public readonly Timer timer = new();
    [Own] public SquisherState state;

    public override void OnCreated()
    {
        float breath = game.seedFactory_generic.GetRandomFloat(0f, 2f);
        state = breath >= 1f ? SquisherState.GoingToB : SquisherState.GoingToA;
        Restart(breath % 1f);
    }

    // Never quite the same, or a crowd breathes in step.
    private void Restart(float progress = 0f) =>
        timer.SetDurationAndPercentageDone(
            (profile == SquisherProfile.Hydra ? Duration_Hydra : creatureBody.IsInLastChapter ? Duration_Wild : Duration_Usual)
            * game.seedFactory_generic.GetRandomFloat(0.9f, 1.1f), progress);

    public override void Frame()
    {
        float progress = timer.PercentageDoneSmoothStep;
        var breath = creatureBody.FigureIsSeen ? Vector2.Lerp(scaleA, scaleB, state == SquisherState.GoingToB ? progress : 1f - progress) : Vector2.One;
        Object.LocalScale = size * (creatureBody.IsInLastChapter ? Vector2.Lerp(Vector2.One, breath, DepthOfWild) : breath);
        if (!timer.IsDone)
            return;
        state = state == SquisherState.GoingToB ? SquisherState.GoingToA : SquisherState.GoingToB;
        Restart();
        if (state == SquisherState.GoingToA && creatureBody is { Chapter: > 0, FigureIsSeen: true, creature.IsAlive: true, Face: { } face })
            game.particles.Play("greatOneSnorts", face.Centre.PlusX(creatureBody.IsFacingWest ? -ToMouth : ToMouth), creatureBody.IsFacingWest);
    }
}

public enum SquisherState : byte
{
    Null = 0,
    GoingToA = 1,
    GoingToB = 2,
}
