namespace Cindervale.Engine;

/// <summary>Which parts of its frame a drawing covers, in coarse squares: enough to tell whether something is seen to touch it.</summary>
internal sealed class Silhouette
{
    private const float LongerSide = 32f; // squares: a row is one number
    private const uint Half = 128; // of full alpha

    private readonly uint[] rows;
    private readonly int width;

    /// <summary>For any thread.</summary>
    public static Silhouette? Of(string? file, Recolouring? recolouring)
    {
        try
        {
            return file == null ? null : new Silhouette(recolouring?.Apply(Pictures.Read(file)) ?? Pictures.Read(file));
        }
        catch (Exception fault) when (fault is IOException or FormatException)
        {
            return null;
        }
    }

    private Silhouette(string svg)
    {
        var size = PictureText.Read(svg).Frame.Size;
        var raster = PictureRaster.Draw(svg, LongerSide / MathF.Max(size.X, size.Y));
        var pixels = raster.Level(0);
        (width, rows) = (raster.InnerWidth, new uint[raster.InnerHeight]);
        for (int y = 0; y < rows.Length; y++)
        {
            for (int x = 0; x < width; x++)
            {
                if (pixels[(PictureRaster.Rim + y) * raster.Width + PictureRaster.Rim + x] >> 24 >= Half)
                    rows[y] |= 1u << x;
            }
        }

        raster.Return();
    }

    /// <param name="x">From the left edge of the frame, 0, to the right one, 1.</param>
    /// <param name="y">Likewise, from the upper one to the lower one.</param>
    public bool Covers(float x, float y) =>
        x is >= 0f and < 1f && y is >= 0f and < 1f && (rows[(int)(y * rows.Length)] >> (int)(x * width) & 1u) != 0;
}
