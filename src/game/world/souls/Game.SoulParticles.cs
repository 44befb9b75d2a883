namespace Cindervale;

public sealed partial class Game
{
    private readonly Dictionary<ParticleRecipe, ParticleSystem> particlesOfPlayers = [];

    /// <summary>Now it is known who plays: souls that came with the room wear their player's colour.</summary>
    public void ApplySoulColors()
    {
        foreach (var gib in dungeonRoom.instantiatedGibs)
            (gib as Gib_Soul)?.ApplyColors(-1);
        foreach (var player in activeHumanPlayers)
        {
            if (player.creature is { soulGroup: { } group } && group.Exists())
                group.ApplyColors();
        }
    }

    /// <summary>For bursts in the colours of a player.</summary>
    public ParticleSystem ParticlesOf(CouchCoopPlayerProfile player, string recipe)
    {
        if (player == db.couchCoopPlayerProfile_singleplayer)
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
