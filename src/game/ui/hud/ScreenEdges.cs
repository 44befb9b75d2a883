namespace Cindervale;

/// <summary>The same particles on all four sides of the screen, flying towards its middle.</summary>
public static class ScreenEdges
{
    // Where they hang, and by how much they are turned: recipes fly upwards.
    private static readonly (string Name, Vector2 Anchor, float Angle)[] sides =
    [
        ("top", new Vector2(0.5f, 1f), 180f), ("right", new Vector2(1f, 0.5f), 90f), ("bottom", new Vector2(0.5f, 0f), 0f),
        ("left", new Vector2(0f, 0.5f), -90f),
    ];

    /// <summary>Top, right, bottom and left.</summary>
    public static ParticleSystem[] Make(UIRect screen, string recipe)
    {
        var systems = new ParticleSystem[sides.Length];
        foreach (var (i, (name, anchor, angle)) in sides.Index())
        {
            var rect = UIRect.Make(name, screen);
            (rect.AnchorMin, rect.AnchorMax, rect.SizeDelta, rect.AnchoredPosition) = (anchor, anchor, Vector2.Zero, Vector2.Zero);
            rect.Object.LocalAngle = angle;
            systems[i] = rect.Object.Add(new ParticleSystem { Recipe = ParticleRecipe.Get(recipe) });
            rect.Object.Add<UIParticles>();
        }

        return systems;
    }
}
