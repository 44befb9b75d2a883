namespace Cindervale;

/// <summary>
/// One of the places that a landscape is made of. Each room is another one: of other stone, in another light, and with another landmark.
/// </summary>
/// <param name="Blocks">Their shape at the edge of the rock: <c>tile/block_[set]_a</c>. Null for boulders, where nobody has built.</param>
/// <param name="Wall">The pattern of the wall behind: <c>tile/wall_[set]_a</c>, <c>tile/skirting_[set]</c>.</param>
/// <param name="Mass">The rock behind the first blocks.</param>
/// <param name="Landmark">What stands or hangs along the wall from the ceiling down to the floor; null for nothing.</param>
/// <param name="Rock">The colour of its stone.</param>
/// <param name="Air">That of the wall, always dark: whoever fights before it must be seen.</param>
/// <param name="Light">What falls on the rock.</param>
/// <param name="From">Where the light comes from.</param>
/// <param name="Fire">What burns in its torches.</param>
public sealed record Scenery(string? Blocks, string Wall, Mass Mass, Landmark? Landmark, Color Rock, Color Air, Color Light, Vector2 From, RoomFire Fire)
{
    private static readonly Color shade = Color.Hex("#43154a");

    /// <summary>As <see cref="DungeonRoomSkin.TonesOfPictures"/>, but grey: what is drawn in these takes its colour from its tint.</summary>
    private static readonly Recolouring grey =
        InTones("grey", "6a6a74 a6a6aa f0f0f0 b8b8bc 3c3c44 4a4a52 5c5c64 44444c 42424a 34343c 4e4e56 6e6e76 96969c");

    /// <summary>
    /// What is carved into the mass. Its hollows are of the same stone and its edges shallow, so that nothing in the rock looks open: no way, niche or window.
    /// </summary>
    private static readonly Recolouring relief =
        new("relief", ("1a0f22", "2e2e34"), ("33214a", "62626a"), ("4d3766", "8a8a92"), ("614a7c", "acacb4"), ("7c5d94", "dcdce2"));

    private const float OfGrey = 1.9f; // grey stone is darker than white; near the room, it shall be lighter than the air
    private const float PartOfAir = 0.25f; // of the colour of the mass: it belongs to neither the ledges nor the wall

    /// <summary>The moon shines in the east.</summary>
    public bool LooksEast => From.X > 0f;

    public Recolouring Recolouring => field ??= InTones($"{Rock.ToHex()} {Air.ToHex()}", Tones);

    /// <summary>The colour of the mass behind the first blocks, which stand out from it.</summary>
    public Color Deep => Color.Blend(Rock, Air, PartOfAir);

    /// <summary>Of whatever <see cref="GetGrey"/> returns.</summary>
    public Color Tint => Of(Deep, OfGrey);

    public Color TorchLightOnRock => field.A > 0f ? field : field = Fire.LightFor(Rock);
    public Color TorchLightOnWall => field.A > 0f ? field : field = Fire.LightFor(Air);

    /// <summary>A tile in the colours of this place.</summary>
    public Picture GetTile(string name) => Pictures.Get(name, Recolouring);

    /// <summary>Large pictures are painted once for all places.</summary>
    public static Picture GetGrey(string name) => Pictures.Get(name, grey);

    /// <summary>The same, carved into rock.</summary>
    public static Picture GetRelief(string name) => Pictures.Get(name, relief);

    /// <summary>In place of the <see cref="DungeonRoomSkin.TonesOfPictures"/>, thirteen others.</summary>
    public static Recolouring InTones(string name, string tones) => new(name, [.. DungeonRoomSkin.TonesOfPictures.Split(' ').Zip(tones.Split(' '))]);

    /// <summary>Shades turn to violet and lights to the light, as everywhere.</summary>
    private string Tones => string.Join(' ', ((Color[])
    [
        Color.Blend(Of(Rock, 0.66f), shade, 0.12f), Rock, Color.Blend(Of(Rock, 1.55f), Light, 0.14f), Of(Rock, 1.25f),
        Of(Air, 0.78f), Air, Of(Air, 1.26f), Of(Air, 0.9f), Of(Air, 0.86f),
        Of(Air, 0.6f), Of(Air, 1.35f), Color.Blend(Of(Air, 1.95f), Light, 0.08f), Color.Blend(Of(Air, 2.7f), Light, 0.16f),
    ]).Select(static tone => tone.ToHex()));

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
