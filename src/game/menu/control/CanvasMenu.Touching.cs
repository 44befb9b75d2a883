/*
 * Turns fresh touches, clicks and wheel notches into selections, page turns and executed actions
 * for the menu's current player. AnswerTouch offers one new touch to arrows, rows, tabs, page
 * number and filter bars in turn; the first that claims it ends the search, and an open pop-up
 * closes if nobody does. Rows and page turns both end in Choose, which moves the selection.
 * lastClicked and lastClickedAt link one click to the next.
 */
namespace Cindervale;

// Mouse and fingers. A click chooses, a second one on the same row does what it offers. The wheel goes from row to row, and over a long text it scrolls.
public sealed partial class CanvasMenu
{
    private const float DoubleClickDuration = 0.5f; // seconds

    [Own] private CategoryItem? lastClicked;
    /// <summary>
    /// Negative infinity makes the time since the last click infinite, so the first click cannot
    /// pass for a second one.
    /// </summary>
    [Own] private float lastClickedAt = float.NegativeInfinity;
    [Own] private (Vector2 Position, bool IsInUse) lastPointer;
    [Own] private WheelNotches wheel;

    private bool HasPointer => CurrentPlayer is { HasPointer: true };

    private bool IsClicked(Button button) => CurrentPlayer?.Clicks(button) ?? false;

    private void AnswerTouch(bool isPopUp)
    {
        if (HasPointer && FindFreshTouch() is { } pixel)
            AnswerTouch(pixel, isPopUp);
    }

    private void AnswerTouch(Vector2 pixel, bool isPopUp)
    {
        if (TouchesArrow(pixel))
            return; // the players' actions know it
        if (_Panel.currentMenuItems.Find(row => row.Rect.PixelBox.Contains(pixel)) is { categoryItem: { } item })
            Touch(item, isPopUp);
        else if (!isPopUp && currentTabs.Find(tab => tab.InputIsInsideTab(pixel)) is { } tab)
            ShowPageOf(tab);
        else if (!isPopUp && paginationText.Object.Active && PageNumberBox.Contains(pixel))
            TouchPageNumber(pixel);
        else if (currentMenuFilters.Find(bar => bar.InputIsInsideMenuFilter(pixel)) is { } bar)
            Touch(bar, isPopUp);
        else if (isPopUp && !TurnsPopUp(pixel))
            HideContextMenu(playSoundEffect: true);
    }

    private static Vector2? FindFreshTouch()
    {
        // The first touch in its Began phase wins; fingers that are held or lifted give null, so
        // one press is answered once.
        foreach (var touch in Touches.All)
        {
            if (touch.Phase == TouchPhase.Began)
                return touch.Position;
        }

        return null;
    }

    private void Touch(CategoryItem item, bool isPopUp)
    {
        // Clicks at 10.0 and 10.4 seconds on one row make a pair, at 10.0 and 10.6 they do not.
        // Each click stores its time, so a third at 10.8 pairs with the one at 10.4.
        bool isSecondClick = item == lastClicked && Clock.UnscaledTime - lastClickedAt < DoubleClickDuration;
        (lastClicked, lastClickedAt) = (item, Clock.UnscaledTime);
        // While a filter bar has the focus, even the selected row is chosen again, to take it
        // back. On a page that uses up the click; in a pop-up the row is executed at once.
        if (!item.IsSelected || currentMenuFilter != null)
        {
            Choose(item);
            if (!isPopUp)
            {
                changeSelectionSoundProfile.PlaySoundEffect();
                return;
            }
        }

        if (isPopUp || isSecondClick && (item.action.TotalConfirmButtonsToShow == 1 || item.action.CanBeDoubleClicked))
            Execute(item.action, confirmSoundProfile);
    }

    private void Choose(CategoryItem item)
    {
        if (!PopUpIsOpen)
            SetCurrentMenuFilter(null);
        // The old row has to fade before the selection moves, and the border comes once the new
        // row is current.
        MakeCurrentMenuItemFadeOut();
        item.category!.SetSelectedItem(item);
        UpdateRightPanelAndButtons(forceUpdate: false);
        MakeCurrentMenuItemShowSelectedBorder(forceAnimatedBorder: true);
    }

    /// <summary>Of a list that is longer than the frame is high.</summary>
    private void TurnSheet(int direction)
    {
        var page = _Category!;
        FillBook(page, PopUpIsOpen ? HeightOfPopUp : HeightOfColumn);
        int index = book.PageIndexOf(page.SelectedItem);
        // Adding Count keeps the remainder from going negative: of 3 sheets, -1 from sheet 0 gives
        // 2, and 1 from sheet 2 gives 0.
        var sheet = book.pages[(index + direction + book.pages.Count) % book.pages.Count];
        Choose(sheet.entries.OfType<CategoryItem>().First());
        changeSelectionSoundProfile.PlaySoundEffect();
    }

    private bool TurnsWheel(bool isPopUp)
    {
        if (Pointer.Wheel == 0f || !HasPointer)
            return false;
        if (!isPopUp && rightPanelScrollbar.IsVisible && (rightPanel_viewport.PixelBox.Contains(Pointer.Position) || !LeftPanelIsVisible))
        {
            rightPanelScrollbar.AdjustGripOffset(Pointer.Wheel * Scrollbar.NotchOffset);
            return true;
        }

        int notches = wheel.Take();
        // Only the sign counts, so 3 notches in one frame move one row. While a filter bar has the
        // focus on a page, notches are taken and dropped.
        if (notches != 0 && (isPopUp || currentMenuFilter == null))
            StepRow(notches > 0 ? -1 : 1, isPopUp);
        return true;
    }

    private void Touch(CanvasMenuFilter bar, bool isPopUp)
    {
        // Noted before the pop-up is hidden. A touch on the bar whose choices are open only closes
        // them; another bar opens its own instead.
        bool wasOpen = isPopUp && bar == currentMenuFilter;
        if (isPopUp)
            HideContextMenu(playSoundEffect: wasOpen);
        if (wasOpen)
            return;
        MakeCurrentMenuItemFadeOut();
        SetCurrentMenuFilter(bar);
        bar.action!.ExecuteAction();
        UpdateButtons(usingContextMenu: true);
    }

    /// <summary>The small buttons below a long list of choices.</summary>
    private bool TurnsPopUp(Vector2 pixel)
    {
        if (game.contextMenu.paginationButtonContainer is not { IsActive: true } pages || !pages.PanelRect.PixelBox.Contains(pixel))
            return false;
        if (pages.Button_Prev.panelRect.PixelBox.Contains(pixel))
            TurnSheet(-1);
        else if (pages.Button_Next.panelRect.PixelBox.Contains(pixel))
            TurnSheet(1);
        // True between the buttons as well, or AnswerTouch would close the pop-up.
        return true;
    }

    /// <summary>What lies under the mouse glows as soon as somebody moves it, until he takes the keys again.</summary>
    private void UpdateHover()
    {
        if (lastPointer == (Pointer.Position, Pointer.IsInUse))
            return;
        lastPointer = (Pointer.Position, Pointer.IsInUse);
        bool isSeen = Pointer.IsVisible && Pointer.IsInUse;
        foreach (var row in _Panel.currentMenuItems)
            row.mouseHoverGlowImage.Object.Active = isSeen && row.categoryItem is { IsSelected: false } && row.Rect.PixelBox.Contains(lastPointer.Position);
        foreach (var tab in currentTabs)
            tab.mouseHoverGlow.Object.Active = isSeen && !tab.ActiveContainerIsActive && tab.InputIsInsideTab(lastPointer.Position);
        foreach (var bar in currentMenuFilters)
            bar.mouseHoverGlow.Object.Active = isSeen && bar != currentMenuFilter && bar.InputIsInsideMenuFilter(lastPointer.Position);
    }
}
