namespace Cindervale;

/// <summary>A row of tabs above pages that belong together.</summary>
public sealed class TabGroup(string stringID_title, params TabProfile[] profiles) : CinderClass
{
    /// <summary>If several play, the title says whose things are shown.</summary>
    public bool includePlayerNameInTitle { get; init; }

    public readonly List<TabProfile> tabProfiles = [.. profiles];

    public string TabGroupName
    {
        get
        {
            string title = GetString(stringID_title).UppercaseFirstLetter();
            return includePlayerNameInTitle && game.activeHumanPlayers.Count > 1 && canvasMenu.CurrentPlayer is { } player
                ? $"{UIText.Plain(player.Name ?? "")} <color=#59aebf>►</color> {title}"
                : title;
        }
    }

    /// <summary>Null if nobody has built any of its pages.</summary>
    public Category? FirstPage => tabProfiles.Find(static profile => profile is { IsAllowed: true, IsAllowedOnCurrentPlatform: true })?.childCategory;
}

/// <summary>One tab: its picture, its name, and the page that it opens. A width of 0 is the usual one.</summary>
public sealed record TabProfile(TabID tabID, CategoryID pageID, string? pictureName = null, ushort customWidth = 0)
{
    /// <summary>Null as long as nobody has built it; the tab is then left out.</summary>
    public Category? childCategory => game.FindCategory(pageID);

    public Picture? sprite => pictureName == null ? null : Pictures.Get(pictureName);

    public string TabName => Language.Current.GetTabNameOverride(tabID) is { Length: > 0 } name ? name
        : tabID == TabID.Options_Advanced ? Language.Current.AdvancedTabName
        : GetString("Tab_" + tabID);

    public bool IsAllowedOnCurrentPlatform => tabID != TabID.Leaderboards || platform.ShowLeaderboardTab;
    public bool IsAllowed =>
        childCategory is { ShowsItsTab: true } && (tabID != TabID.Merchant_Buyback || device.IsOffline) && (tabID != TabID.Debug || Category_Debug.IsWanted);
}
