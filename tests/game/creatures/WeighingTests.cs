/*
 * Strikes elite creatures at a steady beat and checks that blows neither hold them in the air, nor
 * push them far, nor spoil their attacks. Begin sets up the plan, the camera and both fighters,
 * and must come before Strike, which uses the hero and foe it stores. Strike deals damage
 * directly, without a swing, so the tests alone decide the frame of each blow.
 */
namespace Cindervale.Tests;

/// <summary>Blows push one of the great and hurt him, but never carry him.</summary>
public sealed class WeighingTests : GameTest
{
    /// <summary>
    /// At 60 frames a second this makes 12 blows a second.
    /// </summary>
    private const int Beat = 5; // frames from one blow to the next

    private static readonly string[] hall = ["############", "#..........#", "#.....e....#", "#..........#", "#..........#", "#.h........#", "############"];
    private static readonly string[] floor = ["############", "#..........#", "#..........#", "#..........#", "#..h...e...#", "############"];
    private static readonly string[] step = ["############", "#..........#", "#..........#", "#..h.......#", "#####......#", "#####....e.#", "############"];
    private static readonly string[] nook = ["######", "#....#", "#....#", "#.h.e#", "######"];

    private Creature hero = null!, foe = null!;

    private void Begin(CreatureTemplateID kind, string[] plan)
    {
        var ground = new TrainingGround(plan);
        Camera.Main = Make("camera", new Vector2(11f, 6f), new Camera { Size = 9f }).Get<Camera>();
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        foe = ground.AddCreature(kind, ground.CellOf('e'), isElite: true);
    }

    private void Strike()
    {
        hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
        foe.creatureStruct.CurrentHealth = foe.creatureStruct.MaxHealth; // or something would break off him
        // One point of damage is enough, as only the push and the reaction matter here.
        foe.creatureStruct.ReceiveDamage(hero, hero.body!.CenterPointPosition, new DamageBlob(1, InventoryItemID.Weapon_LightningOrb), null,
            new LastHitInfo(InventoryItemID.Weapon_LightningOrb, ElementID.Lightning, FactionID.Light));
    }

    [Test]
    public void BlowsKeepNobodyInTheAir([Values(CreatureTemplateID.Enemy_CrescentWarrior, CreatureTemplateID.Enemy_Bloat)] CreatureTemplateID kind)
    {
        Begin(kind, hall);
        var body = foe.body!;
        // The time of a free fall from rest, the root of 2h/g, with the hero's height taken as the
        // ground.
        float top = body.Object.Position.Y, seconds = MathF.Sqrt(2f * (top - hero.body!.Object.Position.Y) / Physics.Gravity);
        int frame = 0;
        for (; !body.HasAFootOnRock && frame < 120; frame++)
        {
            if (frame % Beat == 0)
                Strike();
            Step();
            Assert.That(body.Object.Position.Y, Is.LessThanOrEqualTo(top));
            // The limit sinks with him, so even a blow that lifts him a little on his way down
            // fails the test.
            top = body.Object.Position.Y;
        }

        Assert.That(frame / 60f, Is.LessThan(seconds), "nobody falls faster by himself");
    }

    [Test]
    public void AGreatBloatStandsARowOfBlowsAndAnswersIt()
    {
        Begin(CreatureTemplateID.Enemy_Bloat, floor);
        var body = foe.body!;
        // The count of blows starts while he is out of breath and on the ground, so that no attack
        // already under way can pass for his answer.
        Engine.RunUntil(() => foe.ai.IsOutOfBreath && body.IsGrounded, 20f);
        var (x, blows) = (body.Object.Position.X, 0);
        for (int frame = 0; body.tell is not { IsShowing: true }; frame++)
        {
            if (frame % (2 * Beat) == 0)
            {
                // The hero is put back at 1.8 units before each blow, to the right if the foe
                // stands left of x = 12 and otherwise to the left. His speed is cleared as well,
                // or an earlier push would carry him off.
                hero.body!.Object.Position = body.Object.Position.PlusX(x < 12f ? 1.8f : -1.8f);
                hero.body!.thisRigidbody.Velocity = Vector2.Zero;
                Strike();
                blows++;
            }

            Step();
        }

        // Blows fall at frames 0 and 10, so a count of two means that the tell showed before frame
        // 20.
        Assert.That((blows, MathF.Abs(body.Object.Position.X - x) < 0.7f), Is.EqualTo((2, true)), "a stamp is on its way");
        Engine.RunUntil(() => hero.body!.thisRigidbody.Velocity.Y > 3f, 1.5f); // it throws him back
    }

    [Test]
    public void AGreatBloatThatHasBeenStruckInACornerGoesOnBounding()
    {
        Begin(CreatureTemplateID.Enemy_Bloat, nook);
        Engine.RunUntil(() => foe.body!.tell is { IsShowing: true });
        Strike();
        for (int frame = 0; frame < 360; frame++) // others would look for a way out by then
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            Step();
        }

        for (int bounds = 0; bounds < 2; bounds++)
        {
            // Waiting for the tell to begin and then to end keeps one long tell from counting as
            // two bounds.
            Engine.RunUntil(() => foe.body!.tell is { IsShowing: true }, 4f);
            Engine.RunUntil(() => foe.body!.tell is not { IsShowing: true }, 4f);
        }
    }

    [Test]
    public void BlowsEndNoLeap()
    {
        Begin(CreatureTemplateID.Enemy_CrescentWarrior, step);
        Engine.RunUntil(() => foe.ai.Flies, 20f);
        // Read at take-off, before the first blow, so that the place where he comes down is
        // compared with the one he chose unhindered.
        var landing = foe.ai.Landing!.Value;
        for (int frame = 0; foe.ai.Flies; frame++)
        {
            if (frame % Beat == 0)
                Strike();
            Step();
        }

        Assert.That(Vector2.Distance(foe.body!.CenterPointPosition, landing), Is.LessThan(1f));
    }
}
