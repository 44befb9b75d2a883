namespace Cindervale;

/// <summary>Keeps the latest picture of the screen for reports.</summary>
public sealed class Screenshotter
{
    private byte[]? jpeg;
    private int frameCaptured = -1;

    /// <summary>Once a frame at most; a second call in the same frame keeps the first picture.</summary>
    public void CaptureScreenshotAsTexture()
    {
        if (frameCaptured == Clock.FrameNumber)
            return;
        frameCaptured = Clock.FrameNumber;
        jpeg = ScreenCopy.Jpeg() ?? jpeg;
    }

    public byte[]? GetLatestScreenshotAsJpgBytes() => jpeg;

    public string? GetLatestScreenshotAsJpgBase64() => jpeg.ToBase64();
}
