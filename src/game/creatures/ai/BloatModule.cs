namespace Cindervale;

/// <summary>What makes a bloat swell before it bursts.</summary>
public sealed class BloatModule : CinderBehaviour
{
    private const float SwollenScale = 1.35f;
    private const float SparksPerSecond = 30f;

    /// <summary>The tip of its head.</summary>
    public SceneObject tuftPoint = null!;

    /// <summary>The part that swells.</summary>
    public SceneObject scaler = null!;

    private readonly Timer timer = new();
    private float untilSpark;

    public BloatModule() => Enabled = false;

    /// <summary>Nobody stops it any more.</summary>
    public static void AffectCreatureAndBeginSequence(Creature creature)
    {
        if (!creature.StateStackContains(CreatureStateID.DoingBloatSequence))
            CreatureState.AffectCreature(db.creatureState_doingBloatSequence, creature, duration: -1f);
    }

    public void StartEmittingParticles()
    {
        timer.SetNewDuration(CreatureState_DoingBloatSequence.ChirpingDuration);
        Enabled = true;
    }

    public override void Frame()
    {
        float done = timer.PercentageDoneSmoothStep;
        scaler.LocalScale = new Vector2(float.Lerp(1f, SwollenScale, done));
        for (untilSpark -= Clock.FrameDelta * (1f + done); untilSpark <= 0f; untilSpark += 1f / SparksPerSecond)
            game.particles["grenadeSparkParticles"].Emit(1, tuftPoint.Position);
    }
}
