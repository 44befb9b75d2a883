/*
 * Writes two lines into a box above the pause menu: server and game, then players and ping. Make
 * builds the box hidden, and UpdateOnlineGameInfo renews the halves that its caller names, then
 * joins both. Each half is kept in a field, so a new ping doesn't need the names again.
 */
namespace Cindervale;

/// <summary>Over the pause menu of an online run: where it is played, by how many, and how far away the server is.</summary>
public sealed class OnlineInfoContainer : CinderBehaviour
{
    private const string Between = "  <color=#725F3C>»</color>  ", Dot = "  <color=#725F3C>•</color>  ";

    private TwinText text = null!;
    /// <summary>
    /// The two lines as last written; a half that isn't asked for is shown as it stands here.
    /// </summary>
    private string text_gameName = "", text_playersAndPing = "";

    public static OnlineInfoContainer Make(UIRect panel)
    {
        // The lower edge of the box is pinned 8 units above the upper edge of the panel.
        var box = UIRect.Make("online", panel, active: false);
        (box.AnchorMin, box.AnchorMax, box.Pivot, box.AnchoredPosition) =
            (new Vector2(0.5f, 1f), new Vector2(0.5f, 1f), new Vector2(0.5f, 0f), new Vector2(0f, 8f));
        box.Object.Add(new UIImage { Picture = Pictures.Get("ui/tooltip") });
        box.Object.Add(new UILayoutHorizontal { Padding = new UIEdges(20f, 11f), ControlsWidths = true, ControlsHeights = true, Align = UIAlign.Centre });
        box.Object.Add(new UIFitter { Horizontal = UIFit.Preferred, Vertical = UIFit.Preferred });
        var text = TwinText.Make("text", box.Object);
        text.FontSize = 14;
        text.Tint = Widgets.Lilac;
        text.Hidden.Align = text.Visible.Align = UIAlign.Centre;
        return box.Object.Add(new OnlineInfoContainer { text = text });
    }

    /// <summary>Whatever has changed is written anew; offline it goes away.</summary>
    public void UpdateOnlineGameInfo(bool updateGameName, bool updatePlayers, bool updatePing)
    {
        if (!game.miniPauseMenu.IsActive)
            return; // it is written when the menu opens
        // Comes before the return below, so that a box still open is hidden once the connection is
        // gone.
        Object.Active = device.isOnline;
        if (!device.isOnline)
            return;
        // Names go through UIText.Plain, while the separator carries colour tags and must not.
        // Without a server name the separator is left out too.
        if (updateGameName)
            text_gameName = (network.ServerName.HasLength() ? UIText.Plain(network.ServerName) + Between : "") + UIText.Plain(game.currentGameStruct.gameName);
        // Both stand in one string, so a change of either writes both.
        if (updatePlayers || updatePing)
            text_playersAndPing = Players + Dot + Ping;
        text.Text = text_gameName + StringConsts.NewLine + text_playersAndPing;
    }

    /// <summary>
    /// Before the dungeon begins the limit is told as well, as in 2 of 4; afterwards only the
    /// count, with a string of its own for 1.
    /// </summary>
    private static string Players
    {
        get
        {
            var run = game.currentGameStruct;
            int count = run.netIDDatabase.playerStructs.Count;
            if (!run.DungeonHasBegun)
            {
                return GetString("Network_XOfYPlayers").Replace("[x]", $"{count}", StringComparison.Ordinal)
                    .Replace("[y]", $"{run.playerLimit}", StringComparison.Ordinal);
            }

            return count == 1 ? GetString("HighScore_1Player") : GetString("HighScore_XPlayers").Replace("[number]", $"{count}", StringComparison.Ordinal);
        }
    }

    private static string Ping
    {
        get
        {
            int ping = network.PingOfServer;
            // A negative ping is shown as ??, and 0 as 1.
            return GetString("COMMON_XMilliseconds").Replace("[number]", ping < 0 ? "??" : $"{Math.Max(1, ping)}", StringComparison.Ordinal);
        }
    }
}
