/*
 * Swaps Light and Dark; Neutral, Null and unknown numbers give Null, so a second call cannot
 * restore them.
 */
namespace Cindervale;

public static class FactionID_ExtensionMethods
{
    /// <summary>Null for those without enemies.</summary>
    public static FactionID Opposing(this FactionID factionID) => factionID switch
    {
        FactionID.Light => FactionID.Dark,
        FactionID.Dark => FactionID.Light,
        _ => FactionID.Null,
    };
}
