namespace Cindervale;

// Signing in to a games service. Where there is none, nobody is asked to.
public partial class Platform
{
    /// <summary>Somebody is signed in, and the service answers.</summary>
    public virtual bool IsHookedAndReady => false;

    public virtual bool SupportsMidGameSignIn => false;

    /// <summary>Who answers tells the title: <see cref="TitleScreen.ShowUserInfoPanel"/>.</summary>
    public virtual void PromptUserToSignIn() { }

    public virtual bool ProviderIsInitialized => false;

    /// <summary>The name of the service, for sentences about it.</summary>
    public virtual string Provider => "<Platform.Provider>";

    /// <summary>Some services only let those meet whom they know.</summary>
    public virtual bool UserIsAllowedToPlayOnline => true;

    public virtual CloudSyncState CloudSyncState => CloudSyncState.NotEnabled;

    /// <summary>Keeps what follows a player; null while that stays on this machine.</summary>
    public virtual CustomFileManager? CustomFileManager => null;

    public virtual string AccountDisplayName => "<Platform.AccountDisplayName>";

    /// <summary>Of the player who is signed in, if he has one.</summary>
    public Texture? PlayerPicture { get; protected set; }

    /// <summary>How the player wants to be called by friends and on leaderboards: as his account, or as he has typed it.</summary>
    public string NameForOthers => AccountDisplayName.HasLength() ? AccountDisplayName : game.account.NameOfHisOwn;
}
