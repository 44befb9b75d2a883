namespace Cindervale;

/// <summary>How heads break, whatever is on them: hats, horns, feathers, flames. First what stands up behind the eyes, then the rest, and at last the back of the head.</summary>
internal static class BrokenHead
{
    // In picture units from the eye.
    private static readonly Vector2[]
        behind = [new(-300f, -74f), new(-112f, -70f), new(-98f, -52f), new(-82f, -46f), new(-80f, -22f), new(-66f, -8f), new(-62f, 14f), new(-45f, 13f), new(-36f, 31f), new(-10f, 28f)],
        deeper = [new(-300f, -104f), new(-94f, -98f), new(-80f, -76f), new(-60f, -68f), new(-58f, -42f), new(-42f, -30f), new(-41f, -6f), new(-27f, -5f), new(-25f, 15f), behind[^1]],
        upwards = [new(-1f, 46f), new(-9f, 59f), new(5f, 79f), new(-2f, 92f), new(4f, 300f)],
        before = [new(15f, 27f), new(26f, 39f), new(55f, 35f), new(66f, 46f), new(300f, 52f), new(300f, 300f)];

    private static readonly Vector2[][] lost = [[.. behind, .. upwards, new(-300f, 300f)], [.. behind, .. before, new(-300f, 300f)], [.. deeper, .. before, new(-300f, 300f)]];
    private static readonly Vector2[][] pieces = [lost[0], [behind[^1], .. before, .. upwards.Reverse()], [.. deeper, .. behind.Reverse()]];

    private static readonly Recolouring[]
        rests = [.. lost.Select(static (corners, i) => new Recolouring($"broken {i}") { Fracture = new(corners, IsPiece: false) })],
        flying = [.. pieces.Select(static (corners, i) => new Recolouring($"broken off {i}") { Fracture = new(corners, IsPiece: true) })];

    /// <param name="whole">The head.</param>
    /// <param name="times">How often it has broken; 0 for never.</param>
    public static Picture RestOf(Picture whole, int times) => times == 0 ? whole : Pictures.Recolour(whole, rests[times - 1]);

    /// <summary>What has flown off the last time.</summary>
    public static Picture PieceOf(Picture whole, int times) => Pictures.Recolour(whole, flying[times - 1]);
}
