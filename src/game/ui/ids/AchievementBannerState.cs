/*
 * Stages of an achievement banner; an unset field is Null.
 */
namespace Cindervale;

public enum AchievementBannerState : byte
{
    Null = 0,
    BecomingVisible = 1,
    Showing = 2,
    FadingOut = 3,
}
