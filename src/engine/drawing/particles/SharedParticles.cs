namespace Cindervale.Engine;

/// <summary>One system for each recipe, for everybody who only needs a burst somewhere: sparks, dust, explosions.</summary>
public sealed class SharedParticles : Component
{
    private const string Core = "Core"; // so end the names of the white middles of stars

    private readonly Dictionary<string, ParticleSystem> systems = [];
    private readonly Dictionary<(string Recipe, Recolouring Colors), ParticleSystem> recoloured = [];

    /// <summary>Where recipes are drawn that belong in front of the figures.</summary>
    public SortingLayer Front;
    public SortingLayer Behind;

    /// <summary>Of the few that nobody may stand before.</summary>
    public SortingLayer Foremost;

    /// <summary>The players' own figures, behind which are those that are both foremost and behind.</summary>
    public SortingLayer Heroes;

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
            bool isBehindHeroes = wanted is { IsForemost: true, IsBehind: true };
            system = new SceneObject(recipe, Object).Add(new ParticleSystem
            {
                Recipe = wanted,
                PlaysAtOnce = false,
                IsUnscaled = AreUnscaled,
                SortingLayer = isBehindHeroes ? Heroes : wanted.IsForemost ? Foremost : wanted.IsBehind ? Behind : Front,
                SortingOrder = isBehindHeroes ? short.MinValue : wanted.IsTopmost ? short.MaxValue : 0,
            });
            systems.Add(recipe, system);
            return system;
        }
    }

    /// <summary>The same in other colours.</summary>
    public ParticleSystem In(Recolouring? colors, string recipe)
    {
        var plain = this[recipe];
        if (colors == null)
            return plain;
        if (!recoloured.TryGetValue((recipe, colors), out var system))
        {
            system = new SceneObject($"{recipe} ({colors})", Object).Add(new ParticleSystem
            {
                Recipe = plain.Recipe!.Recoloured(colors),
                PlaysAtOnce = false,
                IsUnscaled = AreUnscaled,
                SortingLayer = plain.SortingLayer,
                SortingOrder = plain.SortingOrder,
            });
            recoloured.Add((recipe, colors), system);
        }

        return system;
    }

    /// <summary>Somebody may soon need it in these colours: a blow would wait for its pictures.</summary>
    public void Prepare(string moment, Recolouring colors)
    {
        foreach (var burst in ParticleMoments.All[moment])
            In(colors, burst.Recipe);
    }

    /// <summary>Nothing flies any more.</summary>
    public void Clear()
    {
        foreach (var system in systems.Values)
            system.Clear();
        foreach (var system in recoloured.Values)
            system.Clear();
    }

    /// <summary>Everything that belongs to a moment of <see cref="ParticleMoments"/>. Fans look to the left if it is mirrored.</summary>
    /// <param name="size">Makes all of it larger or smaller.</param>
    /// <param name="color">In place of those that the moment names.</param>
    /// <param name="climb">Turns fans upwards by so many degrees, whichever way they look.</param>
    /// <param name="hasCore">Or what stands before it is white itself, and would not be seen.</param>
    /// <param name="colors">Exchanged in all of it, also in pictures.</param>
    public void Play(string moment, Vector2 at, bool mirrored = false, float size = 1f, Color? color = null, float climb = 0f, bool hasCore = true, Recolouring? colors = null)
    {
        if (!ParticleMoments.All.TryGetValue(moment, out var bursts))
        {
            Log.Error($"There is no moment '{moment}'; no particles are emitted.");
            return;
        }
        foreach (var burst in bursts)
        {
            if (!hasCore && burst.Recipe.EndsWith(Core, StringComparison.Ordinal))
                continue;
            var system = In(colors, burst.Recipe);
            system.Color = burst.Color == Color.White ? burst.Color : color ?? colors?.Exchange(burst.Color) ?? burst.Color;
            system.Emit(burst.Count, at, mirrored, burst.Size * size, climb);
        }
    }
}
