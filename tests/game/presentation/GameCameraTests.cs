/*
 * Checks the camera in small training grounds: that it holds two heroes in view, keeps them clear
 * of the displays, and comes to rest after a shake. The tests with two heroes go through
 * TwoHeroes, which also warps the camera, so that they start from a settled picture. The shake
 * tests need no ground and drive the camera directly. They compare its angle, size and place
 * before and after simulated time.
 */
namespace Cindervale.Tests;

public sealed class GameCameraTests : GameTest
{
    private static GameCamera Eye => Game.gameCamera;

    /// <summary>
    /// The plan must contain an 'a' and a 'b'; the hero at 'a' comes back as Near, the one at 'b'
    /// as Far.
    /// </summary>
    private static (Creature Near, Creature Far) TwoHeroes(params string[] plan)
    {
        var ground = new TrainingGround(plan);
        var heroes = (ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('a')), ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('b')));
        Game.SetAndWarpCameraToPlayer1CreatureOrCouchCoopCameraTarget(warp: true);
        return heroes;
    }

    [Test]
    public void TwoPlayersStayInView()
    {
        var (near, far) = TwoHeroes("########################", "#a....................b#", "########################");
        Run(seconds: 5f);
        Assert.That(near.body!.IsWithinScreenMargin(100f, checkCentre: false) && far.body!.IsWithinScreenMargin(100f, checkCentre: false));
        // Without this the test would also pass if the two had fitted into the usual picture and
        // the camera had done nothing.
        Assert.That(Eye.engineCamera.Size, Is.GreaterThan(GameCamera.DefaultSize));
    }

    [Test]
    public void NobodyWhoFallsEndsBehindTheDisplays()
    {
        // 'b' stands at the foot of a shaft, seven rows below 'a', so a picture that holds both
        // has the far hero near its lower edge, where the displays are.
        var (_, far) = TwoHeroes("#######", "#a....#", "###...#", "###...#", "###...#", "###...#", "###...#", "###...#", "###..b#", "#######");
        Game.AssignPlayerHUDs();
        Run(seconds: 5f);
        var display = (HUD_Singleplayer)far.HUD!;
        // Pixels count upwards here: a larger Y than the top of the display means that he stands
        // above it.
        Assert.That(Eye.engineCamera.ToPixel(far.body!.Object.Position).Y, Is.GreaterThan(display.TopPixel));
    }

    [Test]
    public void ALargeInterfaceInTheSmallestWindowDoesNotHangTheGame()
    {
        TwoHeroes("#######", "#a...b#", "#######");
        Engine.Window.SetMode(new ScreenMode(640, 360, 60), fullScreen: false);
        App.Global.options.uiScale.SetInt(150, saveToDisk: false);
        // That this call comes back at all is half of the test; the size afterwards shows that the
        // camera still found a wider picture.
        Run(seconds: 5f);
        Assert.That(Eye.engineCamera.Size, Is.GreaterThan(GameCamera.DefaultSize));
    }

    [Test]
    public void AShakeEndsWhereItBegan()
    {
        Eye.SetTargetPosition(new Vector2(3f, 4f));
        // Time to arrive at the target, so that the distance measured at the end comes from the
        // shake and not from an unfinished journey.
        Run(seconds: 3f);
        Eye.Shake(applyChromaticAberration: true, zoomIn: true, doDeathEffect: true);
        // A second, plainer shake begins while the first still runs; it must not switch off the
        // fringe and the zoom which the first asked for.
        Eye.Shake(applyChromaticAberration: false, zoomIn: false);
        Step();
        Assert.That((Eye.Object.LocalAngle == 0f, ScreenEffects.Fringe.IsOn, Eye.engineCamera.Size < GameCamera.DefaultSize), Is.EqualTo((false, true, true)));
        Run(seconds: 2f);
        // Angle and size are compared without tolerance: a tiny tilt left over would stay in the
        // picture for good.
        Assert.That((Eye.Object.LocalAngle, ScreenEffects.Fringe.IsOn, Eye.engineCamera.Size), Is.EqualTo((0f, false, GameCamera.DefaultSize)));
        Assert.That(Vector2.Distance(Eye.Position, new Vector2(3f, 4f)), Is.LessThan(0.01f));
    }

    [Test]
    public void ASceneThatEndsInTheMiddleOfAShakeLeavesThePictureUpright()
    {
        Eye.Shake(applyChromaticAberration: true, zoomIn: true);
        Step();
        Assert.That(Eye.Object.LocalAngle, Is.Not.Zero);
        Eye.ResetSizeAndMode();
        Step();
        Assert.That(Eye.Object.LocalAngle, Is.Zero);
    }

    [Test]
    public void NothingTremblesWhileTheGameIsPaused()
    {
        Game.ShakeCamera();
        Step();
        Clock.Scale = 0f;
        // One frame passes after the clock has stopped before anything is recorded, so two paused
        // frames are compared, and not a moving one with a paused one.
        Step();
        var still = (Eye.Position, Eye.Object.LocalAngle);
        Step();
        Assert.That((Eye.Position, Eye.Object.LocalAngle), Is.EqualTo(still));
    }
}
