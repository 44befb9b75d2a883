namespace Cindervale;

// What players press while an alert is up.
public sealed partial class AlertBox : ITakesInput
{
    private const double LeastTimeToRead = 0.2; // seconds

    internal static readonly SoundEffectProfile confirmSoundProfile = new("menu_confirm") { type = SoundEffectType.AlertBox };
    internal static readonly SoundEffectProfile cancelSoundProfile = new("menu_back") { type = SoundEffectType.AlertBox };
    private static readonly SoundEffectProfile choiceSound = new("menu_move") { type = SoundEffectType.AlertBox };

    private byte touchUps; // fingers lifted since the alert is shown
    private double shownSince; // in real time: the box may wait for a slow machine, the player does not
    private bool agreesUnread;

    /// <summary>Which of two buttons the keys press. Whoever was on his way back, and is asked whether he wants to leave, hardly does.</summary>
    private bool isFirstChosen;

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
        if (player.menusGoForward.isDown)
            BeginToAnswer(alert);
        if (alert.IsGoodNewsWithoutButton && (player.menusGoBack.isUp || player.menusGoForward.isUp))
            DismissCurrentAlert();
        else if (player.menusGoBack.isUp || buttonA.IsClicked())
            PerformAction(alert.actionA);
        else if (buttonB.IsClicked() || giantConfirmButton.IsClicked())
            PerformAction(alert.actionB ?? alert.actionA);
        else if (player.menusGoForward.isUp && !agreesUnread)
            PerformAction(alert.actionB == null || isFirstChosen && !player.InputDeviceIsTouchscreen ? alert.actionA : alert.actionB);
        else if (HasChoice(alert) && PointedAt(player) is { } isFirst)
            Choose(alert, isFirst);
        else if (alert.style == AlertStyle.Corner && player.inputDevice is { IsTouchscreen: true, TouchCount: 1, AnyTouchIsUp: true })
            CountTouch(alert);
        else if (alert.style == AlertStyle.Corner && player.inputDevice is { IsTouchscreen: false, AnyMainButtonIsDown: true } && !SomebodyAnswers())
            PerformAction(alert.actionA); // whoever did not mean the question just presses on
        else
            return;
        InputPreventer.PreventInput();
    }

    #region Two buttons

    private static bool HasChoice(Alert alert) => alert is { actionA: not null, actionB: not null, style: AlertStyle.Modal };

    private static bool SomebodyGoesBack() =>
        game.SystemPlayer is { } steering && GoesBack(steering) || game.humanPlayers.Exists(GoesBack);

    private static bool GoesBack(Player player) => player.menusGoBack.isDown || player.menusGoBack.isUp;

    private bool? PointedAt(Player player) => player.menusNavigateLeft.isDown ? true
        : player.menusNavigateRight.isDown ? false
        : player.ChoosesByMouse(bothButtons) is { } pointedAt ? pointedAt == buttonA
        : null;

    private void Choose(Alert alert, bool isFirst)
    {
        if (isFirstChosen == isFirst)
            return;
        isFirstChosen = isFirst;
        MarkChoice(alert);
        choiceSound.PlaySoundEffect();
    }

    private void BeginToAnswer(Alert alert)
    {
        agreesUnread = alert.actionB != null && Clock.RealTime < shownSince + LeastTimeToRead; // a hasty second press of whatever asked the question
        if (!isFirstChosen || !HasChoice(alert))
            return;
        buttonB.SetCursorIsOverButton(false);
        buttonA.SetCursorIsOverButton(true);
    }

    #endregion

    /// <summary>Answers count when the key comes up again.</summary>
    private static bool SomebodyAnswers() => game.humanPlayers.Exists(static player => player.menusGoForward.isDown || player.menusGoBack.isDown);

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
