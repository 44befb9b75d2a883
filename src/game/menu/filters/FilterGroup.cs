namespace Cindervale;

/// <summary>The choices of one bar above the rows, and which of them counts. Begins with the first.</summary>
public sealed class FilterGroup : CinderClass
{
    private readonly string stringID_legend;
    private readonly string? stringID_confirmButtonText;
    private readonly string[] stringIDs_forLongestLegendLengths;
    private Filter currentFilter;

    public readonly Filter[] filters;

    /// <summary>Decides which page follows a new choice.</summary>
    public readonly FilterGroupType groupType;

    /// <summary>The bar that shows it now.</summary>
    public CanvasMenuFilter? parentMenuFilter;

    /// <param name="stringID_legend">What the choice is about.</param>
    /// <param name="filters">At least one.</param>
    /// <param name="groupType">Decides which page follows a new choice.</param>
    /// <param name="stringID_confirmButtonText">On the button that opens the choices.</param>
    /// <param name="stringIDs_forLongestLegendLengths">The legends of bars that shall be equally wide.</param>
    public FilterGroup(string stringID_legend, Filter[] filters, FilterGroupType groupType, string? stringID_confirmButtonText = null,
        params string[] stringIDs_forLongestLegendLengths)
    {
        (this.stringID_legend, this.filters, this.groupType) = (stringID_legend, filters, groupType);
        (this.stringID_confirmButtonText, this.stringIDs_forLongestLegendLengths) = (stringID_confirmButtonText, stringIDs_forLongestLegendLengths);
        currentFilter = filters[0];
        foreach (var filter in filters)
            filter.parentFilterGroup = this;
    }

    public string Legend => GetString(stringID_legend);
    public string Legend_HiddenText_LongestLength =>
        stringIDs_forLongestLegendLengths is [] ? Legend : stringIDs_forLongestLegendLengths.Select(GetString).Longest();
    public string? ConfirmButtonText => stringID_confirmButtonText == null ? null : GetString(stringID_confirmButtonText) + Language.Current.threeDots;

    public Filter CurrentFilter
    {
        get => currentFilter;
        set
        {
            if (value == currentFilter)
                return;
            currentFilter = value;
            currentFilter.OnFilterChanged();
            ShowChange();
        }
    }

    /// <summary>As it is already: nobody has to hear of it.</summary>
    public void ShowThatItIs(Predicate<Filter> isTrue) => currentFilter = Array.Find(filters, isTrue) ?? currentFilter;

    private void ShowChange()
    {
        if (groupType == FilterGroupType.HighScores)
            return; // read whenever the board is drawn

        var pageID = groupType switch
        {
            FilterGroupType.Achievements => CategoryID.Achievements,
            FilterGroupType.Leaderboards => CategoryID.Leaderboards,
            FilterGroupType.Inventory_Loadout => CategoryID.Inventory_Loadout,
            FilterGroupType.Inventory_Weapons => CategoryID.Inventory_Weapons,
            FilterGroupType.Inventory_Loadout_Weapons => CategoryID.Inventory_Loadout_Weapons,
            FilterGroupType.Inventory_Shields => CategoryID.Inventory_Shields,
            FilterGroupType.Inventory_Potions => CategoryID.Inventory_Potions,
            FilterGroupType.Merchant_BuyFromMerchant => CategoryID.Merchant_BuyFromMerchant,
            FilterGroupType.Merchant_SellToMerchant => CategoryID.Merchant_SellToMerchant,
            FilterGroupType.Merchant_BuybackFromMerchant => CategoryID.Merchant_BuybackFromMerchant,
            _ => CategoryID.Null,
        };
        if (pageID == CategoryID.Null)
        {
            Log.Error($"ERROR: FilterGroup.OnCurrentFilterChanged does not have case for FilterGroupType {groupType}");
            return;
        }

        if (game.GetCategory(pageID) is { } page)
        {
            page.isDirty = true;
            canvasMenu.SetCategoryAndUpdateAppearance(page, forceRebuildMenuItems: true);
        }
    }
}
