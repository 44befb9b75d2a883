namespace Cindervale;

/// <summary>A bloat that is about to burst swells, shines and draws sparks to itself.</summary>
public sealed class BloatModule : CinderBehaviour
{
    /// <summary>The tip of its head.</summary>
    public SceneObject tuftPoint = null!;

    public Scaler scaler = null!;
    public ParticleSystem[] particles = [];

    public void StartEmittingParticles()
    {
        scaler.BeginScaling();
        foreach (var system in particles)
            system.Play();
    }
}
