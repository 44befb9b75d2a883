/*
 * Offers the player manual control over what is kept with the games service: synchronizing
 * everything, synchronizing achievements alone, and deleting the cloud data. Each action first
 * checks that the player is signed in, and two of them also that no run is being played; whoever
 * fails a check gets an alert with the reason. Full synchronizing is handed to a game state that
 * waits for the service, whereas achievements are compared on the spot. Deleting goes through a
 * question first, and its outcome is reported later by Platform_MidGameSignIn, when the service
 * raises DeletingEnded.
 */
namespace Cindervale;

/// <summary>What follows a player from machine to machine, and how he can help it along.</summary>
public sealed class Category_CloudSync() : Category_OfOptions(CategoryID.CloudSync, TabID.Account, "SignIn_CloudSync")
{
    public override Category? ParentCategory => game.GetCategory(CategoryID.Account);
    public override string Description => GetString("CloudSync_CloudSync_CategoryDescription_Google");

    protected override void CreateItems()
    {
        CreateCategoryItem(new Action_CloudSync_SyncEverythingNow(), db.categoryItemGroup_cloudSync);
        CreateCategoryItem(new Action_CloudSync_SyncAchievementsNow(), db.categoryItemGroup_googlePlay);
    }
}

public sealed class Action_CloudSync_SyncEverythingNow : Action
{
    public override string Title => GetString("CloudSync_Synchronize").AddThreeDots();
    public override string RightPanelTitle => GetString("SignIn_CloudSync");
    public override string Description =>
        GetString("CloudSync_SyncEverything_Google") + StringConsts.DoubleNewLine + GetString("CloudSync_SyncEverything_However");
    public override string ConfirmText => Title;
    public override bool ShowPlatformIcon_RightPanelTitle => true;
    /// <summary>
    /// True in just those cases in which ExecuteAction ends in an alert instead of starting to
    /// synchronize. Signed in and on the title but offline, for example, gives true. A condition
    /// added to one of the two belongs in the other.
    /// </summary>
    public override bool PlayConfirmSound => game.PlayerIsRompingThroughDungeon || !platform.IsHookedAndReady || !device.HasInternet;

    public override void ExecuteAction()
    {
        // The order decides which reason is told when several apply: a player who is in a dungeon,
        // signed out and offline hears about the dungeon alone.
        if (game.PlayerIsRompingThroughDungeon)
            Alert.ShowTexts("SignIn_CloudSync", "CloudSync_UnableToSyncBecauseDungeonIsActive", "SignIn_PleaseExitCurrentDungeon");
        else if (!platform.IsHookedAndReady)
            Alert.ShowTexts("SignIn_NotSignedIn", "CloudSync_PleaseSignInFirst");
        else if (device.HasInternet)
            db.gameState_cloudSync_syncingManually.AddToStack();
        else
            Alert.ShowSimpleAlert_InternetRequired();
    }
}

public sealed class Action_CloudSync_SyncAchievementsNow : Action
{
    public override string Title => GetString("CloudSync_SyncAchievements");
    public override string Description =>
        GetString("CloudSync_SyncAchievements_GooglePlay") + StringConsts.DoubleNewLine + GetString("CloudSync_SyncAchievements_ManualDescription");
    public override string ConfirmText => GetString("CloudSync_Synchronize");
    public override bool ShowPlatformIcon_RightPanelTitle => true;

    public override void ExecuteAction()
    {
        Log.Info("Action_CloudSync_SyncAchievementsNow.ExecuteAction: Syncing achievement data...");
        // The pattern asks for the edition with a games service and for a finished sign-in at
        // once, so any other platform ends in the same alert as a player who is signed out.
        if (platform is not Platform_MidGameSignIn { IsHookedAndReady: true } edition)
        {
            Alert.ShowTexts("SignIn_NotSignedIn", "CloudSync_PleaseSignInFirst");
            return;
        }

        // This runs through all tasks before it returns, which is why the notification can follow
        // directly without waiting for an event.
        edition.SynchronizeAchievements();
        NotificationSystem.CreateNotification(Pictures.Get("title/badge"), GetString("SignIn_AchievementSync"), GetString("CloudSync_SynchronizationComplete"),
            NotificationSystem.colorProfile_default);
    }
}

/// <summary>Asks whether everything that is kept with the service shall be deleted there.</summary>
public sealed class Action_MobileCloud_DeleteAllData_Prompt : Action
{
    public override string Title => GetString("CloudSync_DeleteCloudData");
    public override string Description =>
        GetString("CloudSync_DeleteCloudData_Description_Google") + StringConsts.DoubleNewLine
        + GetString("COMMON_ThisActionCanNotBeUndone").WrapAsOrangeWarning();
    public override string ConfirmText => GetString("COMMON_Delete").AddThreeDots();
    public override bool PlayConfirmSound => false;
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Warning);

    public override void ExecuteAction()
    {
        // Deleting needs a signed-in player and no run in progress. Everything below the return is
        // a refusal.
        if (platform.IsHookedAndReady && !game.PlayerIsRompingThroughDungeon)
        {
            string question = GetString("CloudSync_DeleteCloudData_Prompt_Google") + StringConsts.DoubleNewLine + GetString("COMMON_ThisActionCanNotBeUndone");
            new Alert(GetString("Privacy_DeleteData"), question, new Action_DismissAlert(GetString("Menus_Cancel")), new Action_MobileCloud_DeleteAllData())
            {
                // The progress alert and the result carry this id too, and OnDeletingEnded looks
                // for it.
                id = AlertID.CloudSync_DeleteAllData,
            }.ShowAlert();
            return;
        }

        canvasMenu.purchaseErrorSoundProfile.PlaySoundEffect();
        // Here at least one condition has failed. Being signed in means that the run is in the
        // way; whoever is signed out is told to sign in, even if he is in a dungeon as well.
        if (platform.IsHookedAndReady)
            Alert.ShowTexts("Privacy_DeleteData", "Privacy_UnableToDelete_DungeonIsActive", "SignIn_PleaseExitCurrentDungeon");
        else
            Alert.ShowTexts("SignIn_NotSignedIn", "CloudSync_UnableToDeleteData", "CloudSync_PleaseSignInFirst");
    }
}

/// <summary>
/// Shows an alert without buttons and then starts the deletion. The alert has to be up first:
/// OnDeletingEnded replaces it with the result, and stays silent if no alert with this id exists by
/// then.
/// </summary>
public sealed class Action_MobileCloud_DeleteAllData : Action
{
    public override string ConfirmText => GetString("COMMON_Delete");

    public override void ExecuteAction()
    {
        new Alert
        {
            id = AlertID.CloudSync_DeleteAllData,
            title = GetString("Privacy_DeleteData"),
            description = GetString("Privacy_DeletingData").AddThreeDots(),
            showInfiniteProgressBar = true,
        }.ShowAlert();
        (platform as Platform_MidGameSignIn)?.Service.DeleteTexts();
    }
}
