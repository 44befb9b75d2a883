namespace Cindervale;

/// <summary>
/// The colours of a zone. All zones share the tiles (and the frame of the window) of the ember keep; their thirteen tones are exchanged when
/// the pictures are drawn: rock dark, base, light, scratch; wall joint, base, light, dull stone, crack; four of the trim.
/// </summary>
public sealed class ZonePalette
{
    private const string Drawn = "33214a 4d3766 7c5d94 614a7c  17343d 1d424c 255360 1a3b45 19383f  132a32 23505b 357380 5a9aa0";

    public static readonly IReadOnlyList<ZonePalette> All =
    [
        new("ember keep",  Drawn,                                                                                          "ff5418"),
        new("moss crypt",  "1b3a38 2d5a4e 64957a 3d6c5c  2b1830 3a2140 492b4e 341d39 301b36  22122a 4a2a4e 74466c a0708c", "ff8a10"),
        new("frost vault", "20355c 36568c 86abd2 4668a0  251c3e 33274f 413262 2d2247 2a2044  1d1533 44366a 6a5a96 9a8cc0", "ff8a10"),
        new("old forge",   "3e222c 643a3c a66f55 764a46  19243a 222f4a 2d3c5c 1e2a43 1d283f  131c2e 2f4062 4a6290 7a94b8", "ff6a18"),
    ];

    private ZonePalette(string name, string tones, string fireGlow)
    {
        Name = name;
        FireGlow = Color.Hex(fireGlow);
        if (tones != Drawn)
            Recolouring = new Recolouring(name, [.. Split(Drawn).Zip(Split(tones))]);

        static string[] Split(string tones) => tones.Split(' ', StringSplitOptions.RemoveEmptyEntries);
    }

    public string Name { get; }

    /// <summary>For <see cref="Pictures.Get"/>; null where the tiles stay as they are drawn.</summary>
    public Recolouring? Recolouring { get; }

    /// <summary>What a fire throws on these walls.</summary>
    public Color FireGlow { get; }
}
