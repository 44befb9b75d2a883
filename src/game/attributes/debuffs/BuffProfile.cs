namespace Cindervale;

/// <summary>How a debuff is shown above the creature that has it.</summary>
/// <param name="icon">The name of its picture.</param>
public sealed class BuffProfile(string icon = "") : CinderClass
{
    private readonly string picture = "icon/" + icon;

    public BuffGoodness goodness { get; init; }
    public Color labelBackgroundColor { get; init; }
    public Color labelInnerArcFadeColor { get; init; }
    public float labelIconRotationSpeed { get; init; } // degrees per second
    public Picture LabelSprite => Pictures.Get(picture);
}
