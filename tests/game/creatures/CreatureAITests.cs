/*
 * Plays short scenes in rooms drawn as text and checks what computer-led creatures do there: whom
 * they see, how they patrol and attack, and how they lose a target, leave a head or find a way.
 * Each test of CreatureAITests begins with Enter, which builds the room and the camera and fills
 * the shared fields from the letters of the plan; then it advances the simulation by frames with
 * Step, or by time with Run and RunUntil, and reads the state. PathTests needs no room: it turns a
 * plan into a grid and compares the path that a job finds with the cells marked for it.
 */
namespace Cindervale.Tests;

/// <summary>Small rooms: # rock, h hero, e and f enemies.</summary>
public sealed class CreatureAITests : GameTest
{
    /// <summary>
    /// Enter sets ground and enemy each time, but hero and friend only if the plan has an h or an
    /// f. Without that letter the field keeps what it held before, so such a test must not touch
    /// it.
    /// </summary>
    private TrainingGround ground = null!;
    private Creature hero = null!;
    private Creature enemy = null!;
    private Creature friend = null!; // looks east

    /// <summary>
    /// The plan needs an e, since the enemy is added without asking whether there is one. A cell is
    /// two units wide, so the width and height of the plan in cells, taken as units, are about the
    /// middle of the room, where the camera goes.
    /// </summary>
    private void Enter(bool enemyLooksWest, params string[] plan)
    {
        ground = new TrainingGround(plan);
        Camera.Main = Make("camera", new Vector2(plan[0].Length, plan.Length), new Camera { Size = 16f }).Get<Camera>();
        if (ground.signs.Exists(static entry => entry.Sign == 'h'))
            hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        enemy = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e'), enemyLooksWest);
        if (ground.signs.Exists(static entry => entry.Sign == 'f'))
            friend = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('f'), faceWest: false);
        Step(3); // until the camera has seen them
    }

    /// <summary>
    /// The condition is asked before each frame, so one that holds already costs no time. After the
    /// last frame it is not asked again: with 0.5 seconds there are about 30 questions, and what
    /// comes true only then gives false.
    /// </summary>
    private bool RunUntil(Func<bool> condition, float seconds)
    {
        for (float left = seconds; left > 0f; left -= 1f / 60f)
        {
            if (condition())
                return true;
            Step();
        }

        return false;
    }

    /// <summary>
    /// The second and third cases each differ from the first in one thing, the way the enemy looks
    /// or the rock between the two, so a failure tells which of them went wrong.
    /// </summary>
    [TestCase("#.h....e.#", true, true, TestName = "sees who stands before it")]
    [TestCase("#.h....e.#", false, false, TestName = "does not see who stands behind it")]
    [TestCase("#.h.#..e.#", true, false, TestName = "does not see through a wall")]
    public void Sight(string row, bool looksWest, bool sees)
    {
        Enter(looksWest, "##########", "##########", row, "##########");
        Run(seconds: 0.2f);
        // Any state but patrolling counts as having seen him, since the enemy first exclaims and
        // then pursues, and 0.2 seconds need not end in the same one of these.
        Assert.That(enemy.ai.state != CreatureAIState.Patrolling, Is.EqualTo(sees));
    }

    [Test]
    public void ABlowFromBehindMakesItTurnAndExclaim()
    {
        Enter(enemyLooksWest: false, "##########", "#........#", "#.h....e.#", "##########");
        Run(seconds: 0.1f);
        // Called by hand instead of through a real hit, so that neither a push nor lost health can
        // explain the turn. The enemy looks east and the hero is in the west, so he has not seen
        // him either.
        enemy.ai.OnCreatureReceivedDamage();
        Assert.That(enemy.ai.state, Is.EqualTo(CreatureAIState.Exclaiming));
        Assert.That(enemy.body!.HasExclamation);
        Assert.That(RunUntil(() => enemy.body.IsFacingWest, seconds: 0.5f));
    }

    [Test]
    public void APatrolTurnsAtEdgesAndWalls()
    {
        Enter(
            enemyLooksWest: true,
            "##########",
            "#........#",
            "#....e...#",
            "#..#######",
            "#..#######",
            "##########");
        // Both begin at the far end of the range of a float, so the first frame replaces them, and
        // afterwards they hold the outermost places of the whole patrol.
        float west = float.MaxValue, east = float.MinValue;
        for (int i = 0; i < 60 * 20; i++)
        {
            Step();
            west = MathF.Min(west, enemy.body!.Object.Position.X);
            east = MathF.Max(east, enemy.body.Object.Position.X);
        }

        // A cell is centred on twice its column: the rock of column 3 spans 5 to 7, so the ledge
        // ends at 5, and the wall of column 9 begins at 17. The floor he walks on is the top of
        // the third row from below, 2 * 2 + 1 = 5.
        Assert.That(west, Is.InRange(5f, 6.5f), "the edge");
        Assert.That(east, Is.InRange(15.5f, 17f), "the wall");
        Assert.That(enemy.body!.Object.Position.Y, Is.EqualTo(5f).Within(0.2f), "it never fell");
    }

    [Test]
    public void WhoSeesAHeroCallsFriendsThatLookAway()
    {
        // The friend stands behind the enemy and looks east, away from the hero, so he can learn
        // of him only through the enemy's call.
        Enter(enemyLooksWest: true, "############", "#..........#", "#.h...e.f..#", "############");
        // The three frames that Enter has stepped are enough for the enemy to see the hero, but
        // not for his call to reach the friend.
        Assert.That(enemy.ai.state, Is.EqualTo(CreatureAIState.Exclaiming));
        Assert.That(friend.ai.state, Is.EqualTo(CreatureAIState.Patrolling));
        Run(seconds: 0.6f);
        Assert.That(friend.ai.visiblePlayerCreature, Is.EqualTo(hero));
    }

    [Test]
    public void EveryAttackIsAnnouncedAndFollowedByARest()
    {
        Enter(enemyLooksWest: true, "##########", "#........#", "#..h...e.#", "##########");
        var attacks = new List<float>();
        float glowsSince = -1f, shortestWarning = float.MaxValue, now = 0f;
        for (int i = 0; i < 60 * 15; i++, now += 1f / 60f)
        {
            Step();
            // Filled up in each frame, or the hero could die within the 15 seconds and the attacks
            // would stop.
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            bool glows = enemy.body!.tell!.IsShowing;
            // Holds the time at which the present glow began: -1 while it is dark, the current
            // time in the first bright frame, and unchanged in those after it. A glow from 2.0 to
            // a blow at 2.7 thus gives a warning of 0.7.
            glowsSince = !glows ? -1f : glowsSince < 0f ? now : glowsSince;
            // The pause before the swing lasts for several frames. Those less than 0.1 seconds
            // after the last entry belong to the same attack and are not counted again.
            if (enemy.CurrentWeapon is not MeleeWeapon { meleeWeaponState: MeleeWeaponState.PauseBeforeSwingingDown }
                || attacks.Count > 0 && now - attacks[^1] < 0.1f)
            {
                continue;
            }

            attacks.Add(now);
            shortestWarning = MathF.Min(shortestWarning, now - glowsSince);
        }

        Assert.That(attacks, Has.Count.GreaterThan(3));
        Assert.That(shortestWarning, Is.GreaterThan(0.5f));
    }

    [TestCase(CreatureTemplateID.Enemy_Archer, false, ExpectedResult = 2, TestName = "An archer shoots twice in a row")]
    [TestCase(CreatureTemplateID.Enemy_Grenadier, true, ExpectedResult = 3, TestName = "A great grenadier throws three times in a row")]
    [TestCase(CreatureTemplateID.Enemy_Conductor, true, ExpectedResult = 3, TestName = "A great conductor strikes three times in a row")]
    [TestCase(CreatureTemplateID.Enemy_FireSpitter, false, RoomModifierID.ExtraAttacks, ExpectedResult = 3, TestName = "A mage casts more where all do")]
    [TestCase(CreatureTemplateID.Enemy_Bandit, false, RoomModifierID.ExtraAttacks, ExpectedResult = 3, TestName = "And a bandit throws more")]
    public int ShotsInARow(CreatureTemplateID kind, bool isElite, RoomModifierID rule = RoomModifierID.Null)
    {
        // The warrior that Enter insists on looks east from behind a wall, so he takes no part and
        // the hero is left to the shooter added below.
        Enter(enemyLooksWest: false, "############", "#..........#", "#..h...#..e#", "############");
        var room = Game.currentGameStruct.CurrentDungeonRoomStruct!;
        room.roomNumber = 38; // earlier ones are kind
        room.roomModifierIDs.Add(rule);
        // Added only after the number and the rule of the room are set, so that both hold from his
        // first frame on.
        var shooter = ground.AddCreature(kind, new Vector2(6f, 1f), isElite: isElite);
        int shots = 0;
        for (int frame = 0; frame < 150; frame++)
        {
            Step();
            // A shot is counted in the frame in which the pause after it has just begun. One frame
            // lasts about 0.017 seconds, so in the next one the elapsed time is past 0.01 and the
            // same shot isn't counted twice.
            shots += shooter.CurrentWeapon!.timer_canAttackAgain is { HasDuration: true, SecondsElapsed: < 0.01f } ? 1 : 0;
        }

        return shots;
    }

    [Test]
    public void ABloatComesCloseBeforeItSwells()
    {
        Enter(enemyLooksWest: false, "############", "#..........#", "#.h.......e#", "############");
        // Cell 7 is five cells, or ten units, from the hero, so it has to walk most of the way
        // before it is within the 1.6 units asked for below.
        var bloat = ground.AddCreature(CreatureTemplateID.Enemy_Bloat, new Vector2(7f, 1f));
        Assert.That(RunUntil(() => bloat.StateStackContains(CreatureStateID.DoingBloatSequence), seconds: 10f));
        Assert.That(Vector2.Distance(bloat.body!.CenterPointPosition, hero.body!.CenterPointPosition), Is.LessThan(1.6f));
        Assert.That(RunUntil(() => !bloat.Exists(), seconds: 3f), "it bursts");
    }

    [Test]
    public void WhoeverIsCalledAtTheAltarFightsLikeABoss()
    {
        Enter(enemyLooksWest: false, "##############", "#............#", "#............#", "#..h........e#", "##############");
        // The boss takes his level from this number: the 10 comes back in the check of his level
        // below.
        Game.currentGameStruct.roomNumberEnemiesLastLeveledUpIn = 10;
        var altar = (RozeraduBossCutsceneTrigger)ground.Add(new DungeonRoomObjectStruct(DungeonRoomObjectID.RozeraduBossCutsceneTrigger, new Vector2(7f, 1f)));
        altar.OnCreaturePressedActionToInteract(hero);
        Step(3);
        var boss = Game.currentGameStruct.netIDDatabase.GetCreatureStruct(Game.currentGameStruct.currentDungeonRoomNetID, CreatureTemplateID.Boss_Rozeradu)!;
        Assert.That((boss.isBoss, boss.level), Is.EqualTo((true, (ushort)10)));
        Assert.That(boss.MaxHealth, Is.GreaterThan(5 * enemy.creatureStruct.MaxHealth));
        // The warrior has served as the measure for the boss's health; now he goes, so that only
        // the boss is left to take health from the hero.
        enemy.ReturnCreatureToPool(reloadingScene: false);
        Assert.That(RunUntil(() => hero.creatureStruct.CurrentHealth < hero.creatureStruct.MaxHealth, seconds: 6f), "he strikes");
    }

    [Test]
    public void ASlainFlyerFallsAndBurstsOnTheFloor()
    {
        Enter(enemyLooksWest: false, "############", "#..........#", "#..........#", "#..........#", "#.h.......e#", "############");
        var flyer = ground.AddCreature(CreatureTemplateID.Enemy_Zavivu, new Vector2(6f, 4f));
        // It must be in flight when it is slain, or there would be no fall to look at.
        Assert.That(RunUntil(() => flyer.ai.state == CreatureAIState.Flying_FlyingTowardsTarget, seconds: 1f));
        flyer.creatureStruct.CurrentHealth = 0;
        flyer.SlayOrFallOver(flyer.body!.CenterPointPosition, forceZavivuExplosionNow: false);
        Run(seconds: 0.2f);
        Assert.That(flyer.Exists(), "it tumbles first");
        Assert.That(RunUntil(() => !flyer.Exists(), seconds: 3f));
    }

    /// <summary>It lay on the floor already, and so it hits nothing any more.</summary>
    [Test]
    public void AFlyerThatIsSlainBelowAHeroBurstsToo()
    {
        Enter(enemyLooksWest: false, "####", "#.##", "#h##", "#e##", "####");
        // Enter needs an e in the plan, but this test wants a flyer in that cell. The shaft is one
        // cell wide, so the hero right above can come down nowhere but on it.
        enemy.ReturnCreatureToPool(reloadingScene: false);
        var flyer = ground.AddCreature(CreatureTemplateID.Enemy_Zavivu, ground.CellOf('e'));
        Run(seconds: 1.5f);
        flyer.creatureStruct.CurrentHealth = 0;
        flyer.SlayOrFallOver(flyer.body!.CenterPointPosition, forceZavivuExplosionNow: false);
        for (int frame = 0; frame < 300 && flyer.Exists(); frame++)
        {
            // One frame in twenty asks for a jump, so the hero keeps leaping and landing on what
            // lies below him for up to 300 frames, or five seconds.
            hero.body!.requests.jump = frame % 20 == 0;
            Step();
        }

        Assert.That(flyer.Exists(), Is.False);
    }

    [Test]
    public void WhoeverComesAsAnotherLeavesIsSeen()
    {
        Enter(enemyLooksWest: true, "##########", "#........#", "#.h....e.#", "##########");
        // One leaves and the other comes without a frame between them. The list of the faction
        // must then hold the newcomer alone, neither missing him nor keeping the one who left.
        enemy.ReturnCreatureToPool(reloadingScene: false);
        var newcomer = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e'));
        Step(2);
        Assert.That(Database.faction_dark.creaturesInRoom, Is.EqualTo(new[] { newcomer }));
    }

    [Test]
    public void ResidentsTurnToWhoeverComes()
    {
        Enter(enemyLooksWest: false, "############", "#..........#", "#.h.....#.e#", "############");
        var merchant = ground.AddCreature(CreatureTemplateID.NPC_Merchant, new Vector2(5f, 1f), faceWest: false);
        Assert.That(RunUntil(() => merchant.body!.IsFacingWest, seconds: 1f));
        // The hero goes from about x = 4 to 13, past the merchant at 10 and short of the wall that
        // begins at 15, so the merchant has to turn round.
        hero.body!.Object.Position += new Vector2(9f, 0f);
        Assert.That(RunUntil(() => merchant.body!.IsFacingEast, seconds: 1f));
    }

    [TestCase("#........#", "#........#", "#..h...e.#", 6f, TestName = "Who loses a hero goes back to the patrol")]
    [TestCase("#..h.....#", "#..#.....#", "#......e.#", 16f, TestName = "Who loses a hero does not hop below his ledge for ever")]
    public void LostHeroes(string upper, string middle, string lower, float seconds)
    {
        Enter(enemyLooksWest: true, "##########", "#........#", upper, middle, lower, "##########");
        Assert.That(RunUntil(() => enemy.ai.state == CreatureAIState.Pursuing, seconds: 1f));
        // The hero is gone altogether, not merely out of sight. The enemy has to go on looking for
        // half a second at least, and must have given up within the time of the case, which is
        // longer where a ledge is in his way.
        hero.ReturnCreatureToPool(reloadingScene: false);
        Run(seconds: 0.5f);
        Assert.That(enemy.ai.state, Is.EqualTo(CreatureAIState.Pursuing), "not at once");
        Assert.That(RunUntil(() => enemy.ai.state == CreatureAIState.Patrolling, seconds));
    }

    /// <summary>Behind the mouth, at a ledge: nobody can follow it there, for he would leave the room.</summary>
    [Test]
    public void WhoeverWasPushedOutOfTheRoomComesBack()
    {
        Enter(enemyLooksWest: true, "##########", "####.....#", "#.e.w....#", "#####....#", "#####....#", "##########");
        // The mouth lies two cells east of the enemy, who thus begins outside. He has five seconds
        // to come in; from then on he may not be farther out than one cell, two units, for 600
        // frames.
        var mouth = ground.Add(new CorridorStruct(DungeonRoomObjectID.CorridorWest, ground.CellOf('w'))).Object.Position;
        Run(seconds: 5f);
        for (int frame = 0; frame < 600; frame++)
        {
            Step();
            Assert.That(enemy.body!.CenterPointPosition.X, Is.GreaterThan(mouth.X - 2f));
        }
    }

    [TestCase("#..h...e...#", "#......f...#", TestName = "Whoever comes down on a friend steps down, though a hero waits on the other side")]
    [TestCase("#..h......e#", "#.........f#", TestName = "Whoever comes down on a friend at a wall steps down on the free side")]
    [TestCase("#..h...e####", "######.f####", TestName = "Whoever comes down on a friend in a pit finds room beside him")]
    public void NobodyStaysOnTheHeadOfAFriend(string upper, string lower)
    {
        Enter(enemyLooksWest: true, "############", "#..........#", upper, lower, "############");
        int onHead = 0, longest = 0;
        for (int frame = 0; frame < 600; frame++)
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            Step();
            // Counts frames without a break in which either of them stands on somebody, and falls
            // to 0 in the first frame in which neither does. The longest such row must stay below
            // 180 frames, or three seconds.
            onHead = enemy.body!.IsStandingOnCreature || friend.body!.IsStandingOnCreature ? onHead + 1 : 0;
            longest = Math.Max(longest, onHead);
        }

        Assert.That(longest, Is.LessThan(180));
    }

    [Test]
    public void NobodyStaysOnTheHeadOfAHero()
    {
        Enter(enemyLooksWest: true, "##########", "#........#", "#e.......#", "#h.......#", "##########");
        // He begins in the cell right above the hero. The clock for stepping down starts only when
        // he has landed on him, so his fall doesn't count.
        Engine.RunUntil(() => enemy.body!.IsStandingOnEnemy);
        Assert.That(RunUntil(() => enemy.body!.IsGrounded, seconds: 3f));
    }

    [TestCase(false, TestName = "a minion finds the way to its master")]
    [TestCase(true, TestName = "somebody is sent to a place")]
    public void Ways(bool isSent)
    {
        Enter(
            enemyLooksWest: false,
            "##############",
            "#............#",
            "#............#",
            "#.....###....#",
            "#..e..###..h.#",
            "##############");
        // He is taken out of the dark faction first, since he has to follow the hero here and not
        // to fight him.
        enemy.creatureStruct.factionID = FactionID.Light;
        // The place is one cell beyond the hero. Both ways lead over a block two cells high and
        // three wide, which a straight walk would not pass.
        if (isSent)
            enemy.ai.AStar_BeginNavigatingToSpecificWorldPoint(hero.body!.CenterPointPosition + new Vector2(2f, 0f));
        else
            enemy.BecomeMinionForParent(hero);
        // Who is sent has a destination of his own to report; a minion has none, so nearness to
        // its master is the measure.
        Assert.That(RunUntil(() => isSent
            ? enemy.ai.HasReachedDestination
            : Vector2.Distance(enemy.body!.CenterPointPosition, hero.body!.CenterPointPosition) < 2.5f, seconds: 15f));
    }
}

/// <summary>s start, g goal, + the way that is expected, # rock.</summary>
public sealed class PathTests : GameTest
{
    [TestCase("s++g", TestName = "straight on")]
    [TestCase("s#g", TestName = "no way")]
    [TestCase("s#g/+#+/+++", TestName = "around a wall, not across its corners")]
    [TestCase("s.../####/...g", TestName = "no way between two halls")]
    public void Ways(string plan)
    {
        string[] rows = plan.Split('/');
        var cells = new Dictionary<Vector2, char>();
        // Rows are read from the top while y grows upwards, so the first row gets y = 0, the next
        // -1, and so on.
        for (int y = 0; y < rows.Length; y++)
        {
            for (int x = 0; x < rows[y].Length; x++)
                cells[new Vector2(x, -y)] = rows[y][x];
        }

        // Rock is left out of the grid altogether instead of being marked in it.
        var grid = new Astar.Grid(cells.Keys.Where(cell => cells[cell] != '#'));
        var job = new Astar.Job_GetBestPath();
        job.StartJob_GetBestPath(grid, cells.Keys.First(cell => cells[cell] == 's'), cells.Keys.First(cell => cells[cell] == 'g'), out _);
        Engine.RunUntil(() => job.IsDone);
        // A plan without a + expects no path at all, not even its two ends; otherwise s and g
        // belong to the path.
        var expected = plan.Contains('+') ? cells.Keys.Where(cell => cells[cell] is 's' or '+' or 'g') : [];
        // The order isn't compared, only which cells there are and how often. Around the wall that
        // makes seven cells; a way across its corners would have five and fail.
        Assert.That(job.bestPath.Select(static node => node.vector), Is.EquivalentTo(expected));
        // A finished job must have signed off from the grid, also if it found no way.
        Assert.That(grid.JobsInProgress, Is.Zero);
    }
}
