namespace Cindervale;

/// <summary>How one kind of line looks.</summary>
/// <param name="NameID">Who says it, if it is nobody in particular. Empty: no name stands before it, or that of the player.</param>
/// <param name="NameBackground">Behind the name; players have their own colour.</param>
/// <param name="MessageColor">Of the words.</param>
/// <param name="AllowRichText">The game has made the line: colours in it are meant.</param>
public sealed record ChatPanelMessageProfile(string NameID, Color NameBackground, Color MessageColor, bool AllowRichText = true)
{
    private static readonly Color grey = Color.Hex("#5a4c6c");

    private static readonly ChatPanelMessageProfile plain = new("", grey, Widgets.Lilac);

    private static readonly Dictionary<ChatPanelMessageType, ChatPanelMessageProfile> byType = new()
    {
        [ChatPanelMessageType.PlayerMessage] = new("", grey, Widgets.Cream, AllowRichText: false),
        [ChatPanelMessageType.ServerMessage] = new("COMMON_Server", grey, Widgets.Lilac),
        [ChatPanelMessageType.LevelUp] = new("COMMON_LevelUp", Color.Hex("#c87a1e"), Widgets.Cream),
        [ChatPanelMessageType.System] = new("COMMON_System", grey, Widgets.Lilac),
        [ChatPanelMessageType.Controller] = new("Controller_Controller", grey, Widgets.Lilac),
        [ChatPanelMessageType.ItemPurchasedOrSold] = new("", grey, Widgets.Ember),
        [ChatPanelMessageType.PlayerCustomEmote] = new("", grey, Widgets.Ember, AllowRichText: false),
    };

    /// <summary>What the game says in passing has no name and no colour of its own.</summary>
    public static ChatPanelMessageProfile Of(ChatPanelMessageType type) => byType.GetValueOrDefault(type, plain);
}
