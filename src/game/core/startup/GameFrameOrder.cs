namespace Cindervale;

/// <summary>
/// Who acts when in a frame. Numbers below 300 order the frame steps, higher ones the late steps; whoever is not listed acts at 130 and 330. Each row says why it stands
/// where it does; a new component that needs an order gets it here and nowhere else.
/// </summary>
public static class GameFrameOrder
{
    public static readonly FrameOrder Order = new(
        // Devices before the actions that read them, and both before anybody who asks for actions.
        new(20, typeof(EngineGamepadConnectionPoller), typeof(InputDevice)),
        new(25, typeof(TouchArea)),
        // Who picks up another device is heard at once: the press that takes it already counts.
        new(28, typeof(InputDeviceListener)),
        new(30, typeof(InputAction)),
        // Game: new screen sizes are known before anybody measures.
        new(50, typeof(Game), typeof(GameState)),
        // The players, system player first: a press that is taken blocks those after it, and bodies and menus see it in the same frame.
        new(70, typeof(Player)),
        // Whoever leads a creature first, then its body, which answers his requests; it also says who waddles before anybody does.
        new(100, typeof(QueuedCreatureSlayer), typeof(CreatureAI), typeof(NearbyEnemyExclaimer)),
        new(110, typeof(CreatureBody)),
        // Boxes that answer the players' requests of this frame.
        new(120, typeof(CanvasMenu), typeof(AlertBox)),
        // Requests hold for one frame; whoever asks this late asks for the next one.
        new(320, typeof(CreatureBody)),
        // Start-up may still queue changes that everybody else reads later.
        new(300, typeof(Startup)));
}
