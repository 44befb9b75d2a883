/*
 * Holds the video page and the two lists below it, for resolutions and for frame rates. The main
 * page adds its rows group by group and leaves out those that the platform can't honour. The two
 * lists name it as their parent and work alike: they make one radio button per value and select
 * the one that reports itself as chosen.
 */
namespace Cindervale;

/// <summary>
/// Rows that lead to a page are made from a CategoryID, rows that change something on the spot from
/// an option or an action.
/// </summary>
public sealed class Category_VideoOptions() : Category_OfOptions(CategoryID.VideoOptions, TabID.Options_Video, "Option_VideoOptions")
{
    protected override void CreateItems()
    {
        var options = app.options;
        // Without this check the row would lead to a list that the platform has no use for.
        if (platform.supportsChangingScreenResolutions)
            CreateCategoryItem(CategoryID.ScreenResolutions, db.categoryItemGroup_video);
        CreateCategoryItem(CategoryID.TargetFramerate, db.categoryItemGroup_video);
        CreateCategoryItem(new Action_SetAntiAliasing(options.antiAliasing), db.categoryItemGroup_video);
        if (platform.supportsWindowedMode)
            CreateCategoryItem(options.fullscreen, db.categoryItemGroup_video);
        CreateCategoryItem(options.verticalSync, db.categoryItemGroup_video);

        CreateCategoryItem(options.uiScale, db.categoryItemGroup_ui);
        CreateCategoryItem(options.screenBounds_horizontal, db.categoryItemGroup_ui);
        CreateCategoryItem(options.screenBounds_vertical, db.categoryItemGroup_ui);

        CreateCategoryItem(options.showPingBar, db.categoryItemGroup_screen);
        CreateCategoryItem(options.showFPS, db.categoryItemGroup_screen);
        CreateCategoryItem(options.showBattery, db.categoryItemGroup_screen);
        CreateCategoryItem(new Action_ResetOptionGroup(OptionGroup.Video), db.categoryItemGroup_screen);
    }
}

/// <summary>
/// Has no fixed list of its own: the modes and their order come from the platform.
/// </summary>
public sealed class Category_ScreenResolutions() : Category_OfOptions(CategoryID.ScreenResolutions, TabID.Options_Video, "Menus_ScreenResolution")
{
    public override Category? ParentCategory => game.GetCategory(CategoryID.VideoOptions);
    public override string ConfirmText => String.AdjustWithThreeDots;

    protected override void CreateItems()
    {
        foreach (var mode in platform.Resolutions)
        {
            var item = CreateCategoryItem(new Action_SetScreenResolution(mode), db.categoryItemGroup_resolution);
            if (item.action.IsSelectedForRadioButton)
                SetSelectedItem(item);
        }
    }
}

/// <summary>
/// Takes its values from the stops of the option, so a new rate is added there and not here.
/// </summary>
public sealed class Category_TargetFramerate() : Category_OfOptions(CategoryID.TargetFramerate, TabID.Options_Video, "Option_TargetFramerate")
{
    public override Category? ParentCategory => game.GetCategory(CategoryID.VideoOptions);
    /// <summary>
    /// Shows the rate in the menu row without opening the page. It is read from the Clock, not from
    /// the option.
    /// </summary>
    public override string MenuItemName => Name + Language.Current.ColonAndSpace + Clock.TargetFrameRate.ToTargetFrameRateAmountString().WrapAsYellow();
    public override string RightPanelTitle => app.options.targetFramerate.RightPanelTitle;
    /// <summary>
    /// The warning is joined on without a separator, so any space or line break between the two
    /// must be part of the warning.
    /// </summary>
    public override string Description => base.Description + Action_SetTargetFramerate.WarningOfVerticalSync;
    public override string ConfirmText => String.AdjustWithThreeDots;

    protected override void CreateItems()
    {
        // The loop needs the option to have its stops: the exclamation mark silences the compiler
        // but checks nothing, and a null would throw here.
        foreach (int rate in app.options.targetFramerate.Stops!)
        {
            var item = CreateCategoryItem(new Action_SetTargetFramerate(rate), db.categoryItemGroup_framerate);
            if (item.action.IsSelectedForRadioButton)
                SetSelectedItem(item);
        }
    }
}
