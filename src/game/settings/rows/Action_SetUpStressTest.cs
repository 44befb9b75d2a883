namespace Cindervale;

/// <summary>One of the figures of the <see cref="NetworkStressTester"/>, for developers.</summary>
/// <param name="title">What it is called.</param>
/// <param name="value">As the row shows it.</param>
/// <param name="step">Changes it by one step, up or down.</param>
public sealed class Action_SetUpStressTest(string title, Func<NetworkStressTester, string> value, Action<NetworkStressTester, int> step) : Action
{
    private static NetworkStressTester Tester => NetworkStressTester.Create();

    public static IEnumerable<Action> CreateAll() =>
    [
        new Action_SetUpStressTest("Extra clients", static tester => $"{tester.totalExtraClients}", static (tester, by) => tester.totalExtraClients += by * NetworkStressTester.TotalExtraClients_Increment),
        new Action_SetUpStressTest("Delay between sends", static tester => $"{tester.delayBetweenSends:0.#} s", static (tester, by) => tester.delayBetweenSends += by * NetworkStressTester.DelayBetweenSends_Increment),
        new Action_SetUpStressTest("Messages per frame", static tester => $"{tester.numberOfMessagesToSendPerFrame}", static (tester, by) => tester.numberOfMessagesToSendPerFrame += by * NetworkStressTester.NumberOfMessagesToSendPerFrame_Increment),
    ];

    public override string Title => title;
    public override string RightPanelTitle => NetworkStressTester.Title;
    public override string Description => Tester.DescriptionForRightPanel;
    public override bool UsesRightAlignedText => true;
    public override string RightAlignedText => value(Tester).WrapAsYellow();
    public override byte TotalConfirmButtonsToShow => 2;
    public override string ConfirmText => GetString("COMMON_Decrease");
    public override string ConfirmText_Secondary => GetString("COMMON_Increase");
    public override void ExecuteAction() => Change(-1);
    public override void ExecuteAction_Secondary() => Change(1);

    private void Change(int by)
    {
        step(Tester, by);
        Tester.OnAdvancedOptionsChanged();
    }
}
