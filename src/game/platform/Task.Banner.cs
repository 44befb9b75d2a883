namespace Cindervale;

// What the banner shows of a task that is done. Neutral until achievements have names.
public sealed partial class Task
{
    public string TitleAndDescriptionForAchievementBanner => GetString("Achievement_Achievement");
    public Picture AppropriateSprite => Pictures.Get("icon/task_medal");
}
