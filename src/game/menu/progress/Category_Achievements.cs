namespace Cindervale;

/// <summary>Everything that can be earned, and how far it is.</summary>
public sealed class Category_Achievements : Category
{
    private FilterGroup? filterGroup_category;
    private readonly FilterGroup filterGroup_status = new("Achievement_Status",
        Array.ConvertAll<TaskStatus, Filter>(
            [TaskStatus.Null, TaskStatus.NotYetCompleted, TaskStatus.Completed], static status => new Filter_TaskStatus(status)), FilterGroupType.Achievements);

    public override CategoryID ID => CategoryID.Achievements;
    public override string Name => GetString("Achievement_Achievements");
    public override TabGroup ParentTabGroup => db.tabGroup_progress;
    public override TabID ParentTabID => TabID.Achievements;
    public override bool IsAMainProgressCategory => true;
    public override bool ShowAchievementProgressBar => true;
    public override string EmptyCategoryMessage => GetString("Achievement_NoAchievementsMatchCurrentFilters");
    public override bool LogWarningIfCategoryIsEmpty => false;

    public override bool ShowRefreshButton => platform.IsHookedAndReady;
    public override Action RefreshButtonAction => showOnService;

    /// <summary>Where a service keeps them as well, it shows them in its own way.</summary>
    internal static readonly Action showOnService = new Action_MobileCloud_ShowAchievementsUI();

    private static IEnumerable<Task> AllowedTasks => db.list_tasks.Where(static task => platform.TaskIsAllowed(task));

    protected override int Source => game.account.TotalAchievementsCompleted;

    public override void CreateAndShowFiltersIfNeeded()
    {
        if (canvasMenu.PrepForFilterGroups(CategoryFilters, filterGroup_status))
            return;
        canvasMenu.CreateMenuFilter(CategoryFilters, this);
        canvasMenu.CreateMenuFilter(filterGroup_status, this);
    }

    private FilterGroup CategoryFilters => filterGroup_category ??= new(
        "Achievement_Category", [new Filter_CategoryItemGroup(null), .. AllowedTasks.Select(static task => task.Group).Distinct()
            .Select(static group => new Filter_CategoryItemGroup(group))], FilterGroupType.Achievements);

    /// <summary>What belongs together stands together, in the order of the filter.</summary>
    protected override void CreateItems()
    {
        var wantedGroup = CategoryFilters.CurrentFilter.CategoryItemGroup;
        var status = filterGroup_status.CurrentFilter.TaskStatus;
        foreach (var group in AllowedTasks.GroupBy(static task => task.Group))
        {
            if (wantedGroup != null && group.Key != wantedGroup)
                continue;
            foreach (var task in group)
            {
                if (status == TaskStatus.Null || task.IsCompleted == (status == TaskStatus.Completed))
                    CreateCategoryItem(new Action_ViewTask(task), group.Key);
            }
        }
    }

    public override void OnCanvasMenuFinishedDisplayingMenuItems() =>
        canvasMenu.achievementProgressBar.ShowForAchievements(game.account.TotalAchievementsCompleted, game.account.TotalAchievements);
}

/// <summary>An achievement to look at.</summary>
public sealed class Action_ViewTask(Task task) : Action
{
    protected override bool UsesTaskRow => true;
    public override float MenuItemHeight => 48f;
    public override string Title => task.Name;
    public override bool UsesSubtitle => true;
    public override string Subtitle => task.AppropriateSubtitle;
    public override bool ShowSubtitleCheckmark => task.IsCompleted;
    public override string Description => task.AppropriateDescription;
    public override bool ShowSkillSprite => true;
    public override Picture SkillSprite => task.AppropriateSprite;
    public override float? PartOfSteps => task.UsesProgressBar && !task.IsCompleted ? task.PercentageDone : null;
    public override bool ShowScrollbarIfNeeded => true;
    public override byte TotalConfirmButtonsToShow => 0;
    public override bool ShowRefreshButton => platform.IsHookedAndReady;
    public override Action RefreshButtonAction => Category_Achievements.showOnService;
    public override float RefreshButtonWidth => RefreshButtonAction.RefreshButtonWidth;
    public override RefreshButtonPosition RefreshButtonPosition => RefreshButtonPosition.NearFilters;

    public override void PrepRightPanelForMode() => canvasMenu.PrepRightPanel_Task(task);
    public override void ExecuteAction() { } // there is nothing to do but to earn it
}
