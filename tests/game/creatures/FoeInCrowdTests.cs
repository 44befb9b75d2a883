/*
 * Checks what players can read from a crowd and from a single blow: the sorting order of foes who
 * stand in each other's way, the glow of a foe who is stunned, and the arc of a weapon. The foes
 * have no AI here, so a tell, a hit flash or a stun comes only when the test causes it, and a few
 * frames must run before its effect is read.
 */
namespace Cindervale.Tests;

/// <summary>However many foes stand around a hero, players see who strikes next.</summary>
public sealed class FoeInCrowdTests : GameTest
{
    [Test]
    public void WhoeverStrikesStandsBeforeTheOthers()
    {
        var ground = TrainingGround.Hall("#.h......#", height: 3);
        ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('h'));
        // At 3, 3.4, 3.8 and 4.2 the four overlap, so their order decides who is seen.
        var foes = Enumerable.Range(0, 4)
            .Select(i => ground.AddCreature(CreatureTemplateID.Enemy_Bandit, new Vector2(3f + i * 0.4f, 1f), allowAI: false)).ToArray();
        Run(seconds: 0.5f);
        foes[0].body!.tell!.StartTell(null);
        Step();
        Assert.That(foes.MaxBy(Order), Is.EqualTo(foes[0]));

        foes[2].body!.spriteHitFlasher.FlashSprites_RedHit();
        Step();
        Assert.That(foes.MaxBy(Order), Is.EqualTo(foes[2]), "one sees whom a blow has met");
        Run(seconds: 0.1f);
        // After a tenth of a second the hit no longer outranks the tell, but it still lifts the
        // struck foe above the two to whom nothing has happened.
        Assert.That(foes.OrderByDescending(Order).Take(2), Is.EqualTo(new[] { foes[0], foes[2] }), "then who strikes, and who was struck");

        static int Order(Creature foe) => foe.body!.Object.Get<SortGroup>()!.SortingOrder;
    }

    [Test]
    public void WhoeverSeesStarsDoesNotGlow()
    {
        var ground = TrainingGround.Hall("#.h..#", height: 2);
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Bandit, ground.CellOf('h'), allowAI: false);
        foe.body!.tell!.StartTell(null);
        Run(seconds: 0.1f);
        // Checked before the stun, so that the missing glow further down can only come from it.
        Assert.That(foe.body.tell.edge!.Enabled);
        CreatureState.AffectCreature(Database.creatureState_stunned, foe, duration: 1f);
        Run(seconds: 0.1f);
        // The tell itself goes on under the stun and only its edge is out; that is why the glow
        // comes back below without a second StartTell.
        Assert.That((foe.body.tell.IsShowing, foe.body.tell.edge.Enabled), Is.EqualTo((true, false)));
        Run(seconds: 1f);
        Assert.That(foe.body.tell.edge.Enabled);
    }

    [TestCase(false, ExpectedResult = true, TestName = "A blow leaves an arc of light")]
    [TestCase(true, ExpectedResult = false, TestName = "A blow that is broken off leaves none")]
    public bool ShowsArc(bool isStunned)
    {
        var ground = TrainingGround.Hall("#.h..#", height: 2);
        var hero = ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('h'));
        ground.Arm(hero, InventoryItemID.Weapon_Axe, ElementID.Physical);
        Run(seconds: 0.5f);
        hero.body!.requests.attackIsDown = true;
        // This step takes in the request, so the stun meets a blow that was already asked for.
        Step();
        if (isStunned)
            CreatureState.AffectCreature(Database.creatureState_stunned, hero, duration: 1f);

        bool isShown = false;
        // The arc is there for only part of a blow, so one frame out of these 20 is enough.
        for (int frame = 0; frame < 20; frame++)
        {
            Step();
            isShown |= ((MeleeWeapon)hero.CurrentWeapon!).swoosh.IsShown;
        }

        return isShown;
    }
}
