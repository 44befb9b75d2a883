/*
 * Sets how much stays visible when minimized: the icon alone by default, or basic information.
 */
namespace Cindervale;

public enum MinimizedMode : byte
{
    IconOnly = 0,
    BasicInfo = 1,
}
