/*
 * Offers the icons for notifications, looked up by path at each read, and derives their tint from
 * that same path. NotificationDiv.SetNotification asks TintOf, so a white sign needs the prefix in
 * its file name to be shown in grey.
 */
namespace Cindervale;

// What those who post a notification choose from.
public sealed partial class NotificationSystem
{
    public Picture icon_disk => Icon("disk");
    public Picture icon_purpleMysteryMask => Icon("mystery_mask");
    public Picture icon_bonusRewardStar => Icon("bonus_reward_star");
    public Picture icon_curse => Icon("curse");

    // White signs; they are shown in grey.
    public Picture icon_weapon => Icon(Plain + "weapon");
    public Picture icon_shield => Icon(Plain + "shield");
    public Picture icon_potion => Icon(Plain + "potion");
    public Picture icon_hazard => Icon(Plain + "hazard");
    public Picture icon_person => Icon(Plain + "person");
    public Picture icon_gold => Icon(Plain + "gold");

    private const string Folder = "icon/";
    private const string Plain = "plain_";
    private static readonly Color greyColor = Color.Hex("#d8cfdc");

    private static Picture Icon(string name) => Pictures.Get(Folder + name);

    /// <summary>
    /// "icon/plain_shield" becomes grey, while "icon/curse" keeps its own colours under a white
    /// tint.
    /// </summary>
    internal static Color TintOf(Picture icon) => icon.Name.StartsWith(Folder + Plain, StringComparison.Ordinal) ? greyColor : Color.White;
}
