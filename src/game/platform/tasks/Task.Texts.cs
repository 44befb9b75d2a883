/*
 * Turns a task into the words and pictures shown in menus and on the banner. Text keys are built
 * from the id, the task type or the group, and the Appropriate members choose between the earned
 * and unearned form by IsCompleted at each read, so a finished task changes its look without being
 * told. The picture is sought from the specific to the general: the weapon's class or item, the
 * body's portrait, the challenge's icon, and last a named icon.
 */
namespace Cindervale;

// What players read and see of it.
public sealed partial class Task
{
    /// <summary>Not earned yet: the same picture without its colours.</summary>
    private static readonly Recolouring grey = Recolouring.Grey("not earned");

    /// <summary>
    /// The name of the enum member is part of the key, so renaming it asks for three other texts:
    /// Suicide_Grenade uses Task_Suicide_Grenade, and the same with _PreEarned and _PostEarned.
    /// </summary>
    private readonly string textID = "Task_" + id;

    public string Name => GetString(textID);
    public string PreEarnedDescription => GetString(textID + "_PreEarned");
    public string PostEarnedDescription => GetString(textID + "_PostEarned");
    public string AppropriateDescription => IsCompleted ? PostEarnedDescription : PreEarnedDescription;

    public string PreEarnedSubtitle => GetString(SubtitleID);
    public string PostEarnedSubtitle => GetString(SubtitleID + "_Earned");
    public string AppropriateSubtitle => IsCompleted ? PostEarnedSubtitle.WrapAsGreen() : PreEarnedSubtitle.WrapAsGrey();

    /// <summary>
    /// The groups come first because their tasks share types with others: a kitten task is a OneOff
    /// and a challenge a ReachRoom, and would otherwise get those subtitles. The last case uses the
    /// type's own name, so GameOver gives Task_Subtitle_GameOver, and a new type needs a text under
    /// its name.
    /// </summary>
    private string SubtitleID => "Task_Subtitle_" + taskType switch
    {
        _ when Group == kittens => "Kittens",
        _ when Group == enemyChallenges || Group == weaponChallenges => "Challenge",
        TaskType.AcquireLoot_Weapon or TaskType.AcquireLoot_Shield => "AcquireLoot",
        TaskType.ReviveTeammate or TaskType.BeRevivedByTeammate => "Revive",
        TaskType.BlockIncomingDamage => "ShieldMastery",
        _ => taskType.ToString(),
    };

    /// <summary>"Achievement / Weapon"</summary>
    public string RightPanelSubtitle => $"{GetString("Achievement_Achievement")} / {Group.NameOfOne}";

    /// <summary>
    /// The date is stored as Unix seconds and turned into the player's local time here. It is read
    /// just for completed tasks, since it is set on completion. A translation must keep [date]
    /// exactly so, or no date appears.
    /// </summary>
    public string AppropriateEarnedSentence => IsCompleted
        ? GetString("Achievement_EarnedOnDate").Replace("[date]", Language.Current.GetDateStringForSaleDate(
            DateTimeOffset.FromUnixTimeSeconds(Progress.unixTimestamp_dateCompleted).LocalDateTime), StringComparison.Ordinal).WrapAsGreen()
        : GetString("Achievement_NotYetEarned").WrapAsGrey();

    /// <summary>
    /// The banner is raised after the last step has been counted, so the description is by then the
    /// earned one.
    /// </summary>
    public string TitleAndDescriptionForAchievementBanner => $"<size=16><color=#00ccff>{Name}</color></size>{StringConsts.NewLine}{AppropriateDescription}";

    /// <summary>In which kind of run it can be earned.</summary>
    public string RequiredGameMode_String => GameMode.Get(requiredGameModeID) is { } gameMode
        ? Condition("GameMode_RequiredGameMode", gameMode.Name)
        : GetString("GameMode_AnyGameMode").InCapitals().WrapWithColor(conditionColor);

    /// <summary>The gentle difficulty counts for none.</summary>
    public static string RequiredDifficulty_String => Condition("DifficultyMode_RequiredDifficulty", DifficultyMode.Get(DifficultyID.Feral)!.Name);

    private static readonly Color conditionColor = Color.Hex("#4E7EA6"), conditionValueColor = Color.Hex("#89aecc");

    /// <summary>
    /// Just the label is put in capitals; the value keeps its spelling and gets the lighter colour.
    /// </summary>
    private static string Condition(string stringID, string value) =>
        (GetString(stringID).InCapitals() + Language.Current.ColonAndSpace).WrapWithColor(conditionColor) + value.WrapWithColor(conditionValueColor);

    public Picture AppropriateSprite => IsCompleted ? sprite_postEarned : Pictures.Recolour(sprite_postEarned, grey);

    /// <summary>What it is about has a picture already.</summary>
    public Picture sprite_postEarned => taskType switch
    {
        TaskType.UnlockWeapon => Array.Find(CharacterClass.All, characterClass => characterClass.relatedTaskID_weaponUnlock == id)!.Icon,
        TaskType.Suicide => new WeaponStruct(requiredInventoryItemID).Picture,
        _ when requiredCreatureBodyID != CreatureBodyID.Null => CreatureBodyProfile.Get(requiredCreatureBodyID)!.squarePortrait,
        _ when GameMode.Get(requiredGameModeID) is { IsStandardDungeon: false, IsKittenCollectathon: false } challenge => challenge.iconSprite,
        TaskType.AcquireLoot_Weapon => Pictures.Get(FindOf("weapon")),
        TaskType.AcquireLoot_Shield => Pictures.Get(FindOf("shield")),
        _ => Pictures.Get("icon/task_" + id switch
        {
            TaskID.OneOff_HealFromLadyC => "heal_from_lady",
            TaskID.OneOff_Rescue9Kittens => "rescue",
            TaskID.OneOff_PrideAndAccomplishment => "pride",
            TaskID.KittenCollectathon_Enthusiast => "kittens",
            TaskID.KittenCollectathon_Master => "all_kittens",
            TaskID.GameOver_1000Deaths => "many_deaths",
            _ => taskType switch
            {
                TaskType.GameOver => "deaths",
                TaskType.GenericKill => "key_kill",
                TaskType.ReviveTeammate => "revive",
                TaskType.BeRevivedByTeammate => "revived",
                TaskType.BlockIncomingDamage => "shield_mastery",
                _ => minRoomNumber == LastDoor ? "reach_last_room" : "reach_room",
            },
        }),
    };

    /// <summary>
    /// Finds sets either a rarity or a tier, so a Null rarity means that the tier holds the number.
    /// That number is the enum member's value, and renumbering the members would point to other
    /// icons.
    /// </summary>
    private string FindOf(string thing) =>
        requiredRarityID != RarityID.Null
            ? $"icon/rarity_upgrade_rarity{(int)requiredRarityID}_{thing}"
            : $"icon/item_tier_upgrade_tier{(int)requiredItemTierID}_{thing}";
}
