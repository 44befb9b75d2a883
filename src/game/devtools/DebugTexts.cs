/*
 * Puts the live state of clock, records, players and input devices into short blocks of text. Each
 * method reads the state anew and returns a finished string. The static buffers sb and keys are
 * shared between calls, so a method empties the one it needs before use, and two of them must not
 * run at the same time.
 */
namespace Cindervale;

/// <summary>What the settings for developers tell on the <see cref="DebugPanel"/>.</summary>
internal static class DebugTexts
{
    private const string Nothing = "--";

    private static readonly StringBuilder sb = new();
    private static readonly List<SceneObject> keys = [];

    public static string VSync() => $"{GetString("COMMON_VSync_Short")}: {GetString(VerticalSync.IsOn ? "COMMON_On" : "COMMON_Off")}";

    public static string TimeScale() => $"{GetString("DebugPanel_TimeScale")}: {Clock.Scale}x\nFixed Timestep: {Clock.LongestFixedStep}";

    public static string Projectiles() => $"{GetString("DebugPanel_Projectiles")}: {game.currentGameStruct.netIDDatabase.projectileStructs.Count}";

    /// <summary>Red: the room has no key, and nobody would ever get out.</summary>
    public static string KeyInfo()
    {
        var records = game.currentGameStruct.netIDDatabase;
        var room = game.currentGameStruct.CurrentDungeonRoomStruct?.netID ?? default;
        // Pending keys are those that creatures of this room have yet to leave behind at death;
        // both colours count.
        int pending = records.GetTotalPendingGibIDsForDeathForDungeonRoom(room, GibID.Key_Yellow)
            + records.GetTotalPendingGibIDsForDeathForDungeonRoom(room, GibID.Key_White);
        // The "or" belongs to the pattern, so the test for the room holds for both colours.
        int lying = records.gibStructs.Values.Count(gib => gib.parentDungeonRoomNetID == room && gib.id is GibID.Key_Yellow or GibID.Key_White);
        keys.Clear();
        Scene.FindAllByTag(Gib_Treasure.KeyTag, keys);
        int held = records.GetTotalTemporaryItemsHeldForDungeonRoom(room, TemporaryItemID.Key)
            + records.GetTotalTemporaryItemsHeldForDungeonRoom(room, TemporaryItemID.Key_White);
        // Records of lying keys count only if as many key objects are in the scene. With one
        // record, no object, nothing pending and nothing held, there is no key that can be
        // reached, and the numbers turn red.
        bool keyExists = pending > 0 || held > 0 || lying > 0 && lying == keys.Count;
        return $"Pending keys: {Coloured(pending)}\nKeyStructs in room: {Coloured(lying)}\n"
            + $"Instantiated keys: {Coloured(keys.Count)}\nTemporary keys held: {Coloured(held)}\n"
            + $"Instantiated key world position: {(keys.Count > 0 ? keys[0].Position.ToString() : Nothing)}";

        // With one key pending and the rest at 0, the 1 is green and the zeros stay plain.
        string Coloured(int number) => !keyExists ? $"{number}".WrapAsRed() : number <= 0 ? $"{number}" : $"{number}".WrapAsGreen();
    }

    public static string MovementInfo()
    {
        // Without an active player, or without his creature, the dashes stand in for each value.
        var player = game.GetFirstActiveHumanPlayer();
        return $"CreatureBody.pendingMovementDirection: {player?.CreatureBody?.pendingMovementDirection.ToString() ?? Nothing}\n"
            + $"creatureStruct.movementDirection: {player?.CreatureStruct?.movementDirection.ToString() ?? Nothing}";
    }

    /// <summary>
    /// The system player comes first, then the active ones; a player without a device shows "Null".
    /// </summary>
    public static string InputDevices() =>
        string.Join('\n',
            game.activeHumanPlayers.Prepend(game.SystemPlayer!).Select(static player => $"{player.Object.Name}: {player.inputDevice?.Object.Name ?? "Null"}"));

    public static string TouchInfo()
    {
        if (game.SystemPlayer is not { inputDevice: InputDevice_Touchscreen screen })
            return "Touchscreen not active.";
        sb.Clear().Append($"AnyTouchIsDown: {screen.AnyTouchIsDown}\nAnyTouchIsHeld: {screen.AnyTouchIsHeld}\n");
        sb.Append($"AnyTouchIsUp: {screen.AnyTouchIsUp}\nTouchCount: {screen.TouchCount}");
        var (walking, fighting) = (game.creatureTouchAreas.MovementArrows, game.creatureTouchAreas.CombatButtons);
        sb.Append('\n');
        AddFinger("MovementArrows", walking.dragger);
        // First throws if no bottom button has this action, so the weapon selector must exist
        // before this text is asked for.
        AddFinger("WeaponSelector", game.creatureTouchAreas.BottomButtons.ByAction.First(static key => key.ID == InputActionID.WeaponSelector_Show).Area);
        AddFinger("Attack", fighting.GetCombatButton(InputActionID.Creature_Attack).touchArea);
        AddFinger("Jump", fighting.GetCombatButton(InputActionID.Creature_Jump).touchArea);
        AddFinger("Shield", fighting.GetCombatButton(InputActionID.Creature_RaiseShield).touchArea);
        foreach (var touch in Touches.All)
            sb.Append($"\nfingerId: {touch.Finger}. phase: {touch.Phase}");
        return sb.ToString();

        // Appends to the shared sb, so it may be called only between the Clear above and the final
        // ToString.
        static void AddFinger(string name, TouchArea area) => sb.Append($"\n{name} fingerId: {area.FingerID}");
    }

    public static string KeyCodes()
    {
        sb.Clear();
        // Walks the numeric values from Backspace up to and including Last; codes below Backspace
        // are not asked.
        for (var key = KeyCode.Backspace; key <= KeyCode.Last; key++)
        {
            // The two tests are independent, so one key can give both lines in a frame.
            if (Keys.WentDown(key))
                sb.Append($"KeyCode.{key} is down.\n");
            if (Keys.IsHeld(key))
                sb.Append($"KeyCode.{key} is held.\n");
        }
        return sb.Length == 0 ? "No KeyCodes are down nor held." : sb.ToString().TrimEnd();
    }

    public static string GamepadInput()
    {
        sb.Clear();
        foreach (var player in game.activeHumanPlayers)
        {
            // Players without a device, or with one that uses no glyphs, get no line.
            if (player.inputDevice is not { usesGlyphs: true } pad)
                continue;
            sb.Append($"Player {player.HumanPlayerNumber_1234}:");
            foreach (var button in pad.buttons)
            {
                // Down goes before held, so a button that is both is named once.
                if (button.IsDown || button.IsHeld)
                    sb.Append($" {button.ID} is {(button.IsDown ? "down" : "held")}.");
            }
            sb.Append('\n');
        }
        return sb.ToString();
    }
}
