/*
 * Tests that a slain enemy leaves its key exactly once, whether at death or later. Each case gives
 * the carrier a yellow key, deals it one heavy blow and counts the keys after 0.25 seconds and
 * again four seconds later.
 */
namespace Cindervale.Tests;

public sealed class KeyCarrierTests : GameTest
{
    // A flyer falls first, and drops its key only where it bursts.
    [TestCase(CreatureTemplateID.Enemy_CrescentWarrior, 1)]
    [TestCase(CreatureTemplateID.Enemy_Zavivu, 0)]
    public void TheSlainDropTheirKeyOnce(CreatureTemplateID carrierID, int keysAtFirst)
    {
        var ground = new TrainingGround(["#########", "#..e....#", "#.......#", "#.......#", "#h......#", "#########"]);
        ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var carrier = ground.AddCreature(carrierID, ground.CellOf('e'));
        carrier.creatureStruct.gibIDsToSpawnOnDeath.Add(GibID.Key_Yellow);
        Game.importantGibPoller.OnRoomBecameReady(Game.currentGameStruct.CurrentDungeonRoomStruct!);
        Run(seconds: 0.3f);

        carrier.creatureStruct.ReceiveDamage(null, carrier.body!.CenterPointPosition, new DamageBlob(1000), null, default);
        Run(seconds: 0.25f);
        Assert.That(Keys, Is.EqualTo(keysAtFirst));
        Run(seconds: 4f);
        Assert.That(Keys, Is.EqualTo(1));
    }

    /// <summary>
    /// Counts records and not objects in the room, so a key that was recorded twice shows up here.
    /// </summary>
    private static int Keys => Game.currentGameStruct.netIDDatabase.gibStructs.Values.Count(static gib => gib.isImportant);
}
