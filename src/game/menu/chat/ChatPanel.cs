namespace Cindervale;

/// <summary>
/// What players of an online run say to each other, and what the game tells all of them: a few lines at the edge of the screen that fade by themselves, and a
/// box for whoever wants to say something. <see cref="ChatPanelRow"/> is a line, <see cref="ChatPanelMessageProfile"/> tells how each kind looks.
/// </summary>
public sealed partial class ChatPanel : CinderBehaviour, ITakesInput
{
    private const byte maxVisibleMessages = 6;
    private const byte maxMessageHistory = 50;

    /// <summary>Whoever has found it so often needs no hint any more.</summary>
    private const byte NumberOfTimesChattedCap = 3;

    private readonly FreeList<ChatPanelRow> availableRows = new();
    private readonly List<ChatPanelRow> currentRows = [];
    private readonly List<Said> messageStructs = [];
    private readonly List<string> messageHistory = [];
    private readonly CustomString customString = new(ChatPanelMessageStruct.MessageMaxLength) { stringID_header = "Chat_Chat" };
    private int messageHistoryIndex;
    private byte numberOfTimesChatted;

    /// <summary>Also what was said before: nobody of another run is taken for who said it.</summary>
    public void HardReset()
    {
        numberOfTimesChatted = 0;
        ForgetMessages();
        inputPrompt.HardReset();
    }

    public void ForgetMessages()
    {
        messageStructs.Clear();
        ReturnAllVisibleRows();
    }

    #region Lines

    /// <summary>A line, and who its sender was when it came: he may have left since, and the next run gives his number to somebody else.</summary>
    internal readonly record struct Said(ChatPanelMessageStruct Line, string? CachedPlayerName, PlayerColorID ColorID);

    /// <summary>The game tells everybody who plays here. Names of others in it were made harmless before.</summary>
    public void CreateSystemMessage(string text) => CreateRow(new(ChatPanelMessageType.ServerMessage, NetID.zero, text));

    /// <summary>Somebody has won something.</summary>
    public void CreateSystemMessage(PlayerStruct? player, Reward? reward)
    {
        if (player != null && reward != null)
            CreateSystemMessage(PartyNews.TextFor("Reward_PlayerGained", "[player]", player.name) + Language.Current.singleSpace + reward.RewardString);
    }

    /// <summary>Every line comes in here, also those of other machines.</summary>
    public void CreateRow(in ChatPanelMessageStruct line)
    {
        var sender = line.IsSaidByPlayer ? game.currentGameStruct.netIDDatabase.GetPlayerStruct(line.fromPlayerNetID) : null;
        if (line.IsSaidByPlayer && sender == null)
        {
            Log.Warn($"WARNING: No playerStruct found with netID {line.fromPlayerNetID}");
            return;
        }

        var said = new Said(line, sender?.name, sender?.playerColorID ?? default);
        messageStructs.Add(said);
        if (messageStructs.Count > maxVisibleMessages)
            messageStructs.RemoveAt(0);
        ShowMessage(said, animate: true);
    }

    private void ShowMessage(in Said said, bool animate)
    {
        var row = availableRows.Take() ?? ChatPanelRow.Make(rowContainer, this);
        currentRows.Add(row);
        row.Object.Active = true;
        row.SetData(said, animate);
        if (currentRows.Count > maxVisibleMessages)
            ReturnToPool(currentRows[0]);
        PlaceRows();
    }

    internal void ReturnToPool(ChatPanelRow row)
    {
        currentRows.Remove(row);
        row.Object.Active = false;
        availableRows.Return(row);
    }

    /// <summary>Whoever opens the box reads them again.</summary>
    public void ReturnAllVisibleRows()
    {
        while (currentRows.Count > 0)
            ReturnToPool(currentRows[^1]);
    }

    #endregion

    #region Saying something

    private static bool CanBeOpenedBy(Player player) =>
        player is { IsSystemPlayer: true, chatPanel_open.isDown: true } && device.isOnline && game.PlayerIsRompingThroughDungeon && !game.inputPrompt.IsShowing;

    public bool IsOpen => inputPrompt.IsShowing;
    public bool TakesInputFrom(Player player) => IsOpen || CanBeOpenedBy(player);

    public void ProcessInputForPlayer(Player player)
    {
        if (!inputPrompt.IsShowing)
        {
            OnUserPressedToOpenChatPanel();
            return;
        }

        if (InputPreventer.IsOn)
            return;
        if (inputPrompt.IsCancelledBy(player))
        {
            Close(playCancelSound: true);
            return;
        }
        bool isConfirmed = inputPrompt.IsConfirmedBy(player);
        int step = 0;
        if (player.IsSystemPlayer)
        {
            inputPrompt.AmendRealtimeInputWithInputThisFrame(); // the last letters may come in the same frame as Return
            step = Keys.WentDown(KeyCode.Up) ? -1 : Keys.WentDown(KeyCode.Down) ? 1 : 0;
        }

        if (step != 0)
            ShowFromHistory(step);
        else if (isConfirmed)
            Send();
    }

    /// <summary>The last lines are there again: one answers to something.</summary>
    private void OnUserPressedToOpenChatPanel()
    {
        messageHistoryIndex = 0;
        customString.SetStringAndTrimIfNeeded("");
        inputPrompt.ShowPromptForCustomString(customString, customString.stringID_header);
        ReturnAllVisibleRows();
        foreach (var said in messageStructs)
            ShowMessage(said, animate: false);
        PlaceRows();
    }

    private void Close(bool playCancelSound)
    {
        inputPrompt.FadeOutInputPrompt(playCancelSound, showGreenBorderFirst: false);
        PlaceRows();
    }

    /// <summary>The first step up leads to the line that was said last.</summary>
    private void ShowFromHistory(int direction)
    {
        if (messageHistory.Count == 0)
            return;
        messageHistoryIndex = (messageHistoryIndex + direction + messageHistory.Count) % messageHistory.Count;
        inputPrompt.ApplyNewText(messageHistory[messageHistoryIndex]);
    }

    private void Send()
    {
        inputPrompt.ApplyInputToCustomString();
        string typed = customString.theString;
        Close(playCancelSound: false);
        if (typed.Length == 0)
            return;
        messageHistory.Add(typed);
        if (messageHistory.Count > maxMessageHistory)
            messageHistory.RemoveAt(0);

        if (typed.ToLowerInvariant() is "/sync" or "/resync")
        {
            if (db.gameState_resyncOnlineGameStruct.CanBeAddedToStackWillingly)
                db.gameState_resyncOnlineGameStruct.AddToStack();
            return;
        }

        var (type, words) = typed.StartsWith("/me ", StringComparison.OrdinalIgnoreCase) ? (ChatPanelMessageType.PlayerCustomEmote, typed[4..].Trim())
            : typed.StartsWith("/e ", StringComparison.OrdinalIgnoreCase) ? (ChatPanelMessageType.PlayerCustomEmote, typed[3..].Trim())
            : (ChatPanelMessageType.PlayerMessage, typed);
        if (words.Length == 0 || game.GetFirstActiveHumanPlayer()?.playerStruct is not { } speaker)
            return;
        Others.Hear(Network.message_createChatMessage, new(type, speaker.netID, words)); // it is read here when the server has passed it on
        numberOfTimesChatted = (byte)Math.Min(numberOfTimesChatted + 1, NumberOfTimesChattedCap);
    }

    #endregion
}

public sealed partial class Game
{
    public ChatPanel chatPanel = null!;
}
