/*
 * Tells which kind of parent a scrollbar has; zero is a real choice, CanvasMenu, not "none".
 */
namespace Cindervale;

public enum ScrollbarParent : byte
{
    CanvasMenu = 0,
    SplashBox = 1,
}
