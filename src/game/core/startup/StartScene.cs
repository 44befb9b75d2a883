/*
 * Builds the things that exist once, in a single call to Build: logger and session first, then
 * Database with its game states, App, Device, Network and Game, and near the end Startup. Each
 * Global is set as soon as its object is there, so that whatever is built later can reach it.
 */
namespace Cindervale;

/// <summary>
/// What is there from the first frame to the last: the things that exist once, wired to each other, and <see cref="Startup"/>, which wakes them.
/// </summary>
public static class StartScene
{
    public static void Build()
    {
        if (Scene.Order != GameFrameOrder.Order) // the loading screen was here first
            Scene.Order = GameFrameOrder.Order;
        Layer.SetMeetings();
        // Stands before the other single objects because OutputLogger hears Log.Written only once
        // it has been created; what is logged earlier misses the file.
        Single<OutputLogger>();
        Single<Session>();
        Single<StartupInfo>();

        var database = Single<Database>();
        Database.Global = database;
        database.MakeGameStates();

        var app = Single<App>();
        App.Global = app;
        app.fileSystem = app.Object.Add<FileSystem>();
        app.options = app.Object.Add<Options>();
        app.version = Database.CurrentVersion;
        // If StandInService gives null, the generic desktop is used, on a scene object of its own.
        app.currentPlatform = StandInService.PlatformIfAsked() ?? new SceneObject(nameof(Platform_GenericDesktop)).Add<Platform_GenericDesktop>();

        var device = Single<Device>();
        Device.Global = device;
        device.gamepads = device.Object.Add<GamepadManager>();
        device.feedbackSubmitter = device.Object.Add(new GameClientFeedbackSubmitter { Enabled = false });
        Network.Global = Single<Network>();
        device.relayClient = Network.Global.Object.Add(new RelayClient { Enabled = false });
        Network.Global.onlineGameLoaderJoiner = Network.Global.Object.Add(new OnlineGameLoaderJoiner { Enabled = false });
        Network.Global.afkDisconnector = Network.Global.Object.Add(new AfkDisconnector { Enabled = false });
        Network.Global.rejoinGameChecker = Network.Global.Object.Add(new RejoinGameChecker());
        Network.Global.pingUpdater = Network.Global.Object.Add(new PingUpdater { Enabled = false });

        var game = Single<Game>();
        Game.Global = game;
        game.BuildWorld();
        game.BuildInterface();

        // Startup.OnCreated goes through app, platform, device, db and game, so all of them must
        // be in place by now.
        Single<Startup>();
        QuickStart.AddIfAsked();
    }

    private static T Single<T>() where T : Component, new() => new SceneObject(typeof(T).Name) { Tag = typeof(T).Name }.Add<T>();
}
