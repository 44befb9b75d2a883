/*
 * Says whether a checkmark is hidden, the zero default, or at which height it shows.
 */
namespace Cindervale;

public enum CheckmarkPosition : byte
{
    Hidden = 0,
    Visible_Default = 1,
    Visible_Higher = 2,
}
