namespace Cindervale;

/// <summary>What makes a bloat swell before it bursts.</summary>
public sealed partial class BloatModule : CinderBehaviour
{
    /// <summary>The tip of its head.</summary>
    public SceneObject tuftPoint = null!;

    public void StartEmittingParticles() => Unfinished.Note("bloats swell");
}
