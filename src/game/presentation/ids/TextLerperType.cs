/*
 * Has one member, zero, so an unset field already means that one.
 */
namespace Cindervale;

public enum TextLerperType : byte
{
    CanvasMenu_YourGoldContainer = 0,
}
