/*
 * Measures fights of one hero against foes of many kinds and fails if blows come too fast, without
 * warning, or not at all. EnterHall sets up the hall before each test; the test adds foes at its
 * letters, steps frame by frame, fills health up again, and reads the tell of each foe, which
 * shows a coming blow. HitsWithin turns lost health into pauses between hits, StrikeLightly deals
 * one point without a swing, and AddGreatAxe brings an elite to a chosen share of his health.
 * Upper limits on time or lower limits on counts keep a foe who does nothing from passing.
 */
namespace Cindervale.Tests;

/// <summary>However many foes there are, a hero who was just hurt can do something before he is hurt again.</summary>
public sealed class FairFightTests : GameTest
{
    /// <summary>
    /// At 60 frames a second 0.4 seconds are 24 frames. Rounding lets a pause of exactly that
    /// length pass, though a time summed up from frames is a little off.
    /// </summary>
    private const float TimeToAnswer = 0.4f, Rounding = 0.001f; // seconds

    private TrainingGround ground = null!;
    private Creature hero = null!;

    /// <summary>
    /// A cell is two units wide, so b is 4 units east of the hero, c is 8 east and a is 6 west.
    /// Tests that need another floor replace ground, and nearly all of them the hero too.
    /// </summary>
    [SetUp]
    public void EnterHall()
    {
        ground = new TrainingGround("############", "#..........#", "#..........#", "#.a..h.b.c.#", "############");
        Camera.Main = Make("camera", new Vector2(11f, 4f), new Camera { Size = 6f }).Get<Camera>();
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
    }

    /// <summary>Seconds from one loss of health to the next, and whether he saw stars then. He gets it back at once.</summary>
    private IEnumerable<(float Pause, bool IsStunned)> HitsWithin(float seconds)
    {
        // The fight runs only while somebody reads the results: ToList plays all the seconds,
        // First stops at the first hit, and a check for emptiness has played the whole time if it
        // holds. The first pause is counted from here and not from a hit.
        float last = Clock.Time;
        for (float end = last + seconds; Clock.Time < end;)
        {
            // Read before the frame is played, so that a stun which comes with the hit itself is
            // not taken for one that he already had.
            bool isStunned = hero.IsAffectedByStunDebuff;
            foreach (var foe in Database.faction_dark.creaturesOnScreen)
                foe.creatureStruct.CurrentHealth = foe.creatureStruct.MaxHealth; // a flyer that others have cut would burst
            Step();
            // He is at full health before each frame, so being hurt now means that this very frame
            // brought a hit.
            if (!hero.IsHurtAndAlive)
                continue;
            yield return (Clock.Time - last, isStunned);
            last = Clock.Time;
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            // Poison would go on taking health, and each bit would look like another hit.
            hero.creatureStruct.RemoveDebuff(DebuffID.Poisoned);
        }
    }

    [TestCase(CreatureTemplateID.Enemy_CrescentWarrior)]
    [TestCase(CreatureTemplateID.Enemy_CrescentWarrior_Arcane)]
    [TestCase(CreatureTemplateID.Enemy_FlailKnight)]
    [TestCase(CreatureTemplateID.Enemy_Archer)]
    [TestCase(CreatureTemplateID.Enemy_Conductor)] // the one of the great among them waits for no small one
    [TestCase(CreatureTemplateID.Enemy_Zavivu)]
    public void FoesStrikeOneAfterTheOther(CreatureTemplateID kind)
    {
        Game.currentGameStruct.CurrentDungeonRoomStruct!.roomNumber = 20; // where they strike several times in a row
        // The one at b is great and the other two are common, so the rule is tested across both
        // sorts.
        foreach (char place in "abc")
            ground.AddCreature(kind, ground.CellOf(place), isElite: place == 'b');
        var hits = HitsWithin(seconds: 30f).ToList();
        // Without this, foes who hardly dare to strike would pass the check of the pauses.
        Assert.That(hits, Has.Count.GreaterThan(6));
        Assert.That(hits.Min(static hit => hit.Pause), Is.GreaterThanOrEqualTo(TimeToAnswer - Rounding));
        Assert.That(hits.Exists(static hit => hit.IsStunned), Is.False, "nobody strikes whoever sees stars");
    }

    [Test]
    public void TheGreatAreBeatenBackWithAThirdOfTheirHealthAndComeOnAtOnce([Values] bool isStruckOnKnees)
    {
        ground.Arm(hero, InventoryItemID.Weapon_Axe, ElementID.Physical);
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('b'), isElite: true);
        Step(30);
        var (record, body) = (foe.creatureStruct, hero.body!);
        // Positive while the foe is east of the hero, and negative once he has got past him.
        float Way() => foe.body!.CenterPointPosition.X - body.CenterPointPosition.X;
        foe.body!.Object.Position = body.Object.Position.PlusX(1.5f);
        // One more than two thirds: with a maximum of 300 that is 201, so the hero's next blow
        // takes him to the bound of 200 or below it, whatever its strength.
        record.CurrentHealth = record.MaxHealth * 2 / 3 + 1;
        body.FacePositionXImmediately(foe.body.CenterPointPosition.X);
        body.requests.attackIsDown = body.requests.attackIsDown_LEGIT = true;
        float farthest = 0f, until = Clock.Time + 0.9f;
        int blows = isStruckOnKnees ? 2 : 0;
        for (; Clock.Time < until; farthest = MathF.Max(farthest, Way()))
        {
            // The two blows on his knees come when less than 0.4 and then less than 0.2 seconds
            // are left, that is 0.5 and 0.7 seconds after the start.
            if (until - Clock.Time < 0.2f * blows)
            {
                StrikeLightly(foe.body);
                blows--;
            }

            Step();
            // For the first 0.3 of the 0.9 seconds he may not burn once his health is down to two
            // thirds.
            if (until - Clock.Time > 0.6f) // then he rises with a blow
                Assert.That(foe.body.tell!.IsBurning && record.CurrentHealth <= record.MaxHealth * 2 / 3, Is.False);
        }

        // He began 1.5 units away, so the blow must have driven him more than a unit back. Until
        // now the hero may not have been hurt.
        Assert.That(farthest, Is.GreaterThan(2.7f));
        bool comesOn = hero.IsHurtAndAlive;
        Assert.That(comesOn, Is.False);
        // He has two seconds to come on. Being more than one unit west of the hero shows that he
        // has got past him; a wound shows that he has struck.
        for (until = Clock.Time + 2f; Clock.Time < until && !comesOn; comesOn = Way() < -1f || hero.IsHurtAndAlive) // over his head, or with a blow
            Step();
        Assert.That(comesOn);
    }

    [Test]
    public void WhoeverOutlivesABlowFindsHisFeetFirst()
    {
        const int Stagger = 8; // frames, at least
        ground.Arm(hero, InventoryItemID.Weapon_Axe, ElementID.Physical);
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('b'));
        var (body, record) = (hero.body!, foe.creatureStruct);
        // Begins high, so that a flame before the first blow isn't taken for one that came too
        // soon after it.
        int sinceBlow = 99, blows = 0;
        for (int frame = 0; frame < 1800; frame++)
        {
            // Kept from before the frame: only a flame that was not there then and is there
            // afterwards has just begun.
            bool burnt = foe.body!.tell!.IsShowing;
            body.FacePositionXImmediately(foe.body.CenterPointPosition.X);
            // A key pressed in one frame out of 61, about once a second, leaves the foe time to
            // recover and to burn anew between the blows.
            body.requests.attackIsDown = body.requests.attackIsDown_LEGIT = frame % 61 == 0;
            Step();
            sinceBlow++;
            // His health is filled up at the end of each round, so a wound here is from the blow
            // of this frame.
            if (foe.IsHurtAndAlive)
                (sinceBlow, blows) = (0, blows + 1);
            if (!burnt && foe.body.tell.IsShowing)
                Assert.That(sinceBlow, Is.GreaterThanOrEqualTo(Stagger), $"after blow {blows}");
            (record.CurrentHealth, hero.creatureStruct.CurrentHealth) = (record.MaxHealth, hero.creatureStruct.MaxHealth);
        }

        Assert.That(blows, Is.GreaterThan(5));
    }

    [Test]
    public void WhoeverIsDrivenAgainstAStepGivesGroundUpThere()
    {
        ground = new TrainingGround("#########", "#.......#", "#.......#", "###fh...#", "#########");
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('f'));
        hero.body!.Object.Position = ground.CellOf('h');
        Step(20);
        float floor = foe.body!.Object.Position.Y;
        // Driven from one unit east of him, he can only give way to the west, where the rock
        // stands one cell higher. That step is two units, so being more than one unit above his
        // old floor shows that he went up.
        foe.body.GiveGround(foe.body.Object.Position.X + 1f, way: 2.5f);
        Run(seconds: 1f);
        Assert.That(foe.body.Object.Position.Y, Is.GreaterThan(floor + 1f));
    }

    [Test]
    public void WhoeverStandsInAHeroLeavesHimOnTheSideThatHasRoom([Values(-1f, 1f)] float edge)
    {
        // There is rock in one cell only, right below the hero; to either side of it everything is
        // open.
        ground = new TrainingGround(".......", "...h...", "...#...");
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('h'), allowAI: false);
        foe.body!.PassThrough(hero.body!, true); // as after it has slid off his head
        // The hero stands half a unit towards one edge, and the foe 0.15 farther the same way. The
        // nearer way out would thus lead the foe over the edge.
        hero.body!.Object.Position = hero.body.Object.Position.PlusX(0.5f * edge);
        foe.body.Object.Position = hero.body.Object.Position.PlusX(0.15f * edge);
        Step(60);
        // Multiplied by the edge, so that one bound serves both cases: a negative way means that
        // he has left towards the middle of the rock, where his foot finds hold.
        float way = (foe.body.CenterPointPosition.X - hero.body.CenterPointPosition.X) * edge;
        Assert.That(way, Is.LessThan(-1f));
        Assert.That(foe.body.HasAFootOnRock, Is.True);
    }

    [TestCase(-0.2f, Direction.None, -1f, TestName = "A hero comes down beside one of the great, not in his head")]
    [TestCase(-0.2f, Direction.East, 1f, TestName = "A hero who steers leaps on over one of the great")]
    public void NobodyComesDownInTheGreat(float from, Direction key, float side)
    {
        // The middles of the two must be farther apart than this when their heights begin to
        // overlap, or one would be drawn in front of the other.
        const float BothAreSeen = 1.2f; // units
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('b'), isElite: true, allowAI: false);
        Step();
        var (own, its) = (hero.body!, foe.body!);
        // The hero drops from 3.6 units above, a little to the west. Without a key he has to come
        // down on that side; steering east takes him over to the other.
        own.Object.Position = its.Object.Position + new Vector2(from, 3.6f);
        // The key is given anew in each frame. The fall ends for the test as soon as his lower
        // edge is below the upper edge of the foe.
        Engine.RunUntil(() =>
        {
            own.pendingMovementDirection = key;
            return own.ColliderBounds.Min.Y < its.ColliderBounds.Max.Y;
        });
        // The sign of side turns the difference round, so that the same bound asks for the west
        // with -1 and for the east with 1.
        Assert.That((own.CenterPointPosition.X - its.CenterPointPosition.X) * side, Is.GreaterThan(BothAreSeen));
    }

    [Test]
    public void ABlowInTheAirSendsOneOfTheGreatStraightDown()
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('b'));
        foe.creatureStruct.isElite = true;
        Step();
        var floor = foe.body!.Object.Position;
        foe.body.Object.Position = floor.PlusY(1.5f);
        // He is moving up and to the west. To be back within 0.1 units of his old place in 0.2
        // seconds, he must lose both speeds to the blow and go straight down.
        foe.body.thisRigidbody.Velocity = new Vector2(-4f, 3f);
        var blow = new DamageBlob(1, InventoryItemID.Weapon_Axe, ElementID.Physical);
        foe.creatureStruct.ReceiveDamage(hero, hero.body!.CenterPointPosition, blow, null, new LastHitInfo(InventoryItemID.Weapon_Axe, ElementID.Physical, FactionID.Light));
        Engine.RunUntil(() => foe.body.IsGrounded, 0.2f);
        Assert.That(Vector2.Distance(foe.body.Object.Position, floor), Is.LessThan(0.1f));
    }

    /// <summary>The time passes quickly, and a quick player gets away.</summary>
    [TestCase(false)]
    [TestCase(true, TestName = "Whoever has just struck rests less if his hero sees stars")]
    public void WhoeverSeesStarsAlsoSeesWhoWillStrikeHim(bool hasJustStruck)
    {
        const float LeastToGetAway = 0.3f, LongestStatue = 0.6f; // seconds
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('b'));
        Run(seconds: 1f);
        // In this case the stars begin right after the foe's own blow, when he would otherwise be
        // resting.
        if (hasJustStruck)
            Engine.RunUntil(() => hero.IsHurtAndAlive);
        hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
        CreatureState.AffectCreature(Database.creatureState_stunned, hero, duration: 1.8f);
        float burnt = 0f, stoodReady = 0f, free = 0f;
        // Ends with the next hit, or after three seconds without stars, so that a foe who gives up
        // fails the range below instead of holding the test for ever.
        for (; !hero.IsHurtAndAlive && free < 3f; Step())
        {
            // Three sums are kept: how long his flame is seen under the stars, how long it is
            // urgent there, and how long the hero is free before he is struck.
            stoodReady += hero.IsAffectedByStunDebuff && foe.body!.tell!.IsSeen ? Clock.FrameDelta : 0f;
            burnt += hero.IsAffectedByStunDebuff && foe.body!.tell!.IsUrgent ? Clock.FrameDelta : 0f;
            free += hero.IsAffectedByStunDebuff ? 0f : Clock.FrameDelta;
        }

        // A warning must begin while the hero still sees stars, yet the foe may not stand ready
        // for too long. The blow then comes between 0.3 and 1 second after the stars have gone.
        Assert.That(burnt, Is.GreaterThan(0.1f));
        Assert.That(stoodReady, Is.LessThan(LongestStatue));
        Assert.That(free, Is.InRange(LeastToGetAway, 1f));
    }

    [TestCase(CreatureTemplateID.Enemy_CrescentWarrior)]
    [TestCase(CreatureTemplateID.Enemy_Leaper)]
    [TestCase(CreatureTemplateID.Enemy_FlameLord)]
    public void WhatIsAboutToStrikeSparesAHeroWhoBeginsToSeeStars(CreatureTemplateID kind)
    {
        var foe = ground.AddCreature(kind, ground.CellOf('b'));
        // Without a weapon the comparison with null is false, so the wait simply goes on until he
        // holds one that is about to strike.
        Engine.RunUntil(() => foe.CurrentWeapon?.SecondsUntilBlow < 0.1f);
        hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
        CreatureState.AffectCreature(Database.creatureState_stunned, hero, duration: 1.8f);
        // The check runs for as long as the stars last, so the blow that was 0.1 seconds away must
        // be held back or miss.
        for (; hero.IsAffectedByStunDebuff; Step())
            Assert.That(hero.IsHurtAndAlive, Is.False);
    }

    /// <summary>One key, again and again, from where only his own axe gets: whoever lives long enough strikes back soon, and shows it in time.</summary>
    [TestCase(CreatureTemplateID.Enemy_CrescentWarrior)]
    [TestCase(CreatureTemplateID.Enemy_CrescentWarrior, ElementID.Arcane)]
    [TestCase(CreatureTemplateID.Enemy_Bushido)]
    [TestCase(CreatureTemplateID.Enemy_Leaper)]
    [TestCase(CreatureTemplateID.Enemy_FlameLord)]
    [TestCase(CreatureTemplateID.Enemy_CrescentWarrior, ElementID.Physical, true)]
    [TestCase(CreatureTemplateID.Enemy_Bushido, ElementID.Physical, true)]
    public void WhoeverIsStruckAgainAndAgainAnswers(CreatureTemplateID kind, ElementID axe = ElementID.Physical, bool isElite = false)
    {
        const float EndOfAxe = 1.9f; // units
        const int LongestRow = 8; // he is stopped once meanwhile; one more if he leaps
        ground.Arm(hero, InventoryItemID.Weapon_Axe, axe);
        var foe = ground.AddCreature(kind, ground.CellOf('b'), isElite);
        var record = foe.creatureStruct;
        var watch = new WarningWatch();
        int taken = 0, answers = 0, row = 0, longest = 0;
        bool leaps = false;
        for (int frame = 0; frame < 900; frame++)
        {
            // A common foe is made whole in each frame. An elite is held just above two thirds
            // from frame 301 on, so that a blow takes him over the bound.
            record.CurrentHealth = isElite && frame > 300 ? record.MaxHealth * 2 / 3 + 1 : record.MaxHealth; // he is beaten back once
            uint health = record.CurrentHealth;
            var (body, way) = (hero.body!, foe.body!.CenterPointPosition - hero.body!.CenterPointPosition);
            // The hero walks towards the foe until he is within reach of his axe and faces him,
            // and then stands still. That is all he does besides striking.
            body.pendingMovementDirection = MathF.Abs(way.X) < EndOfAxe && body.IsFacingX(foe.body.CenterPointPosition.X) ? Direction.None
                : way.X > 0f ? Direction.East : Direction.West;
            // Five times a second.
            body.requests.attackIsDown = body.requests.attackIsDown_LEGIT = frame % 12 == 0;
            Step();
            watch.Look([hero]);
            // The health was set just before the frame, so any drop is a blow of this frame.
            int blow = record.CurrentHealth < health ? 1 : 0;
            taken += blow;
            answers += hero.IsHurtAndAlive ? 1 : 0;
            // A row is a number of blows without a turn for the foe. It is 0 again as soon as he
            // strikes, is stunned, or something has just broken off him; otherwise the blow of
            // this frame is added.
            row = foe.body.tell!.SecondsSinceBlow < 0.02f || foe.IsIncapacitated || foe.body.HasJustBroken ? 0 : row + blow; // he begins anew when something breaks off him
            // A leap is remembered for the rest of the row in which it happened and forgotten when
            // the row ends.
            leaps = row > 0 && (leaps || !foe.body.IsGrounded);
            // For a row with a leap one blow is taken off, so nine blows with one count as eight,
            // which is still allowed.
            longest = Math.Max(longest, leaps ? row - 1 : row);
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
        }

        // The division drops the rest: for 70 blows taken he must have struck back more than three
        // times.
        Assert.That(answers, Is.GreaterThan(taken / 20), $"to {taken} blows");
        Assert.That(longest, Is.LessThanOrEqualTo(LongestRow), "blows in a row");
        Assert.That(watch.warnings, Is.All.GreaterThan(WarningWatch.Least));
    }

    /// <summary>Whoever had to wait for a friend, or was struck, burns anew, and until his weapon comes.</summary>
    [TestCase(CreatureTemplateID.Enemy_CrescentWarrior)]
    [TestCase(CreatureTemplateID.Enemy_Bushido)]
    [TestCase(CreatureTemplateID.Enemy_Leaper)]
    [TestCase(CreatureTemplateID.Enemy_FlameLord)]
    public void RightBeforeEachBlowOneSeesItsFlame(CreatureTemplateID kind)
    {
        Game.currentGameStruct.CurrentDungeonRoomStruct!.roomNumber = 20; // where they strike several times in a row
        ground.Arm(hero, InventoryItemID.Weapon_Axe, ElementID.Physical);
        var foes = "abc".Select(place => ground.AddCreature(kind, ground.CellOf(place))).ToArray();
        // For each foe, burnt counts frames of flame without a break, and sinceBlow holds the
        // reading of the last frame.
        var (burnt, sinceBlow) = (new int[foes.Length], new float[foes.Length]);
        int blows = 0;
        for (int frame = 0; frame < 1800; frame++)
        {
            hero.body!.requests.attackIsDown = hero.body.requests.attackIsDown_LEGIT = frame % 35 == 0;
            Step();
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            for (int i = 0; i < foes.Length; i++)
            {
                foes[i].creatureStruct.CurrentHealth = foes[i].creatureStruct.MaxHealth;
                var tell = foes[i].body!.tell!;
                // The time since his last blow only grows until he strikes again, so a smaller
                // reading than in the last frame means a new blow.
                if (tell.SecondsSinceBlow < sinceBlow[i])
                {
                    blows++;
                    // The frames are turned into seconds: 30 of them, for example, are 0.5.
                    Assert.That(burnt[i] / 60f, Is.GreaterThanOrEqualTo(WarningWatch.Least), $"seconds before blow {blows}, in frame {frame}");
                }

                sinceBlow[i] = tell.SecondsSinceBlow;
                // Counted only after the check above, since the flame may go out in the frame of
                // the blow and would wipe out what led up to it. One frame without burning,
                // without being next or without a risen edge begins the count anew.
                burnt[i] = tell is { IsBurning: true, IsNext: true, edge.Risen: > 0f } ? burnt[i] + 1 : 0;
            }
        }

        Assert.That(blows, Is.GreaterThan(8));
    }

    /// <summary>What would only meet air is not even announced.</summary>
    [TestCase(2.4f, true, TestName = "A blade goes after whoever steps back between two blows of a row")]
    [TestCase(4.5f, false, TestName = "The row of a blade is over as soon as the hero is too far away")]
    [TestCase(-1.5f, false, TestName = "The row of a blade is over as soon as the hero is behind it")]
    public void RowsOfBlows(float ahead, bool strikesAgain)
    {
        const float Reach = 2f; // units from middle to middle
        Game.currentGameStruct.CurrentDungeonRoomStruct!.roomNumber = 20; // where they strike several times in a row
        var (body, target) = (AddGreatAxe(healthLeft: 0.6f), hero.body!); // who goes on after a blow in vain
        // Ends with the next blow or when the time is up, without telling which. The caller reads
        // SecondsSinceBlow to find out.
        void AwaitBlow(float seconds)
        {
            for (float end = Clock.Time + seconds; Clock.Time < end && body.tell!.SecondsSinceBlow > 0.02f;)
            {
                hero.Spare(1f); // a heavy blow would end the row
                Step();
            }
        }

        AwaitBlow(seconds: 10f);
        Assert.That(body.tell!.IsDark);
        // Ahead is measured the way he faces: 2.4 puts the hero before him on either side, and
        // -1.5 behind his back.
        target.Object.Position = body.Object.Position.PlusX(body.IsFacingWest ? -ahead : ahead);
        // Four frames are about 0.07 seconds, more than the 0.02 by which a blow is known, so the
        // first one isn't taken for the second.
        Step(4);
        AwaitBlow(seconds: 0.7f);
        // If he strikes again within 0.7 seconds, he must also have followed: the hero stood 2.4
        // units off, and the two have to be less than 2 apart.
        Assert.That(body.tell!.SecondsSinceBlow <= 0.02f, Is.EqualTo(strikesAgain));
        if (strikesAgain)
            Assert.That(Vector2.Distance(body.CenterPointPosition, target.CenterPointPosition), Is.LessThan(Reach));
    }

    /// <summary>Also between two blows of a row, and where a flyer can't get away.</summary>
    [TestCase(CreatureTemplateID.Enemy_CrescentWarrior)]
    [TestCase(CreatureTemplateID.Enemy_Bushido)]
    [TestCase(CreatureTemplateID.Enemy_Leaper)]
    [TestCase(CreatureTemplateID.Enemy_Zavivu)]
    public void WhoeverStopsABladeHasHisTurn(CreatureTemplateID kind)
    {
        const float Turn = 0.6f, ThrownBackIn = 0.3f, LongestStandOff = 1.5f; // seconds
        const float Apart = 2.4f, OneStep = 3.4f; // units: one sees the wall between them, and a step and a blow reach him
        Game.currentGameStruct.CurrentDungeonRoomStruct!.roomNumber = 20; // where they strike several times in a row
        var foe = ground.AddCreature(kind, ground.CellOf('c'));
        ground.Give(hero, new ShieldStruct(InventoryItemID.Shield_Serpent) { rarityTierCombo = new(RarityTierComboID.Tier1_Rarity1) });
        // Taken from the journal page of the current room, so a number that grows during a frame
        // means a block in that frame.
        uint Blocked() => hero.creatureStruct.Journal.GetPage(Game.currentGameStruct.CurrentRoomNumber).incomingHitsBlocked;
        // The infinities switch both limits off at first: no turn is running before the first
        // block, and a stand-off isn't measured before the first threat.
        float stoppedAt = float.NegativeInfinity, threatenedAt = float.PositiveInfinity;
        int turns = 0;
        for (int frame = 0; frame < 1500; frame++)
        {
            // Lowered, turned and raised again in each frame, so that the shield is towards the
            // foe wherever he goes.
            hero.CurrentShield!.Lower();
            hero.body!.FlipTowardsPositionX(foe.body!.CenterPointPosition.X);
            hero.CurrentShield.Raise(out _);
            uint before = Blocked();
            Step();
            // A block starts a turn for the hero. In the 0.6 seconds after it, the foe's flame may
            // not burn in any frame.
            if (Blocked() > before)
                (stoppedAt, turns) = (Clock.Time, turns + 1);
            else if (Clock.Time - stoppedAt < Turn)
                Assert.That(foe.body.tell!.IsBurning, Is.False, $"{Clock.Time - stoppedAt} s after block {turns}");
            // The time is the very value stored above, so comparing floats for equality is exact
            // here. A block, a flame or a flyer sets the wait back; otherwise 1.5 seconds of mere
            // looking fail.
            if (Clock.Time == stoppedAt || foe.body.tell!.IsBurning || foe.body.profile.IsFlyer) // which flies off
                threatenedAt = Clock.Time;
            Assert.That(Clock.Time - threatenedAt, Is.LessThan(LongestStandOff), $"nobody only looks at him after block {turns}");
            // From 0.3 to 0.6 seconds after the block the push is over and the next attack has not
            // begun. Then he must stand neither too near nor out of reach.
            if (Clock.Time - stoppedAt is > ThrownBackIn and < Turn)
                Assert.That(Vector2.Distance(foe.body.CenterPointPosition, hero.body.CenterPointPosition), Is.InRange(Apart, OneStep), $"after block {turns}");
        }

        Assert.That(turns, Is.GreaterThan(5), "it goes on");
    }

    /// <summary>So it never has the line of those who can't be stopped.</summary>
    [Test]
    public void AFlyerIsStoppedEachTime()
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Zavivu, ground.CellOf('c')).body!;
        // Four in a row, because a rule that lets a foe go on after having been stopped would show
        // only from the second one on.
        for (int i = 0; i < 4; i++)
        {
            Engine.RunUntil(() => foe.tell is { Threatens: true });
            Assert.That(foe.tell!.IsSure, Is.False);
            foe.CreatureStruct.CurrentHealth = foe.CreatureStruct.MaxHealth;
            StrikeLightly(foe);
            // Asked right after the blow, without a frame between, so the blow itself must have
            // ended the threat.
            Assert.That(foe.tell.Threatens, Is.False);
        }
    }

    [Test]
    public void AGreatFlyerHangsBeforeAShieldHoweverOftenItIsStruck()
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Zavivu, ground.CellOf('c'), isElite: true);
        Step();
        // He is told of the stopped blade directly, so the test needn't wait for a real block.
        foe.ai.OnBladeStopped(hero);
        for (int frame = 0; frame < 54; frame++)
        {
            // Three blows fall within the first 17 frames. After 54 frames, or 0.9 seconds, he
            // must still be off balance, so none of them may set him free sooner.
            if (frame is 0 or 8 or 16)
                StrikeLightly(foe.body!);
            Step();
        }

        Assert.That(foe.ai.IsOffBalance);
    }

    /// <summary>Also with a wall behind him.</summary>
    [TestCase(CreatureTemplateID.Enemy_CrescentWarrior)]
    [TestCase(CreatureTemplateID.Enemy_Bushido)]
    public void AHeavyBlowLeavesRoomAndTimeToAnswer(CreatureTemplateID kind)
    {
        const float Breath = 1f, ThrownIn = 0.4f; // seconds
        Game.currentGameStruct.CurrentDungeonRoomStruct!.roomNumber = 20; // where they strike several times in a row
        var foe = ground.AddCreature(kind, ground.CellOf('b'), isElite: true);
        var (record, body) = (hero.creatureStruct, hero.body!);
        var corner = ground.CellOf('a').PlusX(-1.8f);
        int blows = 0;
        Step();
        for (float struckAt = float.NegativeInfinity, end = Clock.Time + 25f; Clock.Time < end;)
        {
            // Once a breath is over the hero goes back to the corner for the next blow. Until then
            // he stays where the last one has thrown him, so that the distance can be measured.
            if (Clock.Time - struckAt > Breath)
                body.Object.Position = body.Object.Position with { X = corner.X };
            record.CurrentHealth = record.MaxHealth;
            Step();
            // In the second after a hit the foe may not burn. Before the first hit struckAt is
            // endlessly long ago, and no limit holds.
            if (record.CurrentHealth < record.MaxHealth)
                (struckAt, blows) = (Clock.Time, blows + 1);
            else if (Clock.Time - struckAt < Breath)
                Assert.That(foe.body!.tell!.IsBurning, Is.False, $"{Clock.Time - struckAt} s after blow {blows}");
            // For the first 0.4 seconds he may still be flying. After that he must be more than
            // one unit out of the corner for the rest of the breath.
            if (Clock.Time - struckAt is > ThrownIn and < Breath)
                Assert.That(MathF.Abs(body.CenterPointPosition.X - corner.X), Is.GreaterThan(1f), $"after blow {blows}");
        }

        Assert.That(blows, Is.GreaterThan(3), "it goes on");
    }

    [TestCase(-0.4f)]
    [TestCase(0.4f)]
    public void ARaisedShieldStopsALeapFromAbove(float beside)
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Bushido, ground.CellOf('b'));
        ground.Give(hero, new ShieldStruct(InventoryItemID.Shield_Serpent) { rarityTierCombo = new(RarityTierComboID.Tier1_Rarity1) });
        var record = hero.creatureStruct;
        uint Blocked() => record.Journal.GetPage(Game.currentGameStruct.CurrentRoomNumber).incomingHitsBlocked;
        // Ends with the second block or after 12 seconds, and the check after the loop tells the
        // two apart.
        for (float end = Clock.Time + 12f; Clock.Time < end && Blocked() < 2;)
        {
            hero.CurrentShield!.Raise(out _);
            // While he burns he is held two units above the hero and a little to one side, so that
            // his blow comes from above and not from the front.
            if (foe.body!.tell!.IsBurning)
                foe.body.Object.Position = hero.body!.Object.Position + new Vector2(beside, 2f);
            Step();
            Assert.That(record.CurrentHealth, Is.EqualTo(record.MaxHealth));
        }

        Assert.That(Blocked(), Is.EqualTo(2));
    }

    /// <summary>Whatever is drawn, raised, thrown round or on its way through the air; and no single key holds anybody.</summary>
    [TestCase(CreatureTemplateID.Enemy_CrescentWarrior)]
    [TestCase(CreatureTemplateID.Enemy_Bushido)]
    [TestCase(CreatureTemplateID.Enemy_Leaper)]
    [TestCase(CreatureTemplateID.Enemy_FlailKnight)]
    [TestCase(CreatureTemplateID.Enemy_Archer)]
    [TestCase(CreatureTemplateID.Enemy_FireSpitter)]
    [TestCase(CreatureTemplateID.Enemy_Conductor)]
    [TestCase(CreatureTemplateID.Enemy_FlameLord)]
    public void AHitStopsWhatIsAnnouncedUntilHeHasHadEnough(CreatureTemplateID kind)
    {
        const int Beat = 24; // frames from one hit to the next
        const float Most = 4f; // seconds
        Game.currentGameStruct.CurrentDungeonRoomStruct!.roomNumber = 20; // where they strike several times in a row
        var foe = ground.AddCreature(kind, ground.CellOf('b')).body!;
        // The hero begins to strike only when a blow is announced, so the first hit has something
        // to stop.
        Engine.RunUntil(() => foe.tell is { Threatens: true });
        Step(2);
        float stoppedAt = Clock.Time;
        for (int frame = 0; !hero.IsHurtAndAlive; frame++)
        {
            foe.CreatureStruct.CurrentHealth = foe.CreatureStruct.MaxHealth;
            if (frame % Beat == 0)
            {
                // Read before the hit, because the hit changes it: a sure threat will come in
                // spite of it, and one that isn't sure has to end.
                bool comes = foe.tell is { Threatens: true, IsSure: true }, isStopped = foe.tell is { Threatens: true, IsSure: false };
                StrikeLightly(foe);
                // This holds for each of the three cases: a sure threat stays, one that is not
                // sure goes out, and where there was none the hit doesn't call one up.
                Assert.That(foe.tell!.Threatens, Is.EqualTo(comes));
                // Where a blow was taken from him, he must also light up, so that the hero sees
                // what his hit has done.
                Assert.That(!isStopped || LightOf(foe) > 0.5f);
            }

            Assert.That(foe.tell!.Threatens && LightOf(foe) > 0.6f, Is.False, "he is still seen");
            Step();
            // However regularly he is struck, he must get a blow through within four seconds,
            // since only a wound of the hero ends the loop.
            Assert.That(Clock.Time - stoppedAt, Is.LessThan(Most));
        }
    }

    /// <summary>So one always sees whether a blow was worth it.</summary>
    [TestCase(true, TestName = "One of the great strikes in spite of a blow, doesn't move for it, and the blade is thrown back")]
    [TestCase(false, TestName = "A hit takes his blow from a common foe, also at the last moment")]
    public void NobodyIsThrownBackAndStrikesAllTheSame(bool isElite)
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('b'), isElite: isElite).body!;
        // The flash is the last sign before the blow, so this is as late as a hit can come.
        Engine.RunUntil(() => foe.tell is { HasFlashed: true });
        float before = DistanceTo(foe);
        hero.body!.FacePositionXImmediately(foe.CenterPointPosition.X);
        ground.Arm(hero, InventoryItemID.Weapon_Axe, ElementID.Physical);
        ((MeleeWeapon)hero.CurrentWeapon!).OnSwungAtCreature(foe.creature, hero.body.CenterPointPosition, foe.CenterPointPosition);
        var shapes = new List<Sprite>();
        // Gathers the drawings of contacts: one of them must be switched on if the foe stands the
        // blow, and none if he is thrown back.
        Game.contacts.Object.GetAllBelow(shapes);
        Assert.That(shapes.Exists(static shape => shape.Enabled), Is.EqualTo(isElite), "a blow that stops nobody is seen all the same");
        Step(6);
        // After six frames the elite is where he was, but for 0.05 units, and the common foe has
        // gone back by more than 0.2.
        Assert.That(DistanceTo(foe), isElite ? Is.EqualTo(before).Within(0.05f) : Is.GreaterThan(before + 0.2f));
        // As long as it takes from the flash to the blow. Together with the six frames before,
        // that is past the moment at which he would strike.
        Run(seconds: CreatureTell.FlashBefore);
        Assert.That(hero.IsHurtAndAlive, Is.EqualTo(isElite));
    }

    [Test]
    public void OneOfTheGreatIsSeenToFeelEachBlowThatHeStands()
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('b'), isElite: true).body!;
        Engine.RunUntil(() => foe.motion.IsWoundUp);
        for (int blow = 1; blow <= 3; blow++)
        {
            // Distance, head and blade are noted before the hit. The head is measured against his
            // own place, so a push of the whole body would not count as a nod.
            float before = DistanceTo(foe), head = Head(), blade = foe.creature.CurrentWeapon!.wrist.Angle;
            StrikeLightly(foe);
            Step();
            Assert.That(MathF.Abs(Head() - head), Is.GreaterThan(0.3f), $"blow {blow}");
            // The remainder brings the difference into -180 to 180: from 359 to 1 degree it is 2
            // and not 358.
            Assert.That(MathF.Abs(MathF.IEEERemainder(foe.creature.CurrentWeapon.wrist.Angle - blade, 360f)), Is.LessThan(10f), "but his weapon doesn't waver");
            Step(7);
            // Eight frames after the hit only the third may have moved him by more than 0.1. Even
            // then his threat must stand.
            Assert.That(DistanceTo(foe) > before + 0.1f, Is.EqualTo(blow == 3), $"blow {blow} drives him back");
        }

        Assert.That(foe.tell is { Threatens: true });

        float Head() => foe.headRenderer!.WorldBounds.Centre.X - foe.Object.Position.X;
    }

    /// <summary>Whoever lies there has lost his blow, or nobody would believe what a hit is worth.</summary>
    [TestCase(InventoryItemID.Weapon_Flail)]
    [TestCase(InventoryItemID.Weapon_Scythe)]
    public void WhoeverThreatensIsSeenOnHisFeetHoweverHeIsStruck(InventoryItemID weapon)
    {
        const int Beat = 17; // frames from one hit to the next: some meet him as he rises, and some as he winds up
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('b')).body!;
        int threatens = 0, stands = 0;
        for (int frame = 0; frame < 1200; frame++)
        {
            (foe.CreatureStruct.CurrentHealth, hero.creatureStruct.CurrentHealth) = (foe.CreatureStruct.MaxHealth, hero.creatureStruct.MaxHealth);
            // He is struck each 17 frames, but each sixth blow is left out, so he has gaps in
            // which to rise and threaten. From farther than 2.5 units the hero would not reach
            // him.
            if (frame % Beat == 0 && frame % (6 * Beat) != 0 && DistanceTo(foe) < 2.5f)
            {
                StrikeLightly(foe, weapon);
                stands += foe.IsFirm ? 1 : 0;
            }

            Step();
            if (foe.tell is not { Threatens: true })
                continue;
            threatens++;
            // The middle of his head must be more than half a unit above his feet in each frame in
            // which he threatens, which it would not be if he lay there.
            Assert.That(foe.headRenderer!.WorldBounds.Centre.Y - foe.ColliderBounds.Min.Y, Is.GreaterThan(0.5f), $"in frame {frame}");
        }

        // Makes sure that the check above had enough frames to look at, and that some of the hits
        // met him while he stood firm.
        Assert.That(threatens, Is.GreaterThan(100));
        Assert.That(stands, Is.GreaterThan(3));
    }

    [Test]
    public void WhatAFriendThrowsMovesNobodyWhoIsAboutToStrike()
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('b')).body!;
        Engine.RunUntil(() => foe.tell is { HasFlashed: true });
        float before = foe.Object.Position.X;
        // A push of 6 each way from his west, with the dark faction as its source and no attacker.
        // It must count as a hit and yet not move him.
        var blast = new DamageBlob(1, InventoryItemID.Weapon_Grenade) { knockback = new(6f, 6f) };
        Assert.That(foe.CreatureStruct.ReceiveDamage(null, foe.CenterPointPosition.PlusX(-1f), blast, null, new LastHitInfo { itemID = InventoryItemID.Weapon_Grenade, factionID = FactionID.Dark }));
        Step(4);
        Assert.That(foe.Object.Position.X, Is.EqualTo(before).Within(0.05f));
        // By the end of this time the blow that he had flashed for must have landed, so the blast
        // didn't take it from him either.
        Run(seconds: CreatureTell.FlashBefore);
        Assert.That(hero.IsHurtAndAlive);
    }

    [Test]
    public void WhoeverHasNoPlaceForHisBallLeapsOutOfARowOfBlows()
    {
        var knights = "abc".Select(cell => ground.AddCreature(CreatureTemplateID.Enemy_FlailKnight, ground.CellOf(cell))).ToList();
        float highest = 0f;
        for (int tries = 0; tries < 5 && highest < 3f; tries++) // if one of the others rests meanwhile, he answers in his place
        {
            // Waits until two balls are in use, which leaves the third knight without a place for
            // his own.
            Engine.RunUntil(TwoSwing);
            var third = knights.First(static knight => knight.CurrentWeapon is Flail { IsBusySwinging: false }).body!;
            third.Object.Position = third.Object.Position with { X = hero.body!.Object.Position.X + 3.4f }; // he waits farther away, and the hero goes after him
            for (int frame = 0; frame < 40 && TwoSwing(); frame++)
            {
                // Two hits, 12 frames apart, are the row out of which he has to leap. The attempt
                // ends early if one of the two others has finished.
                if (frame is 0 or 12)
                    StrikeLightly(third);
                Step();
                // A speed upwards of more than 3 is taken for a leap.
                highest = MathF.Max(highest, third.thisRigidbody.Velocity.Y);
            }
        }

        Assert.That(highest, Is.GreaterThan(3f));

        // Also fills the hero's health up. As it is asked before each frame, he lives through all
        // five attempts.
        bool TwoSwing()
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            return knights.Count(static knight => knight.CurrentWeapon is Flail { IsBusySwinging: true }) == 2;
        }
    }

    /// <summary>By then a scythe is in the air already, and a ball on its way.</summary>
    [TestCase(CreatureTemplateID.Enemy_Leaper)]
    [TestCase(CreatureTemplateID.Enemy_FlailKnight)]
    public void HitsAtTheLastMomentHoldNobodyForGood(CreatureTemplateID kind)
    {
        var foe = ground.AddCreature(kind, ground.CellOf('b')).body!;
        int hits = 0;
        Engine.RunUntil(() =>
        {
            foe.CreatureStruct.CurrentHealth = foe.CreatureStruct.MaxHealth;
            // Strikes only in the first 0.15 seconds after the flash, and only if the blow can
            // still be stopped.
            if (foe.tell is { HasFlashed: true, SecondsAfterFlash: < 0.15f, IsSure: false })
            {
                StrikeLightly(foe);
                hits++;
            }

            return hero.IsHurtAndAlive;
        });
        // The first hit has stopped a blow. The next one must have been sure, or it would have
        // been struck too and the count would be 2.
        Assert.That(hits, Is.EqualTo(1));
    }

    /// <summary>However often he is struck meanwhile, and whatever of his health is gone by then.</summary>
    [Test]
    public void NobodyLosesTwoBlowsInARow()
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('b')).body!;
        var record = foe.CreatureStruct;
        Engine.RunUntil(() => foe.tell is { Threatens: true });
        Step(2);
        // This is the one blow that he may lose; the loop below then asks for the next.
        StrikeLightly(foe);
        Assert.That(foe.tell!.Threatens, Is.False);
        record.CurrentHealth = record.MaxHealth / 2;
        // He has 120 frames, or two seconds, to strike back while he is struck each 12 frames from
        // within two units.
        for (int frame = 1; !hero.IsHurtAndAlive; frame++)
        {
            Assert.That(frame, Is.LessThan(120));
            if (frame % 12 == 0 && DistanceTo(foe) < 2f)
                StrikeLightly(foe);
            Step();
        }

        // His health is at half, far below the bound at which something breaks off him, yet it had
        // to wait until his blow had come. The first light hit after that makes up for it.
        Assert.That(foe.PartsLost, Is.Zero);
        Step(6);
        StrikeLightly(foe);
        Assert.That(foe.PartsLost, Is.GreaterThan(0), "now it is the hero's turn");
    }

    /// <summary>So a step aside is worth it, also against a common foe.</summary>
    [Test]
    public void WhoeverStrikesInSpiteOfAHitIsOpenWhenHeHasMissed()
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('b')).body!;
        Engine.RunUntil(() => foe.tell is { Threatens: true });
        // Takes the first blow from him. The next one can't be stopped, and that is the one the
        // hero steps away from below.
        StrikeLightly(foe);
        Engine.RunUntil(() => foe.tell is { HasFlashed: true });
        hero.body!.Object.Position = ground.CellOf('a');
        Engine.RunUntil(() => foe.creature.ai.IsOffBalance, 1f);
        hero.body.Object.Position = foe.Object.Position.PlusX(-1.2f); // or he would have nobody to answer
        // Struck each 12 frames for 40 frames, he may not burn in any of them: a miss leaves him
        // open even while he is hit.
        for (int frame = 0; frame < 40; frame++)
        {
            if (frame % 12 == 0)
                StrikeLightly(foe);
            Step();
            Assert.That(foe.tell!.IsBurning, Is.False);
        }
    }

    /// <summary>However often he is struck meanwhile. Nor does a quick weapon hold him afterwards: three blows later he rises, or flies from his knees, and rises then. Or he gets out of there first.</summary>
    [TestCase(false), TestCase(true)]
    public void WhatAnEliteAnnouncesComes(bool isBeaten)
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('b'), isElite: true).body!;
        var record = foe.CreatureStruct;
        Engine.RunUntil(() => foe.tell is { Threatens: true });
        // Once announced, the blow must land within 60 frames, though he is struck each sixth one.
        for (int frame = 1; !hero.IsHurtAndAlive; frame++)
        {
            Assert.That(frame, Is.LessThan(60));
            if (frame % 6 == 0)
                StrikeLightly(foe);
            Step();
        }

        hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
        if (isBeaten)
            record.CurrentHealth = record.MaxHealth / 2;
        int blows = 0;
        // Now counts how many blows the hero gets in before the next threat. There is no limit of
        // frames here, only one of blows.
        for (int frame = 0; foe.tell is not { Threatens: true }; frame++)
        {
            if (frame % 12 == 0)
            {
                // Put back to where his axe just reaches before each blow, since the foe may have
                // been driven off or have moved.
                hero.body!.Object.Position = foe.Object.Position.PlusX(-1.9f);
                StrikeLightly(foe);
                // Blows that meet him while he is getting out aren't counted. He may take five, or
                // nine if he also falls to his knees meanwhile.
                blows += foe.creature.ai.GetsOut ? 0 : 1;
                Assert.That(blows, Is.LessThanOrEqualTo(isBeaten ? 9 : 5));
            }

            Step();
        }

        Assert.That(foe.PartsLost, Is.EqualTo(isBeaten ? 1 : 0));
    }

    /// <summary>Else it would often break off him with his last blow, or not at all, and his fight would have no chapters.</summary>
    [Test]
    public void WhatAnEliteHasStoodBreaksOffHimAsSoonAsHisBlowHasCome()
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('b'), isElite: true).body!;
        var record = foe.CreatureStruct;
        Engine.RunUntil(() => foe.tell is { Threatens: true });
        record.CurrentHealth = record.MaxHealth / 2;
        StrikeLightly(foe);
        // At half health the part is due, but while he threatens nothing breaks off and the threat
        // stands.
        Assert.That((foe.PartsLost, foe.tell!.Threatens), Is.EqualTo((0, true)));
        // It comes off without another hit, once his blow is over.
        Engine.RunUntil(() => foe.IsOnItsKnees, 2f);
        Assert.That(foe.PartsLost, Is.EqualTo(1));
        // A quarter is below the next bound of a third. Here he isn't about to strike, so the
        // second part goes at once.
        record.CurrentHealth = record.MaxHealth / 4;
        StrikeLightly(foe);
        Assert.That(foe.PartsLost, Is.EqualTo(2), "also on his knees");
    }

    /// <summary>Else he would fall to his knees with the bomb in his hand.</summary>
    [TestCase(CreatureTemplateID.Enemy_Bandit)]
    [TestCase(CreatureTemplateID.Enemy_Archer)]
    [TestCase(CreatureTemplateID.Enemy_FireSpitter)]
    public void WhatAnEliteHasStoodKeepsHimFromNoShot(CreatureTemplateID kind)
    {
        var foe = ground.AddCreature(kind, ground.CellOf('b'), isElite: true).body!;
        Engine.RunUntil(() => foe.tell is { Threatens: true });
        foe.CreatureStruct.CurrentHealth = foe.CreatureStruct.MaxHealth / 2;
        // The hit takes note of his lost health while he threatens. He must still shoot instead of
        // falling to his knees first.
        StrikeLightly(foe);
        Engine.RunUntil(() => hero.IsHurtAndAlive, 1.7f); // a bomb burns for a while where it has come down; his next threat would be later still
    }

    /// <summary>He threatens, I answer, he is open, one blow reaches him, and he strikes back.</summary>
    [TestCase(true, TestName = "AnEliteIsOpenWhenAShieldHasStoppedHim")]
    [TestCase(false, TestName = "AnEliteIsOpenWhenHeHasMissed")]
    public void AnEliteWhoHasStruckInVainIsOpen(bool isStopped)
    {
        const int Open = 30; // frames
        Game.currentGameStruct.CurrentDungeonRoomStruct!.roomNumber = 20; // where he strikes several times in a row
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('b'), isElite: true).body!;
        ProjectileTests.RaiseShield(ground, hero);
        Engine.RunUntil(() => foe.tell is { HasFlashed: true });
        hero.body!.FacePositionXImmediately(foe.CenterPointPosition.X); // he may have come over his head
        // Either the shield meets his blow, or the hero has left and it meets air. Both must put
        // him off balance within one second.
        if (!isStopped)
            hero.body!.Object.Position = ground.CellOf('a');
        Engine.RunUntil(() => foe.creature.ai.IsOffBalance, 1f);
        for (int frame = 0; frame < Open; frame++)
        {
            Assert.That(foe.tell!.IsBurning, Is.False);
            // The hero keeps walking towards him during the half second in which he is open, so a
            // foe who has been stopped may not run from him either.
            hero.body!.pendingMovementDirection = hero.body.DirectionOfX(foe.Object.Position.X); // he goes after it
            Step();
        }

        if (isStopped)
            Assert.That(DistanceTo(foe), Is.LessThan(2.5f), "it doesn't back away from him");
        hero.body!.Object.Position = foe.Object.Position.PlusX(-1.9f);
        StrikeLightly(foe);
        // One blow is what the hero gets. After it he must threaten again within 0.8 seconds.
        Engine.RunUntil(() => foe.tell is { Threatens: true }, 0.8f);
    }

    /// <summary>Nobody is beaten without an answer, however quick the weapon is: he roars, nothing strikes him while he does, and only a raised shield stands it.</summary>
    [TestCase(2, false, false), TestCase(3, true, false), TestCase(3, true, true)]
    public void OneOfTheGreatAnswersTheLastBlowOfARowAtOnce(int blows, bool isSpent, bool isShielded)
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('b'), allowAI: false, isElite: true).body!;
        Step(10);
        // Having struck in vain, he stands one blow more before he roars: three instead of two.
        if (isSpent)
            StrikeInVain(foe);
        hero.body!.Object.Position = foe.Object.Position.PlusX(-1.9f);
        for (int blow = 1; blow <= blows; blow++)
        {
            Assert.That(foe.motion.WillRoar, Is.False, $"blow {blow}");
            StrikeLightly(foe);
            // No frame passes after the last blow, so what follows begins at the very moment of
            // his answer.
            Step(blow < blows ? 12 : 0);
        }

        // Raised only now, after the blows, so that it meets the roar alone.
        if (isShielded)
            ProjectileTests.RaiseShield(ground, hero);
        hero.body.Object.Position = foe.Object.Position.PlusX(-1.9f);
        Engine.RunUntil(() => !foe.motion.WillRoar, 0.25f);
        // The roar throws whoever has no shield faster than 3 units a second and leaves the other
        // where he is. It hurts neither.
        Assert.That(hero.body.thisRigidbody.Velocity.Length() > 3f, Is.EqualTo(!isShielded));
        uint left = foe.CreatureStruct.CurrentHealth;
        // A hit at this moment takes nothing from him, so his health must be the same as before.
        StrikeLightly(foe);
        Assert.That((foe.CreatureStruct.CurrentHealth, hero.IsHurtAndAlive), Is.EqualTo((left, false)));
    }

    /// <summary>With his heaviest blow, as the machine that leads him tells it.</summary>
    private static void StrikeInVain(CreatureBody foe)
    {
        // The foe has no AI of his own in this test, so beginning, ending and losing balance are
        // called by hand, in this order. The way is given too, as the weight of the failed blow
        // depends on it, and nothing is sent over a network.
        foe.creature.ai.StartTell(sendNetworkMessage: false, wayAsTold: WayOfTheGreat.Row);
        foe.creature.ai.StopTell(sendNetworkMessage: false);
        foe.creature.ai.LoseBalance();
    }

    [Test]
    public void OnlyHisFeatOrTheThirdBlowInVainBringsOneOfTheGreatToHisKnee()
    {
        var foe = AddGreatAxe(healthLeft: 1f);
        ProjectileTests.RaiseShield(ground, hero);
        // These are the lengths for which he must be off balance after each blow in vain. The
        // second is long for the feat, and the last because it is the third since then.
        foreach (float seconds in (float[])[0.7f, 1.1f, 0.7f, 0.8f, 1.1f]) // his second one is a feat
        {
            Engine.RunUntil(() => foe.tell is { HasFlashed: true }, 8f);
            hero.body!.FacePositionXImmediately(foe.CenterPointPosition.X); // he may have come over his head
            Engine.RunUntil(() => foe.creature.ai.IsOffBalance, 2f); // an axe in the floor has to come out first
            // Only the two that last longer than a second show him on his knee.
            Assert.That(foe.IsShownAsStunned, Is.EqualTo(seconds > 1f));
            float since = Clock.Time;
            Engine.RunUntil(() => !foe.creature.ai.IsOffBalance, 2f);
            // The time runs from the loss of balance to its end and may differ by 0.05 seconds, or
            // three frames.
            Assert.That(Clock.Time - since, Is.EqualTo(seconds).Within(0.05f));
        }
    }

    [Test]
    public void AGreatScytheComesDownFromALeapInItsTurn()
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Leaper, ground.CellOf('b'), isElite: true).body!;
        Engine.RunUntil(() =>
        {
            // Held at one place along the floor, so that blows which throw him don't change from
            // where the leap has to begin.
            hero.body!.Object.Position = hero.body.Object.Position with { X = ground.CellOf('h').X }; // wherever blows throw him
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            return foe.tell is { Threatens: true, HasFlashed: true } && foe.creature.ai.Way == WayOfTheGreat.Leap;
        }, 15f);
        float highest = 0f;
        // Follows him from the flash until he has struck or given up, and keeps the greatest
        // height over the hero. A blow from the floor would stay below 1.2.
        for (; !hero.IsHurtAndAlive && foe.tell is { Threatens: true }; Step())
            highest = MathF.Max(highest, foe.CenterPointPosition.Y - hero.body!.CenterPointPosition.Y);
        Assert.That(highest, Is.GreaterThan(1.2f));
    }

    /// <summary>He has to leave the ground so far ahead that whoever walks away is gone.</summary>
    [Test]
    public void OneOfTheGreatComesDownWhereTheHeroStood([Values] bool stepsBack)
    {
        const float Away = 2.5f; // units: a hero walks farther in that time
        Game.currentGameStruct.CurrentDungeonRoomStruct!.roomNumber = 20; // where he strikes several times in a row
        var foe = AddGreatAxe(healthLeft: 1f);
        // Waits for a leap that begins at least 3.5 units away, so that it really has to carry
        // him.
        Engine.RunUntil(() =>
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            return foe.tell is { Threatens: true } && foe.creature.ai.Way == WayOfTheGreat.Leap && DistanceTo(foe) > 3.5f;
        }, 60f);
        Engine.RunUntil(() => !foe.IsGrounded, 0.5f);
        // When he leaves the ground more than 0.3 seconds must be left, which is what the hero has
        // to walk away.
        Assert.That(foe.tell!.SecondsLeft, Is.GreaterThan(0.3f));
        if (stepsBack)
        {
            // The side on which the hero stands seen from the landing place, which is the foe's
            // own place if none has been chosen.
            float landing = (foe.creature.ai.Landing ?? foe.CenterPointPosition).X, side = hero.body!.CenterPointPosition.X < landing ? -1f : 1f;
            bool isWalled = Physics.LineCast(hero.body.CenterPointPosition, hero.body.CenterPointPosition.PlusX(side * (Away + 1f)), Layer.Block_Bitmask).Any; // blows have thrown him there
            // With a landing at 10 and the hero at 9 he goes west to 6.5. If a wall is there, he
            // goes to the other side instead, five units from the landing, to 15.
            hero.body.Object.Position = hero.body.Object.Position with { X = isWalled ? landing - side * 2f * Away : hero.body.Object.Position.X + side * Away };
        }

        bool isHurt = false;
        for (int frame = 0; frame < 60; frame++)
        {
            Step();
            isHurt |= hero.IsHurtAndAlive;
        }

        Assert.That(isHurt, Is.EqualTo(!stepsBack));
        if (!stepsBack)
            return;
        // Waits for whichever comes first. If it is a new threat, the check after it fails.
        Engine.RunUntil(() => foe.creature.ai.IsOffBalance || foe.tell.Threatens, 1f);
        Assert.That(foe.tell.Threatens, Is.False, "he has struck in vain, and is to be struck");
    }

    [Test]
    public void InHisSecondThirdOneOfTheGreatGoesOnAfterAShieldUntilHisHeavyBlow()
    {
        var foe = AddGreatAxe(healthLeft: 0.6f);
        ProjectileTests.RaiseShield(ground, hero);
        // The first blow of the two leaves him on his feet, and the second, the heavy one, leaves
        // him off balance.
        foreach (bool isLast in (bool[])[false, true])
        {
            // The first threat may take six seconds to come, but the second must follow the first
            // within 0.3.
            Engine.RunUntil(() => foe.tell is { Threatens: true }, isLast ? 0.3f : 6f); // at once, for longer than anybody needs to answer
            float began = Clock.Time;
            Engine.RunUntil(() => foe.tell is { HasFlashed: true }, 1f);
            hero.body!.FacePositionXImmediately(foe.CenterPointPosition.X); // he has come over his head
            Engine.RunUntil(() => foe.tell is { IsDark: true }, 1f);
            // From the beginning of the threat until the flame goes out with the blow there must
            // be more than 0.35 seconds, also for the quick second one.
            Assert.That(Clock.Time - began, Is.GreaterThan(0.35f));
            Step(6);
            Assert.That(foe.creature.ai.IsOffBalance, Is.EqualTo(isLast));
        }

        for (int frame = 0; frame < 60; frame++)
        {
            Step();
            Assert.That(foe.tell!.Threatens, Is.False, "he is to be struck");
        }
    }

    [Test]
    public void OneOfTheGreatStrikesInAllHisWaysBeforeOneComesAgain()
    {
        var foe = AddGreatAxe(healthLeft: 0.3f);
        var ways = new HashSet<WayOfTheGreat>();
        for (int attack = 1; attack <= 3; attack++)
        {
            // Waits until he has chosen a way not seen before, and then until he threatens with
            // it.
            Engine.RunUntil(() => !ways.Contains(foe.creature.ai.Way), 8f);
            Engine.RunUntil(() =>
            {
                hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
                return foe.tell is { Threatens: true };
            }, 8f);
            // Add gives false for a way that is already in the set, so three attacks in a row must
            // use three ways.
            Assert.That(ways.Add(foe.creature.ai.Way), $"attack {attack}");
        }
    }

    /// <summary>However often he is struck there.</summary>
    [Test]
    public void OneOfTheGreatComesOutOfACorner()
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('c'), isElite: true).body!;
        // Moves him 1.4 units farther towards the wall, from about 18 to 19.4. The wall begins at
        // 21, so there is hardly any room behind him.
        foe.Object.Position = foe.Object.Position.PlusX(1.4f);
        hero.body!.Object.Position = foe.Object.Position.PlusX(-3f);
        Engine.RunUntil(() => foe.creature.ai.state == CreatureAIState.Pursuing, 3f);
        bool isOut = false;
        for (int frame = 0; frame < 300 && !isOut; frame++)
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            // The hero never falls back farther than 1.6 units from him: if he lags behind he is
            // moved up, and if he is nearer or past him he stays where he is.
            hero.body.Object.Position = hero.body.Object.Position with { X = MathF.Max(hero.body.Object.Position.X, foe.Object.Position.X - 1.6f) }; // he keeps him there
            if (frame % 14 == 0)
                StrikeLightly(foe);
            Step();
            // Out means more than one unit on the other side of the hero, by whatever way he got
            // there.
            isOut = foe.CenterPointPosition.X < hero.body.CenterPointPosition.X - 1f;
        }

        Assert.That(isOut);
    }

    /// <summary>Behind the hero there is no floor on which he could rush past him, and blows don't wait until he is in the air.</summary>
    [Test]
    public void OneOfTheGreatLeapsOutOfACornerWhileHeIsStruck()
    {
        // The rock begins right behind the hero and is one cell high, so a rush along the floor
        // has nowhere to end.
        ground = new TrainingGround("############", "#..........#", "#..........#", "#..........#", "#######h..b#", "############");
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('b'), isElite: true).body!;
        Engine.RunUntil(() => foe.creature.ai.state == CreatureAIState.Pursuing, 3f);
        bool leaps = false;
        for (int frame = 0; frame < 300 && !leaps; frame++)
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            if (frame % 14 == 0)
                StrikeLightly(foe);
            Step();
            // Getting out without a rush is what a leap looks like from here.
            leaps = foe.creature.ai is { GetsOut: true, Rushes: false };
        }

        Assert.That(leaps);
        Run(seconds: 0.15f);
        // This hit comes 0.15 seconds into the leap and may not end it.
        StrikeLightly(foe);
        Assert.That(foe.creature.ai.GetsOut, "no blow holds him");
    }

    /// <summary>Also from as far away as he can begin.</summary>
    [Test]
    public void WhoeverHasRushedPastAHeroStandsThereAndLooksAtHim()
    {
        var foe = AddGreatAxe(healthLeft: 1f);
        for (int frame = 0; frame < 300 && !foe.creature.ai.Rushes; frame++)
        {
            // Put back to 5.9 units in each frame until he begins to rush, so that he starts from
            // as far away as the test wants.
            foe.Object.Position = hero.body!.Object.Position.PlusX(5.9f);
            if (frame % 14 == 0)
                StrikeLightly(foe);
            Step();
        }

        Engine.RunUntil(() => !foe.creature.ai.Rushes, 1f);
        Step();
        // When the rush is over he must be past the hero by more than one unit and nearly still,
        // and 0.2 seconds later he must have turned round to him.
        Assert.That(foe.CenterPointPosition.X, Is.LessThan(hero.body!.CenterPointPosition.X - 1f));
        Assert.That(MathF.Abs(foe.thisRigidbody.Velocity.X), Is.LessThan(3f));
        Run(seconds: 0.2f);
        Assert.That(foe.IsFacingX(hero.body.CenterPointPosition.X));
    }

    [TestCase(0.68f, WayOfTheGreat.Row), TestCase(0.35f, WayOfTheGreat.Rush)]
    public void EachThirdOfOneOfTheGreatBeginsWithHisRoarAndANewWay(float healthLeft, WayOfTheGreat way)
    {
        var foe = AddGreatAxe(healthLeft);
        hero.body!.Object.Position = foe.Object.Position.PlusX(-1.3f);
        // A twentieth less takes him over the bound: 0.68 becomes 0.63, below two thirds, and 0.35
        // becomes 0.30, below one third. The hit after it makes him take note of that.
        foe.CreatureStruct.CurrentHealth -= foe.CreatureStruct.MaxHealth / 20;
        StrikeLightly(foe);
        Assert.That(foe.motion.HasYetToRoar);
        // The hero stood 1.3 units away, so a distance above 2.5 shows that the roar has thrown
        // him.
        Engine.RunUntil(() => DistanceTo(foe) > 2.5f, 1.5f);
        Assert.That(hero.IsHurtAndAlive, Is.False, "it does no harm");
        Engine.RunUntil(() => foe.tell is { Threatens: true }, 3f);
        Assert.That(foe.creature.ai.Way, Is.EqualTo(way));
    }

    /// <summary>He doesn't stay where he was struck.</summary>
    [Test]
    public void AfterHisRoarOneOfTheGreatComesDownWithHisBlowBesideWhomHeHasThrown()
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('c'), isElite: true).body!;
        Step(2);
        foe.CreatureStruct.CurrentHealth = (uint)(foe.CreatureStruct.MaxHealth * 0.6f);
        hero.body!.Object.Position = foe.Object.Position.PlusX(-1.3f);
        StrikeLightly(foe);
        Engine.RunUntil(() => !foe.motion.WillRoar, 2f);
        // Noted when the roar is over, so that only the flight with his blow counts towards the
        // two units asked for below.
        float x = foe.Object.Position.X;
        Engine.RunUntil(() => foe.tell is { Threatens: true }, 1f);
        Assert.That(foe.creature.ai.Flies);
        Engine.RunUntil(() => foe.tell is { IsDark: true }, 1.5f);
        Assert.That(MathF.Abs(foe.Object.Position.X - x), Is.GreaterThan(2f));
    }

    [Test]
    public void OneOfTheGreatWhomStarsHaveHeldFromTheBeginningRisesWithHisRoar()
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('b'), isElite: true).body!;
        Step(2);
        hero.body!.Object.Position = foe.Object.Position.PlusX(-1.3f);
        // The stars begin two frames after he came in, before he has done anything. They last half
        // a second, and the roar must have thrown the hero within 1.5 seconds.
        CreatureState.AffectCreature(Database.creatureState_stunned, foe.creature, duration: 0.5f);
        Engine.RunUntil(() => DistanceTo(foe) > 2.5f, 1.5f);
        Assert.That(hero.IsHurtAndAlive, Is.False);
    }

    [Test]
    public void OneOfTheGreatDoesNotAnnounceTheSameThreeTimes()
    {
        var foe = AddGreatAxe(healthLeft: 1f);
        var ways = new HashSet<WayOfTheGreat>();
        for (int attack = 0; attack < 3; attack++)
        {
            Engine.RunUntil(() => foe.tell is { Threatens: true }, 6f);
            ways.Add(foe.creature.ai.Way);
            // Breaks the threat off, so that he has to choose again without having struck. The
            // five frames after it keep the same threat from being read twice.
            foe.creature.ai.LoseStep(0.1f); // as under stars
            Step(5);
        }

        Assert.That(ways, Has.Count.GreaterThan(1));
    }

    /// <summary>
    /// Two frames come first, so that he is set up before his health is changed. The light hit then
    /// lets him take note of it: with 0.6 he is in his second third and with 0.3 in his last, and 1
    /// leaves him in the first.
    /// </summary>
    private CreatureBody AddGreatAxe(float healthLeft)
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('c'), isElite: true).body!;
        Step(2);
        foe.CreatureStruct.CurrentHealth = (uint)(foe.CreatureStruct.MaxHealth * healthLeft);
        StrikeLightly(foe);
        return foe;
    }

    [Test]
    public void AGreatFlailStrikesAHeroOnceAndIsDrawnHome()
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_FlailKnight, ground.CellOf('b'), isElite: true);
        Engine.RunUntil(() => hero.IsHurtAndAlive);
        // Asked in the frame of the hit: the ball has to be limp at once, or it could strike again
        // on its way home.
        Assert.That(foe.CurrentWeapon, Is.InstanceOf<Flail>().With.Property(nameof(Flail.IsLimp)).True);
        hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
        // For 90 frames, or 1.5 seconds, no second hit may come. The wait after the loop shows
        // that he does throw again later.
        for (int frame = 0; frame < 90; frame++)
        {
            Step();
            Assert.That(hero.IsHurtAndAlive, Is.False, $"after {frame} frames");
        }

        Engine.RunUntil(() => hero.IsHurtAndAlive);
    }

    /// <summary>His large head wants more air than that, but he doesn't step back while the ball flies: it would fall short, and he would have flashed for nothing.</summary>
    [Test]
    public void AGreatFlailMeetsWhomItIsThrownAt()
    {
        const float ArmsLength = 1.6f; // units
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_FlailKnight, ground.CellOf('b'), isElite: true);
        while (!foe.CurrentWeapon!.IsBusySwinging)
        {
            // Held at arm's length until the ball flies, and then left alone. It has 20 frames to
            // hit him.
            hero.body!.Object.Position = foe.body!.Object.Position.PlusX(-ArmsLength);
            Step();
        }

        for (int frame = 0; frame < 20 && !hero.IsHurtAndAlive; frame++)
            Step();
        Assert.That(hero.IsHurtAndAlive);
    }

    /// <summary>There is no ground nearer to him: who looked for some would hop about below him for seconds.</summary>
    [Test]
    public void AnEliteShootsAtAHeroWhoStaysInTheAir()
    {
        const float LongestPause = 4f; // seconds
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Conductor, ground.CellOf('b'), isElite: true).body!;
        // The hero is put back here in each frame and his speed taken away, so he hangs 1.6 units
        // above his floor.
        var place = hero.body!.Object.Position.PlusY(1.6f);
        float last = Clock.Time, longest = 0f;
        for (int frame = 0; frame < 1800; frame++)
        {
            (hero.body.Object.Position, hero.body.thisRigidbody.Velocity) = (place, Vector2.Zero);
            Step();
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            // Some of what he does lasts and some is over in a moment, so a weapon at work, a blow
            // still going on and one just struck each count as shooting.
            if (foe.creature.CurrentWeapon!.IsBusySwinging || foe.tell!.StrikesStill || foe.tell.SecondsSinceBlow < 0.02f)
                last = Clock.Time;
            longest = MathF.Max(longest, Clock.Time - last);
        }

        Assert.That(longest, Is.LessThan(LongestPause));
    }

    /// <summary>
    /// Measured along the floor only, between the middles of the two. Someone right above the hero
    /// is at distance 0.
    /// </summary>
    private float DistanceTo(CreatureBody foe) => MathF.Abs(foe.CenterPointPosition.X - hero.body!.CenterPointPosition.X);

    [TestCase(CreatureTemplateID.Enemy_FlailKnight, TestName = "The ball of a flail knight who sees stars hurts nobody")]
    [TestCase(CreatureTemplateID.Enemy_Conductor, TestName = "The lightning of whoever sees stars goes out on its way")]
    public void WhatIsStillInTheHandEndsWithAStun(CreatureTemplateID kind)
    {
        var foe = ground.AddCreature(kind, ground.CellOf('b'));
        // A flail is caught less than 0.1 seconds before its blow. Lightning is known by the state
        // of the one who casts it.
        Engine.RunUntil(() => foe.CurrentWeapon is Flail { Burns: true, SecondsUntilBlow: < 0.1f } || foe.StateStackContains(CreatureStateID.UsingAbility_CastLightning));
        foe.creatureStruct.ApplyDebuff(DamageProfile_Debuff.Stun, beingAppliedForFirstTime: true, InventoryItemID.Null, tellServer: false);
        // For these 1.5 seconds he still sees stars, so any wound would come from the blow that
        // was already under way.
        for (int frame = 0; frame < 90; frame++)
        {
            Step();
            Assert.That(hero.creatureStruct.CurrentHealth, Is.EqualTo(hero.creatureStruct.MaxHealth));
        }

        Engine.RunUntil(() => hero.IsHurtAndAlive); // with the next one
    }

    /// <summary>
    /// Takes one point from where the hero stands, without a swing and at any distance. All of it
    /// happens within the call, so a test may read what has changed before the next frame.
    /// </summary>
    private void StrikeLightly(CreatureBody foe, InventoryItemID weapon = InventoryItemID.Weapon_Axe) =>
        foe.creature.creatureStruct.ReceiveDamage(hero, hero.body!.CenterPointPosition, new DamageBlob(1, weapon), null,
            new LastHitInfo { itemID = weapon, factionID = FactionID.Light });

    /// <summary>
    /// The strongest flash among all parts of the body, so one bright part is enough.
    /// </summary>
    private static float LightOf(CreatureBody body) => body.spriteHitFlasher.spriteRenderers.Max(static part => part.Flash.A);

    /// <summary>Lightning that strikes its caster also throws back his hand, in the same frame.</summary>
    [Test]
    public void AHeroIsSeenToBeHurtWhateverHeDoesThen()
    {
        Step();
        Assert.That(hero.creatureStruct.ReceiveDamage(hero, hero.body!.CenterPointPosition, new DamageBlob(1, InventoryItemID.Weapon_LightningOrb), null, default));
        // Another movement begins in the same frame as the wound, and its pose must not hide the
        // flash.
        hero.body.motion.Play("discharges");
        Step();
        Assert.That(LightOf(hero.body), Is.GreaterThan(0.5f));
    }

    [TestCase(-2f, TestName = "A hero who strikes in that moment is bent away from an arrow that comes from behind")]
    [TestCase(2f, TestName = "A hero who strikes in that moment is bent away from an arrow that comes from the front")]
    public void AWoundIsSeenWhateverHeDoesThen(float from)
    {
        Run(seconds: 0.2f);
        var body = hero.body!;
        // He faces east, so an arrow from -2 comes from behind and one from 2 from the front.
        body.FacePositionXImmediately(body.CenterPointPosition.X + 2f);
        float upright = Head();
        // A quarter of his health is the most that one blow can take from a hero.
        hero.creatureStruct.ReceiveDamage(null, body.CenterPointPosition.PlusX(from), new DamageBlob((uint)hero.creatureStruct.MaxHealth / 4, InventoryItemID.Weapon_Bow), null, default);
        for (int frame = 0; frame < 7; frame++)
        {
            body.requests.attackIsDown = true;
            Step();
            // His head has to go away from the arrow: with one from the front it goes back, so
            // upright minus head is positive. For the other case the sign turns the difference
            // round.
            Assert.That(MathF.Sign(from) * (upright - Head()), Is.GreaterThan(0.25f));
        }

        float Head() => body.puppet![PuppetPart.Head]!.Position.X - body.puppet.Body.Position.X;
    }

    /// <summary>A katana takes him behind a hero's shield: that is fair only if one sees in time where to turn, and is safe there.</summary>
    [TestCase(false, TestName = "AFoeLeapsWhereHeHasShown")]
    [TestCase(true, TestName = "AFoeKeepsToTheSideThatHeHasShownAlsoBesideAWall")]
    public void LeapsWhereHeHasShown(bool besideWall)
    {
        const float JustNoRoom = 1.35f; // units from the middle of the hero to the wall
        var place = hero.body!.CenterPointPosition;
        float wall = Physics.LineCast(place, place.PlusX(-20f), Layer.Block_Bitmask).First!.Value.Point.X;
        ProjectileTests.RaiseShield(ground, hero);
        var shield = hero.CurrentShield!;
        shield.Lower();
        Game.currentGameStruct.CurrentDungeonRoomStruct!.roomNumber = 20;
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Bushido, ground.CellOf('b'), isElite: true).body!;
        var start = foe.Object.Position;
        var (leaps, shownFor, shownWay, isShownToTheEast) = (0, 0f, Vector2.Zero, false);
        for (float end = Clock.Time + 40f; Clock.Time < end;)
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            // This window is about one frame long, a tenth of a second after the warning began:
            // the hero looks at it, turns to where the foe will be, and raises his shield. Shorter
            // ways are left out, as they need no turn.
            if (shownFor is > 0.1f and < 0.12f && shownWay.Length() > 1.5f)
            {
                hero.body!.FacePositionXImmediately(foe.CenterPointPosition.X + shownWay.X);
                shield.Raise(out _);
            }

            // He sways by 0.3 units about the place where there is just no room behind him, so the
            // foe's choice of side is put to the test again and again.
            if (besideWall) // he is never quite still
                hero.body!.Object.Position = hero.body.Object.Position with { X = wall + JustNoRoom + 0.3f * MathF.Sin(Clock.Time * 13f) };
            if (besideWall && foe is { IsGrounded: true, tell: { IsShowing: false, SecondsSinceBlow: > 0.5f and < 0.52f } }) // beside him he need not leap, and would soon go elsewhere
                foe.Object.Position = start;
            var before = foe.Object.Position;
            Step();
            var way = foe.Object.Position - before;
            // More than 1.5 units in a single frame is a leap and no walk.
            if (way.Length() > 1.5f && !foe.IsAway && foe.creature.ai.WayOfBlow != WayOfTheGreat.Feat) // that is told by lines of its own
            {
                leaps++;
                // These values are from the frame before, as they are renewed only further down.
                // So they tell what was shown until the leap, and not what is shown after it.
                Assert.That(shownFor, Is.GreaterThan(besideWall ? 0.3f : 0.35f), "and his flame for longer");
                Assert.That(Vector2.Distance(way, shownWay), Is.LessThan(besideWall ? 0.8f : 0.3f));
                Assert.That(isShownToTheEast, Is.EqualTo(foe.CenterPointPosition.X > hero.body!.CenterPointPosition.X), "the mark lay on that side");
                Assert.That(hero.IsHurtAndAlive, Is.False);
            }

            var warning = foe.puppet!.Object.Get<LeapWarning>();
            bool isShown = warning is { Enabled: true };
            isShownToTheEast = warning != null && warning.Place.X > hero.body!.CenterPointPosition.X;
            (shownFor, shownWay) = isShown ? (shownFor + Clock.FrameDelta, warning!.Way) : (0f, Vector2.Zero);
            // Lowered as soon as nothing is shown and no blow is under way.
            if (!isShown && !foe.creature.CurrentWeapon!.IsBusySwinging)
                shield.Lower(); // past which he would not leap
        }

        Assert.That(leaps, Is.GreaterThan(besideWall ? 1 : 2), "at whom a blow has thrown up a wall he need not leap");
    }

    [TestCase(0f, ExpectedResult = true, TestName = "A leap strikes whoever stays there")]
    [TestCase(14f, ExpectedResult = false, TestName = "A leap comes where it was shown, and whoever falls away is gone")]
    public bool StrikesWhoeverFalls(float speed)
    {
        // Used for three rows, so the opening below the hero is three cells wide and three deep.
        string pit = "####...#####";
        ground = new TrainingGround("############", "#..........#", "#..........#", "#....h..b..#", pit, pit, pit, "############");
        Camera.Main!.Object.Position = new Vector2(11f, 8f);
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Bushido, ground.CellOf('b')).body!;
        var place = hero.body!.Object.Position;
        Engine.RunUntil(() =>
        {
            // His place is set by hand in each frame, so he hangs in the air until the flash. At a
            // speed of 14 he then sinks about 0.23 units a frame, and at 0 he stays.
            place.Y -= foe.tell!.HasFlashed ? speed * Clock.FrameDelta : 0f;
            hero.body.Object.Position = place;
            // Stops at the blow, and whether he was hurt by then is the result.
            return foe.tell.SecondsSinceBlow < 0.1f;
        });
        return hero.IsHurtAndAlive;
    }

    [Test]
    public void NobodyLeapsPastAShieldThatIsHeldTowardsHim()
    {
        ProjectileTests.RaiseShield(ground, hero);
        Game.currentGameStruct.CurrentDungeonRoomStruct!.roomNumber = 20; // where every other blow of a row comes from behind
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Bushido, ground.CellOf('b'), isElite: true);
        int blows = 0;
        for (float end = Clock.Time + 20f; Clock.Time < end;)
        {
            hero.body!.FacePositionXImmediately(foe.body!.CenterPointPosition.X);
            // Compared with the state after the frame, so that a swing is counted once, when it
            // begins.
            bool wasSwinging = foe.CurrentWeapon!.IsBusySwinging;
            Step();
            blows += foe.CurrentWeapon.IsBusySwinging && !wasSwinging ? 1 : 0;
            Assert.That(hero.IsHurtAndAlive, Is.False);
        }

        Assert.That(blows, Is.GreaterThan(4));
    }

    /// <summary>Also if the ball passes on his other side: he looks at whoever burns.</summary>
    [Test]
    public void WhoeverTurnsToAFlailKnightStopsHisBall()
    {
        ProjectileTests.RaiseShield(ground, hero);
        var knight = ground.AddCreature(CreatureTemplateID.Enemy_FlailKnight, ground.CellOf('b'));
        var (blows, wasDark) = (0, false);
        for (float end = Clock.Time + 60f; Clock.Time < end;)
        {
            hero.body!.FacePositionXImmediately(knight.body!.CenterPointPosition.X);
            Step();
            // The flame goes dark with the blow, and only the first dark frame counts.
            blows += knight.body.tell!.IsDark && !wasDark ? 1 : 0;
            wasDark = knight.body.tell.IsDark;
            Assert.That(hero.IsHurtAndAlive, Is.False, $"blow {blows}");
        }

        Assert.That(blows, Is.GreaterThan(9));
    }

    /// <summary>However many stand there, and whatever they fight with: else he could only go on hiding.</summary>
    [TestCase(CreatureTemplateID.Enemy_CrescentWarrior)]
    [TestCase(CreatureTemplateID.Enemy_FlailKnight)]
    [TestCase(CreatureTemplateID.Enemy_ArcaneLord)]
    [TestCase(CreatureTemplateID.Enemy_Conductor)]
    [TestCase(CreatureTemplateID.Enemy_Archer)]
    public void WhoeverHasStoppedABlowMayStrikeBackBeforeTheNextIsAnnounced(CreatureTemplateID kind)
    {
        ProjectileTests.RaiseShield(ground, hero);
        Game.currentGameStruct.CurrentDungeonRoomStruct!.roomNumber = 20; // where they strike several times in a row
        var foes = new[] { 'b', 'c', 'a' }.Select(place => ground.AddCreature(kind, ground.CellOf(place)).body!).ToList();
        var burnt = new bool[foes.Count];
        var (blocks, stoppedAt) = (0, float.NegativeInfinity);
        for (float end = Clock.Time + 60f; Clock.Time < end;)
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            // A hit from behind may have taken his shield down, so it is raised again before each
            // frame.
            if (!hero.CurrentShield!.IsRaised) // whoever else is in that phrase has struck him from behind
                hero.CurrentShield.Raise(out _);
            // He turns to whoever burns brightest. If nobody does, he keeps looking where he
            // looked.
            if (foes.Find(static foe => foe.tell is { IsBrightest: true }) is { } next)
                hero.body!.FacePositionXImmediately(next.CenterPointPosition.X);
            // Emptied before the frame, so a sound found afterwards is from this frame.
            Engine.SoundsPlayed.Clear();
            Step();
            if (Engine.SoundsPlayed.Contains("shield_block"))
                (blocks, stoppedAt) = (blocks + 1, Clock.Time);
            for (int i = 0; i < foes.Count; i++)
            {
                bool burns = foes[i].tell is { Threatens: true };
                // Looks only at flames that have just begun. They must keep 0.4 seconds from the
                // last block, unless they belong to something that was under way before it.
                if (burns && !burnt[i] && stoppedAt != Clock.Time && !GoesOn(foes[i].creature)) // in that very frame nobody knows of it yet
                    Assert.That(Clock.Time - stoppedAt, Is.GreaterThan(0.4f), $"after blow {blocks}");
                burnt[i] = burns;
            }
        }

        Assert.That(blocks, Is.GreaterThan(9));

        // The rest of a phrase, a ball that was to be seen before, or an answer of whomever the shield has struck with his own lightning.
        bool GoesOn(Creature foe) => hero.Phrase.Holds(foe) || foe.CurrentWeapon!.IsBusySwinging || foe.body!.tell is { IsAnswer: true } || foe.CurrentWeapon is Flail && foe.ai.HasBurntFor > Clock.Time - stoppedAt;
    }

    [Test]
    public void ThreeFoesComeOneRightAfterTheOther()
    {
        foreach (char place in "abc")
            ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf(place));
        var burning = new HashSet<Creature>();
        var (last, lastAt, followed, flames) = ((Creature?)null, float.NegativeInfinity, 0, 0);
        for (float end = Clock.Time + 30f; Clock.Time < end;)
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            Step();
            foreach (var foe in Database.faction_dark.creaturesOnScreen)
            {
                if (foe.body!.tell is not { Threatens: true })
                    burning.Remove(foe);
                else if (burning.Add(foe))
                    (last, lastAt, followed, flames) = (foe, Clock.Time, followed + (foe != last && Clock.Time - lastAt < 0.7f ? 1 : 0), flames + 1);
            }
        }

        Assert.That(flames, Is.GreaterThan(20));
        // At least every third flame has to follow that of another foe closely, so the three don't
        // take long turns.
        Assert.That(followed, Is.GreaterThan(flames / 3));
    }

    [Test]
    public void WhoeverComesDownBurningIsSeenForLongEnough() // his fall is out of the picture, where that is close
    {
        ground = new TrainingGround("############", "#..........#", "#..........#", "#..h.......#", "############", "############", "####.......#", "####....b..#", "############");
        Camera.Main = Make("camera", new Vector2(12f, 9f), new Camera { Size = 16f }).Get<Camera>();
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('b'), isElite: true).body!;
        hero.duellist = foe.creature; // no leap takes him up there
        // Waits until he is out of the picture on his way down and his flame already shows.
        for (float end = Clock.Time + 30f; foe is not { IsAway: true, tell.IsShowing: true };)
        {
            Assert.That(Clock.Time, Is.LessThan(end), "he comes down");
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            Step();
        }

        Engine.RunUntil(() => !foe.IsAway);
        // Whatever was to be seen of the flame before he landed doesn't count. From here to the
        // blow there must still be time for a whole warning.
        float landedAt = Clock.Time;
        Engine.RunUntil(() => foe.tell is { IsDark: true });
        Assert.That(Clock.Time - landedAt, Is.GreaterThan(WarningWatch.Least));
    }

    [Test]
    public void WhomLightningWillStrikeIsSeenBefore()
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Conductor, ground.CellOf('b')).body!;
        var (strokes, shownFor) = (0, 0f);
        for (float end = Clock.Time + 15f; Clock.Time < end;)
        {
            Step();
            // Adds up all frames since the last hit in which the aim was shown, also if there was
            // a break between them.
            if (foe.puppet!.Object.Get<AimWarning>() is { Enabled: true })
                shownFor += Clock.FrameDelta;
            if (!hero.IsHurtAndAlive)
                continue;
            Assert.That(shownFor, Is.GreaterThan(0.3f));
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            (strokes, shownFor) = (strokes + 1, 0f);
        }

        Assert.That(strokes, Is.GreaterThan(2));
    }

    [Test]
    public void LightningStrikesWhereItWasSeenToAim()
    {
        const float StepAside = 3f; // units
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Conductor, ground.CellOf('b')).body!;
        for (int i = 0; i < 3; i++)
        {
            // In the last quarter of a second the aim is fixed, so stepping aside by 3 units must
            // be enough.
            Engine.RunUntil(() => foe.tell is { IsBurning: true, GivesWay: false, SecondsLeft: < 0.25f });
            hero.body!.Object.Position -= new Vector2(StepAside, 0f);
            // The check plays the whole 0.8 seconds if nothing hits. Afterwards the hero goes back
            // for the next of three rounds.
            Assert.That(HitsWithin(seconds: 0.8f), Is.Empty);
            hero.body.Object.Position += new Vector2(StepAside, 0f);
        }
    }

    [TestCase(CreatureTemplateID.Enemy_Conductor)]
    [TestCase(CreatureTemplateID.Enemy_Archer)]
    public void WhoeverHasFlashedShootsThoughThePictureMovesOn(CreatureTemplateID kind)
    {
        var foe = ground.AddCreature(kind, ground.CellOf('b')).body!;
        Engine.RunUntil(() => foe.tell is { HasFlashed: true });
        var camera = Camera.Main!;
        // Moves the picture west until its right edge runs through the middle of the foe: with an
        // edge at 20 and him at 14, by 6.
        camera.Object.Position -= new Vector2(camera.View.Max.X - foe.CenterPointPosition.X, 0f);
        Assert.That(HitsWithin(seconds: 1f), Is.Not.Empty);
    }

    [Test]
    public void AMachineThatIsToldOfLightningShowsItsWay()
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Conductor, ground.CellOf('b'), allowAI: false);
        foe.body!.FacePositionXImmediately(hero.body!.CenterPointPosition.X);
        // Makes this machine a client, which is told of blows and doesn't decide on them. The foe
        // has no AI here, so the target, the start and the time until the blow are all given by
        // hand.
        Device.Global.currentGameClient = new SceneObject("client").Add<GameClient>();
        Device.Global.OnConnectedToServer();
        foe.creatureStruct.aimTargetNetIDs[0] = hero.NetID;
        foe.ai.StartTell(sendNetworkMessage: false);
        foe.ai.ExpectBlow(0.5f, isHeld: false);
        // The blow is due in 0.5 seconds, and the line to its target must be seen within 0.4.
        Engine.RunUntil(() => foe.body.puppet!.Object.Get<AimWarning>() is { Enabled: true }, 0.4f);
    }

    /// <summary>The other one strikes his friend, who stands beside him: both see both.</summary>
    [Test]
    public void AMachineThatIsToldOfTwoBlowsShowsBoth()
    {
        // One foe stands on each side of the hero, two cells away, and each looks towards him.
        CreatureBody[] foes = [.. new[] { -2f, 2f }.Select(side => ground.AddCreature(
            CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('h').PlusX(side), faceWest: side > 0f, allowAI: false).body!)];
        Device.Global.currentGameClient = new SceneObject("client").Add<GameClient>();
        Device.Global.OnConnectedToServer();
        foreach (var foe in foes)
        {
            foe.creature.ai.StartTell(sendNetworkMessage: false);
            foe.creature.ai.ExpectBlow(0.5f, isHeld: false);
        }

        Run(seconds: 0.25f);
        // Half of the time until the blows has passed, and both edges must have risen by more than
        // half: neither may wait for the other.
        Assert.That(foes.Select(static foe => foe.tell!.edge!.Risen), Is.All.GreaterThan(0.5f));
    }

    [Test]
    public void WhoeverStandsUpActsBeforeTheNextBlow()
    {
        ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('b'));
        Engine.RunUntil(() => hero.IsHurtAndAlive);
        hero.creatureStruct.CurrentHealth = 0;
        hero.FallOver();
        Run(seconds: 3f);
        // The order matters: he stands up first, and only then is his health filled, so that the
        // pause measured below starts with a hale hero on his feet.
        hero.StandUp(revivingPlayer: null);
        hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
        // First reads a single hit, so the fight stops there. If none came in eight seconds it
        // would throw, and the test would fail too.
        Assert.That(HitsWithin(seconds: 8f).First().Pause, Is.InRange(1.4f, 6f));
    }

    /// <summary>His friend chooses a reward while a blow comes down on him.</summary>
    [TestCase(CreatureTemplateID.Enemy_CrescentWarrior)]
    [TestCase(CreatureTemplateID.Enemy_Archer)]
    [TestCase(CreatureTemplateID.Enemy_Zavivu)]
    public void NobodyIsStruckRightAfterAPauseForHisFriend(CreatureTemplateID kind)
    {
        const float LastMoment = 0.1f; // seconds
        Game.currentGameStruct.CurrentDungeonRoomStruct!.roomNumber = 20;
        var friend = ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('a'));
        var foe = ground.AddCreature(kind, ground.CellOf('b'));
        var panel = Database.gameState_usingQuasiModalCanvas;
        for (int i = 0; i < 3; i++)
        {
            // The pause begins in the last tenth of a second before the blow, where going on from
            // the same moment would strike him at once.
            Engine.RunUntil(() => foe.body!.tell is { IsBurning: true, SecondsLeft: < LastMoment });
            // The panel must know whose it is before it goes on the stack, since that is when time
            // stops.
            panel.SetQuasiModalVars(friend.player!, chosenAt: null!);
            panel.AddToStack();
            Assert.That(Clock.Scale, Is.Zero);
            Step(3);
            panel.RemoveFromStack();
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            // After the panel is gone the hero has the same 0.4 seconds as between two hits.
            Assert.That(HitsWithin(TimeToAnswer), Is.Empty);
        }

        Assert.That(HitsWithin(seconds: 10f), Is.Not.Empty, "it is put off, not called off");
    }

    [Test]
    public void BombsOfOneThrowAreOneBlow()
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Bandit, ground.CellOf('b'), allowAI: false);
        hero.body!.Object.Position = foe.body!.Object.Position - new Vector2(1f, 0f);
        // Three bombs with the same fuse are thrown a little apart, with the hero one unit beside
        // the thrower.
        for (int i = -1; i <= 1; i++)
            foe.ThrowGrenade(new Vector2(i * 0.5f, 0f), 0.65f, Game.seedFactory_generic);
        // The fuse is 0.65 seconds, so nothing may go off within the first 0.6. After that the
        // three may hurt him only once together.
        Assert.That(HitsWithin(seconds: 0.6f), Is.Empty, "they don't set each other off in the hand");
        Assert.That(HitsWithin(seconds: 1.5f).ToList(), Has.Count.EqualTo(1));
    }
}
