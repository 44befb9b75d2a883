/*
 * Plays fights of a great foe with a ranged attack against one played hero, and checks how he
 * deals with a hero who stands too close. The rooms are strings of rows, split at each slash for
 * TrainingGround. In the first test the foe acts by his own AI while the condition handed to
 * RunUntil notes what happens. In the second the hero strikes first and is then held at arm's
 * length until he is hurt.
 */
namespace Cindervale.Tests;

/// <summary>One of the great who shoots or throws wants room for it before he threatens a hero at arm's length.</summary>
public sealed class RoomToShootTests : GameTest
{
    /// <summary>
    /// In the hall there is open floor behind the foe. In the second room he has the wall at his
    /// back, and the corridor is one cell high, so he can leap neither back nor over the hero.
    /// </summary>
    private const string Hall = "################/#..............#/#..............#/#..............#/#...h.b........#/################", BesideWall = "########/#......#/#......#/#....hb#/########", Corridor = "#########/#.....hb#/#########";

    [TestCase(Hall, CreatureTemplateID.Enemy_Grenadier, false, TestName = "a great thrower leaps back")]
    [TestCase(Hall, CreatureTemplateID.Enemy_FireSpitter, false, TestName = "so does who casts")]
    [TestCase(BesideWall, CreatureTemplateID.Enemy_Grenadier, false, TestName = "with a wall behind him, he leaps over the hero")]
    [TestCase(Corridor, CreatureTemplateID.Enemy_Grenadier, true, TestName = "in a low corridor, he throws the hero back, and harms him no more than that")]
    public void WhoeverShootsMakesRoomFirst(string room, CreatureTemplateID kind, bool roars)
    {
        var ground = new TrainingGround(room.Split('/'));
        Camera.Main = Make("camera", new Vector2(11f, 5f), new Camera { Size = 9f }).Get<Camera>();
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true).body!;
        var great = ground.AddCreature(kind, ground.CellOf('b'), isElite: true).body!;
        bool wasHurled = false;
        // The condition also keeps a record: a throw in any frame stays noted in wasHurled, and
        // the wait ends with it or with the first threat, whichever comes first.
        Engine.RunUntil(() => (wasHurled |= hero.IsHurled) || great.tell is { Threatens: true }, 6f);
        Assert.That(wasHurled, Is.EqualTo(roars));
        Assert.That(hero.creature.IsHurtAndAlive, Is.False);
        Engine.RunUntil(() => Game.dungeonRoom.projectiles.Count > 0, 6f);
        Assert.That(Vector2.Distance(great.CenterPointPosition, hero.CenterPointPosition), Is.GreaterThan(3.2f));
    }

    /// <summary>Else he would fall without an answer: what he throws or casts strikes right before him, and spares him.</summary>
    [TestCase(CreatureTemplateID.Enemy_Grenadier), TestCase(CreatureTemplateID.Enemy_FireSpitter)]
    public void WhoeverStrikesHimIsStruckThere(CreatureTemplateID kind)
    {
        var ground = new TrainingGround(Hall.Split('/'));
        Camera.Main = Make("camera", new Vector2(11f, 5f), new Camera { Size = 9f }).Get<Camera>();
        var great = ground.AddCreature(kind, ground.CellOf('b'), isElite: true);
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('b'), isPlayed: true);
        Run(seconds: 0.2f);
        great.creatureStruct.ReceiveDamage(hero, hero.body!.CenterPointPosition, new DamageBlob(great.creatureStruct.MaxHealth / 10, InventoryItemID.Weapon_Axe), null, new LastHitInfo(InventoryItemID.Weapon_Axe, ElementID.Physical, FactionID.Light));
        // Read after the hero's blow, so that the comparison at the end shows only what the foe's
        // own answer does to him.
        uint health = great.creatureStruct.CurrentHealth;
        Engine.RunUntil(() =>
        {
            // Set anew at each check, so that no leap or throw can bring the two apart before the
            // answer lands.
            hero.body.Object.Position = great.body!.Object.Position.PlusX(-1.3f);
            return hero.IsHurtAndAlive;
        }, 3f);
        Assert.That((hero.IsHurtAndAlive, great.creatureStruct.CurrentHealth), Is.EqualTo((true, health)));
    }
}
