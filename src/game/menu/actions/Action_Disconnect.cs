/*
 * Ends a connection, or an attempt at one, and decides what the player sees afterwards.
 * ExecuteAction notes whether the device was online, disconnects, clears what an unfinished
 * attempt left behind, and then picks an alert by the DisconnectReason. Its switch depends on
 * order, since two cases test state instead of a reason. Action_PromptToDisconnect asks the player
 * first and passes DisconnectReason.Null, which here means that he chose to leave.
 */
namespace Cindervale;

/// <summary>The only way out of an online run, for players and for whatever has gone wrong.</summary>
public sealed class Action_Disconnect(DisconnectReason reason) : Action
{
    public override string Title => ConfirmText;

    /// <summary>
    /// The "when" also holds if there is no game or no current run: a texture error is then
    /// confirmed with OK, as there is nothing to disconnect from.
    /// </summary>
    public override string ConfirmText => reason switch
    {
        DisconnectReason.INTERNAL_StuckAtConnecting => GetString("Menus_Cancel"),
        DisconnectReason.INTERNAL_HealthbarRenderTextureError when game?.currentGameStruct is not { IsOnlineCoop: true } => GetString("COMMON_OK"),
        _ => GetString("Network_Disconnect"),
    };

    public override void ExecuteAction()
    {
        // Read before Disconnect, so that the steps below judge by the state at the moment of the
        // click.
        bool wasOnline = device.isOnline;
        device.currentGameClient?.Disconnect();
        // Other reasons leave the checker as it is, so a run lost through an error isn't treated
        // like one left on purpose.
        if (wasOnline && reason == DisconnectReason.Null)
            network.rejoinGameChecker.Enabled = false; // he wanted to leave
        if (!wasOnline)
        {
            // Not online yet means that hosting or connecting may still be under way; its game
            // state and its alert would otherwise remain.
            db.gameState_initialisingAsNetworkHost.RemoveFromStack();
            alertBox.ClearAlertsWithID(AlertID.ConnectingToServer);
        }

        switch (reason)
        {
            // Stands before the offline case because this error is reported without a connection,
            // too.
            case DisconnectReason.INTERNAL_HealthbarRenderTextureError:
                CreateAlertAndReturnToTitle(
                    GetString("Error_InternalError"), Paragraphs("Error_ACriticalHealthbarTextureErrorHasOccurred", "Error_PleaseTryLoadingTheGameAgain"));
                break;
            // Ends the matter for whoever wasn't online: INTERNAL_StuckAtConnecting, used as a
            // Cancel button while connecting, closes the attempt and shows no further alert.
            case var _ when !wasOnline:
                break;
            // The name of the enum value becomes part of a string ID, such as
            // "DisconnectReason_InvalidMessageID". Renaming a value needs a renamed text.
            case DisconnectReason.CreatureDataIsMissing or DisconnectReason.ObjectDataIsMissing or DisconnectReason.InvalidMessageID
                or DisconnectReason.InvalidJsonString:
                CreateAlertAndReturnToTitle(
                    GetString("DisconnectReason_DataSyncError"), Paragraphs("DisconnectReason_" + reason, "DisconnectReason_PleaseTryReconnecting"));
                break;
            case DisconnectReason.INTERNAL_Afk:
                CreateAlertAndReturnToTitle(GetString("COMMON_Disconnected"), GetString("Afk_YouHaveBeenDisconnectedDueToInactivity"));
                break;
            case DisconnectReason.INTERNAL_NotRompingThroughDungeon:
                CreateAlertAndReturnToTitle(
                    GetString("COMMON_Error") + Language.Current.ColonAndSpace + GetString("COMMON_Disconnected"),
                    Paragraphs("DisconnectReason_ClientIsNotRompingThroughDungeon", "DisconnectReason_PleaseTryReconnecting"));
                break;
            case DisconnectReason.INTERNAL_InvalidPlayerStructData:
                CreateAlertAndReturnToTitle(
                    GetString("COMMON_Disconnected"),
                    GetString("COMMON_Error") + Language.Current.ColonAndSpace + GetString("DisconnectReason_InvalidPlayerData"));
                break;
            // Reached online by reasons without an alert of their own, such as Null. Outside the
            // dungeon nothing more happens.
            case var _ when game.PlayerIsRompingThroughDungeon:
                db.gameState_returningToTitleScreen.AddToStack();
                break;
        }
    }

    private static string Paragraphs(string stringID_first, string stringID_second) =>
        GetString(stringID_first) + StringConsts.DoubleNewLine + GetString(stringID_second);

    /// <summary>
    /// Pausing offline matters for the texture error alone, as the other alerts are reached only by
    /// whoever was online.
    /// </summary>
    private void CreateAlertAndReturnToTitle(string title, string message) => new Alert(title, message, Alert.GetAction_DismissAlert())
    {
        returnToTitleScreenInsteadOfClosing = true,
        FORCE_RETURN_TO_TITLE_SCREEN = true,
        pauseGameIfPlayingOffline = reason == DisconnectReason.INTERNAL_HealthbarRenderTextureError,
    }.ShowAlert();
}

/// <summary>Asks first: the others play on without him.</summary>
public sealed class Action_PromptToDisconnect : Action
{
    /// <summary>Before the dungeon, nobody waits for whoever leaves.</summary>
    public override string Title => GetString(game.currentGameStruct is { DungeonHasBegun: true } ? "Network_Disconnect" : "COMMON_Leave");

    public override void ExecuteAction() => new Alert(
        GetString("Network_LeaveGame"), GetString("Network_DisconnectAndReturnToTitle_Question"),
        new Action_DismissAlert(GetString("COMMON_Stay")), new Action_Disconnect(DisconnectReason.Null))
    {
        touchscreen_showGlyphs = false,
    }.ShowAlert();
}
