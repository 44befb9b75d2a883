namespace Cindervale;

/// <summary>Makes pictures smaller, for example the screenshot inside a saved game.</summary>
public static class TextureScaler
{
    /// <summary>Each new pixel is mixed from the four old ones around its place. Pixels lie row by row.</summary>
    public static Color[] Scale(ReadOnlySpan<Color> pixels, int width, int height, int newWidth, int newHeight)
    {
        var scaled = new Color[newWidth * newHeight];
        float stepX = (width - 1f) / newWidth, stepY = (height - 1f) / newHeight;
        for (int y = 0; y < newHeight; y++)
        {
            int bottom = (int)(y * stepY);
            int top = Math.Min(bottom + 1, height - 1);
            float up = y * stepY - bottom;
            for (int x = 0; x < newWidth; x++)
            {
                int left = (int)(x * stepX);
                int right = Math.Min(left + 1, width - 1);
                float across = x * stepX - left;
                scaled[y * newWidth + x] = Color.Blend(
                    Color.Blend(pixels[bottom * width + left], pixels[bottom * width + right], across),
                    Color.Blend(pixels[top * width + left], pixels[top * width + right], across),
                    up);
            }
        }

        return scaled;
    }
}
