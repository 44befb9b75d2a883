namespace Cindervale;

// What a row shows.
public partial class Action
{
    // Heights of rows in canvas units.
    public const float DefaultMenuItemHeight = 37f;
    public const float MenuItemHeight_Chunky = 91.5f;

    /// <summary>Which kind of row it needs. Rows are pooled by kind.</summary>
    public CanvasMenuItemType CanvasMenuItemType =>
        ShowRadioButton ? CanvasMenuItemType.RadioButton
        : ShowCheckbox ? CanvasMenuItemType.Checkbox
        : IsForNewGame || IsForLoadingASavedGame || IsForOnlineCoop_ChunkyMenuItem ? CanvasMenuItemType.ChunkyNewGame
        : ShowSavedGame ? CanvasMenuItemType.ChunkyLoadGame
        : InventoryItemStruct != null ? CanvasMenuItemType.InventoryItem
        : ShowLeaderboardEntry ? CanvasMenuItemType.LeaderboardEntry
        : UsesChangelogTag ? CanvasMenuItemType.Changelog
        : UsesTaskRow ? CanvasMenuItemType.Task
        : Skill != null ? CanvasMenuItemType.Skill
        : CanvasMenuItemType.Basic;

    /// <summary>For achievements and the runs of the portal.</summary>
    protected virtual bool UsesTaskRow => false;

    /// <summary>That of the first row decides how many fit on a page.</summary>
    public virtual float MenuItemHeight => DefaultMenuItemHeight;

    /// <summary>Never empty.</summary>
    public virtual string Title => "<Action.Title>";

    public virtual bool UsesSubtitle => false;
    public virtual string Subtitle => "<Action.Subtitle>";
    public virtual bool ShowSubtitleCheckmark => false;

    /// <summary>The subtitle starts with the badge of the item's tier.</summary>
    public virtual bool EnableItemTierContainer => false;

    // Small signs beside the subtitle. Only one is shown: sword before heart before cross.
    public virtual bool ShowAttackPowerSwordIcon => false;
    public virtual bool ShowHeartIcon => false;
    public virtual bool ShowHealthPotionPlusCrossIcon => false;

    /// <summary>For items that are compared with what the hero wears.</summary>
    public virtual bool UsesCompareIcon => false;
    public virtual ComparisonIconType GetComparisonIconType(Creature? creature, InventoryActionIntention intention) => ComparisonIconType.Null;

    /// <summary>The blade of the chosen row shrinks into place; else it is simply there.</summary>
    public virtual bool AnimateSelectedBorder => true;

    /// <summary>While its row is chosen, a frame shows how much of the screen is used.</summary>
    public virtual bool ShowsScreenBounds => false;

    /// <summary>
    /// How far a value with steps is from its least to its greatest, 0 to 1: the lower edge of the row glows as far as that. Null for others.
    /// </summary>
    public virtual float? PartOfSteps => null;

    #region Boxes

    public virtual bool ShowRadioButton => false;
    public virtual bool IsSelectedForRadioButton => false;
    public virtual bool ShowCheckbox => false;
    public virtual bool IsChecked => false;
    public virtual bool AnimateCheckmark => true;

    #endregion

    #region At the right end

    public virtual bool UsesRightAlignedText => false;
    public virtual string RightAlignedText => "<Action.RightAlignedText>";

    /// <summary>The text stands on the cap of a key.</summary>
    public virtual bool RightAlignedTextIsKey => false;
    public virtual bool UsesRightAlignedSprite => false;
    public virtual Picture? RightAlignedSprite => null;
    public virtual bool ShowRightAlignedWarningSymbol => false;

    #endregion

    #region Pictures

    public virtual bool ShowInventoryItemIcon => false;

    /// <summary>The row shows <see cref="SkillSprite"/>, and its title gets a second line.</summary>
    public virtual bool ShowSkillSprite => false;
    public virtual Picture? SkillSprite => null;
    public virtual bool ShowPlatformIcon_CanvasMenuItem => false;

    #endregion

    #region Special rows

    public virtual bool UsesChangelogTag => false;
    public virtual ChangelogTag? ChangelogTag => null;

    /// <summary>In place of a title.</summary>
    public virtual bool ShowLeaderboardEntry => false;

    /// <summary>The row tells all about a saved run, the one in <see cref="GameStruct"/>.</summary>
    public virtual bool ShowSavedGame => false;

    // Tall rows. That of a new run shows as many heroes as will play.
    public virtual bool IsForNewGame => false;
    public virtual byte NewGamePlayerCount => 0;
    public virtual bool IsForLoadingASavedGame => false;
    public virtual bool IsForOnlineCoop_ChunkyMenuItem => false;

    /// <summary>There is none of it left, or none yet: the row of the thing is faint.</summary>
    public virtual bool ShowAsSoldOut => false;

    #endregion
}
