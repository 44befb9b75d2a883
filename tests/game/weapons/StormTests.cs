/*
 * Calls up the lightning feat of an elite Conductor and checks whom it strikes and what ends it.
 * Each test begins with Meet, which fills hero and great, starts the tell and runs the engine
 * until the weapon reports that the feat goes on. From there the tests move, slay or remove one of
 * the two and watch that same flag, the storms or the hero's health.
 */
namespace Cindervale.Tests;

/// <summary>What one of the great does with lightning, and nobody else.</summary>
public sealed class StormTests : GameTest
{
    /// <summary>
    /// One row of the room between each two slashes; Meet splits it there.
    /// </summary>
    private const string Hall = "######################/#....................#/#....................#/#....................#/#.........h...b......#/######################";

    private Creature hero = null!, great = null!;

    private void Meet(string room)
    {
        var ground = new TrainingGround(room.Split('/'));
        Camera.Main = Make("camera", new Vector2(16f, 5f), new Camera { Size = 6f }).Get<Camera>();
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        great = ground.AddCreature(CreatureTemplateID.Enemy_Conductor, ground.CellOf('b'), isElite: true);
        great.ai.StartTell(sendNetworkMessage: false, wayAsTold: WayOfTheGreat.Feat);
        Engine.RunUntil(() => FeatGoesOn, 8f);
        Assert.That(FeatGoesOn, "the storm has come");
    }

    /// <summary>
    /// Also false when he has no weapon in his hand.
    /// </summary>
    private bool FeatGoesOn => great.CurrentWeapon is { FeatGoesOn: true };

    [TestCase(0f, true, TestName = "whoever stands still is struck")]
    [TestCase(-1f, false, TestName = "whoever keeps going is not")]
    public void TheAnswerIsToGoOn(float way, bool isStruck)
    {
        Meet(Hall);
        uint health = hero.creatureStruct.CurrentHealth;
        int wounds = 0;
        // The condition does the work of a loop body: on each call it steers the hero and counts a
        // wound if his health has dropped since the last call, then ends the run once the feat is
        // over.
        Engine.RunUntil(() =>
        {
            hero.body!.pendingMovementDirection = way < 0f ? Direction.West : Direction.None;
            if (hero.creatureStruct.CurrentHealth < health)
                wounds++;
            health = hero.creatureStruct.CurrentHealth;
            return !FeatGoesOn;
        }, 4f);
        Assert.That(wounds, Is.EqualTo(isStruck ? 1 : 0));
    }

    [Test]
    public void ItEndsWithWhoeverHasCalledIt()
    {
        Meet(Hall);
        Step(10);
        // Twice his full health in one blow, so that he dies in the middle of the feat.
        great.creatureStruct.ReceiveDamage(hero, hero.body!.CenterPointPosition, new DamageBlob(great.creatureStruct.MaxHealth * 2, InventoryItemID.Weapon_Axe), null, new LastHitInfo(InventoryItemID.Weapon_Axe, ElementID.Physical, FactionID.Light));
        Step(3);
        // The storm has to be back among the idle ones within three steps; the 90 after that give
        // a late bolt time to show itself on the hero.
        Assert.That(Game.dungeonRoom.idleStorms.Count, Is.EqualTo(1));
        Step(90);
        Assert.That(hero.IsHurtAndAlive, Is.False);
    }

    [Test]
    public void ItEndsIfItsHeroLeaves()
    {
        Meet(Hall);
        Step(10);
        hero.ReturnCreatureToPool(reloadingScene: false);
        Step(90);
        // Both must be over: a feat that ended while the casting state stayed on the stack would
        // leave him stuck in it.
        Assert.That((FeatGoesOn, great.StateStackContains(CreatureStateID.UsingAbility_CastLightning)), Is.EqualTo((false, false)));
    }
}
