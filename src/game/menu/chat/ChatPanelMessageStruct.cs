namespace Cindervale;

/// <summary>One line of the chat, as it travels.</summary>
/// <param name="type">Decides its looks, and which of the other fields travel.</param>
/// <param name="fromPlayerNetID">Zero if the game says it.</param>
/// <param name="message">The line.</param>
/// <param name="extraLootString">A second text with a colour of its own: what was bought or sold.</param>
/// <param name="extraLootColor">White without a second text.</param>
public readonly record struct ChatPanelMessageStruct(
    ChatPanelMessageType type, NetID fromPlayerNetID, string message, string? extraLootString, Color extraLootColor)
    : INetworkMessageStruct<ChatPanelMessageStruct>
{
    public const int MessageMaxLength = 100;

    public ChatPanelMessageStruct(ChatPanelMessageType type, NetID fromPlayerNetID, string message)
        : this(type, fromPlayerNetID, message, null, Color.White)
    { }

    /// <summary>Everything else the game says.</summary>
    public bool IsSaidByPlayer => HasSender(type);

    private static bool HasSender(ChatPanelMessageType type) => type is ChatPanelMessageType.PlayerMessage or ChatPanelMessageType.PlayerCustomEmote;

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(type);
        if (HasSender(type))
            fromPlayerNetID.AddBytesToWriter(writer);
        writer.CV2_PutString(message, MessageMaxLength);
        if (type != ChatPanelMessageType.ItemPurchasedOrSold)
            return;
        writer.CV2_PutString(extraLootString, MessageMaxLength);
        writer.Put(extraLootColor);
    }

    public static ChatPanelMessageStruct NewFromReader(DataReader reader)
    {
        var type = reader.GetKnown<ChatPanelMessageType>();
        var line = new ChatPanelMessageStruct(type, HasSender(type) ? reader.GetNetID() : default, reader.CV2_GetString(MessageMaxLength));
        return type == ChatPanelMessageType.ItemPurchasedOrSold
            ? line with { extraLootString = reader.CV2_GetString(MessageMaxLength), extraLootColor = reader.GetColor() }
            : line;
    }
}
