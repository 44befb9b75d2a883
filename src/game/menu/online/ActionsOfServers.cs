/*
 * Finds relay servers, lets the player choose one, and edits the texts a run needs: its name,
 * password, server addresses and the player's own name. Action_OnlineSetup is the base for rows of
 * the setup pages and fills their right panel. Typed text travels in a CustomString shared by a
 * prompt and the action that runs on confirming, which then saves it. A change of server or
 * address also has to reach the states that hold fetched lists, or these would show what belongs
 * to the old one.
 */
namespace Cindervale;

// Finding a server, and saying what the run on it shall be called.

/// <summary>Looks for servers anew.</summary>
public sealed class Action_NetworkSetup_GetRelayServers : Action
{
    public override string Title => GetString("Multiplayer_CreateGame") + Language.Current.threeDots;
    public override string RightPanelTitle => GetString("Multiplayer_CreateGame");
    public override string ConfirmText => GetString("Network_RefreshServers");
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Reload);
    public override SoundEffectProfile CustomConfirmSoundProfile => canvasMenu.sound_refreshStart;
    public override SoundEffectProfile RefreshButtonSoundEffectProfile => canvasMenu.sound_refreshStart;
    public override bool DimConfirmButton => db.gameState_retrievingRelayServers.IsOnStack;
    public override bool DimRefreshButton => DimConfirmButton;

    public override void ExecuteAction()
    {
        // Decided by the version of the game. The alert uses plain English text here instead of
        // string IDs.
        if (app.version.versionStruct.allowInternetGames)
            db.gameState_retrievingRelayServers.AddToStack();
        else
            Alert.ShowWarning("Not Enabled", "Internet games are not currently enabled for this version.");
    }
}

/// <summary>A row that tells about the run that is being set up.</summary>
public abstract class Action_OnlineSetup : Action
{
    /// <summary>
    /// A row that does not override this repeats its title on the button, as "Start" does.
    /// </summary>
    public override string ConfirmText => Title;
    public override bool ShowScrollbarIfNeeded => true;
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Forward);

    public override void PrepRightPanelForMode()
    {
        // Name and password go to the panel on the host page alone; on other pages it gets null
        // for both.
        bool isHost = canvasMenu.CurrentCategory is Category_OnlineCoop_Host;
        canvasMenu.PrepRightPanel_OnlineDungeonSetup(isHost ? network.customString_gameName : null, isHost ? network.customString_createGame_password : null);
    }
}

public sealed class Action_OnlineCoop_EnterCategoryToSelectServer(Category previousCategory) : Action_OnlineSetup
{
    /// <summary>The row names the one that "Start" will use, whomever one has visited meanwhile.</summary>
    public override string Title => GetString("COMMON_Server") + Language.Current.ColonAndSpace
        + (network.LAST_SELECTED_SERVER_STRUCT_TO_HOST_WITH is { } server
            ? UIText.Plain(server.ServerName).WrapAsYellow()
            : $"<{GetString("COMMON_None")}>".WrapAsGrey());

    public override string ConfirmText => GetString("Network_SelectServer") + Language.Current.threeDots;

    /// <summary>
    /// The page must be registered under this ID and be of this type, or the call fails. It is
    /// handed the category that this row was made with.
    /// </summary>
    public override void ExecuteAction() =>
        ((Category_OnlineCoop_SelectServer)game.GetCategory(CategoryID.OnlineCoop_SelectServer)!).ShowFrom(previousCategory);
}

/// <summary>
/// Wraps the usual edit prompt in a setup row, so the right panel still shows the run while title
/// and execution come from the inner action. Nothing runs on confirming: the text stays in
/// customString for whoever reads it later.
/// </summary>
public sealed class Action_NetworkSetup_EditText(CustomString customString, string stringID_edit, string stringID_label) : Action_OnlineSetup
{
    private readonly Action_PromptPlayerToEditCustomString action = new(customString, stringID_label, stringID_edit, stringID_label, actionOnConfirm: null);

    public override string Title => action.Title;
    public override string ConfirmText => GetString(stringID_edit) + Language.Current.threeDots;
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_EditPencil);
    public override void ExecuteAction() => action.ExecuteAction();
}

/// <summary>One of several servers.</summary>
public sealed class Action_NetworkSetup_SelectServer(RelayServerStruct serverStruct) : Action
{
    private readonly Action refresh = new Action_NetworkSetup_GetRelayServers();

    public override string Title => UIText.Plain(serverStruct.GetServerName(stripProvider: true));
    public override string ConfirmText => GetString("COMMON_Select");
    public override bool ShowRadioButton => true;
    public override bool IsSelectedForRadioButton => network.LAST_SELECTED_SERVER_STRUCT_TO_HOST_WITH == serverStruct;
    /// <summary>
    /// The server in use can't be selected again, so its button is dim.
    /// </summary>
    public override bool DimConfirmButton => IsSelectedForRadioButton;
    public override bool UsesRightAlignedText => true;
    /// <summary>
    /// A server without a measured ping is passed on as -1, here and in the right panel.
    /// </summary>
    public override string RightAlignedText => $"<size=14>{(serverStruct.Ping?.Milliseconds ?? -1).ToString_XMilliseconds(wrapWithColor: true)}</size>";
    public override bool ShowRefreshButton => true;
    public override string RefreshButtonText => GetString("Network_RefreshServers");
    public override Action RefreshButtonAction => refresh;

    public override void PrepRightPanelForMode() => canvasMenu.PrepRightPanel_Server(serverStruct, serverStruct.Ping?.Milliseconds ?? -1);

    public override void ExecuteAction()
    {
        // Saved runs are fetched from one server, so the state that holds them must hear of the
        // change. Otherwise a list marked as finished could be taken for that of the new server.
        db.gameState_retrievingOnlineCoopSavedGames.OnUserSelectedDifferentServer();
        network.SetPendingServerStruct(serverStruct);
        canvasMenu.HideContextMenu(playSoundEffect: false);
    }
}

/// <summary>The player has typed where friends meet.</summary>
/// <param name="typed">One address or several.</param>
/// <param name="next">What he was about to do.</param>
public sealed class Action_NetworkSetup_SetServers(CustomString typed, Action? next) : Action
{
    public override string DescriptionForInputPrompt => GetString("Network_ServerAddress_Description");
    public override string ConfirmTextForInputPrompt => GetString("Network_EnterServerAddress") + Language.Current.threeDots;

    public static Action CreateRow(Action? next = null)
    {
        // The same object goes to the prompt and to the action below. That is how the action finds
        // the typed text when it is executed.
        var typed = new CustomString(Options.LongestServerAddresses) { stringID_header = "Network_ServerAddress", example = "192.168.0.7" };
        return new Action_PromptPlayerToEditCustomString(
            typed, "Network_ServerAddress", "Network_EnterServerAddress", "Network_ServerAddress", new Action_NetworkSetup_SetServers(typed, next),
            static () => app.options.onlineServers.Text);
    }

    public override void ExecuteAction()
    {
        // Stored first, so that KnownServers is asked after the new addresses are in place.
        app.options.onlineServers.SetText(typed.theString.Trim(), saveToDisk: true);
        db.gameState_retrievingOnlineCoopSavedGames.OnUserSelectedDifferentServer();
        // Both lists came from the old addresses. They are emptied so that no row leads to a
        // server which is no longer meant.
        db.gameState_retrievingRelayServers.relayServerStructs.Clear();
        db.gameState_retrievingInternetGameList.gameHeartbeats.Clear();
        // Goes on with what the player wanted only if there is a server to do it with. After an
        // empty entry, for example, the page may have to be shown again instead.
        if (next != null && KnownServers.Any)
        {
            next.ExecuteAction();
            return;
        }

        // With no page open there is nothing to rebuild, and the addresses are saved already.
        if (canvasMenu.CurrentCategory is not { } page)
            return;
        // The rebuild is requested before the page is told that it is active, so its rows are made
        // anew from the new addresses.
        canvasMenu.NeedsToForceRebuildCurrentCategory();
        page.OnBecameActiveCategory(); // it may know now where to look
    }
}

/// <summary>Others read it over his head. Without one he is the "Player" of the language.</summary>
public sealed class Action_NetworkSetup_SetOwnName(CustomString typed) : Action
{
    public override string DescriptionForInputPrompt => GetString("Network_OwnName_Description");

    public static Action CreateRow()
    {
        // Shared by prompt and action as with the server addresses, and limited to the length of a
        // creature's name.
        var typed = new CustomString(StringConsts.CreatureNameMaxLength) { stringID_header = "COMMON_Name" };
        return new Action_PromptPlayerToEditCustomString(
            typed, "COMMON_Name", "COMMON_EditName", "COMMON_Name", new Action_NetworkSetup_SetOwnName(typed),
            static () => game.account.NameOfHisOwn);
    }

    public override void ExecuteAction()
    {
        // The ref makes the assignment below land in the array itself. The first entry must exist;
        // its other values are kept by "with".
        ref var info = ref game.account.lastUsedHumanPlayerInfos[0];
        // A name of spaces is stored as an empty one, which is how a player gives up a name of his
        // own.
        info = info with { couchCoopPlayerName = typed.theString.Trim() };
        game.account.CommitAccountToDisk();
    }
}
