/*
 * Puts two heroes on the same spot and measures how far apart their faces are drawn. Each test
 * calls Meet first, which builds the room, the camera and both heroes; BetweenHeads then gives the
 * distance after each step.
 */
namespace Cindervale.Tests;

/// <summary>Two heroes in one place are two in the picture.</summary>
public sealed class BesideFriendTests : GameTest
{
    private TrainingGround ground = null!;
    private CreatureBody one = null!, other = null!;

    private void Meet(params string[] rows)
    {
        ground = new TrainingGround(rows);
        Camera.Main = Make("camera", ground.CellOf('h'), new Camera { Size = 8f }).Get<Camera>();
        one = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true).body!;
        other = ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('h'), isPlayed: true).body!;
        // Time passes before heads are measured; BetweenHeads throws if either hero has no Face.
        Run(seconds: 0.5f);
    }

    /// <summary>
    /// Absolute on each axis, so that X and Y can be tested apart, while Length is still the
    /// distance.
    /// </summary>
    private Vector2 BetweenHeads => Vector2.Abs(one.Face!.Value.Centre - other.Face!.Value.Centre);

    /// <summary>Each blow swings a head across the other.</summary>
    [Test]
    public void BothHeadsAreSeenWhileTwoStrike()
    {
        Meet("####################", "#..................#", "#..................#", "#........h.........#", "####################");
        foreach (var hero in (CreatureBody[])[one, other])
            ground.Arm(hero.creature, InventoryItemID.Weapon_Axe, ElementID.Physical);
        int hidden = 0;
        for (int frame = 0; frame < 240; frame++)
        {
            one.Object.Position = other.Object.Position; // as in the air or under blows, where bodies can't part
            // They take turns of 30 frames: one strikes in frames 0 to 29, the other in 30 to 59,
            // and so on, four turns each.
            var striker = frame / 30 % 2 == 0 ? one : other;
            striker.requests.attackIsDown = striker.requests.attackIsDown_LEGIT = true;
            Step();
            // Heads hide each other only if they are close on both axes: 0.2 aside and 1.0 above
            // counts as seen. The first 31 frames are left out, so fewer than 20 of 209 may be
            // hidden.
            hidden += frame > 30 && BetweenHeads is { X: < 0.9f, Y: < 0.9f } ? 1 : 0;
        }

        Assert.That(hidden, Is.LessThan(20));
    }

    [Test]
    public void WhereThereIsNoRoomOneIsAboveTheOtherAndBehindHim()
    {
        // The shaft is one cell wide, so they can't part sideways.
        Meet("####################", "#..................#", "#..................#", "#..................#", "#########.##########", "#########h##########", "####################");
        for (int frame = 0; frame < 90; frame++)
        {
            (frame % 60 < 30 ? one : other).rim!.ComeForward(isStruck: true); // whoever fights: they don't change places with each blow
            Step();
            Assert.That(BetweenHeads.Length(), Is.GreaterThan(1.2f));
        }

        // Either may end up on top; whoever does has to be drawn behind the lower one.
        var (upper, lower) = one.Face!.Value.Centre.Y > other.Face!.Value.Centre.Y ? (one, other) : (other, one);
        Assert.That(upper.rim!.IsBehind(lower.rim));
    }
}
