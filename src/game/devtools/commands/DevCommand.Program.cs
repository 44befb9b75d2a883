namespace Cindervale;

// What has nothing to do with a run.
public sealed partial class DevCommand
{
    /// <summary>Known by name only.</summary>
    private static readonly string[] withoutEffect =
    [
        "Assign Random Values To Achievements", "Earn All Achievements", "Earn All Achievements (Nearly)",
        "Earn Random Achievement", "Make Merchant Stock Bullshot Goods", "Reset Achievement", "Unlock All Weapons",
        "Set LED Color", "Force Touchscreen Glyphs", "Show Fake Friend Entries",
    ];

    private static IEnumerable<DevCommand> ForProgram()
    {
        foreach (int total in (int[])[1, 3, 10])
        {
            yield return Anytime(
                $"Show Alerts {total}", () => ShowAlerts(total, returnToTitleScreen: false), () => $"{GetString("DevCommand_ShowAlerts")} × {total}");
        }

        yield return Anytime("Show Alerts Return To Title", static () => ShowAlerts(3, returnToTitleScreen: true),
            static () => GetString("DevCommand_ShowAlerts") + " × 3 (+ return to title)");
        yield return Anytime("Create Notification", static () =>
            NotificationSystem.CreateNotification(game.notificationSystem.icon_person, "foo foo", "bar bar", NotificationSystem.colorProfile_grey));
        yield return Anytime("Throw Error", static () =>
        {
            Log.Error("Oh hey it's an error");
            app.fileSystem.ShowFileLockedIOErrorAlert("Foo.cv2");
        }, static () => GetString("DevCommand_ThrowError"));

        foreach (var language in db.languages)
        {
            yield return new($"Set Language: {language.id}", () => app.options.SetLanguage(language, writeOptionsToDisk: false))
            {
                IsEnabled = () => Language.Current == language,
            };
        }

        foreach (short rate in (short[])[30, 60, 120, 144, 240, -1])
        {
            yield return new($"Set Target Framerate {rate}", () => Done(() => App.SetTargetFrameRate(rate, setFixedTimestep: true)),
                With("DevCommand_SetTargetFrameRate", rate))
            {
                IsEnabled = () => Clock.TargetFrameRate == rate,
            };
        }

        foreach (var id in Enum.GetValues<ScriptedSequenceID>())
        {
            if (db.GetScriptedSequence(id) != null)
            {
                yield return InRun(
                    $"Play Scripted Sequence {id}", () => ScriptedSequence.StartScriptedSequence(id), With("DevCommand_PlayScriptedSequence", id));
            }
        }

        yield return InRun("Show Blacksmith Menu", static () => new Action_ShowBlacksmithMenu(game.GetFirstActiveHumanPlayer()!).ExecuteAction());
        foreach (var track in SpeechTrack.All)
            yield return Anytime($"Play Speech {track.Name}", track.PlaySpeechTrack, With("DevCommand_PlaySpeech", () => track.Name));
        yield return Anytime("Spawn Cat", static () => Log.Error("TODO: Rewrite this."));
        foreach (var id in Enum.GetValues<TemporaryItemID>().Where(static id => id != TemporaryItemID.Null))
        {
            yield return Anytime($"Hold Temporary Item {id}",
                static () => Log.Warn("WARNING: DevCommand_HoldTemporaryItem: TODO: Re-enable / fix the code to do something here."),
                With("DevCommand_HoldTemporaryItem", id));
        }

        foreach (string words in withoutEffect)
            yield return Anytime(words, static () => { }, () => $"{words} (no effect)");
    }

    private static void ShowAlerts(int total, bool returnToTitleScreen)
    {
        game.devBar.FadeOut();
        for (int i = 0; i < total; i++)
        {
            string text = game.seedFactory_generic.GetRandomInt(0, 2) == 1 ? "Test alert, text one." : "Test alert, text two.";
            new Alert($"Alert {i}", text, Alert.GetAction_DismissAlert(), i == 0 ? null : Alert.GetAction_DismissAlert())
            {
                returnToTitleScreenInsteadOfClosing = returnToTitleScreen && i == total - 1,
            }.ShowAlert();
        }
    }
}
