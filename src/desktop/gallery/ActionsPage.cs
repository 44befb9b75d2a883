/*
 * Runs the start scene as a background and lays a shaded sheet of text over it. Build sets up both
 * and adds Reporting to the object that holds the text. In each frame Reporting first obeys its
 * own keys, then listens to the players, and writes the text anew only when a hash of what it saw
 * differs from that of the last frame.
 */
using System.Text;

namespace Cindervale.Desktop;

/// <summary>The game itself, and over it what each player asks for at the moment, with which device.</summary>
internal static class ActionsPage
{
    public static void Build()
    {
        StartScene.Build();
        Game.Global.titleScreen.isBackground = true;
        var canvas = UIRect.Make("canvas");
        canvas.Object.Add(new UICanvas { SortingOrder = 10_000 }).Kind = UICanvasKind.Overlay;
        UIRect.Make("shade", canvas).Stretch(new UIEdges(0f)).Object.Add(new UIImage { Tint = Color.Hex("#1d424c") });
        var report = UIRect.Make("report", canvas).Stretch(new UIEdges(40f));
        report.Object.Add(new UIText { FontSize = 22, LineSpacing = 1.2f, Align = UIAlign.UpperLeft, Tint = Color.Hex("#fff0cf") });
        // Has to sit on the same object as the UIText, since Write looks for the text there.
        report.Object.Add(new Reporting());
    }

    private sealed class Reporting : Component
    {
        private const int MostEvents = 24;

        private readonly StringBuilder lines = new();
        private readonly List<string> events = [];
        private int heard; // what the players held in the last frame, and with which devices

        public override void Late()
        {
            // Goes before the hash is made, so that a state or player changed here at once is seen
            // in the same frame.
            Act();
            int now = HashCode.Combine(Game.Global.GameState, Game.Global.TotalHumanPlayers);
            // The players are the children of one object, and the system player serves only as the
            // way to it. Each child needs a Player.
            foreach (var child in Game.Global.SystemPlayer!.Object.Parent!.Children)
                now = HashCode.Combine(now, Listen(child.Get<Player>()!));
            if (now == heard)
                return;
            heard = now;
            Write();
        }

        /// <summary>F5 enters or leaves the dungeon, F6 opens or closes a menu, F7 lets one more or nobody play.</summary>
        private static void Act()
        {
            if (Keys.WentDown(KeyCode.F5))
                Toggle(Database.Global.gameState_rompingThroughDungeon);
            if (Keys.WentDown(KeyCode.F6))
                Toggle(Database.Global.gameState_usingMainMenu);
            if (!Keys.WentDown(KeyCode.F7))
                return;
            // Wakes the first player who is inactive. With two of three at play, F7 brings in the
            // third, and the next press finds nobody asleep and resets them all. Devices are
            // handed out again in both cases.
            if (Game.Global.humanPlayers.Find(static player => !player.Object.Active) is { } next)
                next.SetPlayerEnabled(true);
            else
                Game.Global.HardResetHumanPlayers(nullifyInputDevices: true);
            Game.Global.HandOutInputDevices();
        }

        private static void Toggle(GameState state)
        {
            // A refusal to add is read as "already there", which makes one key both enter and
            // leave.
            if (!state.AddToStack())
                state.RemoveFromStack();
        }

        /// <summary>
        /// Folds the device and the held actions into one number and notes each press and release
        /// on the way. Inactive players are heard too, although Write leaves them out of its list.
        /// </summary>
        private int Listen(Player player)
        {
            int now = player.inputDevice?.GetHashCode() ?? 0;
            foreach (var action in player.inputActions)
            {
                if (action.isHeld)
                    now = HashCode.Combine(now, action.id);
                if (action.isDown)
                    Tell($"<color=#ffcc5e>{action.id} went down</color>", player);
                else if (action.isUp)
                    Tell($"{action.id} came up", player);
            }
            return now;
        }

        private void Tell(string what, Player player)
        {
            events.Insert(0, $"{Clock.RealTime:0.00}  {player.Object.Name}: {what}");
            // The newest stands first, so the 25th, at index 24, is the oldest and goes.
            if (events.Count > MostEvents)
                events.RemoveAt(MostEvents);
        }

        private void Write()
        {
            lines.Clear();
            lines.Append("F5 enters or leaves the dungeon, F6 opens or closes a menu, F7 lets one more play.\n")
                .Append(Game.Global.GameStatesAsString).Append("\n\n");
            foreach (var child in Game.Global.SystemPlayer!.Object.Parent!.Children)
            {
                var player = child.Get<Player>()!;
                if (!child.Active)
                    continue;
                lines.Append("<color=#9fd88a>").Append(child.Name).Append("</color> with ")
                    .Append(UIText.Plain(player.inputDevice?.Name ?? "nothing")).Append(':');
                foreach (var action in player.inputActions)
                {
                    if (action.isHeld)
                        lines.Append("  ").Append(action.id);
                }
                lines.Append('\n');
            }
            lines.Append('\n');
            foreach (string line in events)
                lines.Append(line).Append('\n');
            Object.Get<UIText>()!.Text = lines.ToString();
        }
    }
}
