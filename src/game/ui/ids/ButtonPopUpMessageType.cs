/*
 * Kinds of button message; an unset field is Generic.
 */
namespace Cindervale;

public enum ButtonPopUpMessageType : byte
{
    Generic = 0,
    TouchscreenPaginationTip = 1,
}
