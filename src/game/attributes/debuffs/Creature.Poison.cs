namespace Cindervale;

// How poison looks on a creature.
public sealed partial class Creature
{
    private static readonly string[] poisonRecipes = ["poisonParticles_world_behind", "poisonParticles_local", "poisonParticles_world_shiny"];

    [Own] private readonly List<ParticleSystem> poisonParticles = [];

    public void ShowPoison()
    {
        if (!body.Exists())
            return;
        poisonParticles.RemoveAll(static particles => !particles.Exists());
        if (poisonParticles.Count == 0)
        {
            var centre = body.GetCenterPoint(snapToCenterBounds: false);
            foreach (string name in poisonRecipes)
            {
                var recipe = ParticleRecipe.Get(name);
                poisonParticles.Add(new SceneObject(name, centre).Add(
                    new ParticleSystem { Recipe = recipe, SortingLayer = recipe.IsBehind ? SortingLayers.GibsBehind : SortingLayers.WorldEffects }));
            }
        }

        foreach (var particles in poisonParticles)
            particles.Play();
        if (!player.Exists())
            return;
        db.poisonReceiveSoundProfile.PlaySoundEffect();
        Unfinished.Note("the display turns green with poison");
    }

    public void HidePoison()
    {
        foreach (var particles in poisonParticles)
        {
            if (particles.Exists())
                particles.Stop();
        }
    }

    public void BurstWithPoison()
    {
        if (body.Exists())
            game.particles.Play("poisonedDies", body.CenterPointPosition);
    }
}

public partial class Database
{
    public readonly SoundEffectProfile poisonReceiveSoundProfile = new("poisoned");
}
