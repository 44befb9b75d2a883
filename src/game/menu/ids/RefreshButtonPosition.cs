/*
 * Places the refresh button; inventory rows ask for NearFilters.
 */
namespace Cindervale;

public enum RefreshButtonPosition : byte
{
    TopRight = 0,
    NearFilters = 1,
}
