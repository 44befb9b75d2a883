/*
 * Plays out short fights in rooms drawn as text, where a letter marks the cell of a hero, a foe or
 * a trap. Most tests let the foe's own AI bring the fight to a certain moment, then step frame by
 * frame and measure what the blow did: how far somebody was driven, which way or arc was chosen,
 * whether health was lost. Others switch the AI off and call the steps of a blow by hand, so that
 * nothing else interferes. Where a later third of his health is wanted, the health is lowered
 * first and the break is asked for afterwards, before any blow is awaited.
 */
namespace Cindervale.Tests;

/// <summary>What the blow of one of the great does besides hurting.</summary>
public sealed class GreatBlowTests : GameTest
{
    /// <summary>
    /// Rows are parted by slashes because an attribute takes a constant string, not a list built
    /// from one. The hero has six free cells behind him, so no wall cuts a long throw short.
    /// </summary>
    private const string Hall = "############/#..........#/#......h.b.#/############";

    /// <summary>
    /// The two numbers bound how far he ends up from where he was hit, counted away from the foe. A
    /// range below zero, as in the case with spikes, means that he lands on the foe's side.
    /// </summary>
    [TestCase(Hall, CreatureTemplateID.Enemy_CrescentWarrior, false, 0f, 2.4f, TestName = "a small foe throws nobody far")]
    [TestCase(Hall, CreatureTemplateID.Enemy_CrescentWarrior, true, 3f, 5f, TestName = "one of the great does")]
    [TestCase("############/#..........#/#.....hb...#/#....#######/#....#######/############", CreatureTemplateID.Enemy_CrescentWarrior, true, 0f, 2.4f, TestName = "but not into a pit")]
    [TestCase("############/#.....sh.b.#/############", CreatureTemplateID.Enemy_CrescentWarrior, true, -5f, 0f, TestName = "nor over spikes that he would touch, but past the great one")]
    [TestCase(Hall, CreatureTemplateID.Enemy_FlailKnight, false, 0f, 1f, TestName = "a small one's ball throws nobody")]
    [TestCase(Hall, CreatureTemplateID.Enemy_FlailKnight, true, 3f, 5f, TestName = "that of one of the great does")]
    [TestCase(Hall, CreatureTemplateID.Enemy_Archer, false, 0f, 1f, TestName = "nor does a small one's arrow")]
    [TestCase(Hall, CreatureTemplateID.Enemy_Archer, true, 3f, 5f, WayOfTheGreat.Rush, TestName = "but the one for which one of the great digs in his heels")]
    [TestCase(Hall, CreatureTemplateID.Enemy_Archer, true, 1.4f, 3f, WayOfTheGreat.Row, TestName = "any other of his throws him half as far")]
    public void AHeroIsHurled(string room, CreatureTemplateID kind, bool isGreat, float least, float most, WayOfTheGreat? way = null)
    {
        var ground = new TrainingGround(room.Split('/'));
        Camera.Main = Make("camera", new Vector2(11f, 4f), new Camera { Size = 6f }).Get<Camera>();
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var foe = ground.AddCreature(kind, ground.CellOf('b'), isElite: isGreat);
        // Without a told way the foe picks his own; with one, the tell starts at once, so the case
        // doesn't depend on that choice.
        if (way is { } told)
            foe.ai.StartTell(sendNetworkMessage: false, wayAsTold: told);
        // Rooms without an 's' get no spikes, as the loop then finds nothing.
        foreach (var (_, cell) in ground.signs.Where(static entry => entry.Sign == 's'))
            ground.Add(TrapStruct.New(DungeonRoomObjectID.Trap_Spikes, cell, TrapPositionID.Floor, Game.seedFactory_generic));
        Engine.RunUntil(() => hero.IsHurtAndAlive, 10f);
        // All three are read in the frame of the wound. The side has to be kept from then, since a
        // hero thrown past the foe would otherwise turn the sign of his own result.
        var (from, health, side) = (hero.body!.CenterPointPosition.X, hero.creatureStruct.CurrentHealth, MathF.Sign(foe.body!.CenterPointPosition.X - hero.body.CenterPointPosition.X));
        Step(45);
        // With the foe on the right, side is 1: a hero who goes from 10 to 6 has been thrown 4,
        // which lies within 3 to 5. With the foe on the left both signs turn, and the result stays
        // the same.
        Assert.That((from - hero.body.CenterPointPosition.X) * side, Is.InRange(least, most));
        // The health was noted after the blow, so a further loss could come from spikes, a landing
        // or a second blow, and fails the case.
        Assert.That(hero.creatureStruct.CurrentHealth, Is.EqualTo(health), "he comes down safely");
    }

    /// <summary>Else nobody would threaten a hero who leaps on from wall to wall.</summary>
    [Test]
    public void WhoeverIsHurledSteersHimselfOnceHeLeapsAgain()
    {
        var ground = new TrainingGround(Hall.Split('/'));
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h')).body!;
        // Without AI he strikes no blow of his own that could hurl the hero a second time.
        var great = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('b'), allowAI: false, isElite: true).body!;
        Step(10);
        hero.BeThrownByWeapon(great, great.CenterPointPosition, isHeavy: true);
        Step(5);
        Assert.That(hero.IsHurled);
        // No frame passes before the check, so the leap itself has to end the throw.
        hero.Jump();
        Assert.That(hero.IsHurled, Is.False);
    }

    /// <summary>What touches him hurts him: so it is the wave, and never the staff itself.</summary>
    [Test]
    public void TheStaffOfOneOfTheGreatEndsBeforeTheHero()
    {
        var ground = new TrainingGround(Hall.Split('/'));
        Camera.Main = Make("camera", new Vector2(11f, 4f), new Camera { Size = 6f }).Get<Camera>();
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_FlameLord, ground.CellOf('b'), isElite: true);
        int pointed = 0;
        // Two limits: 12 frames with the staff down are enough, and 600 frames end the loop if he
        // hardly strikes.
        for (int frame = 0; frame < 600 && pointed < 12; frame++)
        {
            // He is put back to 2.2 before the hero in each frame, so neither his steps nor a push
            // can change the distance being tested. Height is left as it is.
            foe.body!.Object.Position = foe.body.Object.Position with { X = hero.body!.Object.Position.X + 2.2f };
            Step();
            // Frames in which the staff isn't coming down, or its blow is still ahead, say nothing
            // about where it ends.
            if (foe.CurrentWeapon is not ElementalStaff { ComesDown: true, SecondsUntilBlow: null } staff)
                continue;
            pointed++;
            // The far end of the staff lies at its length along the wrist's own X axis, and is
            // turned into a place in the room before it is compared with the hero's bounds.
            var fire = staff.wrist.ToWorld(new Vector2(staff.row.length, 0f));
            Assert.That(hero.body.ColliderBounds.Contains(fire), Is.False, $"{pointed} frames after the blow");
        }

        // Without this, a foe who never brought his staff down would pass, as the loop would have
        // checked nothing.
        Assert.That(pointed, Is.GreaterThan(5));
    }

    /// <summary>Light, word and wound come as soon as one sees it touch him.</summary>
    [TestCase(1.2f), TestCase(1.8f)]
    public void ABallDoesNotRestOnWhoeverStandsBeforeItsOwner(float distance)
    {
        var ground = new TrainingGround("############", "#..........#", "#..........#", "#...h..b...#", "############");
        Camera.Main = Make("camera", new Vector2(11f, 6f), new Camera { Size = 8f }).Get<Camera>();
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_FlailKnight, ground.CellOf('b'));
        int touched = 0;
        Engine.RunUntil(
            () =>
            {
                // Until a blow is under way he is held at the distance of the case. From then on
                // he moves freely, and the frames in which the ball is within 1.2 of the hero's
                // middle are counted.
                if (foe.CurrentWeapon is not Flail { SecondsUntilBlow: not null } flail)
                    foe.body!.Object.Position = foe.body.Object.Position with { X = hero.body!.Object.Position.X + distance };
                else if (Vector2.Distance(flail.look.Object.Position, hero.body!.CenterPointPosition) < 1.2f)
                    touched++;
                return !hero.creatureStruct.HasFullHealth;
            },
            10f);
        // At most four frames may pass with the ball at the hero before he loses health. None at
        // all would mean that he was hurt with the ball still away from him.
        Assert.That(touched, Is.InRange(1, 4), "frames");
    }

    [TestCase(true, 0.5f, TestName = "a ball that has lost its hero goes into the floor")]
    [TestCase(false, 1f, TestName = "nor does it circle on if its owner hasn't flashed yet")]
    public void ABallThatHasLostItsHeroGoesIntoTheFloor(bool hasFlashed, float within)
    {
        // The lower chamber is closed off by a full row of rock, so a hero put at 'p' is out of
        // the ball's reach.
        var ground = new TrainingGround("############", "#..........#", "#..........#", "#......h.b.#", "############", "#......p...#", "############");
        Camera.Main = Make("camera", new Vector2(11f, 6f), new Camera { Size = 8f }).Get<Camera>();
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_FlailKnight, ground.CellOf('b'), isElite: true);
        // Both cases wait for a swing that already threatens; they differ in whether the flash has
        // come. The hero is taken away at that point, two frames later if it has.
        Engine.RunUntil(() => foe is { body.tell: { Threatens: true } tell, CurrentWeapon: Flail { IsBusySwinging: true } } && tell.HasFlashed == hasFlashed, 10f);
        Step(hasFlashed ? 2 : 0);
        // Cells are counted in the grid, positions in the room's units, hence the scale.
        hero.body!.Object.Position = ground.CellOf('p') * DungeonRoom.Scale;
        // Before the flash the ball is given a whole second to go limp, after it half a second.
        Engine.RunUntil(() => foe.CurrentWeapon is Flail { IsLimp: true }, within);
        Assert.That(hero.creatureStruct.HasFullHealth);
    }

    [TestCase(CreatureTemplateID.Enemy_FireSpitter), TestCase(CreatureTemplateID.Enemy_Archer), TestCase(CreatureTemplateID.Enemy_FlameLord)]
    public void WhatHeShootsPushesHimBack(CreatureTemplateID kind)
    {
        var ground = new TrainingGround("####################", "#..................#", "#..................#", "#...h.......b......#", "####################");
        Camera.Main = Make("camera", new Vector2(20f, 4f), new Camera { Size = 14f }).Get<Camera>();
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var foe = ground.AddCreature(kind, ground.CellOf('b'), isElite: true).body!;
        // The first projectile marks the shot; the push is measured from that frame on.
        Engine.RunUntil(() => Game.dungeonRoom.projectiles.Count > 0, 10f);
        float farthest = 0f;
        // The step stands in the loop's last part, so the first value is taken before another
        // frame passes. The greatest of the ten is kept, and a push that has faded by the end
        // still counts.
        for (int frame = 0; frame < 10; frame++, Step())
            farthest = MathF.Max(farthest, foe.motion.WayToFigure(hero.body!.Object.Position.X).X);
        Assert.That(farthest, Is.GreaterThan(0.1f));
    }

    /// <summary>In room 20, where the rules allow him three shots in a row, at a hero whose shield stops them all.</summary>
    [TestCase(1f, WayOfTheGreat.Leap, 1, 2f, 0f, 0.5f, TestName = "in his first third, he shoots once from high up")]
    [TestCase(0.6f, WayOfTheGreat.Row, 3, 0f, 3f, 5f, TestName = "in his second third, three shots in a row drive him back over the floor")]
    [TestCase(0.3f, WayOfTheGreat.Rush, 1, 0f, 2f, 4f, TestName = "in his last third, he digs in his heels for one that throws him far back")]
    public void WhoeverShootsHasAnotherAttackInEachThird(float healthLeft, WayOfTheGreat way, int shots, float height, float least, float most)
    {
        var ground = new TrainingGround("####################", "#..................#", "#..................#", "#..................#", "#..................#", "#...h.....b........#", "####################");
        // Set before the foe is added and before he chooses a way, so the rules of room 20 hold
        // for the whole fight.
        Game.currentGameStruct.CurrentDungeonRoomStruct!.roomNumber = 20;
        Camera.Main = Make("camera", new Vector2(20f, 6f), new Camera { Size = 14f }).Get<Camera>();
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        ProjectileTests.RaiseShield(ground, hero);
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Archer, ground.CellOf('b'), isElite: true).body!;
        Step(2);
        // Writing the health directly deals no blow, so the break that goes with the new third is
        // asked for in the next line. The cast drops fractions.
        foe.CreatureStruct.CurrentHealth = (uint)(foe.CreatureStruct.MaxHealth * healthLeft);
        foe.BreakIfNeeded(from: null);
        // He may use other ways first; counting starts when the one of this case begins to
        // threaten.
        Engine.RunUntil(() => foe.tell is { Threatens: true } && foe.creature.ai.Way == way, 12f);
        float from = foe.Object.Position.X, highest = 0f, driven = 0f;
        int seen = Game.dungeonRoom.projectiles.Count, shot = 0;
        // Goes on after the way is over for as long as he skids, so the whole distance is
        // measured. 240 frames are the limit.
        for (int frame = 0; frame < 240 && (foe.creature.ai.Way == way || foe.Skids); frame++)
        {
            Step();
            int flying = Game.dungeonRoom.projectiles.Count;
            // The start is moved to where he stands at his first shot, or a leap or step before it
            // would count as being driven back.
            if (flying > seen && shot == 0)
                from = foe.Object.Position.X;
            // A shot is a rise in the number of projectiles since the last frame. If it goes 0, 1,
            // 0, 1, that makes two shots: the fall to 0 is noted as well, so the next rise is
            // seen.
            if (flying > seen)
                (shot, highest) = (shot + 1, MathF.Max(highest, foe.CenterPointPosition.Y - hero.body!.CenterPointPosition.Y));
            (seen, driven) = (flying, shot == 0 ? 0f : MathF.Max(driven, MathF.Abs(foe.Object.Position.X - from)));
        }

        // The height matters in the case of the leap, which asks for 2 above the hero. The others
        // ask for 0, which holds from the start because the highest value begins there.
        Assert.That((shot, highest >= height), Is.EqualTo((shots, true)));
        Assert.That(driven, Is.InRange(least, most));
    }

    /// <summary>Before he is open: a shield that has stopped one of them has to stop the next, and no two look alike.</summary>
    [TestCase(CreatureTemplateID.Enemy_FlameLord, 0.6f, 2), TestCase(CreatureTemplateID.Enemy_FlameLord, 0.3f, 3)]
    [TestCase(CreatureTemplateID.Enemy_Archer, 0.6f, 2)]
    public void WhoeverShootsDoesSoOnceMoreInEachThird(CreatureTemplateID kind, float healthLeft, int shots)
    {
        var ground = new TrainingGround("####################", "#..................#", "#..................#", "#..................#", "#..................#", "#.......h...b......#", "####################");
        Camera.Main = Make("camera", new Vector2(20f, 6f), new Camera { Size = 14f }).Get<Camera>();
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        ProjectileTests.RaiseShield(ground, hero);
        var foe = ground.AddCreature(kind, ground.CellOf('b'), isElite: true).body!;
        Step(2);
        foe.CreatureStruct.CurrentHealth = (uint)(foe.CreatureStruct.MaxHealth * healthLeft);
        foe.BreakIfNeeded(from: null);
        var ways = new List<WayOfTheGreat>();
        bool burnt = false;
        Engine.RunUntil(() =>
        {
            // Filled up in each frame, so that a hit can't end the fight before all his shots are
            // seen.
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            bool burns = foe.tell is { Threatens: true };
            // A way is noted when the burning begins and not while it lasts: off, on, on, off, on
            // gives two entries.
            if (burns && !burnt)
                ways.Add(foe.creature.ai.Way);
            burnt = burns;
            // The row is over once he has threatened at least once, burns no more and is out of
            // breath or off balance. A mere pause between two shots doesn't end it.
            return ways.Count > 0 && !burns && (foe.creature.ai.IsOutOfBreath || foe.creature.ai.IsOffBalance);
        }, 12f);
        Assert.That(ways, Has.Count.EqualTo(shots));
        // Pairs each way with the one after it: A, B, A gives (A, B) and (B, A) and passes, while
        // A, A fails. A way may therefore come back after another.
        Assert.That(ways.Zip(ways.Skip(1)), Has.None.Matches<(WayOfTheGreat First, WayOfTheGreat Second)>(static two => two.First == two.Second));
    }

    /// <summary>A hero who drops into a pit while he aims: else he would shoot the edge before his own feet.</summary>
    [Test]
    public void WhoeverShootsLeapsToWhereNoRockIsInHisLine()
    {
        // From 'b' at the upper left, the floor hides the pit in the middle, so a straight line to
        // 'p' meets rock unless he moves.
        var ground = new TrainingGround("###########", "#.........#", "#.........#", "#b......h.#", "###...#####", "###.p.#####", "###########");
        Camera.Main = Make("camera", new Vector2(14f, 6f), new Camera { Size = 10f }).Get<Camera>();
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h')).body!;
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Archer, ground.CellOf('b'), isElite: true).body!;
        // Waits until less than 0.3 s of his aim is left, so he has to answer the hero's drop at
        // the last moment.
        Engine.RunUntil(() => foe.tell is { IsUrgent: true, SecondsLeft: < 0.3f }, 10f);
        hero.Object.Position = ground.CellOf('p') * DungeonRoom.Scale;
        int flying = Game.dungeonRoom.projectiles.Count;
        Engine.RunUntil(() => Game.dungeonRoom.projectiles.Count > flying, 0.5f);
        // Measured in the frame in which the new projectile appears, from his middle to the
        // hero's.
        Assert.That(Game.TotalBlocksInPath(foe.CenterPointPosition, hero.CenterPointPosition), Is.Zero);
    }

    /// <summary>Also if he stands too near to the hero for it, or too far away.</summary>
    [Test]
    public void HisSecondBlowIsHisFeat([Values(CreatureTemplateID.Enemy_Archer, CreatureTemplateID.Enemy_FlameLord, CreatureTemplateID.Enemy_CrescentWarrior)] CreatureTemplateID kind, [Values("#......hb..........#", "#..h......b........#")] string floor)
    {
        var ground = new TrainingGround("####################", "#..................#", "#..................#", "#..................#", "#..................#", floor, "####################");
        Camera.Main = Make("camera", new Vector2(20f, 6f), new Camera { Size = 14f }).Get<Camera>();
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        ProjectileTests.RaiseShield(ground, hero);
        var foe = ground.AddCreature(kind, ground.CellOf('b'), isElite: true).body!;
        var ways = new List<WayOfTheGreat>();
        bool burnt = false;
        Engine.RunUntil(() =>
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            bool burns = foe.tell is { Threatens: true };
            // Notes the way of the blow as each burning begins; the run ends with the second
            // entry, which is the one checked.
            if (burns && !burnt)
                ways.Add(foe.creature.ai.WayOfBlow);
            burnt = burns;
            return ways.Count > 1;
        }, 15f);
        Assert.That(ways[1], Is.EqualTo(WayOfTheGreat.Feat));
    }

    /// <summary>In a pit, where there is no way past the hero.</summary>
    [TestCase(0.6f, "great_sweep"), TestCase(0.3f, "great_rise")]
    public void EachThirdBeginsWithABlowOfItsOwnAlsoWhereThereIsNoRoom(float healthLeft, string arc)
    {
        // The chamber is three cells wide, with the hero against one wall and the foe against the
        // other.
        var ground = new TrainingGround("#####", "#...#", "#h.b#", "#####");
        Camera.Main = Make("camera", new Vector2(4f, 3f), new Camera { Size = 6f }).Get<Camera>();
        ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('b'), isElite: true).body!;
        Step(2);
        foe.CreatureStruct.CurrentHealth = (uint)(foe.CreatureStruct.MaxHealth * healthLeft);
        foe.BreakIfNeeded(from: null);
        // Stops in the first frame that shows an arc, so the shape belongs to his first blow after
        // the break.
        Engine.RunUntil(() => foe.creature.CurrentWeapon is MeleeWeapon { swoosh.IsShown: true }, 12f);
        Assert.That(((MeleeWeapon)foe.creature.CurrentWeapon!).swoosh.Shape, Is.EqualTo(arc));
    }

    /// <summary>Also where a friend's machine leads him, and however soon it follows the blow before. In the first rooms it has two blows.</summary>
    [TestCase(1, "great_sweep great great_sweep"), TestCase(20, "great_sweep great_sweep great")]
    public void ARowBeginsWithASweepAndEndsWithASlam(int room, string arcs)
    {
        var ground = new TrainingGround("########", "#......#", "#......#", "#....b.#", "########");
        Game.currentGameStruct.CurrentDungeonRoomStruct!.roomNumber = (ushort)room;
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('b'), allowAI: false, isElite: true).body!;
        List<string> seen = [];
        foe.tell!.GoDark();
        // The expected text also sets how many blows are played. In room 1, the first pass starts
        // a row and sweeps, the second slams and ends it, and the third has to start a new row
        // with a sweep.
        foreach (string _ in arcs.Split(' '))
        {
            Step();
            // A row is started when there is none yet or the last one ended with its slam. Within
            // a row no new tell is given, so the next arc must follow from the blows before.
            if (seen.Count == 0 || seen[^1] == "great")
                foe.creature.ai.StartTell(sendNetworkMessage: false, wayAsTold: WayOfTheGreat.Row);
            Step();
            // The choice is what fills in the arc, so it has to come before the arc is read.
            foe.ChooseWayToStrike();
            seen.Add(foe.GreatBlow.arc);
            Step();
            foe.tell.GoDark();
            if (seen[^1] == "great")
                foe.creature.ai.StopTell(sendNetworkMessage: false);
            Run(seconds: 0.6f);
        }

        Assert.That(string.Join(' ', seen), Is.EqualTo(arcs));
    }

    [Test]
    public void BelowALowCeilingHeRaisesNothingOverHisHead()
    {
        // The room is one cell high, with rock right above his head.
        var ground = new TrainingGround("########", "#....b.#", "########");
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('b'), allowAI: false, isElite: true).body!;
        Step(2);
        foe.ChooseWayToStrike();
        Assert.That(foe.GreatBlow.IsOverHead, Is.False);
    }

    [Test]
    public void AnArrowFromAfarEndsHisSkidForGood()
    {
        var ground = new TrainingGround("############", "#.h......b.#", "############");
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Archer, ground.CellOf('b'), allowAI: false, isElite: true).body!;
        Run(seconds: 0.2f);
        float x = foe.Object.Position.X;
        foe.SkidBack(2f);
        // The places of both blows are given as numbers, so no hero is needed: the first comes
        // from 12 units away, the second from 1.
        foe.GiveGround(x - 12f, way: 1f);
        Step(2);
        foe.GiveGround(x - 1f, way: 1f);
        // Checked after both blows, so it fails if the skid outlasts the first or is taken up
        // again by the second.
        Assert.That(foe.Skids, Is.False, "a blow moves him now, and not his own shot");
    }

    [Test]
    public void WhoeverGetsHisScytheHasAnArcOfHisOwnAgain()
    {
        var ground = new TrainingGround("########", "#.h..b.#", "########");
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Outlander, ground.CellOf('b'), allowAI: false, isElite: true);
        ground.Arm(foe, InventoryItemID.Weapon_Scythe, ElementID.Physical);
        var scythe = (ScytheWeapon)foe.CurrentWeapon!;
        // Shown once in the hands of one of the great, so that the arc has been used by him before
        // it changes hands.
        scythe.ShowSwoosh(default);
        ground.Arm(foe, InventoryItemID.Weapon_Axe, ElementID.Physical);
        ground.Arm(hero, InventoryItemID.Weapon_Scythe, ElementID.Physical);
        // The hero must hold the very same object. With a new scythe, the check of its arc would
        // show nothing about what the great one left behind.
        Assert.That(hero.CurrentWeapon, Is.SameAs(scythe));
        Assert.That((scythe.swoosh.Shape, scythe.swoosh.Object.LocalScale.X), Is.EqualTo(("scythe", 1.5f)));
    }

    /// <summary>It strikes him off his feet again and again, and only swells once little health is left.</summary>
    [TestCase(false, TestName = "a great bloat bounds at a hero, wounds him and throws him back")]
    [TestCase(true, TestName = "but through his shield only from behind")]
    public void AGreatBloatBounds(bool isShielded)
    {
        var ground = new TrainingGround("##############/#............#/#............#/#....h..b....#/##############".Split('/'));
        Camera.Main = Make("camera", new Vector2(13f, 4f), new Camera { Size = 8f }).Get<Camera>();
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var bloat = ground.AddCreature(CreatureTemplateID.Enemy_Bloat, ground.CellOf('b'), isElite: true);
        var (throws, throwsFromBehind, wounds, wasThrown) = (0, 0, 0, false);
        // Runs for 900 frames, or less if he begins to swell, which he mustn't do at full health.
        for (int frame = 0; frame < 900 && !bloat.body!.IsDoingBloatSequence; frame++)
        {
            if (isShielded)
                ProjectileTests.RaiseShield(ground, hero);
            Engine.Step();
            // Rising faster than 3 counts as thrown. The state of the last frame is kept, so one
            // flight over many frames is one throw.
            bool isThrown = hero.body!.thisRigidbody.Velocity.Y > 3f;
            if (isThrown && !wasThrown && hero.body.IsFacingX(bloat.body!.CenterPointPosition.X))
                throws++;
            else if (isThrown && !wasThrown)
                throwsFromBehind++;
            wasThrown = isThrown;
            // As the health is filled up right after, a wound is counted in one frame and not
            // again in the next.
            wounds += hero.creatureStruct.HasFullHealth ? 0 : 1;
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
        }

        // Without a shield at least one throw meets him from the front; with it none does. Either
        // way there are two throws or more, no swelling, and as many wounds as throws.
        Assert.That((throws > 0, throws + throwsFromBehind > 1, bloat.body!.IsDoingBloatSequence, wounds), Is.EqualTo((!isShielded, true, false, throws + throwsFromBehind)));
        bloat.creatureStruct.CurrentHealth = bloat.creatureStruct.MaxHealth / 5;
        Engine.RunUntil(() => bloat.body!.IsDoingBloatSequence, 5f);
    }

    /// <summary>Or his wind-up would be there to be struck, and his blow would meet nobody.</summary>
    [Test]
    public void NoKatanaGetsPastHimWhileHeBurns()
    {
        var ground = new TrainingGround("####################", "#..................#", "#..................#", "#.......h.b........#", "####################");
        Camera.Main = Make("camera", new Vector2(20f, 4f), new Camera { Size = 14f }).Get<Camera>();
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        ground.Arm(hero, InventoryItemID.Weapon_Katana, ElementID.Physical);
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('b'), isElite: true);
        // More than 0.3 s of burning must be left, because the hero is given 0.3 s to strike: the
        // whole attempt then falls within it.
        Engine.RunUntil(() => foe.body!.tell is { Threatens: true, SecondsLeft: > 0.3f }, 10f);
        float side = MathF.Sign(hero.body!.CenterPointPosition.X - foe.body!.CenterPointPosition.X);
        Engine.RunUntil(() =>
        {
            // Asked for anew in each frame, so the attack stays held down until it lands.
            hero.body.requests.attackIsDown = hero.body.requests.attackIsDown_LEGIT = true;
            return foe.IsHurtAndAlive;
        }, 0.3f);
        // The strike has to land, and the hero has to be on the side where he began.
        Assert.That((foe.IsHurtAndAlive, MathF.Sign(hero.body.CenterPointPosition.X - foe.body.CenterPointPosition.X)), Is.EqualTo((true, side)));
    }
}
