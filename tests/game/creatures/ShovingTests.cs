/*
 * Checks how a blow on one foe moves the friend behind him, and that a friend doesn't hold up
 * someone who leaps. The first test strikes the nearer of two foes with a flail and follows the
 * friend for half a second in rooms with open floor, a wall or a pit behind him. The second has no
 * hero: it begins the shove and the leap by direct calls and watches the speed until he lands.
 */
namespace Cindervale.Tests;

/// <summary>A blow that throws one of two foes moves both, and neither ends in the other.</summary>
public sealed class ShovingTests : GameTest
{
    private const float SideBySide = 1.2f; // units from middle to middle

    private const string Hall = "##########/#........#/#........#/#..h.....#/##########/##########/##########";
    /// <summary>
    /// Rock begins in the cell behind the friend here; in the room below, the floor ends there
    /// instead.
    /// </summary>
    private const string Corner = "##########/#.....####/#.....####/#..h..####/##########/##########/##########";
    private const string Brink = "##########/#........#/#........#/#..h.....#/######...#/######...#/##########";

    [TestCase(Hall, false, 0.5f, 2f, TestName = "whoever is thrown takes his friend along")]
    [TestCase(Corner, false, 0f, 0.3f, TestName = "with a wall behind that one, he comes off him")]
    [TestCase(Brink, false, 0f, 0.6f, TestName = "nobody is shoved into a pit")]
    [TestCase(Hall, true, 0f, 0.2f, TestName = "nobody small moves one of the great")]
    public void ARowIsStruck(string room, bool isGreat, float least, float most)
    {
        Game.cheats.enemiesStandStill.isEnabled = true;
        var ground = new TrainingGround(room.Split('/'));
        Camera.Main = Make("camera", new Vector2(9f, 6f), new Camera { Size = 8f }).Get<Camera>();
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var struck = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('h').PlusX(1f)).body!;
        var friend = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('h').PlusX(2f), isElite: isGreat).body!;
        struck.Object.Position = struck.Object.Position.PlusX(0.7f);
        friend.Object.Position = friend.Object.Position.PlusX(isGreat ? 1.3f : 0.3f); // his large head wants more air
        Step(2);
        var from = friend.Object.Position;
        struck.CreatureStruct.ReceiveDamage(hero, hero.body!.CenterPointPosition, new DamageBlob(1, InventoryItemID.Weapon_Flail), null,
            new LastHitInfo { itemID = InventoryItemID.Weapon_Flail, factionID = FactionID.Light });
        // Starts at zero, so a friend who moves only to the left gives 0, and the cases with a
        // least of 0 really test just the upper bound.
        float farthest = 0f;
        // The step comes after each reading, so the first reading is of the friend's starting
        // place, and the last of the 30 steps is seen only by the checks below the loop.
        for (int frame = 0; frame < 30; frame++, Step())
            farthest = MathF.Max(farthest, friend.Object.Position.X - from.X);

        Assert.That(farthest, Is.InRange(least, most));
        Assert.That(friend.Object.Position.X - struck.Object.Position.X, Is.GreaterThan(SideBySide));
        // The tolerance is for the height alone: he may not be lifted, dropped or wounded.
        Assert.That((friend.CreatureStruct.HasFullHealth, friend.Object.Position.Y), Is.EqualTo((true, from.Y)).Within(0.05f));
    }

    [Test]
    public void NobodyHoldsWhoeverLeapsAwayAfterABlow()
    {
        var ground = new TrainingGround(Hall.Split('/'));
        Camera.Main = Make("camera", new Vector2(9f, 6f), new Camera { Size = 8f }).Get<Camera>();
        var struck = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('h').PlusX(1f)).body!;
        ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('h').PlusX(2f), allowAI: false);
        struck.Object.Position = struck.Object.Position.PlusX(1.2f);
        Step(2);
        // The push is said to come from one unit to his left, so it drives him to the right,
        // towards the friend.
        struck.BeginToShove(fromX: struck.Object.Position.X - 1f);
        struck.creature.ai.LeaveStep(1f);
        // If he didn't fly, the loop below would end at once and the test would pass without
        // having checked anything.
        Assert.That(struck.creature.ai.Flies);
        for (; struck.creature.ai.Flies; Step())
            Assert.That(struck.thisRigidbody.Velocity.X, Is.GreaterThanOrEqualTo(0f));
    }
}
