namespace Cindervale;

// What others ask of the menu. It answers players in its own step, everybody else in its late one, and then forgets it.
public sealed partial class CanvasMenu
{
    #region Of the player who uses it, for one frame

    [Own] public bool tabPrevious, tabNext;
    [Own] public bool moveUp, moveDown;
    [Own] public bool goBack, goForward;
    [Own] public bool confirmSmallA, confirmSmallB;
    [Own] public bool refresh;
    [Own] public bool filters_navigateLeft, filters_navigateRight;

    /// <summary>The button for it is shown and works now.</summary>
    public bool CanRefresh => refreshButton.Object.ActiveInTree && refreshButton.action is { DimRefreshButton: false };

    /// <summary>What it showed is gone for that player.</summary>
    public bool CurrentPageShouldBeClosed(Player player) => CurrentCategory?.ShouldBeClosed(player) ?? false;

    private void ForgetRequests()
    {
        tabPrevious = tabNext = moveUp = moveDown = goBack = goForward = false;
        confirmSmallA = confirmSmallB = refresh = filters_navigateLeft = filters_navigateRight = hasBeenToggledThisFrame = false;
    }

    #endregion

    #region Of its looks

    [Own] private bool needToUpdateAppearance, needsMoreThanTexts, needToForceRebuildCurrentCategory;

    /// <param name="updateTextOnly">Pictures of things stay, unless somebody else asks for more.</param>
    public void NeedsToUpdateAppearance(bool updateTextOnly)
    {
        needToUpdateAppearance = true;
        needsMoreThanTexts |= !updateTextOnly;
    }

    public void NeedsToForceRebuildCurrentCategory() => needToForceRebuildCurrentCategory = true;

    public void ForceRebuildCurrentCategory()
    {
        if (currentCategory != null)
            SetCategoryAndUpdateAppearance(currentCategory, forceRebuildMenuItems: true);
    }

    #endregion

    public override void Late()
    {
        if (needToForceRebuildCurrentCategory)
        {
            needToForceRebuildCurrentCategory = false;
            ForceRebuildCurrentCategory();
        }

        if (needToUpdateAppearance)
        {
            bool updateTextOnly = !needsMoreThanTexts;
            needToUpdateAppearance = needsMoreThanTexts = false;
            UpdateAppearanceParts(CanvasMenuParts.All, updateTextOnly);
        }

        HideComparisonIfNobodyWantsIt();
        leftPanel.HideReturnedMenuItems(); // whoever looks at this frame shall not see them
        ForgetRequests();
        currentCategory?.OnCanvasMenuLateUpdate();
    }

    public void UpdateAppearanceParts(CanvasMenuParts parts, bool updateTextOnly)
    {
        if (PopUpIsOpen)
        {
            game.contextMenu.UpdateMenuItemAppearances(updateTextOnly);
            UpdateRightPanelAndButtons(forceUpdate: false);
            return;
        }

        if (parts.rightPanel || parts.buttons)
            UpdateRightPanelAndButtons(forceUpdate: false); // first: it decides how wide the list is
        if (parts.leftPanel_allItems)
            leftPanel.UpdateMenuItemAppearances(updateTextOnly);
        else if (parts.leftPanel_currentItemOnly)
            leftPanel.UpdateSingleMenuItemAppearance(currentCategory?.SelectedItem?.canvasMenuItem);
        if (CurrentTabIsBrightAndFocused)
            MakeCurrentMenuItemFadeOut(); // one mark is enough
    }

    /// <summary>Or the player wants larger letters, or uses less of the screen.</summary>
    public void OnScreenResolutionChanged()
    {
        if (!IsVisibleAtAll)
            return;
        FitToScreen();
        currentCategory?.OnScreenResolutionChanged();
        NeedsToForceRebuildCurrentCategory(); // another number of rows fits
    }

    private void FitToScreen()
    {
        widthEnforcer.StartEnforcing();
        ShareRoomBesideCounter();
        tabContainerScaler.ScaleTabsAsNeeded();
        foreach (var bar in currentMenuFilters)
            bar.FitList();
    }
}
