namespace Cindervale;

// What the row reads from its action.
public partial class CanvasMenuItem
{
    // Where the title begins, from the left edge, and where everything ends, from the right one.
    private const float TitleX = 15f, TitleX_AfterBox = 36f, TitleX_AfterItem = 47f, TitleX_AfterSkill = 51f;
    private const float RightEdge = 14f;

    private const string lightGrey = "<color=#b5a3c9>"; // the usual one cannot be read on the blade
    private const float LargestPartOfRightText = 0.42f;
    private const float KeyCapHeight = 27f;
    private const float TitleY_AboveFuse = 3f;

    private const int TitleFontSize = 16, SubtitleFontSize = 14, SmallestFontSize = 11, LargestFontSizeOfTwoLines = 13, RightAlignedFontSize = 14;

    /// <summary>Half the distance between the two lines of a row, from its middle.</summary>
    private const float TitleY_AboveSubtitle = 8f;

    /// <param name="updateTextOnly">Pictures of items stay as they are.</param>
    public void UpdateMenuItemAppearance(bool updateTextOnly)
    {
        if (GetAction() is not { } action || categoryItem is { ShowOnCanvasMenu: false })
        {
            textComponent.Text = "";
            Object.Active = false;
            return;
        }

        Object.Active = true;
        SetHeight(action.MenuItemHeight);
        bool hasTitle = !ShowContentsInPlaceOfTitle(action);
        ShowSteps(action);
        float titleX = ShowBoxOrPicture(action, updateTextOnly);
        ShowSubtitle(action);
        float rightEnd = ShowRightEnd(action);
        if (hasTitle)
            ShowTitle(action, ShowChangelogTag(action) ?? titleX, rightEnd);
        textComponent.Object.Active = hasTitle;
        ShowSelection();
    }

    private void ShowSelection()
    {
        bool isSelected = categoryItem is { IsSelected: true } && (categoryItem.category!.IsForContextMenu || !canvasMenu.HasCurrentMenuFilter);
        if (!isSelected)
        {
            selectedBorder.SetState_Hidden();
            return;
        }
        bool wasSelected = selectedBorder.Object.Active;
        selectedBorder.SetState_Normal();
        if (!wasSelected)
            OnBecameSelectedItem();
    }

    #region Before the title, and in its place

    private bool ShowContentsInPlaceOfTitle(Action action)
    {
        if (newGameContainer is { } tall)
        {
            if (action.IsForNewGame)
                tall.SetPlayerCount(action.NewGamePlayerCount);
            else if (action.IsForLoadingASavedGame)
                tall.SetAsFolder();
            else
                tall.SetForOnlineCoop(action);
            if (categoryItem is not { IsSelected: true })
                tall.DimPersonIcon(); // it may have shone on another page
        }
        if (savedGameContainer is { } saved)
            saved.SetLabelsAndValues(action.GameStruct, action.UsesSubtitle ? action.Subtitle : null);
        if (leaderboardEntryContainer is { } entry)
            entry.ImportLeaderboardEntry(action.LeaderboardEntry!);
        return newGameContainer != null || savedGameContainer != null || leaderboardEntryContainer != null;
    }

    /// <returns>Where the title begins.</returns>
    private float ShowBoxOrPicture(Action action, bool updateTextOnly)
    {
        if (radioButton != null)
        {
            radioButtonCircle!.Object.Active = action.IsSelectedForRadioButton;
            radioButtonCircle.Tint = categoryItem is { useRedRadioButton: true } ? redCircle : greenCircle;
            return TitleX_AfterBox;
        }
        if (checkbox != null)
        {
            checkmark!.Object.Active = action.IsChecked;
            return TitleX_AfterBox;
        }
        if (inventoryItemIconObject != null)
        {
            if (action.ShowInventoryItemIcon && action.InventoryItemStruct is { } item && (!updateTextOnly || inventoryItemIconObject.item != item))
                inventoryItemIconObject.ShowItem(item);
            inventoryItemIconObject.Object.Active = action.ShowInventoryItemIcon;
            wornMark!.Object.Active = action.InventoryItemStruct is { IsEquipped: true };
            SetAsSoldOut(action.ShowAsSoldOut);
            return action.ShowInventoryItemIcon ? TitleX_AfterItem : TitleX;
        }
        if (skillSpriteImage != null)
        {
            skillSpriteImage.Object.Active = action.ShowSkillSprite;
            skillSpriteImage.Picture = action.SkillSprite;
            if (action.Skill is { } skill)
                skillPointGroup!.ShowSkillPoints(skill.pointsInvested, skill.MaximumPoints);
            else
                skillPointGroup!.Object.Active = false;
            return action.ShowSkillSprite ? TitleX_AfterSkill : TitleX;
        }
        if (platformIcon_image != null)
        {
            platformIcon_image.Object.Active = action.ShowPlatformIcon_CanvasMenuItem;
            return action.ShowPlatformIcon_CanvasMenuItem ? TitleX_AfterBox : TitleX;
        }
        return TitleX;
    }

    /// <returns>Where the title begins behind it; null without a tag.</returns>
    private float? ShowChangelogTag(Action action)
    {
        if (changelogTag_background == null)
            return null;
        var tag = action.UsesChangelogTag ? action.ChangelogTag : null;
        changelogTag_background.Object.Active = tag != null;
        if (tag == null)
            return null;
        changelogTag_text!.Text = tag.Name.InCapitals();
        changelogTag_text.Tint = tag.textColor;
        changelogTag_background.Tint = tag.backgroundColor;
        float width = changelogTag_text.PreferredWidth + 12f;
        changelogTag_background.Rect.Width = width;
        return 10f + width + 8f;
    }

    #endregion

    private void ShowTitle(Action action, float x, float rightEnd)
    {
        string title = action.Title;
        if (title.Length == 0)
        {
            Log.Error("ERROR: New name string for CanvasMenuItem is empty. Have enough if checks been written for a newly-added bool?");
            return;
        }
        bool hasSecondLine = action.UsesSubtitle && subtitle != null || skillPointGroup is { Object.Active: true };
        titleMask.Rect.Stretch(new UIEdges(x, rightEnd, 0f, 0f));
        textComponent.Rect.AnchoredPosition = new Vector2(0f, hasSecondLine ? TitleY_AboveSubtitle : fuse is { Object.Active: true } ? TitleY_AboveFuse : 0f);
        WriteTitle(title, new Vector2(parentPanel.RowWidth - x - rightEnd, hasSecondLine ? 0f : Rect.Height));
    }

    /// <summary>Long ones get smaller letters, then a second line, if there is room for it.</summary>
    private void WriteTitle(string title, Vector2 room)
    {
        textComponent.Text = title;
        textComponent.Wraps = false;
        for (int size = TitleFontSize; size >= SmallestFontSize; size--)
        {
            textComponent.FontSize = size;
            textComponent.Wraps = size <= LargestFontSizeOfTwoLines && textComponent.PreferredWidth > room.X;
            if (textComponent.PreferredWidth <= room.X || textComponent.Wraps && textComponent.HeightAt(room.X) <= room.Y)
                break;
        }
        titleMask.Enabled = !textComponent.Wraps && textComponent.PreferredWidth > room.X;
    }

    private void ShowSubtitle(Action action)
    {
        if (subtitleLine == null)
            return;
        subtitleLine.Object.Active = action.UsesSubtitle;
        if (!action.UsesSubtitle)
            return;
        var tier = action.EnableItemTierContainer ? action.InventoryItemStruct?.RarityTierCombo.Tier : null;
        ShowSign(itemTierBadge!, tier is { HasAnIcon: true } ? tier.Icon : null);
        ShowSign(miniIcon!, action.ShowAttackPowerSwordIcon ? Pictures.Get("ui/hud_attack")
            : action.ShowHeartIcon ? Pictures.Get("ui/hud_heart")
            : action.ShowHealthPotionPlusCrossIcon ? Pictures.Get("ui/hud_potion") : null);
        subtitleCheckmark!.Object.Active = action.ShowSubtitleCheckmark;

        const float Sign = 19f; // with the gap behind it
        float room = parentPanel.RowWidth + subtitleLine.SizeDelta.X;
        foreach (var sign in (ReadOnlySpan<UIImage>)[itemTierBadge!, miniIcon!, subtitleCheckmark])
            room -= sign.Object.Active ? Sign : 0f;
        subtitle!.WriteToFit(action.Subtitle.Replace(ColorTag.Grey, lightGrey, StringComparison.Ordinal), SubtitleFontSize, room);
    }

    /// <returns>How much of the row it takes.</returns>
    private float ShowRightEnd(Action action)
    {
        float taken = RightEdge;
        if (comparisonIcon != null)
        {
            comparisonIcon.SetComparisonIcon(action.UsesCompareIcon
                ? action.GetComparisonIconType(canvasMenu.CurrentPlayer?.creature, action.InventoryActionIntention)
                : ComparisonIconType.Null);
            if (comparisonIcon.IsShowing)
                taken += 24f;
        }
        image_rightAligned.Object.Active = action.UsesRightAlignedSprite;
        if (action.UsesRightAlignedSprite)
        {
            image_rightAligned.Picture = action.RightAlignedSprite;
            taken += 32f;
        }
        textComponent_rightAligned.Object.Active = action.UsesRightAlignedText;
        keyCap.Object.Active = action is { UsesRightAlignedText: true, RightAlignedTextIsKey: true };
        if (action.UsesRightAlignedText)
        {
            float margin = keyCap.Object.Active ? 8f : 0f;
            textComponent_rightAligned.WriteToFit(action.RightAlignedText, RightAlignedFontSize, LargestPartOfRightText * parentPanel.RowWidth - 2f * margin);
            float width = textComponent_rightAligned.PreferredWidth;
            textComponent_rightAligned.Rect.AnchoredPosition = new Vector2(
                -taken - margin, keyCap.Object.Active ? 1f : fuse is { Object.Active: true } ? TitleY_AboveFuse : 0f);
            if (keyCap.Object.Active)
                ShowKeyCap(MathF.Max(KeyCapHeight, width + 2f * margin), taken);
            taken += width + 2f * margin + 8f;
        }
        image_rightAlignedWarningSymbol.Object.Active = action.ShowRightAlignedWarningSymbol;
        if (action.ShowRightAlignedWarningSymbol) // before the key or the button that it warns about
        {
            image_rightAlignedWarningSymbol.Rect.AnchoredPosition = new Vector2(-taken, 0f);
            taken += 24f;
        }
        return taken;
    }

    /// <summary>Caps are drawn larger than they are shown, so that their edges stay fine.</summary>
    private void ShowKeyCap(float width, float rightEnd)
    {
        const float Scale = KeyCapHeight / 64f;
        keyCap.Object.LocalScale = new Vector2(Scale);
        (keyCap.Rect.AnchorMin, keyCap.Rect.AnchorMax) = (new Vector2(1f, 0.5f), new Vector2(1f, 0.5f));
        (keyCap.Rect.SizeDelta, keyCap.Rect.AnchoredPosition) = (new Vector2(width, KeyCapHeight) / Scale, new Vector2(-rightEnd - width / 2f, 0f));
        textComponent_rightAligned.Rect.AnchoredPosition = new Vector2(textComponent_rightAligned.PreferredWidth / 2f - rightEnd - width / 2f, 1.5f);
    }

    private void ShowSteps(Action action)
    {
        if (fuse == null)
            return;
        fuse.Object.Active = action.PartOfSteps != null;
        fuseEnd!.AnchorMax = new Vector2(Math.Clamp(action.PartOfSteps ?? 0f, 0f, 1f), 1f);
    }

    private static void ShowSign(UIImage image, Picture? picture)
    {
        image.Object.Active = picture != null;
        if (picture != null)
            image.Picture = picture;
    }
}
