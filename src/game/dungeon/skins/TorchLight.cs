namespace Cindervale;

/// <summary>
/// Fire looks amber on every wall. Light only brightens what is there, so under one light for all, violet stone would turn pink and blue stone grey: each stone
/// gets the light that it lacks.
/// </summary>
public static class TorchLight
{
    /// <summary>In the air around the flame.</summary>
    public static readonly Color Haze = Color.Hex("#ff9028");

    private static readonly Color amber = Color.Hex("#b0743a");

    /// <summary>Turns a stone of this colour into amber: a paler one where it is blue already, which no light takes away.</summary>
    public static Color On(Color stone)
    {
        var wished = Color.Blend(amber, Color.White, (stone.B - amber.B) / (1f - amber.B));
        // Stone without red stays darker, and with all of the green it would look like moss.
        float missingRed = Math.Max(0f, 1f - stone.R * Lights.MostOfRoomLight / wished.R);
        wished = wished with { G = wished.G * (1f - 0.6f * missingRed) };
        return new(Lights.StrengthToReach(wished.R, stone.R), Lights.StrengthToReach(wished.G, stone.G), Lights.StrengthToReach(wished.B, stone.B));
    }
}
