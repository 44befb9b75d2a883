/*
 * Offers developer rows that change figures of the network stress tester. CreateAll makes them,
 * each with a name, one or two buttons and, where the figure has a floor, a test that dims the
 * first button. A press runs the step of its button on the tester and then tells the tester that
 * its options changed. The rows keep no figure themselves but ask the tester at each use.
 */
namespace Cindervale;

/// <summary>One of the figures of the <see cref="NetworkStressTester"/>, for developers. It can be changed while the game is on a server.</summary>
public sealed class Action_SetUpStressTest : Action
{
    /// <summary>
    /// Compared with the delay before a step, not after it. Just above 0.3 the button still works,
    /// so one last step can end below this by almost a whole increment.
    /// </summary>
    private const float ShortestDelayToDecrease = 0.3f; // seconds

    private static NetworkStressTester Tester => NetworkStressTester.Create();

    private readonly string name;
    private readonly (string Text, Action<NetworkStressTester> Step)[] buttons;
    private readonly Func<NetworkStressTester, bool>? isLeast;

    /// <param name="name">Of the row.</param>
    /// <param name="isLeast">True while the first button can do nothing.</param>
    /// <param name="buttons">One, or two: less and more.</param>
    private Action_SetUpStressTest(string name, Func<NetworkStressTester, bool>? isLeast, params (string Text, Action<NetworkStressTester> Step)[] buttons) =>
        (this.name, this.isLeast, this.buttons) = (name, isLeast, buttons);

    /// <summary>
    /// The client count jumps to 5 from anything below it and then rises by 5, so 0 gives 5, 10,
    /// 15, and 3 also gives 5. Its single button only raises it.
    /// </summary>
    public static Action[] CreateAll() =>
    [
        new Action_SetUpStressTest("Client Count", null,
            ("Increase Clients", static tester => tester.totalExtraClients = tester.totalExtraClients < 5 ? 5 : tester.totalExtraClients + 5)),
        new Action_SetUpStressTest("Delay Between Sends", static tester => tester.delayBetweenSends <= ShortestDelayToDecrease,
            ("Decrease Delay", static tester => tester.delayBetweenSends -= NetworkStressTester.DelayBetweenSends_Increment),
            ("Increase Delay", static tester => tester.delayBetweenSends += NetworkStressTester.DelayBetweenSends_Increment)),
        new Action_SetUpStressTest("Messages Per Frame", static tester => tester.numberOfMessagesToSendPerFrame <= 1,
            ("Decrease Messages", static tester => tester.numberOfMessagesToSendPerFrame -= NetworkStressTester.NumberOfMessagesToSendPerFrame_Increment),
            ("Increase Messages", static tester => tester.numberOfMessagesToSendPerFrame += NetworkStressTester.NumberOfMessagesToSendPerFrame_Increment)),
    ];

    public override string Title => name;
    public override string RightPanelTitle => NetworkStressTester.Title;
    public override string Description => Tester.DescriptionForRightPanel;
    public override byte TotalConfirmButtonsToShow => (byte)buttons.Length;
    /// <summary>
    /// A lone button keeps the full size. Of two, only a text above 14 characters shrinks:
    /// "Decrease Delay" has exactly 14 and stays, "Decrease Messages" has 17 and shrinks.
    /// </summary>
    public override string ConfirmText => buttons.Length == 1 ? buttons[0].Text : WordsOf(buttons[0].Text);
    /// <summary>
    /// In a row with one button, ^1 is the same entry as 0, so the secondary members never reach
    /// past the array.
    /// </summary>
    public override string ConfirmText_Secondary => WordsOf(buttons[^1].Text);
    public override bool DimConfirmButton => !device.isOnline || isLeast?.Invoke(Tester) == true;
    public override bool DimConfirmButton_Secondary => !device.isOnline;
    public override void ExecuteAction() => Take(buttons[0].Step);
    public override void ExecuteAction_Secondary() => Take(buttons[^1].Step);

    /// <summary>Two buttons have little room.</summary>
    private static string WordsOf(string text) => text.Length > 14 ? $"<size=9>{text}</size>" : text;

    private static void Take(Action<NetworkStressTester> step)
    {
        // The step comes first, so that the tester is told when the new figure is already in
        // place.
        step(Tester);
        Tester.OnAdvancedOptionsChanged();
    }
}
