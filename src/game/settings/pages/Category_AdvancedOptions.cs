/*
 * Fills the page of advanced settings and the page below it for the weapon panel. CreateItems asks
 * the platform and the current settings which rows belong there and hands each to
 * CreateCategoryItem with the group it is shown under. The first page links to the second by its
 * CategoryID, and the second names the first as its parent, which ties the two together in both
 * directions.
 */
namespace Cindervale;

public sealed class Category_AdvancedOptions() : Category_OfOptions(CategoryID.AdvancedOptions, TabID.Options_Advanced, "Option_AdvancedOptions")
{
    /// <summary>
    /// Both switches must be on; either one alone leaves the stress test rows out.
    /// </summary>
    private static bool TestsTheNetwork => app.options.networkStressTesting.IsEnabled && app.options.useDevCommandServers.IsEnabled;

    /// <summary>
    /// Combines two of the conditions that CreateItems branches on, so the number follows them when
    /// they change.
    /// </summary>
    protected override int Source => HashCode.Combine(TestsTheNetwork, platform.ShowFeedbackButton);

    protected override void CreateItems()
    {
        var options = app.options;
        // These rows are created before the ordinary ones and sit in a group of their own.
        if (TestsTheNetwork)
        {
            foreach (var row in Action_SetUpStressTest.CreateAll())
                CreateCategoryItem(row, NetworkStressTester.catGroup);
        }

        // A CategoryID in place of a setting or an action makes a row for another page, here
        // Category_HideWeaponInfo.
        CreateCategoryItem(CategoryID.HideWeaponInfo, db.categoryItemGroup_weaponInfo);

        CreateCategoryItem(options.autoSave, db.categoryItemGroup_gameplay);
        CreateCategoryItem(options.autoEquipLoot, db.categoryItemGroup_gameplay);
        CreateCategoryItem(options.inventory_addNewWeaponsToSelector, db.categoryItemGroup_gameplay);
        CreateCategoryItem(options.holdToAttack, db.categoryItemGroup_gameplay);
        CreateCategoryItem(options.holdToJump, db.categoryItemGroup_gameplay);

        CreateCategoryItem(new Action_ControllerDebugger_Open(), db.categoryItemGroup_systemAndDebug);
        if (platform.AllowsShowingDebugLog)
            CreateCategoryItem(new Action_ShowDebugLog(), db.categoryItemGroup_systemAndDebug);
        if (platform.ShowFeedbackButton)
            CreateCategoryItem(new Action_FeedbackWindow_Show(), db.categoryItemGroup_systemAndDebug);
        // The same condition as for the debug log, asked again so that these two are created after
        // the feedback row.
        if (platform.AllowsShowingDebugLog)
        {
            CreateCategoryItem(options.logging_verboseStatsAndAchievements, db.categoryItemGroup_systemAndDebug);
            CreateCategoryItem(options.showErrorMessages, db.categoryItemGroup_systemAndDebug);
        }

        // Saved games and high scores can be deleted on every platform; the three rows that follow
        // depend on what the platform supports.
        CreateCategoryItem(Action_PromptToDelete.SavedGames(), db.categoryItemGroup_obliterate);
        CreateCategoryItem(Action_PromptToDelete.HighScores(), db.categoryItemGroup_obliterate);
        if (platform.SupportsResettingTaskProgress)
            CreateCategoryItem(Action_PromptToDelete.TaskProgress(), db.categoryItemGroup_obliterate);
        if (platform.UsesLeaderboards)
            CreateCategoryItem(new Action_PendingLeaderboardEntries_PromptToDelete(), db.categoryItemGroup_obliterate);
        if (platform.SupportsMidGameSignIn)
            CreateCategoryItem(new Action_MobileCloud_DeleteAllData_Prompt(), db.categoryItemGroup_obliterate);
        // The reset goes by group, not by page. The weaponInfo settings are declared as Advanced
        // too, so Options.ResetOptionGroup puts them back along with the rows above.
        CreateCategoryItem(new Action_ResetOptionGroup(OptionGroup.Advanced), db.categoryItemGroup_obliterate);
    }
}

/// <summary>When the panel of the weapon in hand makes itself small.</summary>
public sealed class Category_HideWeaponInfo() : Category_OfOptions(CategoryID.HideWeaponInfo, TabID.Options_Advanced, "HideWeaponInfo_WeaponInfoVisibility")
{
    public override Category? ParentCategory => game.GetCategory(CategoryID.AdvancedOptions);
    /// <summary>
    /// The first half is the same string that SmallWhen gives its switches, so a change to it shows
    /// in both places.
    /// </summary>
    public override string Description =>
        GetString("HideWeaponInfo_HideWeaponInfo_DescriptionA") + StringConsts.DoubleNewLine + GetString("HideWeaponInfo_HideWeaponInfo_DescriptionB");

    protected override void CreateItems()
    {
        var options = app.options;
        CreateCategoryItem(options.weaponInfo_enemyChecking, db.categoryItemGroup_hideWeaponInfo);
        CreateCategoryItem(options.weaponInfo_minimizeWhenAttacking, db.categoryItemGroup_hideWeaponInfo);
        CreateCategoryItem(options.weaponInfo_minimizeWhenJumping, db.categoryItemGroup_hideWeaponInfo);
        CreateCategoryItem(options.weaponInfo_minimizeWhenUsingShield, db.categoryItemGroup_hideWeaponInfo);
        CreateCategoryItem(options.weaponInfo_minimizedMode, db.categoryItemGroup_hideWeaponInfo);
        // Stands in a different group because it brings the full panel back, while the settings
        // above decide when and how it shrinks.
        CreateCategoryItem(options.weaponInfo_outOfCombat_showFullInfo, db.categoryItemGroup_showWeaponInfo);
    }
}
