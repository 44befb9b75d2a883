namespace Cindervale;

// What has to be set right once before the first frame. Screens are built hidden, so only what does more than hide stands here.
public sealed partial class Game
{
    private const string VerboseStartupArgument = "-verbosestartup";

    /// <summary>In the order in which they happen. Who builds a further thing that has to wake adds its line.</summary>
    private static readonly (string Label, Action<Game> Wake)[] wakeSteps =
    [
        ("Game.Global", static game => Global = game),
        ("account", static game => game.account = new Account()),
        ("inputDevices", static game => game.CreateInputDevices()),
        ("gameSetup", static game => game.CreatePlayers()),
        ("creatureTouchAreas", static game => game.creatureTouchAreas.AssignTo(game.humanPlayers[0])),
        ("currentGameStruct", static game => game.currentGameStruct = game.gameSetup.NewPlaceholder()),
        ("dict_categories", static game => game.CreateCategories()),
        ("alertBox", static game => game.alertBox.OnGameAwake()),
        ("canvasMenu", static game => game.canvasMenu.OnGameAwake()),
        ("miniPauseMenu", static game => game.miniPauseMenu.HardReset()),
        ("seedFactory_generic", static game => game.seedFactory_generic.InitSeedFactory()),
        ("titleScreen", static game => game.titleScreen.HideTitleScreen()),
    ];

    /// <summary>Every step of the waking goes into the log, so that a start that hangs tells where.</summary>
    public bool verboseStartup;

    public void OnAwake()
    {
        verboseStartup = App.Path.Contains(VerboseStartupArgument, StringComparison.OrdinalIgnoreCase);
        if (verboseStartup)
            Log.Info($"Game.OnAwake: verboseStartup is {verboseStartup}.");
        foreach (var (label, wake) in wakeSteps)
        {
            if (verboseStartup)
                Log.Info($"Game.OnAwake: Accessing {label} ...");
            wake(this);
        }
    }

    public void ImportAccountAndOptionsFromFileSystem()
    {
        ImportAccountFromFileSystem();
        app.options.ImportValuesFromFileSystem();
    }
}
