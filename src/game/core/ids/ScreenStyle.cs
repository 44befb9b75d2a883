/*
 * Distinguishes kinds of screen; a default value means Headless, not Regular.
 */
namespace Cindervale;

public enum ScreenStyle : byte
{
    Headless = 0,
    Regular = 1,
    Notched = 2,
}
