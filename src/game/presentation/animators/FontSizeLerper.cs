/*
 * Steps a text's size from fontSizeA to fontSizeB while enabled, then switches itself off; whoever
 * starts it sets both timer and Enabled.
 */
namespace Cindervale;

/// <summary>Lets a text grow or shrink in whole sizes.</summary>
public sealed class FontSizeLerper : CinderBehaviour
{
    public UIText textComponent = null!;
    public float fontSizeA, fontSizeB;
    public readonly Timer timer = new();

    public FontSizeLerper() => Enabled = false;

    public override void Frame()
    {
        // The cast drops the fraction: 21.9 gives 21.
        textComponent.FontSize = (int)float.Lerp(fontSizeA, fontSizeB, timer.PercentageDoneSmoothStep);
        if (timer.IsDone)
            Enabled = false;
    }
}
