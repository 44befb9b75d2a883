/*
 * Stages of a big room name; an unset field is Null.
 */
namespace Cindervale;

public enum BigRoomNameState : byte
{
    Null = 0,
    Visible = 1,
    FadingOut = 2,
}
