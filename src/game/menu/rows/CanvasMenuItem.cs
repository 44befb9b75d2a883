namespace Cindervale;

/// <summary>
/// A row on the screen. It shows one entry of a page, and holds nothing of its own: whatever it shows comes from the entry's <see cref="Action"/> whenever its
/// appearance is updated. Each kind of row has only those parts that it can show.
/// </summary>
public partial class CanvasMenuItem : CinderBehaviour
{
    public const float SoldOutAlpha = 0.4f;
    private const float CheckDuration = 0.2f; // seconds

    public CanvasMenuItemType type;
    public CanvasMenuItemPanel parentPanel = null!;

    /// <summary>The entry that it shows; null while it waits in its pool.</summary>
    public CategoryItem? categoryItem;

    public UICanvas canvas = null!;
    public UIGroup canvasGroup = null!;
    public UIImage plate = null!;
    public UIImage mouseHoverGlowImage = null!;
    public CanvasMenuItemSelectedBorder selectedBorder = null!;

    /// <summary>Flashes over the row when it becomes the chosen one.</summary>
    public ColorLerper selectedOverlayFlasher = null!;

    // The title, and the mask that cuts it where even the smallest letters do not fit.
    public UIText textComponent = null!;
    public UIMask titleMask = null!;
    public Scaler textScaler = null!;

    // The second line. Signs stand before its words.
    public UIRect? subtitleLine;
    public UIText? subtitle;
    public UIImage? itemTierBadge, miniIcon, subtitleCheckmark;

    // At the right end.
    public ComparisonIcon? comparisonIcon;
    public UIText textComponent_rightAligned = null!;
    public UIImage keyCap = null!, image_rightAligned = null!, image_rightAlignedWarningSymbol = null!;

    /// <summary>Burns along the lower edge as far as a value has gone.</summary>
    public UIRect? fuse, fuseEnd;

    // Before the title.
    public UIImage? platformIcon_image;
    public UIImage? radioButton, radioButtonCircle, checkbox, checkmark;
    public Scaler? checkmarkScaler;
    public InventoryItemIconObject? inventoryItemIconObject;

    /// <summary>A golden strip at the left edge of what the hero wears.</summary>
    public UIImage? wornMark;
    public UIImage? skillSpriteImage;
    public SkillPointGroup? skillPointGroup;

    // In place of the title.
    public CanvasMenuItemNewGameContainer? newGameContainer;
    public CanvasMenuItemSavedGameContainer? savedGameContainer;
    public CanvasMenuItemLeaderboardEntryContainer? leaderboardEntryContainer;
    public UIText? changelogTag_text;
    public UIImage? changelogTag_background;

    public UIRect Rect => canvas.Rect;
    public virtual Action? GetAction() => categoryItem?.action;

    public void SetHeight(float desiredHeight) => Rect.Size = new Vector2(parentPanel.RowWidth, desiredHeight);
    public void SetAsSoldOut(bool setAsSoldOut) => canvasGroup.Alpha = setAsSoldOut ? SoldOutAlpha : 1f;

    /// <summary>The menu has ticked its box.</summary>
    public void AnimateCheckmark()
    {
        if (checkmarkScaler.Exists() && app.options.menuAnimations.IsEnabled)
            checkmarkScaler.BeginScaling();
    }

    /// <summary>It stays on the screen until the frame is over: if it is taken again before that, nobody sees it go.</summary>
    public void ReturnMenuItemToPool()
    {
        if (categoryItem != null)
            categoryItem.canvasMenuItem = null;
        categoryItem = null;
        textScaler.ResetScale();
        selectedOverlayFlasher.Object.Active = false;
        parentPanel.TakeBack(this);
    }

    /// <summary>The look of a row that has just become the chosen one.</summary>
    public void OnBecameSelectedItem()
    {
        categoryItem?.category?.DimNewGamePersonIcons();
        if (newGameContainer != null)
        {
            newGameContainer.OnBecameSelectedItem();
        }
        else if (savedGameContainer is { Object.Active: true })
        {
            savedGameContainer.roomNumberPositionLerper.BeginLerping(0.18f);
        }
        if (app.options.menuAnimations.IsEnabled)
            selectedOverlayFlasher.BeginLerping();
    }

    /// <summary>Its blade came or went.</summary>
    internal void ShowAsSelected(bool isSelected)
    {
        canvas.SortingOrder = isSelected ? parentPanel.OrderOfChosenRow : parentPanel.OrderOfRows;
        plate.Enabled = !isSelected;
        mouseHoverGlowImage.Object.Active &= !isSelected;
        // How rare the chosen one is says the head beside it.
        textComponent.Tint = isSelected ? Widgets.Cream : GetAction()?.InventoryItemStruct?.ItemNameColor ?? Widgets.Lilac;
        savedGameContainer?.ShowAsSelected(isSelected);
        keyCap.Picture = Pictures.Get(isSelected ? "glyph/key_chosen" : "glyph/key_1");
        textComponent_rightAligned.Tint = !keyCap.Object.Active ? CanvasMenu.valueColor : isSelected ? Widgets.Ink : Widgets.Cream;
    }
}
