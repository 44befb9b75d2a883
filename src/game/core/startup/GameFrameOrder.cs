namespace Cindervale;

/// <summary>
/// Who acts when in a frame. Numbers below 300 order the frame steps, higher ones the late steps; whoever is not listed acts at 130 and 330. Each row says why
/// it stands where it does; a new component that needs an order gets it here and nowhere else.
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
        // Right after the steps of the solver: from here on, whoever moves was moved on purpose.
        new(40, typeof(Threshold)),
        // Game: new screen sizes are known before anybody measures.
        new(50, typeof(Game), typeof(GameState)),
        // What other machines want of bodies holds for this frame, like the wishes of players.
        new(55, typeof(NetworkClient)),
        // The dead leave first. A room that is ready in this frame is entered in this frame. Then everybody finds fresh lists of who is there.
        new(60, typeof(QueuedCreatureSlayer), typeof(DungeonRoom), typeof(DungeonRoomTransitioner), typeof(CreatureTracker)),
        // The key that ends a recording opens no menu.
        new(65, typeof(InputActionRecorder)),
        // The players, system player first: a press that is taken blocks those after it, and bodies and menus see it in the same frame.
        new(70, typeof(Player)),
        // Whoever leads a creature comes before its body, which answers his requests.
        new(80, typeof(CreatureAI), typeof(InputActionRecordPlayer), typeof(NearbyEnemyExclaimer)),
        new(90, typeof(CreatureBody)),
        // These go by what the body has just done: aimed, leapt, taken a step, come to a state.
        new(100, typeof(BowRotator), typeof(BowPositioner), typeof(Spinner), typeof(WaddleForcer), typeof(Waddler), typeof(CreatureState)),
        // Traps, doors and whatever else moves by itself.
        new(110, typeof(DungeonRoomObject)),
        // They strike along the way from their last place to the present one, which follows a body or a shot.
        new(115, typeof(DynamicObjectSpinner)),
        // Whatever lies over the menu and takes its keys.
        new(118, typeof(BigFilterMenu)),
        // Boxes that answer the players' requests of this frame.
        new(120, typeof(CanvasMenu), typeof(AlertBox)),

        // They may still queue changes of attributes and read requests.
        new(300, typeof(Startup), typeof(CreatureAI), typeof(CreatureState), typeof(Bow), typeof(Waddler)),
        // However many asked for it, once, and before anybody shows the values.
        new(310, typeof(AlterantRebuilder)),
        // Nobody shows or films somebody inside a wall.
        new(320, typeof(WorldObjectPositionFixer)),
        // The cameras follow what has moved; what is laid over the world would trail behind them by a frame.
        new(340, typeof(CouchCoopCameraTarget)),
        new(342, typeof(GameCamera)),
        // Displays look at what the action button would use; then the bodies forget it, and the requests, which hold for one frame.
        new(348, typeof(HUD)),
        new(350, typeof(CreatureBody)),
        // Whatever is laid over the world follows bodies and camera.
        new(360, typeof(HunterMarkAoeModule), typeof(HunterMark), typeof(StatusIndicator), typeof(CreatureNameCanvas), typeof(LevelUpCreatureLines),
            typeof(CreatureExclamation), typeof(EliteHealthbar), typeof(CreatureReviveTrigger), typeof(FloatingText), typeof(OfferingPopup),
            typeof(DevCreatureInfoLabel)),
        // They go by the names that can be seen.
        new(362, typeof(OffscreenIndicator)),
        // Menus answer the last requests. 375: pools take back what they did not use again.
        new(370, typeof(CanvasMenu)),
        // They go by the menu and its rows.
        new(380, typeof(Button), typeof(TitleScreen)));
}
