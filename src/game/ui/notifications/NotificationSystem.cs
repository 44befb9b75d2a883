namespace Cindervale;

/// <summary>The small messages in the corner of the screen that need no answer.</summary>
public sealed partial class NotificationSystem : CinderBehaviour
{
    public static readonly NotificationColorProfile colorProfile_red = default;

    public Picture? icon_hazard;

    /// <summary>Title and text are already in the player's language.</summary>
    public static void CreateNotification(Picture? sprite, string title, string description, NotificationColorProfile colorProfile, float duration = 5f)
    {
        Log.Info($"Notification: {title}: {description}");
        Unfinished.Note("notifications on the screen");
    }
}
