/*
 * Places calm foes in a plain hall without a hero and checks that one turns towards a burst behind
 * him. Begin builds the hall and fills foes; SomebodyIn then steps the game until one of them does
 * what is asked or the time is up.
 */
namespace Cindervale.Tests;

/// <summary>Whoever only looks on at a fight stays calm, but for what concerns him.</summary>
public sealed class CaringTests : GameTest
{
    private readonly List<Creature> foes = [];

    private TrainingGround Begin(string floor)
    {
        // Floor alone sets the width: 18 signs give a wall, 16 cells of air and a wall.
        string air = $"#{new string('.', floor.Length - 2)}#", rock = new('#', floor.Length);
        var ground = new TrainingGround([rock, air, air, air, floor, rock]);
        Camera.Main = Make("camera", new Vector2(floor.Length, 6f), new Camera { Size = 12f }).Get<Camera>();
        foes.Clear();
        // Each digit in the plan is a foe, and the even ones face west; the code of a digit is
        // even just when the digit is.
        foreach (var (sign, _) in ground.signs.FindAll(static entry => char.IsDigit(entry.Sign)))
            foes.Add(ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf(sign), faceWest: sign % 2 == 0));
        Step(3); // until the camera has seen them
        return ground;
    }

    private bool SomebodyIn(float seconds, Func<Creature, bool> does)
    {
        for (float left = seconds; left > 0f; left -= Clock.FrameDelta)
        {
            if (foes.Exists(foe => foe.Exists() && does(foe)))
                return true;
            Step();
        }

        return false;
    }

    [Test]
    public void WhoeverStrollsLooksWhereSomethingBursts()
    {
        // Both digits are even, so facing east can only come from turning round.
        Begin("#..2......4......#");
        CreatureAI.ShowBurst(foes[0].body!.CenterPointPosition.PlusX(3f)); // behind his back
        Assert.That(SomebodyIn(seconds: 0.5f, foe => foe == foes[0] && foe.body!.IsFacingEast));
    }
}
