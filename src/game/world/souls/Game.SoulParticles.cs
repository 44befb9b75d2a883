namespace Cindervale;

public sealed partial class Game
{
    private readonly Dictionary<ParticleRecipe, ParticleSystem> particlesOfPlayers = [];

    /// <summary>For bursts in the colours of a player.</summary>
    public ParticleSystem ParticlesOf(CouchCoopPlayerProfile player, string recipe)
    {
        if (player == db2.couchCoopPlayerProfile_singleplayer)
            return particles[recipe];
        var own = player.InItsColors(recipe);
        if (!particlesOfPlayers.TryGetValue(own, out var system))
        {
            system = new SceneObject(recipe, particles.Object)
                .Add(new ParticleSystem { Recipe = own, PlaysAtOnce = false, SortingLayer = own.IsBehind ? particles.Behind : particles.Front });
            particlesOfPlayers.Add(own, system);
        }

        return system;
    }
}
