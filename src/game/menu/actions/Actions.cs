/*
 * Gives menu rows and buttons their texts and what confirming them does. The actions override
 * members of Action, and ExecuteAction mostly hands the work to canvasMenu or a page of the game.
 * For a filter bar, one action gives the bar to the context menu's page and shows that page, while
 * Action_SelectFilter writes the choice into its group, hides the context menu and tells the
 * current page.
 */
namespace Cindervale;

// Small actions that many pages and boxes use.

/// <summary>One of the choices of a filter bar.</summary>
public sealed class Action_SelectFilter(Filter filter) : Action
{
    public override string Title => filter.Name;
    public override string ConfirmText => GetString("COMMON_Select");

    public override void ExecuteAction()
    {
        var group = filter.parentFilterGroup!;
        // Compared before CurrentFilter is overwritten; afterwards the two would be equal and a
        // real change would look like none.
        bool remainsTheSame = group.CurrentFilter == filter;
        if (!remainsTheSame)
        {
            group.CurrentFilter = filter;
            // A group without a bar still takes the filter; there is just nothing to redraw.
            group.parentMenuFilter?.UpdateText();
            group.parentMenuFilter?.AnimateMenuFilter();
        }

        // Hidden before CurrentCategory is read, so the page told below is the one that is current
        // once the context menu has gone.
        canvasMenu.HideContextMenu(playSoundEffect: false);
        if (canvasMenu.CurrentCategory is not { } page)
            return;
        page.OnFilterBecameSelected();
        // The page has already heard of the choice, even if it is the old one. The rebuild below
        // is for choosing the same filter again on a page that asks for it; after a real change
        // this method stops here.
        if (!remainsTheSame || !page.ShouldBeDirtiedWhenMenuFilterRemainsTheSame)
            return;
        page.SetDirtiedBecauseMenuFilterRemainedTheSame();
        canvasMenu.SetCategoryAndUpdateAppearance(page, forceRebuildMenuItems: true);
    }
}

/// <summary>What the confirm button does while a tab has the focus.</summary>
public sealed class Action_CanvasMenu_SelectCurrentTab : Action
{
    public override string ConfirmText => GetString("Menus_SelectTab");
    public override SoundEffectProfile? CustomConfirmSoundProfile => canvasMenu.changeSelectionSoundProfile;
    public override bool UpdateCanvasMenuAppearanceAfterExecuting => false;
    public override void ExecuteAction() => canvasMenu.SelectCurrentTab();
}

/// <summary>Lists the choices of a filter bar.</summary>
public sealed class Action_ShowContextMenuForFilterGroup(CanvasMenuFilter menuFilter) : Action
{
    public override bool DimConfirmButton => menuFilter.filterGroup.groupType == FilterGroupType.Leaderboards && platform.leaderboardEntryFetcher.IsFetching;
    /// <summary>
    /// The dots belong to the fallback alone, since + binds tighter than ??; a group's own text
    /// appears as it stands.
    /// </summary>
    public override string ConfirmText => menuFilter.filterGroup.ConfirmButtonText ?? GetString("Leaderboards_AdjustFilter") + Language.Current.threeDots;
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Cog);

    public override void ExecuteAction()
    {
        // The page needs its bar before it is shown.
        game.category_contextMenuForFilterGroup.SetFilterGroup(menuFilter);
        canvasMenu.SetCategoryAndUpdateAppearance(game.category_contextMenuForFilterGroup, forceRebuildMenuItems: false);
    }
}

/// <summary>A note that can only be read.</summary>
public sealed class Action_ViewBasicNote(BasicNote basicNote) : Action
{
    public override byte TotalConfirmButtonsToShow => 0;
    public override string Title => basicNote.title;
    public override string RightPanelTitle => basicNote.heading.HasLength() ? basicNote.heading : Title;
    /// <summary>
    /// The note's own markers become colour tags here, so both must be present for the colour to
    /// end where it should.
    /// </summary>
    public override string Description => basicNote.description.Replace("[copyright]", "<color=#868686>").Replace("[/copyright]", StringConsts.ClosingColorTag);
    public override bool ShowScrollbarIfNeeded => true;
    public override Picture? SpriteForLogoAfterRightDescription => basicNote.spriteAfterDescription;
    public override bool UsesRightAlignedText => basicNote.versionText.HasLength();
    public override string RightAlignedText => basicNote.versionText.WrapAsGrey();
}

/// <summary>Chooses among many filters on a page of their own.</summary>
public sealed class Action_BigFilterMenu_ShowMenu(string stringID_menuItemTitle, List<FilterGroup> filterGroups, int columns) : Action
{
    public override string Title => GetString(stringID_menuItemTitle);
    public override void ExecuteAction() => game.bigFilterMenu.LoadGroupsAndShowMenu(filterGroups, columns);
}
