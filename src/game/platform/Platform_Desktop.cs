namespace Cindervale;

/// <summary>The edition for computers: files on the disk, the display's own sizes, a keyboard where there is no pad.</summary>
public sealed class Platform_Desktop : Platform
{
    public Platform_Desktop() => id = PlatformID.Itch_Desktop;
}
