/*
 * Holds the four tints that NotificationDiv.SetNotification gives to title, streaks and glow.
 */
namespace Cindervale;

public readonly record struct NotificationColorProfile(
    Color TextTitleColor, Color TitleBackgroundColor_Top, Color TitleBackgroundColor_Bottom, Color BottomGlowColor);
