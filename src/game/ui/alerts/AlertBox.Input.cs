namespace Cindervale;

// What players press while an alert is up.
public sealed partial class AlertBox : ITakesInput
{
    internal static readonly SoundEffectProfile confirmSoundProfile = new("menu_confirm") { type = SoundEffectType.AlertBox };
    internal static readonly SoundEffectProfile cancelSoundProfile = new("menu_back") { type = SoundEffectType.AlertBox };

    private byte touchUps; // fingers lifted since the alert is shown

    /// <summary>Whatever key answers, its button is seen to go down.</summary>
    public void OnGameAwake()
    {
        HardReset();
        foreach (var player in game.humanPlayers.Append(game.SystemPlayer!))
        {
            player.menusGoBack.touchAreas = [.. player.menusGoBack.touchAreas, buttonA.touchArea];
            player.menusGoForward.touchAreas = [.. player.menusGoForward.touchAreas, buttonB.touchArea, giantConfirmButton.touchArea];
        }
    }

    public bool TakesInputFrom(Player player) => IsFadingInOrShowing;

    public void ProcessInputForPlayer(Player player)
    {
        if (InputPreventer.IsOn || currentAlert is not { } alert || LoadingScene.Current != null) // behind that one nobody has read it yet
            return;
        if (game.cutscene.IsFadingToBlack) // whether to skip the scene is settled
            return;
        if (player.menusGoBack.isUp || buttonA.IsClicked())
            PerformAction(alert.actionA);
        else if (player.menusGoForward.isUp || buttonB.IsClicked() || giantConfirmButton.IsClicked())
            PerformAction(alert.actionB ?? alert.actionA);
        else if (alert.style == AlertStyle.Corner && player.inputDevice is { IsTouchscreen: true, TouchCount: 1, AnyTouchIsUp: true })
            CountTouch(alert);
        else
            return;
        InputPreventer.PreventInput();
    }

    /// <summary>The first touch may have been meant for the scene behind.</summary>
    private void CountTouch(Alert alert)
    {
        if (++touchUps >= 2)
            PerformAction(alert.actionA);
    }

    private void PerformAction(Action? action)
    {
        if (action == null)
            return;
        var alert = currentAlert;
        action.ExecuteAction();
        if (!action.PlayConfirmSound)
            return;
        bool isCancelling = alert is { actionA: { } a, actionB: not null } && a == action;
        (action.CustomConfirmSoundProfile ?? (isCancelling ? cancelSoundProfile : confirmSoundProfile)).PlaySoundEffect();
    }
}
