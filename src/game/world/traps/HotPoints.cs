namespace Cindervale;

/// <summary>
/// Spikes are hot, as everything looks that hurts: they glow a little in any stone and any light, and fully before a hero who comes near.
/// </summary>
public sealed class HotPoints : CinderBehaviour
{
    private const float Near = 1.6f, Far = 4.5f; // units
    private const float Least = 0.4f, Breath = 0.12f, Most = 0.7f; // of the light
    private const float SecondsForBreath = 1.6f;

    private static readonly Color red = Color.Hex("#ff4a2e");

    /// <summary>Lies over the points when somebody is near.</summary>
    public Sprite blaze = null!;

    /// <summary>Around them.</summary>
    public Sprite light = null!;

    public override void Frame()
    {
        if (!light.IsVisible)
            return;
        float danger = Math.Clamp((Far - DistanceOfHeroes) / (Far - Near), 0f, 1f);
        float breath = MathF.Sin(Clock.Time * MathF.Tau / SecondsForBreath);
        blaze.Tint = Color.White.WithAlpha(danger * (0.85f + 0.15f * breath));
        light.Tint = red.WithAlpha(Least + Breath * breath + (Most - Least) * danger);
    }

    private float DistanceOfHeroes
    {
        get
        {
            float least = Far;
            foreach (var player in game.activeHumanPlayers)
            {
                if (player.creature is { body: { } hero } && hero.Exists())
                    least = MathF.Min(least, Vector2.Distance(hero.CenterPointPosition, Object.Position));
            }

            return least;
        }
    }
}
