/*
 * Sets foes against a hero who shoots, or who stands where they can't easily reach him, and checks
 * their answers: ducking, leaping, breaking off a wind-up or taking turns. Enter draws the room
 * and fills the fields, so each test calls it first; a foe with another sign is added by the test
 * itself. RunUntil then steps the game until a condition holds or the time is up. Many conditions
 * also gather flags in outer variables, which the last check reads. Shoot lands a hit directly,
 * without a flying arrow.
 */
namespace Cindervale.Tests;

/// <summary>Foes who can't simply walk up to a hero. Small rooms: # rock, h hero, w warriors, a archer.</summary>
public sealed class UnderFireTests : GameTest
{
    private TrainingGround ground = null!;
    private Creature hero = null!;
    private Creature[] warriors = null!;
    /// <summary>
    /// Stays null in a room without an a, so only tests which draw one may use it.
    /// </summary>
    private Creature? archer;

    private void Enter(params string[] plan)
    {
        ground = new TrainingGround(plan);
        Camera.Main = Make("camera", new Vector2(plan[0].Length, plan.Length), new Camera { Size = 16f }).Get<Camera>();
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        // The array is made at once. Left as a lazy query, it would add new warriors each time
        // somebody went through it.
        warriors = ground.signs.Where(static entry => entry.Sign == 'w').Select(entry => ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, entry.Cell)).ToArray();
        if (ground.signs.Exists(static entry => entry.Sign == 'a'))
            archer = ground.AddCreature(CreatureTemplateID.Enemy_Archer, ground.CellOf('a'));
        Step(3); // until the camera has seen them
    }

    /// <summary>Nobody dies of blows.</summary>
    private bool RunUntil(Func<bool> condition, float seconds)
    {
        // Seconds become frames at 60 each, so 1.5 s are 90 frames. The condition is asked before
        // each frame and once more at the end, so after success it runs twice in the same frame;
        // whatever it counts must bear that.
        for (int left = (int)(seconds * 60f); left > 0 && !condition(); left--)
        {
            // Only the hero and the warriors drawn with w are healed. The archer and foes added by
            // a test keep their wounds, and whoever is dead stays dead.
            foreach (var one in warriors.Append(hero).Where(static one => one.Exists() && one.IsAlive))
                one.creatureStruct.CurrentHealth = one.creatureStruct.MaxHealth;
            Step();
        }

        return condition();
    }

    private float DistanceOf(Creature foe) => Vector2.Distance(foe.body!.CenterPointPosition, hero.body!.CenterPointPosition);

    [Test]
    public void ArrowsDoNotHoldWhoeverComesOn()
    {
        Enter("##############", "#h..........w#", "##############");
        ground.Arm(hero, InventoryItemID.Weapon_Bow, ElementID.Physical);
        int frame = 0;
        bool isDucking = false, hasDucked = false, wasHitMeanwhile = false;
        Assert.That(RunUntil(() =>
        {
            // Here isDucking still holds the value of the last frame, as it is renewed only in the
            // next line. So a hit is judged by how he stood before that frame.
            wasHitMeanwhile |= isDucking && warriors[0].IsHurtAndAlive && DistanceOf(warriors[0]) > 4f; // nobody ducks under one from beside him
            hasDucked |= isDucking = warriors[0].IsDucking; // there is no room to leap
            // The button is down for one frame in 23, so at 60 frames a second the hero shoots at
            // most about every 0.4 s.
            hero.body!.requests.attackIsDown = hero.body.requests.attackIsDown_LEGIT = ++frame % 23 == 0;
            return DistanceOf(warriors[0]) < 2.4f;
        }, seconds: 12f));
        Assert.That((hasDucked, wasHitMeanwhile), Is.EqualTo((true, false)));
    }

    /// <summary>
    /// Two cells away, the arrow hits him although he ducks; eight cells away, it passes over him.
    /// </summary>
    [TestCase("#h.w........#", true)]
    [TestCase("#h.......w..#", false)]
    public void NobodyDucksUnderAnArrowFromBesideHim(string room, bool strikes)
    {
        Enter("#############", room, "#############");
        ground.Arm(hero, InventoryItemID.Weapon_Bow, ElementID.Physical);
        warriors[0].ai.Enabled = false;
        // Lasts longer than the 2 s of the run, so he ducks for the whole test. With his AI off,
        // he neither rises nor comes closer by his own will.
        CreatureState.AffectCreature(Database.creatureState_ducking, warriors[0], duration: 3f);
        int frame = 0, shots = 0;
        bool struck = RunUntil(() =>
        {
            hero.body!.requests.attackIsDown = hero.body.requests.attackIsDown_LEGIT = ++frame % 23 == 0;
            // This is the greatest number in the air at once, not the number of shots. It only has
            // to be above zero, to prove that an arrow was there when nobody is struck.
            shots = Math.Max(shots, Game.dungeonRoom.projectiles.Count);
            return warriors[0].IsHurtAndAlive;
        }, seconds: 2f);
        Assert.That((struck, shots > 0), Is.EqualTo((strikes, true)));
    }

    /// <summary>On foot he would need four seconds.</summary>
    [Test]
    public void WhoeverIsShotLeapsAtTheShooter()
    {
        Enter("############", "#..........#", "#..........#", "#h.....w...#", "############");
        var foe = warriors[0];
        // The shot must find him already in pursuit, so that the leap is an answer to it and not
        // to the first sight of the hero.
        Assert.That(RunUntil(() => foe.ai.state == CreatureAIState.Pursuing, seconds: 3f));
        Shoot(foe.body!);
        Assert.That(RunUntil(() => DistanceOf(foe) < 4f, seconds: 1.5f), () => $"{DistanceOf(foe)} units are left");
    }

    /// <summary>His way is his wind-up, and only before somebody with a blade of his own he comes on foot.</summary>
    [TestCase(InventoryItemID.Weapon_Grenade, true)]
    [TestCase(InventoryItemID.Weapon_Axe, false)]
    public void WhoeverShootsIsRunDown(InventoryItemID weapon, bool isRunDown)
    {
        Enter("############", "#..........#", "#..........#", "#h...w.....#", "############");
        ground.Arm(hero, weapon, ElementID.Physical);
        bool burnsInAir = false;
        Assert.That(RunUntil(() =>
        {
            // One such frame is enough: he threatens, is off the ground and is still more than 3
            // units away. Nearer than that, a hop would prove nothing.
            burnsInAir |= warriors[0].body is { tell.Threatens: true, IsGrounded: false } && DistanceOf(warriors[0]) > 3f;
            return hero.IsHurtAndAlive;
        }, seconds: 10f));
        Assert.That(burnsInAir, Is.EqualTo(isRunDown));
    }

    /// <summary>His eyes don't meet the hero's below that ceiling, though a shot gets through.</summary>
    [Test]
    public void WhoeverIsShotFromAroundAnEdgeKnowsByWhom()
    {
        // The upper and the lower passage meet only in column 7, so there is no straight view from
        // h to w.
        Enter("##############", "#######..w...#", "#h......######", "##############");
        var foe = warriors[0];
        // Must hold before the shot, else he might pursue because he has seen the hero.
        Assert.That(foe.ai.visiblePlayerCreature, Is.Null);
        Shoot(foe.body!);
        Assert.That(RunUntil(() => foe.ai.state == CreatureAIState.Pursuing, seconds: 0.4f));
    }

    /// <summary>A shot does what a blow does.</summary>
    [TestCase("#h..........a#", 0.4f, TestName = "A shot from afar stops a foe who begins to burn")]
    [TestCase("#h..........a#", 0.1f, TestName = "Also after his flash")]
    [TestCase("#ha###########", 0.1f, TestName = "Also at arm's length")]
    public void AShotStopsWhoeverBurns(string row, float secondsBefore)
    {
        Enter("##############", row, "##############");
        var foe = archer!.body!;
        Assert.That(RunUntil(() => foe.tell is { Threatens: true } tell && tell.SecondsLeft < secondsBefore, seconds: 12f));
        Shoot(foe);
        // No frame passes between the hit and this check, so the wind-up has to end within
        // ReceiveDamage itself.
        Assert.That(foe.tell!.Threatens, Is.False);
    }

    /// <summary>Most fall at the fourth: nobody else would ever get to strike.</summary>
    [Test]
    public void OnlyTheFirstOfSeveralShotsStopsHim()
    {
        Enter("##############", "#h..........a#", "##############");
        var foe = archer!.body!;
        Assert.That(RunUntil(() => foe.creature.ai.state == CreatureAIState.Pursuing, seconds: 3f));
        Shoot(foe);
        // The second shot comes during a wind-up that has not flashed yet. Unlike in the test
        // above, an earlier shot has already struck him, and so he goes on threatening.
        Assert.That(RunUntil(() => foe.tell is { Threatens: true, HasFlashed: false }, seconds: 3f));
        Shoot(foe);
        Assert.That(foe.tell!.Threatens);
    }

    [Test]
    public void NoRowOfShotsMakesHimReel()
    {
        Enter("##############", "#h..........a#", "##############");
        var foe = archer!.body!;
        Assert.That(RunUntil(() => foe.creature.ai.state == CreatureAIState.Pursuing, seconds: 3f));
        // All four hits fall into one frame, as nothing steps the game between them.
        for (int i = 0; i < 4; i++)
        {
            foe.CreatureStruct.CurrentHealth = foe.CreatureStruct.MaxHealth; // nothing breaks off him
            Shoot(foe);
            Assert.That(foe.HasJustReeled, Is.False);
        }
    }

    [Test]
    public void NoShotEndsALeapAtTheShooter()
    {
        Enter("############", "#..........#", "#..........#", "#h.....w...#", "############");
        var foe = warriors[0];
        Assert.That(RunUntil(() => foe.ai.state == CreatureAIState.Pursuing, seconds: 3f));
        Shoot(foe.body!);
        Assert.That(RunUntil(() => foe.ai.Flies, seconds: 1f));
        for (int i = 0; i < 3; i++)
        {
            // The three shots come 4 frames apart, which makes 12 frames or 0.2 s, so they are
            // spread over the leap.
            Step(4);
            Shoot(foe.body!);
        }

        Assert.That(RunUntil(() => DistanceOf(foe) < 2.6f, seconds: 0.8f), () => $"{DistanceOf(foe)} units are left");
    }

    /// <summary>
    /// The hit counts at once and comes from the hero's middle. One point of damage is meant to
    /// show the effect of being hit, not to slay.
    /// </summary>
    private void Shoot(CreatureBody foe) => foe.CreatureStruct.ReceiveDamage(
        hero, hero.body!.CenterPointPosition, new DamageBlob(1, InventoryItemID.Weapon_Bow), null, new LastHitInfo { itemID = InventoryItemID.Weapon_Bow, factionID = FactionID.Light });

    /// <summary>Others may threaten the hero meanwhile. Whoever would only threaten in vain would then be calm until he is dead.</summary>
    [TestCase(CreatureTemplateID.Enemy_Archer, 1, true, TestName = "One shot from afar is enough for whoever can shoot back")]
    [TestCase(CreatureTemplateID.Enemy_FlailKnight, 2, false, TestName = "Whose chain is too short comes closer first")]
    public void AnswersToShotsFromAfar(CreatureTemplateID kind, int shots, bool answers)
    {
        const float Soon = 0.5f; // seconds
        Enter("##############", "#h..........f#", "##############");
        var foe = ground.AddCreature(kind, ground.CellOf('f')).body!;
        Assert.That(RunUntil(() => foe.creature.ai.state == CreatureAIState.Pursuing, seconds: 3f));
        // This runs for 1 s, longer than the 0.5 s in which the answer is awaited, so the archer
        // has to answer in spite of it.
        hero.attackAnnouncedTimer.SetNewDuration(1f);
        for (; shots > 0; shots--)
            Shoot(foe);
        // The wait begins right after the last shot. For the flail knight the whole half second
        // must pass without any sign of a wind-up.
        Assert.That(RunUntil(() => foe.tell!.IsShowing, Soon), Is.EqualTo(answers));
    }

    [Test]
    public void WhoeverComesBeforeAFriendWhoAimsDucks()
    {
        Enter("##############", "#h..f...s....#", "##############");
        var shooter = ground.AddCreature(CreatureTemplateID.Enemy_FireSpitter, ground.CellOf('s')).body!;
        Assert.That(RunUntil(() => shooter.tell is { HasFlashed: true }, seconds: 12f));
        // He is added only after the shooter has flashed, so he appears in the line of a shot that
        // is already on its way to being loosed.
        var friend = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('f'));
        // Waiting for either of them to be hurt makes sure that something was struck; the next
        // line then says that it was not the friend.
        Assert.That(RunUntil(() => friend.IsHurtAndAlive || hero.IsHurtAndAlive, seconds: 3f));
        Assert.That(friend.IsHurtAndAlive, Is.False);
    }

    [Test]
    public void WhoeverFightsBeforeAnArcherDucksForHim()
    {
        Enter("##############", "#h...w.....a.#", "##############");
        bool struckFriend = false, shoots = false;
        RunUntil(() =>
        {
            struckFriend |= warriors[0].IsHurtAndAlive;
            shoots |= Game.dungeonRoom.projectiles.Count > 0;
            // Never true, so the full 12 s are played and both flags cover all of it.
            return false;
        }, seconds: 12f);
        Assert.That((struckFriend, shoots), Is.EqualTo((false, true)));
    }

    [Test]
    public void OnStairsTheSecondLeapsOverTheHero()
    {
        Enter("################", "#..............#", "#..............#", "#....h.w.......#", "#########w.....#", "################");
        // Both warriors start to the right of the hero. One of them being a unit to his left means
        // that he has got past him.
        Assert.That(RunUntil(() => warriors.Any(foe => foe.body!.CenterPointPosition.X < hero.body!.CenterPointPosition.X - 1f), seconds: 8f));
    }

    [Test]
    public void WhoeverShootsFindsAPlaceWithoutAFriendInHisLine()
    {
        // Rock hangs over the floor just to the left of the archer, and the warrior stands between
        // him and the hero, so a level shot from there would meet the friend first.
        Enter("################", "#..............#", "#..............#", "#........###...#", "#.h..w......a..#", "################");
        warriors[0].ai.Enabled = false; // stands in the way
        bool struckFriend = false, struckHero = false;
        RunUntil(() =>
        {
            struckFriend |= warriors[0].IsHurtAndAlive;
            return struckHero |= hero.IsHurtAndAlive;
        }, seconds: 20f);
        Assert.That((struckFriend, struckHero), Is.EqualTo((false, true)));
    }

    /// <summary>A friend, who does nothing, stands below the edge to which it wants. Whoever hops there in vain has to try again and again.</summary>
    [TestCase("##############", TestName = "Out of a pit it leaps in one go")]
    [TestCase("######....####", TestName = "Out of a deep pit it leaps in one go")]
    public void OutOfAPit(string below)
    {
        Enter("##############", "#............#", "#............#", "#.h..........#", "######.ww.####", below, "##############");
        warriors[0].ai.Enabled = false;
        // The hero is to the left, so this puts the idle friend in the way, under the edge that
        // the other one wants to climb.
        warriors[0].body!.Object.Position -= new Vector2(1.4f, 0f);
        int leaps = 0;
        float before = 0f;
        Assert.That(RunUntil(() =>
        {
            float rises = warriors[1].body!.thisRigidbody.Velocity.Y;
            // A leap is a frame in which the upward speed grows by more than 4. As falling is kept
            // as 0, landing doesn't count: from -10 to 0 gives no leap, from 0 to 9 gives one.
            leaps += rises > before + 4f ? 1 : 0;
            before = MathF.Max(rises, 0f);
            return DistanceOf(warriors[1]) < 2.6f;
        }, seconds: 12f));
        Assert.That(leaps, Is.LessThan(4));
    }

    [TestCase("#............#", 0, TrapPositionID.WestBlock, TestName = "Out of a pit past the spikes on its wall")]
    [TestCase("#.....#......#", 1, TrapPositionID.Ceiling, TestName = "Out of a pit below spikes that hang over it")]
    public void OutOfAPit(string above, int cellsUp, TrapPositionID spikes)
    {
        Enter("##############", "#............#", above, "#.h..........#", "######w#######", "##############");
        // With 0 the spikes are in his own cell, on its west side. With 1 they hang one cell
        // higher, from the rock that the changed row puts above the pit.
        ground.Add(TrapStruct.New(DungeonRoomObjectID.Trap_Spikes, ground.CellOf('w').PlusY(cellsUp), spikes, Game.seedFactory_generic));
        Assert.That(RunUntil(() =>
        {
            Game.fightWatch.HearBlow();
            return DistanceOf(warriors[0]) < 2.6f;
        }, seconds: 8f));
    }

    [TestCase("#............#", "#.h..........#", "########.....#", "#.....w......#", TestName = "From under an edge, where his head has little room")]
    [TestCase("#............#", "#.h..........#", "########.....#", "########.....#", "#.....w......#", TestName = "From under a thick edge")]
    public void WhoeverLeapsComesDownWhereHeMeantTo(params string[] plan)
    {
        const float OnePlace = 1.2f; // units
        Enter(["##############", "#............#", .. plan, "##############"]);
        int leaps = 0, misses = 0;
        Vector2? landing = null;
        Assert.That(RunUntil(() =>
        {
            Game.fightWatch.HearBlow();
            // A landing place that was there in the last frame and is gone now means that the leap
            // has just ended, so this is the moment to compare where he is with where he meant to
            // be.
            if (landing is { } place && warriors[0].ai.Landing == null)
            {
                leaps++;
                misses += Vector2.Distance(warriors[0].body!.CenterPointPosition, place) > OnePlace ? 1 : 0;
            }

            landing = warriors[0].ai.Landing;
            // Reaching the hero in mid-leap is not enough, else the last leap would end the test
            // without being counted.
            return DistanceOf(warriors[0]) < 2.6f && landing == null;
        }, seconds: 8f), () => $"{misses} of {leaps}");
        // At least one leap is needed, or no misses would mean nothing.
        Assert.That((leaps > 0, misses), Is.EqualTo((true, 0)));
    }

    [TestCase(-8f, "#.h..........#", "######.......#", "######....w..#", TestName = "Up a step in a room that leans, up the slope")]
    [TestCase(8f, "#.h..........#", "######.......#", "######....w..#", TestName = "Up a step in a room that leans, down the slope")]
    [TestCase(-15f, "#..h.........#", "#######.######", "#######.######", "#######w######", TestName = "Out of a shaft that leans away from him")]
    [TestCase(15f, "#..h.........#", "#######.######", "#######.######", "#######w######", TestName = "Out of a shaft that leans towards him")]
    public void WhereTheRoomLeans(float angle, params string[] plan)
    {
        Enter(["##############", "#............#", "#............#", .. plan, "##############"]);
        // The room, its blocks and the grid for finding ways each get the same angle. If one were
        // left out, foes would plan their ways through a room that is not the one they stand in.
        Game.dungeonRoom.SetRoomRotation(angle);
        Game.dungeonRoom.Object.Find("Blocks")!.LocalAngle = angle;
        Game.dungeonRoom.astarGrid = new Astar.Grid(Game.currentGameStruct.CurrentDungeonRoomStruct!.wallVectors) { TiltedAngle = angle };
        // Enter has placed everybody for a level room, so they are turned with it and then set 0.3
        // units higher.
        foreach (var one in warriors.Append(hero))
            one.body!.Object.Position = RoomTilt.TiltAboutRoom(one.body.Object.Position, angle) + new Vector2(0f, 0.3f);
        Assert.That(RunUntil(() =>
        {
            Game.fightWatch.HearBlow();
            return DistanceOf(warriors[0]) < 2.6f;
        }, seconds: 8f));
    }

    [TestCase(InventoryItemID.Weapon_Axe, false, TestName = "Into a passage they come one after the other, with a pause")]
    [TestCase(InventoryItemID.Weapon_Bow, true, TestName = "At whoever shoots from there, the next one comes at once")]
    public void IntoAPassage(InventoryItemID weapon, bool atOnce)
    {
        Enter("##################", "#######..........#", "#######..........#", "#.h.......w.w..w.#", "##################");
        ground.Arm(hero, weapon, ElementID.Physical);
        // The hero stands in column 2 and the low roof ends after column 6, so 4.5 cells to his
        // right is about where the passage opens. This is in cells; Scale turns it into units for
        // the comparison with positions.
        float mouth = ground.CellOf('h').X + 4.5f;
        int InPassage() => warriors.Count(foe => foe.Exists() && foe.IsAlive && foe.body!.CenterPointPosition.X < mouth * DungeonRoom.Scale);
        Assert.That(RunUntil(() => InPassage() == 1, seconds: 6f), "one comes");
        // Here the time has to run out: for 8 s no second one may join the first.
        Assert.That(RunUntil(() => InPassage() > 1, seconds: 8f), Is.False, "the others hold the room");
        var first = warriors.MinBy(DistanceOf)!;
        // One blow with all his health slays him, and RunUntil heals only the living, so the count
        // in the passage drops and the next check waits for another foe.
        first.creatureStruct.ReceiveDamage(hero, hero.body!.CenterPointPosition, new DamageBlob(first.creatureStruct.MaxHealth), null, default);
        // Against the axe the passage must stay empty for 1.5 s; against the bow the next one has
        // to be inside by then.
        Assert.That(RunUntil(() => InPassage() == 1, seconds: 1.5f), Is.EqualTo(atOnce), "he may come out");
        Assert.That(RunUntil(() => InPassage() == 1, seconds: 12f), "or the next one comes");
    }

    /// <summary>Once he has left him time to come out, he leaves a hero neither to small ones nor to those who come in by turns.</summary>
    [Test]
    public void TheGreatGoIntoAPassagePastSmallOnes()
    {
        Enter("##################", "#######..........#", "#######..........#", "#.h.......w.w..e.#", "##################");
        // He starts behind both warriors and is not in their array, so the condition can only be
        // met by his own threat, not by one of theirs.
        var great = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e'), isElite: true);
        Assert.That(RunUntil(() => great.body!.tell is { Threatens: true }, seconds: 16f));
    }
}
