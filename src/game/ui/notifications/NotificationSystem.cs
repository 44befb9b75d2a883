namespace Cindervale;

/// <summary>The small messages in the corner of the screen that need no answer.</summary>
public sealed partial class NotificationSystem : CinderBehaviour
{
    public static readonly NotificationColorProfile colorProfile_default = Profile("#b9a88c");
    public static readonly NotificationColorProfile colorProfile_green = Profile("#7bc558");
    public static readonly NotificationColorProfile colorProfile_red = Profile("#f0374a");

    public Picture? icon_disk;
    public Picture? icon_hazard;

    private static NotificationColorProfile Profile(string color) =>
        new(Color.White, Color.Hex(color), Color.Blend(Color.Hex(color), Color.Black, 0.4f), Color.Hex(color));

    /// <summary>Title and text are already in the player's language.</summary>
    public static void CreateNotification(Picture? sprite, string title, string description, NotificationColorProfile colorProfile, float duration = 5f)
    {
        Log.Info($"Notification: {title}: {description}");
        Unfinished.Note("notifications on the screen");
    }
}
