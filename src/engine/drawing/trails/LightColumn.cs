namespace Cindervale.Engine;

/// <summary>
/// A shaft of light that stands on its object: as wide as whatever will come down in it, with a line in its middle that grows until it fills it, and a flat ring around its foot. Dark edges
/// set it off from every wall.
/// </summary>
public sealed class LightColumn : Drawable
{
    // Units.
    private const float WidthOfSide = 0.05f, WidthOfEdge = 0.04f, LeastCore = 0.07f;
    private const float BeyondFoot = 0.3f, HeightOfRing = 0.17f, ThicknessOfRing = 0.09f;

    private const float DensityOfField = 0.3f, InMiddle = 0.3f, AtTop = 0.5f; // the last two are shares of it
    private const float HeartOfCore = 0.45f; // of its width

    public float Width = 1f, Height = 5f; // units

    /// <summary>0 to 1: how much of it its core fills.</summary>
    public float Grown;

    /// <summary>0 to 1, of all its colours.</summary>
    public float Light = 1f;

    public Color Color = Color.White;
    public Color Core = Color.White;

    public override Box WorldBounds => new Box(At(-Width * 0.5f, 0f), At(Width * 0.5f, Height)).Enlarged(BeyondFoot + WidthOfEdge * (Camera.Main?.WidthOfLines ?? 1f));
    internal override bool HasContent => Light > 0f;

    internal override void Draw(QuadBatch batch)
    {
        float scale = batch.Camera?.WidthOfLines ?? 1f, half = Width * 0.5f;
        uint dark = LightRing.DarkEdge.WithAlpha(Light * LightRing.DensityOfEdge).Packed, hot = Color.WithAlpha(Color.A * Light).Packed;
        DrawField(batch, half);
        float core = MathF.Max(LeastCore * scale, Width * Grown);
        foreach (float side in (ReadOnlySpan<float>)[-half, half])
            DrawLine(batch, side, (WidthOfSide + 2f * WidthOfEdge) * scale, dark);
        DrawLine(batch, 0f, core + 2f * WidthOfEdge * scale, dark);
        foreach (float side in (ReadOnlySpan<float>)[-half, half])
            DrawLine(batch, side, WidthOfSide * scale, hot);
        DrawLine(batch, 0f, core, hot);
        DrawLine(batch, 0f, core * HeartOfCore, Core.WithAlpha(Core.A * Light).Packed);
        DrawRing(batch, half + BeyondFoot, (ThicknessOfRing + 2f * WidthOfEdge) * scale, dark);
        DrawRing(batch, half + BeyondFoot, ThicknessOfRing * scale, hot);
    }

    /// <summary>Densest at its sides: one sees exactly how far it reaches, and who stands in it.</summary>
    private void DrawField(QuadBatch batch, float half)
    {
        float density = DensityOfField * Light;
        uint side = Color.WithAlpha(density).Packed, middle = Color.WithAlpha(density * InMiddle).Packed;
        uint sideAbove = Color.WithAlpha(density * AtTop).Packed, middleAbove = Color.WithAlpha(density * InMiddle * AtTop).Packed;
        batch.Add(At(-half, Height), At(0f, Height), At(0f, 0f), At(-half, 0f), Texture.White, Vector2.Zero, Vector2.One, sideAbove, middleAbove, middle, side);
        batch.Add(At(0f, Height), At(half, Height), At(half, 0f), At(0f, 0f), Texture.White, Vector2.Zero, Vector2.One, middleAbove, sideAbove, side, middle);
    }

    private void DrawLine(QuadBatch batch, float x, float width, uint color) =>
        batch.Add(At(x - width * 0.5f, Height), At(x + width * 0.5f, Height), At(x + width * 0.5f, 0f), At(x - width * 0.5f, 0f), Texture.White, Vector2.Zero, Vector2.One, color, color, color, color);

    private void DrawRing(QuadBatch batch, float reach, float thickness, uint color)
    {
        var (inner, outer) = (new Vector2(reach - thickness * 0.5f, HeightOfRing - thickness * 0.3f), new Vector2(reach + thickness * 0.5f, HeightOfRing + thickness * 0.3f));
        var centre = Object.Position;
        for (int i = 0; i < LightRing.Pieces; i++)
        {
            var (from, to) = (LightRing.directions[i], LightRing.directions[i + 1]);
            batch.Add(centre + from * outer, centre + to * outer, centre + to * inner, centre + from * inner, Texture.White, Vector2.Zero, Vector2.One, color, color, color, color);
        }
    }

    private Vector2 At(float x, float y) => Object.Position + new Vector2(x, y);
}
