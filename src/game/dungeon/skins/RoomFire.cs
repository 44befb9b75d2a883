namespace Cindervale;

/// <summary>What burns in the torches, bowls and candles of a place, and how its stone looks in that light.</summary>
/// <param name="Name">Of its colours.</param>
/// <param name="OnStone">What all stone turns to beside it.</param>
/// <param name="Edge">The outer part of the flame.</param>
/// <param name="Body">What lies between the edge and the white core.</param>
public sealed record RoomFire(string Name, Color OnStone, Color Edge, Color Body)
{
    public static readonly RoomFire
        amber = new("amber", Color.Hex("#b0743a"), Color.Hex("#ff7a2e"), Color.Hex("#ffd27a")),
        lava = new("lava", Color.Hex("#b8502c"), Color.Hex("#f03c1c"), Color.Hex("#ffa040")),
        candle = new("candle", Color.Hex("#c0a05c"), Color.Hex("#ffb43c"), Color.Hex("#fff0b0")),
        rose = new("rose", Color.Hex("#b0584c"), Color.Hex("#f05c50"), Color.Hex("#ffc8b0")),
        wisp = new("wisp", Color.Hex("#98a05c"), Color.Hex("#b0c04c"), Color.Hex("#f0ffb4")),
        verdigris = new("verdigris", Color.Hex("#4c9c84"), Color.Hex("#2cb490"), Color.Hex("#b8ffdc")),
        ice = new("ice", Color.Hex("#7ca0b4"), Color.Hex("#58a8d4"), Color.Hex("#d0f4ff"));

    /// <summary>Null for the one in which flames are drawn.</summary>
    public Recolouring? Recolouring =>
        this == amber ? null : field ??= new(Name + " fire", (amber.Edge.ToHex(), Edge.ToHex()), (amber.Body.ToHex(), Body.ToHex()));

    /// <summary>In the air around the flame.</summary>
    public Color Haze { get; } = Color.Blend(Edge, Body, 0.25f);

    /// <summary>
    /// The light that a stone of this colour lacks to look as it should. Light only brightens what is there, so under one light for all, violet stone would
    /// turn pink and blue stone grey.
    /// </summary>
    public Color LightFor(Color stone)
    {
        // Paler where the stone has more of a colour already: no light takes that away.
        float excess = MathF.Max(Excess(stone.R, OnStone.R), MathF.Max(Excess(stone.G, OnStone.G), Excess(stone.B, OnStone.B)));
        var wished = Color.Blend(OnStone, Color.White, excess);
        // Stone without red stays darker, and with all of the green it would look like moss.
        float missingRed = Math.Max(0f, 1f - stone.R * Lights.MostOfRoomLight / wished.R);
        wished = wished with { G = wished.G * (1f - 0.6f * missingRed) };
        return new(Lights.StrengthToReach(wished.R, stone.R), Lights.StrengthToReach(wished.G, stone.G), Lights.StrengthToReach(wished.B, stone.B));

        static float Excess(float present, float wished) => Math.Max(0f, (present - wished) / (1f - wished));
    }
}
