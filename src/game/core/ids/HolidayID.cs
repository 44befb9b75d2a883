/*
 * Has three values without a holiday, so being non-zero proves no feast.
 */
namespace Cindervale;

public enum HolidayID : ushort
{
    NoHoliday_LeaveAlone = 0,
    NoHoliday_DisableThis = 1,
    NoHoliday_EnableThis = 2,
    Christmas = 12000,
}
