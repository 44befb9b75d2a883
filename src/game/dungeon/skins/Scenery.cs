namespace Cindervale;

/// <summary>
/// One of the places that a landscape is made of. Each room is another one: of other stone, in another light, and with another landmark.
/// </summary>
/// <param name="Blocks">Their shape at the edge of the rock: <c>tile/block_[set]_a</c>. Null for boulders, where nobody has built.</param>
/// <param name="Wall">The pattern of the wall behind: <c>tile/wall_[set]_a</c>, <c>tile/skirting_[set]</c>.</param>
/// <param name="Mass">The rock behind the first blocks.</param>
/// <param name="Landmark">What stands or hangs along the wall from the ceiling down to the floor; null for nothing.</param>
/// <param name="Rock">The colour of its stone.</param>
/// <param name="Air">The hue of the wall.</param>
/// <param name="Light">What falls on the rock.</param>
/// <param name="From">Where the light comes from.</param>
/// <param name="Fire">What burns in its torches.</param>
public sealed record Scenery(string? Blocks, string Wall, Mass Mass, Landmark? Landmark, Color Rock, Color Air, Color Light, Vector2 From, RoomFire Fire)
{
    private static readonly Color shade = Color.Hex("#43154a");

    /// <summary>
    /// In which the mass is painted; its colour comes from its tint. Joints and edges are soft: half of a picture may be rock, and shall be calm.
    /// </summary>
    private static readonly Recolouring grey =
        new("grey", ("1a0f22", "3c3c44"), ("2a1b3e", "56565f"), ("33214a", "6a6a74"), ("3b2852", "787882"), ("4d3766", "90909a"));

    /// <summary>
    /// What is carved into the mass. Its hollows are of the same stone and its edges shallow, so that nothing in the rock looks open: no way, no niche, no window.
    /// </summary>
    private static readonly Recolouring relief =
        new("relief", ("1a0f22", "30303a"), ("33214a", "62626a"), ("4d3766", "82828a"), ("614a7c", "a2a2aa"), ("7c5d94", "cacad2"));

    /// <summary>The same for what is large and has colours of its own: they turn to stone.</summary>
    private static readonly Recolouring carving = Recolouring.Grey("carving").After(
        new("shallow", ("1a0f22", "2e2e36"), ("43154a", "2e2e36"), ("23505b", "50505a"), ("33214a", "565660"), ("4d3766", "6e6e78"), ("357380", "72727c"), ("614a7c", "84848e"), ("7c5d94", "a2a2aa"), ("5a9aa0", "aeaeb6")));

    private static readonly Recolouring paint = new("paint", ("33214a", "a8a8a8"), ("4d3766", "d4d4d4"), ("7c5d94", "ffffff"));

    private const float OfGrey = 2.4f; // grey stone is darker than white
    private const float PartOfAir = 0.15f; // of the colour of the mass: it belongs to neither the ledges nor the wall
    private const float PartOfInnerRock = 0.82f; // of its colour
    private const float LightOfMass = 0.66f; // of that of the air: what is lighter looks open

    private const float LitAir = 0.225f, PartOfLitAir = 0.65f; // the room is lighter than all rock, and each still has a light of its own
    private const float DeepestAir = 0.42f; // of its strongest colour; what is still missing is white

    private const float LeastOfHaze = 0.32f, MostOfHaze = 0.58f;

    private const float OtherHue = 0.12f; // a tenth is seen at once

    private const float Depth = 1.45f; // of its colour: more than 1 takes it away from grey

    private const float StrongestOfMasonry = 0.27f; // between its lightest and its darkest tone

    private const float CalmStone = 0.3f; // lighter stone is dimmed
    private const float PartOfGlare = 0.55f; // so much is left of what is above

    /// <summary>Its stone as it is built with: of the colour of the <see cref="Rock"/>, but never as light as the coats of foes, who stand between blocks and before them.</summary>
    public Color Stone { get; } = Of(Rock, MathF.Min(1f, float.Lerp(CalmStone / Lightness(Rock), 1f, PartOfGlare)));

    /// <summary>The colour of the wall: dark enough that whoever fights before it is seen, and lighter than what nobody can enter.</summary>
    public Color Air { get; } = Lit(Air);

    /// <summary>What one sees in place of a wall; null where there is one.</summary>
    public Vista? Vista { get; init; }

    /// <summary>The same when the light has turned.</summary>
    public Vista? VistaLater { get; init; }

    /// <summary>The moon shines in the east.</summary>
    public bool LooksEast => From.X > 0f;

    public Recolouring Recolouring => field ??= InTones($"{Rock.ToHex()} {Air.ToHex()}", TonesWith(Stone));

    /// <summary>Of gatehouses: stone from elsewhere, light as rock and between its colour and that of the air, but never as gaudy as whoever fights before it.</summary>
    public Recolouring Masonry => field ??= InTones($"masonry {Rock.ToHex()} {Air.ToHex()}", TonesWith(Calm(Color.Blend(Of(Air, 1.9f), Stone, 0.65f))));

    /// <summary>What the rock behind the blocks may be made of, what suits best first: muted colours that say the name of the landscape.</summary>
    public Color[] InnerRocks { get; init; } = [];

    /// <summary>
    /// The colour of the mass behind the first blocks, darker than the air, and of another hue: it may be half of a picture, and one of a single colour has nothing for
    /// the eye. Of these rocks, the first that is another one than both stone and air.
    /// </summary>
    public Color Deep => field.A > 0f ? field : field = WithLightness(ChooseDeep(), Lightness(Air) * LightOfMass);

    private Color ChooseDeep()
    {
        var plain = Color.Blend(Stone, Air, PartOfAir);
        if (InnerRocks.Length == 0)
            return plain;
        var inner = InnerRocks.Where(colour => StandsOut(colour) >= OtherHue).DefaultIfEmpty(InnerRocks.MaxBy(StandsOut)).First();
        return Color.Blend(plain, Deepen(Of(inner, Lightness(plain) / Lightness(inner))), PartOfInnerRock);

        float StandsOut(Color colour) => MathF.Min(DifferenceOfHue(colour, Rock), DifferenceOfHue(colour, Air));

        // Half in the dark, its colour would hardly be seen.
        static Color Deepen(Color stone)
        {
            float grey = Lightness(stone);
            return new Color(Away(stone.R), Away(stone.G), Away(stone.B));

            float Away(float tone) => MathF.Max(0f, float.Lerp(grey, tone, Depth));
        }
    }

    internal static float Lightness(Color color) => 0.3f * color.R + 0.59f * color.G + 0.11f * color.B;

    /// <summary>However light they are.</summary>
    internal static float DifferenceOfHue(Color one, Color other)
    {
        return Vector3.Distance(Hue(one), Hue(other));

        static Vector3 Hue(Color color) => new Vector3(color.R, color.G, color.B) / (color.R + color.G + color.B);
    }

    /// <summary>Of whatever <see cref="GetGrey"/> returns.</summary>
    public Color Tint => Of(Deep, MathF.Min(OfGrey, 1f / MathF.Max(Deep.R, MathF.Max(Deep.G, Deep.B)))); // beyond white, pale stone would turn grey

    /// <summary>Of whatever <see cref="GetMural"/> returns: faint, for somebody fights before it.</summary>
    public Color Paint => Color.Blend(Of(Air, 1.45f), Light, 0.06f).WithAlpha(0.7f);

    /// <summary>The same, of whatever <see cref="GetCarving"/> returns.</summary>
    public Color Fresco => Color.Blend(Of(Air, 2.6f), Light, 0.06f).WithAlpha(0.7f);

    /// <summary>As it looks where most fights are seen.</summary>
    public Color WallByTorch => Color.Blend(Air, Fire.OnStone, 0.25f);

    public Color TorchLightOnRock => field.A > 0f ? field : field = Fire.LightFor(Rock);
    public Color TorchLightOnWall => field.A > 0f ? field : field = Fire.LightFor(Air);

    /// <summary>How strongly fire shines before the wall: the less of its red the wall can show, the more.</summary>
    public float TorchHazeOnWall => Vista != null ? LeastOfHaze : float.Lerp(MostOfHaze, LeastOfHaze, MathF.Min(1f, Air.R * Lights.MostOfRoomLight / Fire.OnStone.R));

    /// <summary>A tile in the colours of this place.</summary>
    public Picture GetTile(string name) => Pictures.Get(name, Recolouring);

    /// <summary>Large pictures are painted once for all places.</summary>
    public static Picture GetGrey(string name) => Pictures.Get(name, grey);

    /// <summary>The same, carved into rock.</summary>
    public static Picture GetRelief(string name) => Pictures.Get(name, relief);

    public static Picture GetCarving(string name) => Pictures.Get(name, carving);

    /// <summary>The same, painted on a wall.</summary>
    public static Picture GetMural(string name) => Pictures.Get(name, paint);

    /// <summary>In place of the <see cref="DungeonRoomSkin.TonesOfPictures"/>, thirteen others.</summary>
    public static Recolouring InTones(string name, string tones) => new(name, [.. DungeonRoomSkin.TonesOfPictures.Split(' ').Zip(tones.Split(' '))]);

    /// <summary>Shades turn to violet and lights to the light, as everywhere.</summary>
    private string TonesWith(Color rock) => string.Join(' ', ((Color[])
    [
        Color.Blend(Of(rock, 0.66f), shade, 0.12f), rock, Color.Blend(Of(rock, 1.3f), Light, 0.15f), Of(rock, 1.16f),
        Of(Air, 0.78f), Air, Of(Air, 1.26f), Of(Air, 0.9f), Of(Air, 0.86f),
        Of(Air, 0.6f), Of(Air, 1.35f), Color.Blend(Of(Air, 1.95f), Light, 0.08f), Color.Blend(Of(Air, 2.7f), Light, 0.16f),
    ]).Select(static tone => tone.ToHex()));

    private static Color Lit(Color air)
    {
        float light = float.Lerp(Lightness(air), LitAir, PartOfLitAir);
        var colour = Of(air, MathF.Min(light / Lightness(air), DeepestAir / MathF.Max(air.R, MathF.Max(air.G, air.B))));
        float white = light - Lightness(colour);
        return new Color(colour.R + white, colour.G + white, colour.B + white);
    }

    private static Color Calm(Color color)
    {
        float grey = Lightness(color), strength = MathF.Max(color.R, MathF.Max(color.G, color.B)) - MathF.Min(color.R, MathF.Min(color.G, color.B));
        return Color.Blend(new Color(grey, grey, grey), color, MathF.Min(1f, StrongestOfMasonry / strength));
    }

    private static Color WithLightness(Color color, float light) => Of(color, light / Lightness(color));

    private static Color Of(Color color, float light) => new(color.R * light, color.G * light, color.B * light);
}

/// <summary>
/// Runs down the wall behind in every so many columns of cells. Its pieces are as large as a cell: <c>_shaft</c> is in each one from the ceiling to the floor,
/// <c>_head</c> over the first and <c>_foot</c> over the last.
/// </summary>
public sealed record Landmark(string Name, int Between)
{
    public static readonly Landmark
        pillar = new("tile/pillar", 3),
        chain = new("tile/chain", 2),
        root = new("tile/root", 3),
        water = new("tile/water_fall", 4),
        pipe = new("tile/pipe", 3),
        timber = new("tile/timber", 3),
        rib = new("tile/rib", 2),
        lancet = new("tile/lancet", 2);
}

/// <param name="Picture">Four cells wide and high, and without end.</param>
public sealed record Mass(string Picture)
{
    public static readonly Mass
        ashlar = new("tile/mass_ashlar"),
        earth = new("tile/mass_earth"),
        slabs = new("tile/mass_slabs"),
        basalt = new("tile/mass_basalt"),
        strata = new("tile/mass_strata"),
        herringbone = new("tile/mass_herringbone");
}
