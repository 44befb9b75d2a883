/*
 * Plays the bursts of a new level on an object of its own, which trails a target and then destroys
 * itself. BeginFollowing places the object, starts the timer and emits each burst once; from then
 * on Late moves the object and ends it.
 */
namespace Cindervale;

/// <summary>The light in which somebody rises a level: it follows him for a while.</summary>
public sealed class LevelUpCreatureLines : CinderBehaviour
{
    public const float Duration = 4.6f; // seconds

    private const string Lines = "levelUp_lines";

    private readonly Timer timer = new();
    private SceneObject transformToFollow = null!;

    /// <param name="target">The middle of a body.</param>
    /// <param name="colors">Of its player.</param>
    public static void BeginFollowing(SceneObject target, CouchCoopPlayerProfile colors)
    {
        var lines = new SceneObject("LevelUpLines") { Position = target.Position }.Add(new LevelUpCreatureLines { transformToFollow = target });
        lines.timer.SetNewDuration(Duration);
        // Only the recipe named in Lines is thinned out by the density, to 0, 50 or 300; other
        // bursts keep their own count.
        int rays = ParticleSystem.Density switch { ParticleDensity.None => 0, ParticleDensity.Low => 50, _ => 300 };
        foreach (var burst in ParticleMoments.All["newLevel"])
            lines.Burst(colors.InItsColors(burst.Recipe), burst.Recipe == Lines ? rays : burst.Count);
    }

    private void Burst(ParticleRecipe recipe, int count) =>
        new SceneObject(recipe.Name, Object)
            .Add(new ParticleSystem { Recipe = recipe, PlaysAtOnce = false, SortingLayer = recipe.IsBehind ? game.particles.Behind : game.particles.Front })
            .Emit(count);

    public override void Late()
    {
        // If the target is gone, the light stays at its last place until the time is up.
        if (transformToFollow.Exists())
            Object.Position = transformToFollow.Position;
        if (timer.IsDone)
            Object.Destroy();
    }
}
