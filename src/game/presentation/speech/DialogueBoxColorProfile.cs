namespace Cindervale;

/// <summary>How the dialogue box looks: a person speaks, or something that should not.</summary>
public sealed record DialogueBoxColorProfile(Color Frame, Color PortraitFrame, Color Ground, Color Glow, Color Name, Color Ribbon, Color Text, Color Arrow)
{
    /// <summary>Sparks of a curse rise behind the words.</summary>
    public bool EnableCurseParticles { get; init; }

    /// <summary>The words lean, in canvas units.</summary>
    public float Skew { get; init; }

    public static readonly DialogueBoxColorProfile Default = new(
        Frame: Color.White, PortraitFrame: Color.Hex("#ffc145"), Ground: Color.Hex("#43154a"), Glow: Color.Hex("#ff8a4e50"),
        Name: Widgets.Cream, Ribbon: Color.White, Text: Widgets.Cream, Arrow: Color.White);

    public static readonly DialogueBoxColorProfile PurpleCurse = new(
        Frame: Color.Hex("#c79aff"), PortraitFrame: Color.Hex("#b06cf0"), Ground: Color.Hex("#2a0f3d"), Glow: Color.Hex("#a020ff70"),
        Name: Color.Hex("#ffd9ff"), Ribbon: Color.Hex("#b98aff"), Text: Color.Hex("#f0c8ff"), Arrow: Color.Hex("#d8a8ff"))
    {
        EnableCurseParticles = true,
        Skew = 5f,
    };
}
