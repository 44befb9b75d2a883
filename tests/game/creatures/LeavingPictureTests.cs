/*
 * Follows fighters who leap out of the picture while a hero has a duel with another, and checks
 * when, where and in what state they come down again. LetSecondLeave sets up the usual start: a
 * hero bound to the first of the great, and the second already gone. Duel writes that bond into
 * the hero, PlayUntil steps the game until something holds or time runs out, and Slay ends a
 * fighter's life at once, which is how most tests let the others return. The last test does the
 * same in a real dungeon, across a change of rooms or a saved game.
 */
namespace Cindervale.Tests;

/// <summary>One of the great waits for his duel out of the picture, and something happens meanwhile.</summary>
public sealed class LeavingPictureTests : GameTest
{
    private Creature hero = null!, first = null!, second = null!;

    /// <summary>Two of the great, far from each other; the second has to wait.</summary>
    private void LetSecondLeave(TrainingGround ground)
    {
        Camera.Main = Make("camera", new Vector2(18f, 5f), new Camera { Size = 16f }).Get<Camera>();
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        first = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e'), isElite: true);
        second = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('f'), isElite: true);
        // Keeps everybody alive however long the wait lasts; a test that is about damage has to
        // switch it off again.
        Game.cheats.nullifyAllDamage.isEnabled = true;
        Step(3);
        // The bond comes before the leap, since it is what keeps the second waiting once he is
        // gone.
        Duel();
        second.body!.LeavePicture();
        PlayUntil(() => second.body.IsOutOfPicture);
    }

    /// <summary>It goes on, whatever the two do.</summary>
    private void Duel() => (hero.duellist, hero.duellistSeesAt, hero.duellistFightsAt) = (first, float.PositiveInfinity, float.PositiveInfinity);

    /// <summary>
    /// The condition is checked before each step, so one that already holds costs no step. Each
    /// step takes a sixtieth of a second off the time, so 6 s allow about 360 steps before the
    /// assertion fails.
    /// </summary>
    private void PlayUntil(Func<bool> holds, float seconds = 6f)
    {
        for (float left = seconds; !holds(); left -= 1f / 60f)
        {
            Assert.That(left, Is.GreaterThan(0f));
            Step();
        }
    }

    /// <summary>
    /// Writes the health directly and not through ReceiveDamage, so it works while damage is
    /// nullified. The zero alone is not enough: SlayOrFallOver has to follow to carry out the
    /// death.
    /// </summary>
    private static void Slay(Creature one)
    {
        one.creatureStruct.CurrentHealth = 0;
        one.SlayOrFallOver(default, forceZavivuExplosionNow: false);
    }

    /// <summary>
    /// Each read builds a new ground, so a test that adds more creatures must keep the first one in
    /// a variable. The friend's place g is 44 cells from the hero at h, while e is only 3 from him.
    /// </summary>
    private static TrainingGround Hall => new(
        "####################################################",
        "#..................................................#",
        "#..................................................#",
        "#.f...h..e........................................g#",
        "####################################################");

    [Test]
    public void NothingHarmsHimAndStarsThatHeTookAlongDontKeepHimThere()
    {
        LetSecondLeave(Hall);
        // With the cheat still on, a refused blow would prove nothing about his being away.
        Game.cheats.nullifyAllDamage.isEnabled = false;
        var record = second.creatureStruct;
        var poison = new DamageBlob(1, InventoryItemID.Weapon_Bow, ElementID.Poison) { amountIsFromPoisonDebuff = true };
        // The parts of a tuple are evaluated in order, so the sounds are looked at after the
        // poison was refused. Poison has no attacker here; the next line tries a blow by the hero.
        Assert.That((record.ReceiveDamage(null, default, poison, null, default), Engine.SoundsPlayed.Contains("blow_is_stood")), Is.EqualTo((false, false)));
        Assert.That(record.ReceiveDamage(hero, default, new DamageBlob(1), null, default), Is.False);
        // The stun is given to him while he is away and must not stop him from coming down once
        // the first is dead.
        record.ApplyDebuff(DamageProfile_Debuff.Stun, beingAppliedForFirstTime: true, InventoryItemID.Null, tellServer: false);
        Slay(first);
        PlayUntil(() => !second.body!.IsAway);
        PlayUntil(() => second.body!.IsGrounded);
        // The same kind of blow that was refused above is taken now that he stands, so it was his
        // absence that protected him.
        Assert.That(record.ReceiveDamage(hero, default, new DamageBlob(1), null, default));
    }

    [Test]
    public void AFriendFarAwayDoesNotCallHimIntoTheDuelOfAnother()
    {
        var ground = Hall;
        LetSecondLeave(ground);
        ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('g'));
        // Looks after every step, so even a short return for the friend's sake would fail.
        for (int frame = 0; frame < 180; frame++)
        {
            Step();
            Assert.That(second.body!.IsOutOfPicture);
        }

        // The end of the duel does bring him back, which shows that he was only waiting and not
        // stuck.
        Slay(first);
        PlayUntil(() => !second.body!.IsAway);
    }

    [Test]
    public void EverybodySmallLeavesADuelAndComesBackOnceItIsWon()
    {
        var ground = Hall;
        Camera.Main = Make("camera", new Vector2(18f, 5f), new Camera { Size = 16f }).Get<Camera>();
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        first = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e'), allowAI: false, isElite: true);
        // Neither is elite, and nobody calls LeavePicture for them: the duel alone has to send
        // them away, the one on foot as well as the Zavivu placed higher up.
        Creature[] small = [ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('f')), ground.AddCreature(CreatureTemplateID.Enemy_Zavivu, ground.CellOf('f') + new Vector2(4f, 2f))];
        Game.cheats.nullifyAllDamage.isEnabled = true;
        Step(3);
        Duel();
        PlayUntil(() => small.All(static one => one.body!.IsOutOfPicture));
        Slay(first);
        PlayUntil(() => small.All(static one => !one.body!.IsAway));
    }

    /// <summary>He hops about until the next one comes down.</summary>
    [Test]
    public void NobodySmallComesBackBetweenTwoOfTheGreat()
    {
        var ground = Hall;
        LetSecondLeave(ground);
        var small = AddSmall(ground, count: 7);
        PlayUntil(() => small.TrueForAll(static one => one.body!.IsOutOfPicture));
        Slay(first);
        // Hopping takes up to 4 s of the wait, hence 8 s in place of the usual 6. The upward push
        // is given only on the ground, so he does not climb higher and higher.
        float hopsUntil = Clock.Time + 4f;
        PlayUntil(
            () =>
            {
                if (Clock.Time < hopsUntil && hero.body!.IsGrounded)
                    hero.body!.thisRigidbody.Velocity = new Vector2(0f, 12f);
                // Stands before the return, so it is checked in the very frame in which the second
                // comes down, too.
                Assert.That(small.TrueForAll(static one => one.body!.IsAway));
                return !second.body!.IsAway;
            },
            seconds: 8f);
    }

    [Test]
    public void WhoeverComesBackHasAPlaceOfHisOwnOnEitherSideOfTheHero()
    {
        var ground = Hall;
        LetSecondLeave(ground);
        // They start at 1, 1.6 and 2.2 to the right of the hero and 1.3 and 1.9 to the left, since
        // even and odd numbers take different sides.
        var small = AddSmall(ground, count: 5);
        PlayUntil(() => small.TrueForAll(static one => one.body!.IsOutOfPicture));
        // Both of the great are dead before the next step, so no further duel follows and the
        // small ones may return.
        Slay(second);
        Slay(first);
        PlayUntil(() => small.TrueForAll(static one => !one.body!.LeavesPicture));
        // PlaceBelow is read as soon as they no longer leave the picture. The count of distinct
        // values drops if two share exactly the same X.
        var places = small.ConvertAll(static one => one.body!.PlaceBelow.X);
        Assert.That(places.Distinct().Count(), Is.EqualTo(places.Count));
        Assert.That(places, Has.Some.LessThan(hero.body!.CenterPointPosition.X).And.Some.GreaterThan(hero.body.CenterPointPosition.X));
    }

    /// <summary>Around the hero.</summary>
    private List<Creature> AddSmall(TrainingGround ground, int count) =>
        [.. Enumerable.Range(0, count).Select(i => ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('h') + new Vector2(i % 2 == 0 ? 1f + i * 0.3f : -1f - i * 0.3f, 0f)))];

    [TestCase(2f, true, TestName = "Friends in one place fight the same one of the great")]
    [TestCase(12f, false, TestName = "Friends who are far from each other have a duel each")]
    public void DuelOfFriends(float apart, bool isShared)
    {
        var ground = Hall;
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        var friend = ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('h') + new Vector2(apart, 0f), isPlayed: true);
        (first, second) = (AddGreat('e'), AddGreat('f'));
        Step();
        Duel();
        // The hero's bond is with the first, so he has no other duel as far as the first is
        // concerned. A friend 2 units away counts as bound to the first as well, which makes the
        // second an outsider to him; at 12 units he is free for either.
        Assert.That((friend.HasDuelWithOther(first), friend.HasDuelWithOther(second), hero.HasDuelWithOther(first)), Is.EqualTo((false, isShared, false)));

        Creature AddGreat(char place) => ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf(place), allowAI: false, isElite: true);
    }

    /// <summary>No way leads from his hall to that of the hero.</summary>
    [Test]
    public void WhoeverHasSeenAHeroAndCantGetAtHimComesDownBesideHim()
    {
        var ground = new TrainingGround("####################", "#...h..e...........#", "#..................#", "####################", "#..................#", "#..........g.......#", "####################");
        Camera.Main = Make("camera", new Vector2(20f, 7f), new Camera { Size = 16f }).Get<Camera>();
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        first = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e'), isElite: true);
        Game.cheats.nullifyAllDamage.isEnabled = true;
        // Only a foe who has threatened the hero has surely noticed him; moving the hero earlier
        // would not test a foe who lost him.
        PlayUntil(() => first.body!.tell is { Threatens: true });
        hero.body!.Object.Position = SpawnVector.ToWorldPosition(ground.CellOf('g'));
        // The height is compared on its own because the halls lie one above the other, and a foe
        // still in the upper one could be within 9 units.
        PlayUntil(() => first.body!.IsGrounded && Vector2.Distance(first.body.CenterPointPosition, hero.body.CenterPointPosition) < 9f && MathF.Abs(first.body.CenterPointPosition.Y - hero.body.CenterPointPosition.Y) < 1f);
    }

    /// <summary>Below this ceiling no leap leads elsewhere.</summary>
    [Test]
    public void NobodyLeavesAHeroBesideHimOnlyToStrikeFromElsewhere()
    {
        var ground = new TrainingGround("####################", "#.......h..e.......#", "####################");
        Camera.Main = Make("camera", new Vector2(20f, 3f), new Camera { Size = 16f }).Get<Camera>();
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        first = ground.AddCreature(CreatureTemplateID.Enemy_Grenadier, ground.CellOf('e'), isElite: true);
        Game.cheats.nullifyAllDamage.isEnabled = true;
        // The assertion follows each step, so one frame away is enough to fail.
        for (int frame = 0; frame < 1800; frame++)
        {
            Step();
            Assert.That(first.body!.IsAway, Is.False);
        }
    }

    /// <summary>Who is small does so, too, if others are there, and is back on his floor if nobody is left whom he could fight.</summary>
    [Test]
    public void SomebodySmallBehindRockComesDownBesideTheHeroOrGoesBack([Values] bool heroFalls)
    {
        var ground = new TrainingGround("####################", "#...h..e..f........#", "#..................#", "####################", "#..................#", "#.....g............#", "####################");
        Camera.Main = Make("camera", new Vector2(20f, 7f), new Camera { Size = 16f }).Get<Camera>();
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        (first, second) = (Add('e'), Add('f'));
        Game.cheats.nullifyAllDamage.isEnabled = true;
        PlayUntil(() => first.body!.tell is { Threatens: true });
        hero.body!.Object.Position = SpawnVector.ToWorldPosition(ground.CellOf('g'));
        // Either of the two may go first, so the test follows whoever is away, and the first if
        // both are.
        PlayUntil(() => first.body!.IsAway || second.body!.IsAway);
        var body = (first.body!.IsAway ? first : second).body!;
        // Has to be read before the hero falls, as it is the floor to which the fighter must then
        // return, to within 1 unit. If the hero lives, he must land at the hero's height and face
        // him.
        var floor = body.PlaceBelow;
        if (heroFalls)
            Slay(hero);
        PlayUntil(() => !body.IsAway && body.IsGrounded);
        if (heroFalls)
            Assert.That(Vector2.Distance(body.Object.Position, floor), Is.LessThan(1f));
        else
            Assert.That((MathF.Abs(body.CenterPointPosition.Y - hero.body.CenterPointPosition.Y) < 1f, body.IsFacingX(hero.body.CenterPointPosition.X)), Is.EqualTo((true, true)));

        Creature Add(char place) => ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf(place));
    }

    [Test]
    public void WhatHeLeavesBehindLiesInTheRoom()
    {
        LetSecondLeave(Hall);
        // Read while he is still alive and out of the picture: the key has to lie near the floor
        // below him, not where his body is.
        var place = second.body!.PlaceBelow;
        second.creatureStruct.gibIDsToSpawnOnDeath.Add(GibID.Key_Yellow);
        Slay(second);
        var key = Game.currentGameStruct.netIDDatabase.GetGibStructForRoom(Game.currentGameStruct.currentDungeonRoomNetID, GibID.Key_Yellow)!;
        Assert.That(Vector2.Distance(key.gib!.Object.Position, place), Is.LessThan(3f));
    }

    [Test]
    public void WhoeverComesBackToTheRoomFindsHimOnHisFloor([Values] bool closesGame)
    {
        const ushort Room = 2;
        // A fixed seed gives the same dungeon in each run, and so the same foes to choose from.
        Game.gameSetup.seed = "vale";
        Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, Ruleset.Default.ID);
        QuickStart.GrowRoomsBefore(Room);
        GoTo(Room);
        var run = Game.currentGameStruct;
        // At least two such foes are needed, one for the duel and one to leave; with fewer, the
        // indexing below throws.
        var foes = run.netIDDatabase.GetCreatureStructsForDungeonRoom(run.currentDungeonRoomNetID).Where(static one => one.creature is { body.KeepsDistance: true }).ToList();
        (hero, first, second) = (Game.activeHumanPlayers[0].creature!, foes[0].creature!, foes[1].creature!);
        second.creatureStruct.isElite = true;
        Duel();
        // Both are taken before he leaves: the place is where he must be found later, and the ID
        // outlasts the objects, which loading a game replaces.
        var (place, netID) = (second.body!.Object.Position, second.NetID);
        second.body.LeavePicture();
        PlayUntil(() => second.body.IsOutOfPicture);
        if (closesGame)
        {
            GameSaver.SaveGameImmediately(run, showGameSavedMessage: false);
            Database.gameState_returningToTitleScreen.AddToStack();
            Engine.RunUntil(static () => Game.GameState == Database.gameState_showingTitleScreen);
            // Single also demands that exactly one saved game exists, the one just written.
            Assert.That(Game.LoadSavedGameFromFile(App.Global.fileSystem.SavedGameFiles.Single(), LoadingSpeed.Regular, isQuickRestart: false));
            Engine.RunUntil(static () => Stands);
        }
        else
        {
            GoTo(Room - 1);
            GoTo(Room);
        }

        // Looked up anew through the current game, since run and second may belong to the game
        // before loading.
        var body = Game.currentGameStruct.netIDDatabase.GetCreatureStruct(netID)!.creature!.body!;
        // To be back in place is not enough: physics has to move him and his collider has to be
        // on, or he could not fight.
        Assert.That((body.IsAway, body.thisRigidbody.Kind, body.mainCollider.Enabled), Is.EqualTo((false, BodyKind.Dynamic, true)));
        Assert.That(Vector2.Distance(body.Object.Position, place), Is.LessThan(2f));
    }

    private static bool Stands => Game.PlayerIsRompingThroughDungeon && !Game.dungeonRoomTransitioner.IsActiveOrFading;

    /// <summary>
    /// Waits both before and after the warp: it must not begin during another transition, and the
    /// room number alone does not say that the fade is over.
    /// </summary>
    private void GoTo(ushort room)
    {
        Engine.RunUntil(static () => Stands);
        Game.dungeonRoomTransitioner.BeginTransitioningToRoom(NetID.zero, room, LoadingSpeed.Quick, true, true, DungeonRoomLoadType.DevCommandWarp);
        Engine.RunUntil(() => Game.currentGameStruct.CurrentRoomNumber == room && Stands);
    }
}
