namespace Cindervale.Engine;

/// <summary>
/// The lights of a room, all made of one soft disc. Light on walls and rock brightens what is drawn already and leaves figures alone; a glow
/// is a shine of its own that belongs behind the thing that glows, or its outline bleaches out.
/// </summary>
public static class Lights
{
    private const float LightAlpha = 0.8f;
    private const int LightTimes = 2; // one layer of light can at most double a colour
    private const float HazeAlpha = 0.2f;
    private const float RockShare = 0.7f; // rock is paler than the wall and would glare

    private static Picture Disc => Pictures.Get("fx/glow");

    /// <summary>A shine around a place of its object.</summary>
    public static Sprite AddGlow(SceneObject to, Vector2 at, float radius, Color color, SortingLayer layer, int order = 0) =>
        AddDisc(to, at, radius, color, Blend.Additive, layer, order);

    /// <summary>
    /// What a torch does to a room: light on the wall, and with a second layer also on the rock, which is drawn later. There it keeps to the
    /// areas of the <see cref="SpriteMask"/>s, since figures may stand before it.
    /// </summary>
    /// <param name="lightOnRock">Where the rock is of another colour than the wall.</param>
    public static SceneObject AddRoomLight(SceneObject to, Vector2 at, float radius, Color light, Color haze, SortingLayer wall, int wallOrder,
        SortingLayer? rock = null, int rockOrder = 0, Color? lightOnRock = null)
    {
        var place = new SceneObject("light", to) { LocalPosition = at };
        for (int i = 0; i < LightTimes; i++)
        {
            AddDisc(place, default, radius, light.WithAlpha(LightAlpha), Blend.Light, wall, wallOrder);
            if (rock is { } layer)
                AddDisc(place, default, radius, (lightOnRock ?? light).WithAlpha(LightAlpha * RockShare), Blend.Light, layer, rockOrder).OnlyInsideMasks = true;
        }

        AddDisc(place, default, radius, haze.WithAlpha(HazeAlpha), Blend.Additive, wall, wallOrder + 1);
        if (rock is { } above)
            AddDisc(place, default, radius, haze.WithAlpha(HazeAlpha * RockShare), Blend.Additive, above, rockOrder + 1).OnlyInsideMasks = true;
        place.Add<Flicker>();
        return place;
    }

    /// <summary>The most by which a room light can multiply a colour.</summary>
    public static readonly float MostOfRoomLight = MathF.Pow(1f + LightAlpha, LightTimes);

    /// <summary>How much of one colour a room light needs, to lift it from one brightness to another in its middle.</summary>
    public static float StrengthToReach(float wished, float present) =>
        Math.Clamp((MathF.Pow(wished / MathF.Max(present, 0.01f), 1f / LightTimes) - 1f) / LightAlpha, 0f, 1f);

    private static Sprite AddDisc(SceneObject to, Vector2 at, float radius, Color color, Blend blend, SortingLayer layer, int order)
    {
        var disc = Disc;
        return new SceneObject("glow", to) { LocalPosition = at, LocalScale = new Vector2(radius * 2f / disc.WorldSize.X) }
            .Add(new Sprite { Picture = disc, Tint = color, Blend = blend, SortingLayer = layer, SortingOrder = order });
    }
}
