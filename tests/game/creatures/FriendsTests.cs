/*
 * Puts three heroes in one networked hall and checks what tells players who is who: the badge for
 * a friend out of view, the name over a head, the stars round the stunned. The set-up runs before
 * each test, so each starts from a fresh hall and camera. The tests then change one thing, let
 * frames pass and read the result.
 */
namespace Cindervale.Tests;

/// <summary>Who is who, and where.</summary>
public sealed class FriendsTests : GameTest
{
    private TrainingGround ground = null!;
    private Creature hero = null!;
    private Creature friend = null!; // on another machine

    [SetUp]
    public void Meet()
    {
        ground = TrainingGround.Hall("#..h...............#", height: 4);
        Game.currentGameStruct.gameSetupMode = GameSetupMode.NetworkCoop;
        Camera.Main = Make("camera", new Vector2(6f, 3f), new Camera { Size = 4f }).Get<Camera>();
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('h'));
        friend = ground.AddHero(CreatureBodyID.Ghoul, ground.CellOf('h'));
        // A static body doesn't fall or get pushed, so the camera can be placed by his position.
        friend.body!.thisRigidbody.Kind = BodyKind.Static;
    }

    // From the middle of the view. The arrow points up at 0 degrees.
    [TestCase(30f, 0f, true, -90f, TestName = "a badge on the right points to the right")]
    [TestCase(0f, 30f, true, 0f, TestName = "a badge at the top points up")]
    [TestCase(-30f, 0f, true, 90f, TestName = "a badge on the left points to the left")]
    [TestCase(1f, 0f, false, 0f, TestName = "whoever is seen needs no badge")]
    public void BadgesPointToFriendsOutOfView(float x, float y, bool isShown, float angle)
    {
        // Taking the offset from his position leaves him exactly (x, y) from the middle of the
        // view.
        Camera.Main!.Object.Position = friend.body!.CenterPointPosition - new Vector2(x, y);
        Step(2);

        var badge = Engine.The<OffscreenIndicator>();
        Assert.That(badge.IsShown, Is.EqualTo(isShown));
        if (!isShown)
            return;
        // Angles a full turn apart count as equal: 270 against -90 differs by 360, which leaves 0.
        Assert.That(MathF.IEEERemainder(badge.ArrowAngle - angle, 360f), Is.EqualTo(0f).Within(0.5f));
        var fromMiddle = badge.Place - Camera.Main.PixelSize * 0.5f;
        Assert.That(Vector2.Dot(Vector2.Normalize(fromMiddle), Vector2.Normalize(new Vector2(x, y))), Is.GreaterThan(0.999f));
        Assert.That(MathF.Abs(fromMiddle.X), Is.LessThan(Camera.Main.PixelSize.X * 0.5f - 100f));
    }

    [Test]
    public void ANameIsBackWhenNothingHidesItAnyMore()
    {
        var label = hero.NameLabel!;
        label.AddThingToHideLabel(ThingHidingLabel.Revival);
        label.AddThingToHideLabel(ThingHidingLabel.WeaponWheel);
        label.RemoveThingToShowLabel(ThingHidingLabel.Revival);
        Assert.That(label.Object.Active, Is.False);
        Step(2); // nobody has a wheel open
        Assert.That(label.Object.Active);
    }

    [Test]
    public void StarsCircleTheStunnedUntilTheLastStunIsOver()
    {
        CreatureState.AffectCreature(Database.Global.creatureState_stunned, hero, duration: 0.5f);
        CreatureState.AffectCreature(Database.Global.creatureState_stunned, hero, duration: 1f);
        // After 0.7 s the first stun has run out and the second hasn't; 1.1 s is past both.
        Run(seconds: 0.7f);
        Assert.That(hero.body!.IsShownAsStunned);
        Run(seconds: 0.4f);
        Assert.That(hero.body.IsShownAsStunned, Is.False);
    }
}
