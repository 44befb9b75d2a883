/*
 * Strikes a foe who has a friend right behind him and follows where the friend goes. Enter builds
 * the room and fills the fields hero, struck and friend, so it has to run before Strike or any
 * reading of positions. The three stand in a row from left to right, which is why a throw shows as
 * a growing X. Two tests hit the nearer foe with Strike; the one about the slain great foe hits
 * the friend instead and watches the nearer foe.
 */
namespace Cindervale.Tests;

/// <summary>A heavy blow into a pack throws one foe into the next.</summary>
public sealed class ScatteringTests : GameTest
{
    private const string Hall = "############/#..........#/#..........#/#..h.......#/############/############/############";
    /// <summary>
    /// The rock begins in the cell right behind the friend.
    /// </summary>
    private const string Corner = "############/#.....######/#.....######/#..h..######/############/############/############";
    /// <summary>
    /// The friend stands on the last cell with floor; the pit behind him is five cells deep.
    /// </summary>
    private const string Brink = "############/#..........#/#..........#/#..h.......#/######.....#/######.....#/######.....#/######.....#/######.....#/############";
    private const float StepsAside = 1f; // units

    private Creature hero = null!;
    private CreatureBody struck = null!, friend = null!;

    private void Enter(string room, bool isGreat = false)
    {
        Game.cheats.enemiesStandStill.isEnabled = true;
        var ground = new TrainingGround(room.Split('/'));
        Camera.Main = Make("camera", new Vector2(9f, 6f), new Camera { Size = 8f }).Get<Camera>();
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        struck = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('h').PlusX(1f)).body!;
        friend = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('h').PlusX(2f), isElite: isGreat).body!;
        // AddCreature takes cells, while these shifts are in units, so they come on top of the
        // places in the row.
        struck.Object.Position = struck.Object.Position.PlusX(0.7f);
        friend.Object.Position = friend.Object.Position.PlusX(isGreat ? 1.3f : 0.3f); // his large head wants more air
        Step(2);
    }

    private void Strike(InventoryItemID weapon, uint damage = 1) =>
        struck.CreatureStruct.ReceiveDamage(hero, hero.body!.CenterPointPosition, new DamageBlob(damage, weapon), null, new LastHitInfo { itemID = weapon, factionID = FactionID.Light });

    [TestCase(Hall, InventoryItemID.Weapon_Flail, 1u, false, true, TestName = "whoever is thrown bowls over his friend")]
    [TestCase(Hall, InventoryItemID.Weapon_Flail, 1000u, false, true, TestName = "so does whoever is slain")]
    [TestCase(Hall, InventoryItemID.Weapon_Katana, 1u, false, false, TestName = "no light blow does")]
    [TestCase(Corner, InventoryItemID.Weapon_Flail, 1u, false, false, TestName = "with a wall behind him, he falls where he stands")]
    [TestCase(Brink, InventoryItemID.Weapon_Flail, 1u, false, false, TestName = "nobody is thrown into a pit")]
    [TestCase(Hall, InventoryItemID.Weapon_Flail, 1u, true, false, TestName = "nobody small moves one of the great")]
    public void APackIsStruck(string room, InventoryItemID weapon, uint damage, bool isGreat, bool bowlsOver)
    {
        Enter(room, isGreat);
        var from = friend.Object.Position;
        Strike(weapon, damage);
        bool isFlung = false;
        // At 60 frames a second this is 1.2 s. The flag is gathered in each frame, because the
        // flight may be over before the loop is.
        for (int frame = 0; frame < 72; frame++)
        {
            Step();
            isFlung |= friend.IsFlung;
        }

        // Full health is asked for in each case, so being bowled over must not wound the friend.
        Assert.That((isFlung, friend.CreatureStruct.HasFullHealth), Is.EqualTo((bowlsOver, true)));
        Assert.That(friend.Object.Position.Y, Is.EqualTo(from.Y).Within(1.75f), "on his floor, or in a leap");
        if (bowlsOver) // else he may have made room for his friend's answer
            Assert.That(friend.Object.Position.X - from.X, Is.InRange(1.5f, 5f));
    }

    /// <summary>Also where only a friend sees it: the machine that leads the others decides.</summary>
    [Test]
    public void WhoeverSlaysOneOfTheGreatStandsAlone([Values] bool isSeen)
    {
        Enter(Hall, isGreat: true);
        // Moved 100 units aside, the camera no longer shows the room; the foe must behave alike in
        // both cases.
        Camera.Main!.Object.Position += new Vector2(isSeen ? 0f : 100f, 0f);
        Step();
        float from = struck.Object.Position.X;
        var last = new LastHitInfo(InventoryItemID.Weapon_Katana, ElementID.Physical, FactionID.Light, hero.NetID);
        friend.CreatureStruct.ReceiveDamage(hero, hero.body!.CenterPointPosition, new DamageBlob(1000, InventoryItemID.Weapon_Katana), null, last);
        Run(seconds: 2f);
        // The foe who was not struck has to move to the right, away from the hero and towards
        // where the great one stood.
        Assert.That(struck.Object.Position.X - from, Is.GreaterThan(1.5f));
    }

    [Test]
    public void NobodyOnlyFalls()
    {
        Enter(Hall);
        Strike(InventoryItemID.Weapon_Flail);
        Run(seconds: 1.2f);
        // After the first throw the two are brought together again, 1.2 units apart, so that the
        // second blow could reach the friend just as the first did.
        struck.Object.Position = friend.Object.Position.PlusX(-1.2f);
        // Taken after the first throw, so only what the second blow does is measured: less than
        // one unit in 0.6 s.
        float from = friend.Object.Position.X;
        Strike(InventoryItemID.Weapon_Flail);
        Run(seconds: 0.6f);
        Assert.That(friend.Object.Position.X - from, Is.LessThan(StepsAside));
    }
}
