/*
 * Checks the pieces that fall from slain creatures or are dropped by hand: how they burst, settle,
 * fade, are picked up, go back to the pool and return from their records. Before each test a hall
 * is built with the hero at its left end, and the game runs for 0.3 seconds. Tests then make
 * pieces through Slay, which kills a creature with a blow, or Drop, which files a single record,
 * and let time pass with Run before they look at Pieces. Both helpers work on the run and room
 * that Game holds, so they need the setup first.
 */
namespace Cindervale.Tests;

/// <summary>What the slain leave behind, and who gets it.</summary>
public sealed class GibTests : GameTest
{
    private TrainingGround ground = null!;
    private Creature hero = null!;

    private static GameStruct TheRun => Game.currentGameStruct;
    private static List<Gib> Pieces => Game.dungeonRoom.instantiatedGibs;

    [SetUp]
    public void EnterRoom()
    {
        // The letters are only places, looked up with CellOf: h is the hero's, a lies five cells
        // to his right and k eleven, next to the far wall.
        ground = TrainingGround.Hall("#h....a.....k#", height: 3);
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        Run(seconds: 0.3f);
    }

    /// <summary>
    /// Kills with one blow worth exactly the victim's current health, struck from the hero's
    /// centre, so the pieces have a direction to fly in. One step passes between the creature's
    /// arrival and the blow, and one after it, so that callers find the pieces already there.
    /// </summary>
    private void Slay(CreatureTemplateID templateID, char sign, bool isElite = false)
    {
        var victim = ground.AddCreature(templateID, ground.CellOf(sign), allowAI: false, isElite: isElite);
        Step();
        var record = victim.creatureStruct;
        record.ReceiveDamage(hero, hero.body!.CenterPointPosition, new DamageBlob(record.CurrentHealth, InventoryItemID.Weapon_Axe), null, default);
        Step();
    }

    /// <summary>
    /// Lays down one piece without a death. The record is entered under the current room first and
    /// the piece is then made from it, so the database knows it.
    /// </summary>
    private static Gib Drop(GibID id, Vector2 position)
    {
        var record = new GibStruct(id) { position = position };
        TheRun.netIDDatabase.ImportSingleGibStruct(record, TheRun.currentDungeonRoomNetID, out _);
        return record.InstantiateGib()!;
    }

    [Test]
    public void EveryPieceOfTheGameCanLieInARoom()
    {
        foreach (var id in Enum.GetValues<GibID>().Where(static id => id != GibID.Null))
        {
            // Souls have a test of their own below.
            if (id == GibID.Soul)
                continue;
            var gib = Drop(id, new Vector2(12f, 4f));
            Assert.That(gib.id, Is.EqualTo(id));
            Assert.That(gib.spriteRenderer.Picture!.WorldSize.X, Is.GreaterThan(0f), id.ToString());
        }

        Run(seconds: 5f);
        // The small heart is left out because it keeps hopping. The others must be wholly still,
        // since their velocity is compared with exact zero.
        Assert.That(Pieces.Where(static gib => gib.id != GibID.SmallHeart && gib.thisRigidbody!.Velocity != Vector2.Zero).Select(static gib => gib.id),
            Is.Empty, "all come to rest");
        // The heart is counted here too. The upper bound is the height from which all were
        // dropped, so a piece left hanging there would be caught.
        Assert.That(Pieces, Has.All.Matches<Gib>(static gib => gib!.Object.Position.Y is > 0.5f and < 4f), "on the floor");
        Assert.That(Engine.SoundsPlayed, Is.SupersetOf(["coin_lands", "soft_lands", "debris_lands"]));
        var heart = Pieces.Single(static gib => gib.id == GibID.SmallHeart);
        Engine.RunUntil(() => heart.thisRigidbody!.Velocity.Y > 0.5f, withinSeconds: 2f); // it beats
    }

    [Test]
    public void RemainsLoseTheirLightWhereTheyLie()
    {
        Slay(CreatureTemplateID.Enemy_CrescentWarrior, 'a');
        var head = Pieces.OfType<Gib_BodyPart>().Single(static piece => piece.profile.isHead);
        Assert.That(head.spriteRenderer.Tint, Is.EqualTo(Color.White));
        Assert.That(head.spriteRenderer.Picture!.Name, Does.Contain("lifeless"), "its eyes");
        // Seven seconds are enough for the fading to end: red has fallen from full to below a
        // half, and the head is no longer enabled.
        Run(seconds: 7f);
        Assert.That((head.spriteRenderer.Tint.R < 0.5f, head.Enabled), Is.EqualTo((true, false)));
    }

    [TestCase(CreatureTemplateID.Enemy_CrescentWarrior, 4), TestCase(CreatureTemplateID.Enemy_Bloat, 5), TestCase(CreatureTemplateID.Enemy_PoisonSpitter, 4)]
    public void TheSlainBurstIntoTheirOwnParts(CreatureTemplateID templateID, int parts)
    {
        Slay(templateID, 'a');
        var remains = Pieces.OfType<Gib_BodyPart>().ToList();
        Assert.That(remains, Has.Count.EqualTo(parts));
        // The hero stands to the left of the victim, so a positive X speed leads away from him.
        Assert.That(remains, Has.All.Matches<Gib>(static gib => gib!.thisRigidbody!.Velocity.X > 0f), "away from the blow");
        // Pieces may hold more than body parts, so the records are counted against the whole list
        // and not against the remains.
        Assert.That(TheRun.netIDDatabase.gibStructs, Has.Count.EqualTo(Pieces.Count), "each has its record");
    }

    [Test]
    public void TheLastBlowIsSeen()
    {
        Slay(CreatureTemplateID.Enemy_CrescentWarrior, 'a');
        var pieces = Pieces.OfType<Gib_BodyPart>().ToList();
        // Slay ends one step after the blow, early enough to see the flash; 0.2 seconds later it
        // must be gone.
        Assert.That(pieces, Has.All.Matches<Gib>(static gib => gib!.spriteRenderer.Flash == Color.White));
        Run(seconds: 0.2f);
        Assert.That(pieces, Has.All.Matches<Gib>(static gib => gib!.spriteRenderer.Flash == default));
    }

    [Test]
    public void HeadsOfElitesAreLargerAndGoBackToTheirSize()
    {
        Slay(CreatureTemplateID.Enemy_CrescentWarrior, 'a', isElite: true);
        var head = Pieces.OfType<Gib_BodyPart>().First(static gib => gib.profile.isHead);
        Assert.That(head.spriteRenderer.Object.LocalScale.Y, Is.EqualTo(1.5f));
        // The head must be in the pool before the drop, or it could not be handed out again. That
        // the same object returns gives the last check its meaning: the elite's 1.5 must not stick
        // to it.
        head.RemoveFromNetIDDatabaseAndReturnToPool();
        Assert.That(Drop(head.id, new Vector2(12f, 4f)), Is.SameAs(head));
        Assert.That(head.spriteRenderer.Object.LocalScale.Y, Is.EqualTo(1f));
    }

    [Test]
    public void ASoulWaitsForItsHeroAndThenHurriesToHim()
    {
        Slay(CreatureTemplateID.Enemy_CrescentWarrior, 'k');
        var soul = Pieces.OfType<Gib_Soul>().Single();
        // Counted after the kill, so that only the soul's arrival adds to it.
        uint before = hero.creatureStruct.Souls;
        Run(seconds: 3f);
        Assert.That(soul.isInPool, Is.False, "it stays where nobody is near");

        // The hero is set down by the soul, since from his place at h he was too far away for it
        // to come.
        hero.body!.Object.Position = new Vector2(18f, 1f);
        Run(seconds: 5f); // it gathers speed
        Assert.That(soul.isInPool);
        Assert.That(hero.creatureStruct.Souls, Is.EqualTo(before + 1));
    }

    [Test]
    public void CoinsAreTakenByWalkingOverThemAndKeysAreNot()
    {
        uint gold = hero.creatureStruct.Gold;
        // Both fall on the hero's own centre, so he touches both at once and yet only the gem
        // goes. It brings 10 gold here, whatever the number in its name.
        Drop(GibID.Treasure_RedGem_Value20, hero.body!.CenterPointPosition);
        Drop(GibID.Key_Yellow, hero.body.CenterPointPosition);
        Run(seconds: 0.2f);
        Assert.That(hero.creatureStruct.Gold, Is.EqualTo(gold + 10));
        Assert.That(Pieces.Select(static gib => gib.id), Is.EqualTo([GibID.Key_Yellow]));
        Assert.That(Engine.SoundsPlayed, Does.Contain("gem_large"));
    }

    [Test]
    public void FriendsOnOneCouchShareTheGoldButTheDeadGetNone()
    {
        var friend = ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('k'));
        uint gold = friend.creatureStruct.Gold;
        // The coin falls on the hero with the friend eleven cells away, so the friend's gold can
        // only come by sharing.
        Drop(GibID.Treasure_GoldCoin_Value1, hero.body!.CenterPointPosition);
        Run(seconds: 0.1f);
        Assert.That(friend.creatureStruct.Gold, Is.EqualTo(gold + 1));

        friend.creatureStruct.CurrentHealth = 0;
        Drop(GibID.Treasure_GoldCoin_Value1, hero.body!.CenterPointPosition);
        Run(seconds: 0.1f);
        Assert.That(friend.creatureStruct.Gold, Is.EqualTo(gold + 1));
    }

    [Test]
    public void WhatLiesInARoomLiesThereAgain()
    {
        Slay(CreatureTemplateID.Enemy_CrescentWarrior, 'k');
        Run(seconds: 3f);
        var head = Pieces.First(static gib => gib is Gib_BodyPart { profile.isHead: true });
        var (position, angle) = (head.Object.Position, head.Object.Angle);
        // The resting place must be written into the records before the room is emptied, because
        // the new piece is made from the record alone. Position and angle were copied out above
        // since the head itself goes away with the room.
        TheRun.netIDDatabase.UpdateStructsWithBehaviourValues();
        var record = head.gibStruct!;
        Game.dungeonRoom.EmptyDungeonRoom(returnPlayerCreatures: false);
        Assert.That(record.gib, Is.Null);

        var again = record.ResumeGib()!;
        Run(seconds: 0.5f);
        Assert.That(Vector2.Distance(again.Object.Position, position), Is.LessThan(0.05f));
        Assert.That(again.Object.Angle, Is.EqualTo(angle).Within(3f));
    }
}
