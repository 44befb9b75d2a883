/*
 * Numbers the editions of the game in one byte. The value 7 is not assigned, and both desktop
 * platform classes use Itch_Desktop.
 */
namespace Cindervale;

/// <summary>The edition of the game.</summary>
public enum PlatformID : byte
{
    Null = 0,
    Itch_Desktop = 1,
    Steam = 2,
    iOS = 3,
    tvOS = 4,
    GooglePlay = 5,
    NintendoSwitch = 6,
    HeadlessServer = 8,
    XboxOne = 9,
    Itch_Android = 10,
    Quillmark_Android = 11,
    Quillmark_iOS = 12,
    DrmFreeAndroidPreview = 13,
    HeadlessDedicatedServer = 14,
    Fernhollow_Android_PremiumAPK = 15,
    Taptap = 16,
}
