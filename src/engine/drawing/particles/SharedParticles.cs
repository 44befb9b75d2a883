namespace Cindervale.Engine;

/// <summary>One system for each recipe, for everybody who only needs a burst somewhere: sparks, dust, explosions.</summary>
public sealed class SharedParticles : Component
{
    private readonly Dictionary<string, ParticleSystem> systems = [];

    /// <summary>Where recipes are drawn that belong in front of the figures.</summary>
    public SortingLayer Front;
    public SortingLayer Behind;

    /// <summary>They go on while the game is paused.</summary>
    public bool AreUnscaled;

    /// <summary>Makes those of all moments, in the order in which they shall be drawn: it must not depend on who struck first.</summary>
    public override void OnCreated()
    {
        foreach (var bursts in ParticleMoments.All.Values)
        {
            foreach (var burst in bursts)
                _ = this[burst.Recipe];
        }
    }

    /// <summary>The system of that recipe. It emits nothing by itself.</summary>
    public ParticleSystem this[string recipe]
    {
        get
        {
            if (systems.TryGetValue(recipe, out var system))
                return system;
            var wanted = ParticleRecipe.Get(recipe);
            system = new SceneObject(recipe, Object)
                .Add(new ParticleSystem { Recipe = wanted, PlaysAtOnce = false, IsUnscaled = AreUnscaled, SortingLayer = wanted.IsBehind ? Behind : Front });
            systems.Add(recipe, system);
            return system;
        }
    }

    /// <summary>Nothing flies any more.</summary>
    public void Clear()
    {
        foreach (var system in systems.Values)
            system.Clear();
    }

    /// <summary>Everything that belongs to a moment of <see cref="ParticleMoments"/>. Fans look to the left if it is mirrored.</summary>
    /// <param name="size">Makes all of it larger or smaller.</param>
    /// <param name="color">In place of those that the moment names.</param>
    /// <param name="climb">Turns fans upwards by so many degrees, whichever way they look.</param>
    public void Play(string moment, Vector2 at, bool mirrored = false, float size = 1f, Color? color = null, float climb = 0f)
    {
        if (!ParticleMoments.All.TryGetValue(moment, out var bursts))
        {
            Log.Error($"There is no moment '{moment}'; no particles are emitted.");
            return;
        }
        foreach (var burst in bursts)
        {
            var system = this[burst.Recipe];
            system.Color = burst.Color == Color.White ? burst.Color : color ?? burst.Color;
            system.Emit(burst.Count, at, mirrored, burst.Size * size, climb);
        }
    }
}
