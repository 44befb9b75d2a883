namespace Cindervale;

/// <summary>
/// What one sees where a room has lost its wall: a calm sky, and land that is the paler the farther away it is. Of middle darkness and cooler than fire: whoever fights before it, and
/// whatever is hot, must be seen.
/// </summary>
/// <param name="Sky">Its colours, from above to the haze in which the land ends.</param>
/// <param name="Layers">The farthest first.</param>
public sealed record Vista(string Sky, params Vista.Layer[] Layers)
{
    /// <param name="Picture">In shades of grey, below <c>sky/</c>.</param>
    /// <param name="Colours">At the upper edge of the picture, and at its lower one.</param>
    /// <param name="Y">In heights of the view, from its middle, as all measures.</param>
    /// <param name="X">Null for what goes on and on.</param>
    public sealed record Layer(string Picture, string Colours, float Y, float Size, float Nearness = 0f, float? X = null, float Drift = 0f, bool IsLand = true);

    public static readonly Vista
        moonrise = new("1a2250 2a3d78 44649a 5c86a8",
            Stars("8fa8e0"), Disc("sky/moon", "98b0d8", 0.42f, 0.2f, 0.34f), Clouds("4e6ea2", 0.16f),
            Land("sky/hills", "3f5f92 5c86a8", -0.1f, 2.1f, 0.02f), Land("sky/graves", "2f4878 476a92", -0.2f, 1.9f, 0.05f), Land("sky/pines", "22335e 2f4670", -0.36f, 2.3f, 0.09f)),
        mossyDusk = new("1d3050 2c5264 4a7a72 74987c",
            Disc("sky/sun", "b8c894", -0.36f, 0.04f, 0.3f), Clouds("5f8c80", 0.2f),
            Land("sky/hills", "4f7f78 7a9c80", -0.12f, 2.4f, 0.02f), Land("sky/pines", "35605f 4d7a6c", -0.2f, 2f, 0.05f), Land("sky/graves", "254648 325a54", -0.34f, 2.2f, 0.09f)),
        violetEvening = new("281f50 473472 6f4e8c 98709c",
            Disc("sky/moon", "b498c4", -0.4f, 0.26f, 0.22f), Clouds("7e5c98", 0.1f),
            Land("sky/peaks", "6a4e8a 94709c", -0.1f, 2.2f, 0.02f), Land("sky/graves", "4b3870 6a4e86", -0.2f, 2.1f, 0.05f), Land("sky/hills", "332a58 43346a", -0.38f, 2.4f, 0.09f)),
        starryHeath = new("0e1a44 18346a 2a5884 3f7890",
            Stars("a8c8f0"), Clouds("2c5a88", 0.02f),
            Land("sky/hills", "2b5680 3f7890", -0.1f, 2f, 0.02f), Land("sky/pines", "1f4068 2d587c", -0.2f, 2.3f, 0.05f), Land("sky/graves", "152c50 1d3c60", -0.36f, 2f, 0.09f)),
        glowingMountain = new("1a1a40 382652 603a68 86506e",
            Stars("9080b8"), Clouds("5a3a68", 0.22f), Disc("sky/volcano", "5a3c64 84506e", 0.1f, -0.14f, 1.3f), Disc("sky/lava", "e09078 b06078", 0.1f, -0.14f, 1.3f),
            Land("sky/peaks", "4a305c 6a4268", -0.24f, 2.2f, 0.04f), Land("sky/hills", "30224c 3e2a56", -0.38f, 2.3f, 0.09f)),
        towersAtSunset = new("2a2058 503878 80548c b07c90",
            Disc("sky/sun", "e0b8a0", 0.3f, -0.02f, 0.34f), Clouds("a0708c", 0.14f),
            Land("sky/hills", "805890 a87890", -0.14f, 2.1f, 0.015f), Land("sky/towers", "5c4280 84608c", -0.18f, 1.9f, 0.04f), Land("sky/towers", "3a2c60 4a386c", -0.36f, 2.7f, 0.09f)),
        northernLight = new("0c1644 14346c 205a80 38808c",
            Stars("a8c8f0"), new("sky/aurora", "58c8b0 3070a8", 0.16f, 2.2f, Drift: 0.002f, IsLand: false),
            Land("sky/peaks", "3c7c98 58a0a8", -0.12f, 2.1f, 0.02f), Land("sky/peaks", "28587c 3c7890", -0.26f, 2.7f, 0.05f), Land("sky/hills", "1c3c64 284e74", -0.38f, 2.3f, 0.09f)),
        stormAtSea = new("20304e 2f5470 4c8090 7caaa4",
            Disc("sky/bolt", "c8ecec", -0.3f, 0.16f, 0.24f), Clouds("609aa0", 0.08f), new("sky/storm", "24364e 3a5e74", 0.52f, 2.1f, Drift: 0.004f, IsLand: false),
            Land("sky/peaks", "4a7c8c 6a9c9c", -0.08f, 1.4f, 0.01f), Land("sky/sea", "5c9898 2f6478", -0.06f, 1.6f, 0.03f), Land("sky/sea", "38707f 1e4258", -0.28f, 2.4f, 0.07f)),
        dawnOverRoofs = new("26346a 446094 7890b0 b0a8b0",
            Disc("sky/sun", "d8ccb8", -0.3f, -0.04f, 0.28f), Clouds("8c9cb8", 0.16f),
            Land("sky/towers", "7488ac a0a4b4", -0.14f, 2.2f, 0.02f), Land("sky/roofs", "4c6490 6c84a4", -0.22f, 1.9f, 0.05f), Land("sky/roofs", "30446e 40567c", -0.38f, 2.6f, 0.09f));

    private static Layer Stars(string colour) => new("sky/stars", colour, 0.25f, 1.5f, IsLand: false);
    private static Layer Clouds(string colour, float y) => new("sky/clouds", colour, y, 2.4f, 0.01f, Drift: 0.003f, IsLand: false);
    private static Layer Disc(string picture, string colours, float x, float y, float size) => new(picture, colours, y, size, 0.005f, x);
    private static Layer Land(string picture, string colours, float y, float size, float nearness) => new(picture, colours, y, size, nearness);

    public void Show(Backdrop backdrop)
    {
        backdrop.Sky = [.. Sky.Split(' ').Select(Color.Hex)];
        backdrop.Layers = [.. Layers.Select(static layer => new BackdropLayer(
            Pictures.Get(layer.Picture), new Vector2(layer.X ?? 0f, layer.Y), layer.Size, layer.Nearness, Color.Hex(layer.Colours[..6]), Color.Hex(layer.Colours[^6..]),
            layer.Drift, IsEndless: layer.X == null, layer.IsLand))];
    }
}
