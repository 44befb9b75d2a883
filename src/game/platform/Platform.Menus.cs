namespace Cindervale;

// What menus and the title screen show.
public partial class Platform
{
    /// <summary>The game can end itself, so it has a button for it.</summary>
    public bool userCanExitGame;

    public bool AllowsShowingDebugLog { get; init; }

    public virtual bool ShowPrivacyPolicy => true;
    public virtual bool CanDownloadNews => true;
    public virtual bool ShowAboutButton => true;
    public virtual bool ShowFeedbackButton => false;
    public virtual bool ShowAlphaEarlyAccessText => true;
    public virtual bool ShowsCloudSyncInfoOnPlayCategories => false;

    /// <summary>False if it has something else to say first.</summary>
    public virtual bool OnAboutToShowPlayCategory() => true;

    /// <summary>What players of that kind should know, such as that their runs stay on this device.</summary>
    public virtual void AddNotesForPlayCategory(StringBuilder text, GameSetupMode mode) { }

    /// <summary>The best of the world have a page of their own.</summary>
    public virtual bool ShowLeaderboardTab => false;
    public virtual bool AddInfoTabToOptionsCategory => false;

    public virtual string ExitToPlatformString => GetString("Save_ExitToDesktop");
}
