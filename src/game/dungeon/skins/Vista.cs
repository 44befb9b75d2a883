/*
 * Describes the views that open where a wall is missing, and hands the chosen one to a Backdrop.
 * Each vista is only text and numbers: sky colours as hex strings, and layers that name a grey
 * picture, two colours and a place. Pictures are fetched and colours parsed for the backdrop when
 * Show is called, while Dusk is worked out once as the vista is created. Journey takes its vista
 * from DungeonRoomSkin.Vistas, under a name chosen from the skies of the landscape.
 */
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

    /// <summary>
    /// The land of each vista is listed with rising nearness, from 0.01 at the least to 0.09 at the
    /// most, and a new layer should fit into that order. In moonrise the farthest hills end in
    /// 4679a2, which is also the last colour of the sky, so their foot melts into the haze. Hills
    /// grow paler towards their lower edge, but the sea grows darker. The volcano and its lava
    /// share position and size, so that the glow stays on the mountain: move both or neither. The
    /// aurora and the storm are written out in full because no helper takes both a size and a
    /// drift.
    /// </summary>
    public static readonly Vista
        moonrise = new("141e53 1f367b 33599a 4679a2",
            Stars("8fa8e0"), Disc("sky/moon", "7b8faf", 0.42f, 0.2f, 0.34f), Clouds("3c62a0", 0.16f),
            Land("sky/hills", "2e5692 4679a2", -0.1f, 2.1f, 0.02f), Land("sky/graves", "224079 365f8f", -0.2f, 1.9f, 0.05f), Land("sky/pines", "192c61 223f70", -0.36f, 2.3f, 0.09f)),
        mossyDusk = new("122647 1a4255 306359 54795c",
            Disc("sky/sun", "88946e", -0.36f, 0.04f, 0.3f), Clouds("417164", 0.2f),
            Land("sky/hills", "34665f 597c60", -0.12f, 2.4f, 0.02f), Land("sky/pines", "214d4d 346353", -0.2f, 2f, 0.05f), Land("sky/graves", "16383c 1f4844", -0.34f, 2.2f, 0.09f)),
        violetEvening = new("221951 3f2970 643e86 895b8d",
            Disc("sky/moon", "9981a6", -0.4f, 0.26f, 0.22f), Clouds("71498f", 0.1f),
            Land("sky/peaks", "5f3e84 845b8e", -0.14f, 1.6f, 0.02f), Land("sky/graves", "432c6d 5f3e7f", -0.2f, 2.1f, 0.05f), Land("sky/hills", "2c2256 3b2968", -0.38f, 2.4f, 0.09f)),
        starryHeath = new("0b1a56 0f3784 1f609d 3282a5",
            Stars("a8c8f0"), Clouds("2061a3", 0.02f),
            Land("sky/hills", "205d98 3282a5", -0.1f, 2f, 0.02f), Land("sky/pines", "17457d 226092", -0.2f, 2.3f, 0.05f), Land("sky/graves", "0f2f63 154174", -0.36f, 2f, 0.09f)),
        glowingMountain = new("1c1c54 412668 733a7f a2517e",
            Stars("9080b8"), Clouds("6a3b80", 0.22f), Disc("sky/volcano", "5a3c64 84506e", 0.1f, -0.14f, 1.3f), Disc("sky/lava", "b87494 8a5488", 0.1f, -0.14f, 1.3f),
            Land("sky/hills", "573172 7f437c", -0.24f, 2f, 0.04f), Land("sky/hills", "382261 492b6d", -0.38f, 2.3f, 0.09f)),
        towersAtSunset = new("102549 1b4357 3d6166 6e735b",
            Disc("sky/sun", "988d6b", 0.3f, -0.02f, 0.34f), Clouds("506d6a", 0.14f),
            Land("sky/hills", "335c64 60705d", -0.14f, 2.1f, 0.015f), Land("sky/towers", "20465b 3a5e5e", -0.18f, 1.9f, 0.04f), Land("sky/towers", "132e49 1b3c51", -0.36f, 2.7f, 0.09f)),
        moonOverTowers = new("121951 1f387f 2d6099 437c9a",
            Stars("8fa8e0"), Disc("sky/moon", "7f8ea9", -0.28f, 0.24f, 0.26f), Clouds("3664a5", 0.06f),
            Land("sky/peaks", "285995 3b799c", -0.14f, 1.5f, 0.015f), Land("sky/towers", "1c4279 285583", -0.26f, 2.2f, 0.05f), Land("sky/pines", "13295c 1a3d73", -0.4f, 2.2f, 0.09f)),
        worksByNight = new("0e213f 144258 266b67 498171",
            Disc("sky/moon", "7c9491", 0.34f, 0.2f, 0.24f), Clouds("357975", 0.12f),
            Land("sky/peaks", "266368 467d6d", -0.14f, 1.5f, 0.015f), Land("sky/roofs", "1a4c56 26645f", -0.24f, 2f, 0.05f), Land("sky/roofs", "10313f 14454f", -0.4f, 2.7f, 0.09f)),
        roseOnPeaks = new("1b1d59 363174 604783 7f6189",
            Clouds("684d86", 0.2f), Disc("sky/sun", "9b8490", -0.3f, -0.02f, 0.26f),
            Land("sky/peaks", "7d5687 73628d", -0.2f, 1.6f, 0.02f), Land("sky/peaks", "4c3d7b 5b4e82", -0.42f, 2.1f, 0.05f), Land("sky/pines", "282a66 343b72", -0.4f, 2.2f, 0.09f)),
        lagoon = new("221b51 352f6e 4e4e88 5f718f",
            Disc("sky/moon", "8d88a2", 0.32f, 0.2f, 0.28f), Clouds("515189", 0.1f),
            Land("sky/towers", "40457e 52648a", -0.05f, 1.5f, 0.015f), Land("sky/sea", "4b5d87 2d356e", -0.07f, 1.6f, 0.03f), Land("sky/sea", "333c73 202256", -0.3f, 2.4f, 0.07f)),
        starsOverRoofs = new("0b165a 193284 265ca5 3d7ca7",
            Stars("a8c8f0"), Disc("sky/moon", "7d8fa7", 0.3f, 0.26f, 0.2f), Clouds("2f63a9", 0.06f),
            Land("sky/towers", "23579d 3675a4", -0.14f, 2.2f, 0.02f), Land("sky/roofs", "183f7d 255488", -0.24f, 1.9f, 0.05f), Land("sky/roofs", "0f275d 153a6c", -0.4f, 2.6f, 0.09f)),
        northernLight = new("061142 092a66 0d4b74 1e6b78",
            Stars("a8c8f0"), new("sky/aurora", "2c5ca0 4cae98", 0.26f, 2.2f, Drift: 0.002f, IsLand: false),
            Land("sky/peaks", "236785 38848d", -0.26f, 1.5f, 0.02f), Land("sky/peaks", "15496f 24637e", -0.46f, 2f, 0.05f), Land("sky/hills", "0f315c 174069", -0.38f, 2.3f, 0.09f)),
        stormAtSea = new("13223f 1b3e58 2c5f6d 507c76",
            Disc("sky/bolt", "7d9393", -0.3f, 0.16f, 0.24f), Clouds("3a7177", 0.08f), new("sky/storm", "16273d 224559", 0.52f, 2.1f, Drift: 0.004f, IsLand: false),
            Land("sky/peaks", "2c5b6b 427373", -0.08f, 1.4f, 0.01f), Land("sky/sea", "377070 184b5e", -0.06f, 1.6f, 0.03f), Land("sky/sea", "1e5362 0e3145", -0.28f, 2.4f, 0.07f)),
        dawnOverRoofs = new("15224f 253f6c 495d7a 726c72",
            Disc("sky/sun", "938b7e", -0.3f, -0.04f, 0.28f), Clouds("57657d", 0.16f),
            Land("sky/towers", "475878 666977", -0.14f, 2.2f, 0.02f), Land("sky/roofs", "2c4167 405671", -0.22f, 1.9f, 0.05f), Land("sky/roofs", "1a2c51 253859", -0.38f, 2.6f, 0.09f));

    /// <summary>
    /// One colour is enough: Show reads the first six and the last six characters, which are the
    /// same here, so the stars are tinted evenly. Nearness and drift stay at 0.
    /// </summary>
    private static Layer Stars(string colour) => new("sky/stars", colour, 0.25f, 1.5f, IsLand: false);
    /// <summary>
    /// Evenly tinted like the stars, but drifting. Vistas differ only in the colour and height of
    /// their clouds, from 0.02 in starryHeath to 0.22 in glowingMountain.
    /// </summary>
    private static Layer Clouds(string colour, float y) => new("sky/clouds", colour, y, 2.4f, 0.01f, Drift: 0.003f, IsLand: false);
    /// <summary>
    /// For whatever stands in the view just once, the volcano included: a given x keeps the layer
    /// from being endless. Mind the order, since the compiler can't tell one float from another: x
    /// comes first here but last in Layer. The moon of moonrise, with 0.42, 0.2 and 0.34, gets X
    /// 0.42, Y 0.2 and Size 0.34.
    /// </summary>
    private static Layer Disc(string picture, string colours, float x, float y, float size) => new(picture, colours, y, size, 0.005f, x);
    /// <summary>
    /// Without an X the land is endless, and without a drift it does not move by itself.
    /// </summary>
    private static Layer Land(string picture, string colours, float y, float size, float nearness) => new(picture, colours, y, size, nearness);

    /// <summary>What of its light falls into a dark way.</summary>
    public Color Dusk { get; } = Color.Blend(Widgets.Night, Color.Hex(Sky[^6..]), 0.6f);

    /// <summary>
    /// Replaces both the sky and the layers of the backdrop, so nothing of an earlier vista stays
    /// in them. The vista itself is not changed and can be shown again.
    /// </summary>
    public void Show(Backdrop backdrop)
    {
        // Exactly one space may stand between two colours, as a second one would yield an empty
        // entry. The last colour has to be the haze, because Dusk is mixed from it.
        backdrop.Sky = [.. Sky.Split(' ').Select(Color.Hex)];
        // A missing X becomes 0 as a position, but IsEndless still asks for null: a layer with an
        // X of 0 would stand once, in the middle. Colours are cut by length, so each needs six
        // digits without a leading #. From "2e5692 4679a2" come 2e5692 for the upper edge and
        // 4679a2 for the lower one; fewer than six characters would throw.
        backdrop.Layers = [.. Layers.Select(static layer => new BackdropLayer(
            Pictures.Get(layer.Picture), new Vector2(layer.X ?? 0f, layer.Y), layer.Size, layer.Nearness, Color.Hex(layer.Colours[..6]), Color.Hex(layer.Colours[^6..]),
            layer.Drift, IsEndless: layer.X == null, layer.IsLand))];
    }
}
