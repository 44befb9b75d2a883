/*
 * Declares the switches for building and testing the game, nearly all through three helpers at the
 * end that decide what a switch does and whether it is stored. Debug attaches a function that
 * supplies text for the debug panel, ForNow makes a switch that is not stored, and WhileOn makes
 * one that starts off and is stored only when on. The helpers take titles and descriptions as
 * plain English instead of string IDs. A follow function carries a change into the running game;
 * where there is none, other code has to read IsEnabled.
 */
namespace Cindervale;

// For those who build the game.
public sealed partial class Options
{
    /// <summary>
    /// A null tell leaves DebugPanelString unset, so this switch has no text of its own to add to
    /// the panel.
    /// </summary>
    public readonly Option_Switch showDebugPanel = Debug(OptionID.ShowDebugPanel, "Show Debug Panel", tell: null);
    public readonly Option_Switch debugPanel_showAlertBoxInfo =
        Debug(OptionID.DebugPanel_ShowAlertBoxInfo, "Show Alert Box Info", static () => alertBox.InfoForDebugPanel);
    /// <summary>
    /// The lambda looks up game each time the text is asked for, not when the switch is built. So
    /// this field can be initialised before there is a game, but one must exist once the panel
    /// asks.
    /// </summary>
    public readonly Option_Switch debugPanel_showGameState = Debug(OptionID.DebugPanel_ShowGameState, "Show Game States", static () => game.GameStatesAsString);
    public readonly Option_Switch debugPanel_showGamepadInput =
        Debug(OptionID.DebugPanel_ShowGamepadInput, "Show Gamepad Input", DebugTexts.GamepadInput,
            "Shows info about controller buttons being pressed for human players.");
    public readonly Option_Switch debugPanel_showGraphicsDeviceName =
        Debug(OptionID.DebugPanel_ShowGraphicsDeviceName, "Show Graphics Card", static () => Machine.Graphics);
    public readonly Option_Switch debugPanel_showKeyInfo = Debug(OptionID.DebugPanel_ShowKeyInfo, "Show Key Info", DebugTexts.KeyInfo);
    public readonly Option_Switch debugPanel_showKeyCodeInfo =
        Debug(OptionID.DebugPanel_ShowKeyCodeInfo, "Show KeyCode Info", DebugTexts.KeyCodes, "Shows Engine's KeyCode and Joystick button info.");
    public readonly Option_Switch debugPanel_showMovementInfo = Debug(OptionID.DebugPanel_ShowMovementInfo, "Show Movement Info", DebugTexts.MovementInfo);
    public readonly Option_Switch debugPanel_showPlayerInputDevices =
        Debug(
            OptionID.DebugPanel_ShowPlayerInputDevices, "Show Player Input Devices", DebugTexts.InputDevices, "Shows each player's instantiated InputDevice.");
    public readonly Option_Switch debugPanel_showProjectileStructCount =
        Debug(OptionID.DebugPanel_ShowProjectileStructCount, "Show Projectile Count", DebugTexts.Projectiles);
    public readonly Option_Switch debugPanel_showRoomTransitionerState =
        Debug(OptionID.DebugPanel_ShowRoomTransitionerState, "Show Room Transitioner State",
            static () => $"Transitioner State: {game.dungeonRoomTransitioner.State}");
    public readonly Option_Switch debugPanel_showTimeScale = Debug(OptionID.DebugPanel_ShowTimeScale, "Show Time Scale", DebugTexts.TimeScale);
    public readonly Option_Switch debugPanel_showTouchInfo =
        Debug(OptionID.DebugPanel_ShowTouchInfo, "Show Touch Info", DebugTexts.TouchInfo, "Show info about total touches and touch states.");
    /// <summary>
    /// Unlike the other switches made by Debug, this one passes standard: true and so is on until
    /// somebody turns it off.
    /// </summary>
    public readonly Option_Switch debugPanel_showVSync = Debug(OptionID.DebugPanel_ShowVerticalSync, "Show VSync", DebugTexts.VSync, standard: true);

    /// <summary>
    /// Built without a helper, as it belongs to the Advanced group and has neither plain words nor
    /// panel text. Nothing follows a change of it, so code that logs must read its value.
    /// </summary>
    public readonly Option_Switch logging_verboseStatsAndAchievements = new(OptionID.Logging_VerboseStatsAndAchievements, OptionGroup.Advanced, false);

    /// <summary>Off: the camera stays where it is.</summary>
    public readonly Option_Switch debug_moveCamera =
        ForNow(OptionID.MoveCamera, "Move Camera", standard: true, follow: static on => game?.gameCamera?.Enabled = on);

    /// <summary>
    /// Turning it on clears hasAskedForReview (x &amp;= false), so the platform counts as not
    /// having asked yet. Turning it off leaves the flag as it was (x &amp;= true). On a platform of
    /// another type the cast gives null and nothing happens.
    /// </summary>
    public readonly Option_Switch forcePromptToWriteReview =
        ForNow(OptionID.ForcePromptToWriteReview, "Force Prompt to Write Review", "Force title screen to prompt user to write a review, if available.",
            follow: static on => (platform as Platform_MidGameSignIn)?.hasAskedForReview &= !on);

    public readonly Option_Switch devBar_enable = WhileOn(OptionID.DevBar_Enable, "Enable Dev Bar");
    public readonly Option_Switch bullshotMode = WhileOn(OptionID.BullshotMode, "Bullshot Mode");
    public readonly Option_Switch forceLocalhost = WhileOn(OptionID.ForceLocalhost, "Force Localhost");
    public readonly Option_Switch networkStressTesting = WhileOn(OptionID.NetworkStressTesting, "Network Stress Testing", follow: static on =>
    {
        // Options are also applied after the files are read, so a switch stored as on leaves this
        // line in the log at start-up too, not just when it is clicked.
        if (on)
            Log.Info("Option_NetworkStressTesting: IsEnabled is true");
    });

    public readonly Option_Switch useDevCommandServers = WhileOn(OptionID.UseDevCommandServers, "Use Dev Command Servers",
        "If enabled, only allow connections to online servers that have \"UseDevCommandServers\" enabled.\n\n"
        + ("If this option was enabled during this session, and you'd like to disable the yellow dev lines, "
            + "you must quit and relaunch Cindervale 2.").WrapAsOrangeWarning(),
        follow: static on =>
        {
            // Turning it off undoes nothing: lines already shown stay until the game is restarted,
            // which is what the orange warning in the description tells the user.
            if (!on)
                return;
            Log.Info("Option_UseDevCommandServers: IsEnabled is true");
            // The setting may be applied while there is no game or no canvas yet. The null checks
            // then skip the lines, and only the log entry above is made.
            game?.cheatLinesCanvas?.ShowCheatLines();
        });

    /// <summary>
    /// IsKept is left as the base class has it, unlike in the two helpers below, and there is no
    /// Follow: such a switch acts only through its panel text or through code that reads it.
    /// </summary>
    private static Option_Switch Debug(OptionID id, string title, Func<string>? tell, string description = "", bool standard = false) =>
        new(id, OptionGroup.General, standard) { PlainWords = (title, description), DebugPanelString = tell };

    /// <summary>Never kept: a forgotten one would puzzle its owner the next day.</summary>
    private static Option_Switch ForNow(OptionID id, string title, string description = "", bool standard = false, Action<bool>? follow = null) =>
        new(id, OptionGroup.General, standard) { PlainWords = (title, description), IsKept = Option.Never, Follow = follow };

    /// <summary>In the option files only while it is on, so that players never meet it there.</summary>
    private static Option_Switch WhileOn(OptionID id, string title, string description = "", Action<bool>? follow = null) =>
        new(id, OptionGroup.General, false) { PlainWords = (title, description), IsKept = Option.UnlessDefault, Follow = follow };
}
