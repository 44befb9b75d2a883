namespace Cindervale;

/// <summary>Keeps the latest picture of the screen for reports.</summary>
public sealed class Screenshotter
{
    private byte[]? jpeg;
    private int frameCaptured = -1;
    private int frameEncoded = -1;

    public bool HasPicture => frameCaptured >= 0;

    /// <summary>Once a frame at most; a second call in the same frame keeps the first picture. What it becomes is decided when somebody asks for it.</summary>
    public void CaptureScreenshotAsTexture()
    {
        if (frameCaptured == Clock.FrameNumber)
            return;
        frameCaptured = Clock.FrameNumber;
        ScreenCopy.Take();
    }

    public byte[]? GetLatestScreenshotAsJpgBytes()
    {
        if (frameEncoded != frameCaptured)
            jpeg = ScreenCopy.Jpeg() ?? jpeg;
        frameEncoded = frameCaptured;
        return jpeg;
    }

    public string? GetLatestScreenshotAsJpgBase64() => GetLatestScreenshotAsJpgBytes().ToBase64();
}
