namespace Cindervale;

// What players can do while a scene is shown or somebody speaks.

public sealed class Action_SkipCutscene : Action
{
    public override string ConfirmText => GetString("Cutscene_Skip");
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Skip_FastForward);

    public override void ExecuteAction()
    {
        game.cutscene.BeginFadingToBlack(CutsceneFinishType.Skip);
        alertBox.ClearAlertsWithID(AlertID.PromptToSkipCutscene);
    }
}

public sealed class Action_ResumeCutscene : Action
{
    public override string ConfirmText => GetString("Menus_Resume");
    public override bool PlayConfirmSound => false;

    public override void ExecuteAction()
    {
        db.gameState_promptingToSkipCutscene.RemoveFromStack();
        alertBox.ClearAlertsWithID(AlertID.PromptToSkipCutscene);
        game.soundEffectPlayer.UnpauseCurrentSoundEffects();
    }
}

/// <summary>Online, a scene goes on until everybody has seen enough.</summary>
public sealed class Action_VoteToSkipCutscene : Action
{
    public override string ConfirmText => GetString("Cutscene_VoteToSkip");
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Skip_FastForward);

    public override void ExecuteAction()
    {
        if (device.IsOffline)
            return;
        game.cutscene.VoteToSkip();
        db.gameState_promptingToSkipCutscene.RemoveFromStack();
        alertBox.ClearAlertsWithID(AlertID.PromptToSkipCutscene);
    }
}

/// <summary>Ends a talk with somebody who heals.</summary>
public sealed class Action_HealAllPlayerCreatures(bool fromLadyCindervale) : Action
{
    public override void ExecuteAction()
    {
        game.currentGameStruct.HealParty(removeBadDebuffs: fromLadyCindervale, emitHearts: true);
        if (!fromLadyCindervale)
            return;
        game.currentGameStruct.healsFromCindervale++;
        Others.Hear(Network.message_countHealFromCindervale, default);
    }
}
