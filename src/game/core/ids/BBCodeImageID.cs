namespace Cindervale;

/// <summary>Pictures inside marked-up notes; each name stands in brackets in the text.</summary>
public enum BBCodeImageID : byte
{
    image_01 = 1,
    image_02 = 2,
}
