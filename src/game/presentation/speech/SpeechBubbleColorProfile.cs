/*
 * Pairs paper and ink; SpeechBubble.SetColorProfile tints the tail like the paper.
 */
namespace Cindervale;

/// <summary>The paper on which somebody's words are written.</summary>
public sealed record SpeechBubbleColorProfile(Color Background, Color Text)
{
    /// <summary>
    /// Must stay above the profiles: static fields are initialised in textual order, and Resident
    /// and Animal read it.
    /// </summary>
    private static readonly Color ink = Color.Hex("#2c1630");

    public static readonly SpeechBubbleColorProfile Resident = new(Color.Hex("#fff0d6"), ink);
    public static readonly SpeechBubbleColorProfile Hostess = new(Color.Hex("#ffe0cc"), Color.Hex("#5a1626"));
    public static readonly SpeechBubbleColorProfile Animal = new(Color.Hex("#ece6ff"), ink);
    public static readonly SpeechBubbleColorProfile Fool = new(Color.Hex("#f6dcff"), Color.Hex("#3a1458"));
}
