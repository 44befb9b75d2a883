namespace Cindervale;

/// <summary>What players of an online run say to each other, and what the game tells all of them.</summary>
public sealed class ChatPanel : CinderClass
{
    public void CreateRow(in ChatPanelMessageStruct line) => Unfinished.Note("the chat");

    public void CreateSystemMessage(string text) => CreateRow(new(ChatPanelMessageType.System, NetID.zero, text));
}

public sealed partial class Game
{
    public readonly ChatPanel chatPanel = new();
}
