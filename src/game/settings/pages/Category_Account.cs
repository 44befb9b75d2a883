namespace Cindervale;

/// <summary>Who is signed in, where anybody can be, and what the makers of the game may know.</summary>
public sealed class Category_Account() : Category_OfOptions(CategoryID.Account, TabID.Account, "SignIn_Account")
{
    /// <summary>Left out where it would only repeat what stands in About: who plays has no account then, and nobody is told anything.</summary>
    public override bool ShowsItsTab => platform.SupportsMidGameSignIn || platform.ShowLeaderboardTab || GameWebService.IsThere;

    protected override int Source => HashCode.Combine(platform.IsHookedAndReady, GameWebService.IsThere);

    protected override void CreateItems()
    {
        var options = app.options;
        if (platform.SupportsMidGameSignIn)
        {
            CreateCategoryItem(platform.IsHookedAndReady ? new Action_AccountInfo_View() : new Action_PromptUserToSignIn(), db.categoryItemGroup_googlePlay);
            CreateCategoryItem(options.signInAutomatically, db.categoryItemGroup_options);
            if (platform.IsHookedAndReady)
            {
                CreateCategoryItem(CategoryID.CloudSync, db.categoryItemGroup_options);
                CreateCategoryItem(new Action_PromptToSignOut(), db.categoryItemGroup_options);
            }
        }

        if (platform.ShowPrivacyPolicy)
            CreateCategoryItem(new Action_ViewPrivacyPolicy(), db.categoryItemGroup_privacy);
        if (platform.ShowLeaderboardTab)
            CreateCategoryItem(options.sendLeaderboardEntries, db.categoryItemGroup_privacy);
        if (!GameWebService.IsThere)
            return; // nobody else is told anything
        CreateCategoryItem(options.shareAnonymousStatsWithDev, db.categoryItemGroup_privacy);
        CreateCategoryItem(options.shareErrorsWithDev, db.categoryItemGroup_privacy);
        if (device.IsUsingMobileData)
            CreateCategoryItem(options.mobile_sendAnalyticsUsingMobileData, db.categoryItemGroup_privacy);
        if (platform.ShowPrivacyPolicy)
            CreateCategoryItem(new Action_Privacy_PromptToDeleteData(), db.categoryItemGroup_privacy);
    }
}

/// <summary>The player has been asked whether the makers may hear of his runs and of faults, and says yes to both.</summary>
public sealed class Action_OptIntoSharingAnalytics : Action
{
    public override string ConfirmText => GetString("Privacy_Share");

    public override void ExecuteAction()
    {
        app.options.shareAnonymousStatsWithDev.SetEnabled(true, saveToDisk: false);
        app.options.shareErrorsWithDev.SetEnabled(true, saveToDisk: true);
        alertBox.ClearAlertsWithID(AlertID.Privacy_PromptingUserToOptIntoSharingAnalytics);
    }
}
