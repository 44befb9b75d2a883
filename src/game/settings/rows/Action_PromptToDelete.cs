namespace Cindervale;

/// <summary>Deletes something for good, once the player has said so twice and is not in the middle of a run.</summary>
/// <param name="stringID">Of its title, and the beginning of its other texts.</param>
/// <param name="stringID_refusal">Of the sentence for whoever is in the middle of a run.</param>
/// <param name="alertID">Of the question.</param>
/// <param name="delete">Does it, and tells the player.</param>
public sealed class Action_PromptToDelete(string stringID, string stringID_refusal, AlertID alertID, Callback delete) : Action
{
    public static Action_PromptToDelete SavedGames() =>
        new("Save_DeleteSavedGames", "Save_CantDelete_Description", AlertID.DeleteSavedGames,
            static () => game.DeleteAllSavedGameFiles(createNotification: true));

    public static Action_PromptToDelete HighScores() =>
        new("HighScore_DeleteHighScores", "HighScore_CantDelete_Description", AlertID.DeleteHighScores,
            static () => game.account.DeleteHighScores(createNotification: true));

    public static Action_PromptToDelete TaskProgress() =>
        new("Achievement_ResetAchievements", "Achievement_CantDelete_Description", AlertID.ResetTaskProgress,
            static () => game.account.DeleteAchievementsAndTaskProgress(createNotification: true));

    public override string Title => GetString(stringID);
    public override string Description =>
        GetString(stringID + "_Description") + StringConsts.DoubleNewLine + GetString("COMMON_ThisActionCanNotBeUndone").WrapAsOrangeWarning();
    public override string ConfirmText => GetString("COMMON_Delete").AddThreeDots();
    public override bool PlayConfirmSound => false;
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Warning);

    public override void ExecuteAction()
    {
        if (platform.StorageTypeHasChangedThisSession)
        {
            AlertBox.ShowAlert_UnableToDelete_StorageTypeHasChangedThisSession();
        }
        else if (game.PlayerIsRompingThroughDungeon)
        {
            Alert.ShowTexts("COMMON_CantDelete", stringID_refusal);
        }
        else
        {
            new Alert(Title, GetString(stringID + "_Question"), new Action_DismissAlert(GetString("Menus_Cancel")), new Confirmed(delete))
            {
                id = alertID,
            }.ShowAlert();
        }
    }

    private sealed class Confirmed(Callback delete) : Action
    {
        public override string ConfirmText => GetString("COMMON_Delete");
        public override SoundEffectProfile CustomConfirmSoundProfile => AlertBox.checkmarkSound;
        public override void ExecuteAction() => delete();
    }
}
