/*
 * Shows and ends the signs of poison on a creature. Particles appear on any creature with a body,
 * while the sound, the overlay and the coloured health liquid are only for one with a player.
 * ShowPoison makes the particle systems when none are left and keeps them in a list, so HidePoison
 * merely stops them and the next poisoning plays the same ones again.
 */
namespace Cindervale;

// How poison looks on a creature.
public sealed partial class Creature
{
    private static readonly string[] poisonRecipes = ["poisonParticles_world_behind", "poisonParticles_local", "poisonParticles_world_shiny"];

    [Own] private readonly List<ParticleSystem> poisonParticles = [];

    /// <param name="totalDuration">In seconds.</param>
    public void ShowPoison(float totalDuration)
    {
        if (!body.Exists())
            return;
        // Those that were destroyed meanwhile would otherwise count as present, and no new ones
        // would be made.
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
        HUD?.MakePortraitTurnGreen(totalDuration);
        if (!player.Exists())
            return;
        db.poisonReceiveSoundProfile.PlaySoundEffect();
        player.PoisonOverlay?.BeginShowingOverlay();
        HUD?.HealthLiquid?.SetPoisoned();
    }

    public void HidePoison()
    {
        foreach (var particles in poisonParticles)
        {
            // The list is cleaned only in ShowPoison, so it may hold destroyed systems here.
            if (particles.Exists())
                particles.Stop();
        }

        if (!player.Exists())
            return;
        player.PoisonOverlay?.BeginHidingOverlay();
        HUD?.HealthLiquid?.SetRegular();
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
