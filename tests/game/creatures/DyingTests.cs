namespace Cindervale.Tests;

public sealed class DyingTests : GameTest
{
    private static void Slay(Creature creature, Creature? by = null)
    {
        creature.creatureStruct.CurrentHealth = 1; // no blow takes all of a hero's health
        var last = new LastHitInfo(InventoryItemID.Weapon_Axe, ElementID.Physical, FactionID.Light);
        creature.creatureStruct.ReceiveDamage(by, creature.body!.CenterPointPosition, new DamageBlob(1000), null, last);
    }

    private List<Creature> EnterWithAFriend()
    {
        Game.gameSetup.seed = "vale"; // in a few rooms somebody waits behind the entrance and strikes whoever helps
        Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.CouchCoop, 2, Ruleset.Default.ID);
        Engine.RunUntil(static () => Game.dungeonRoom.IsReady && !Game.dungeonRoomTransitioner.IsActiveOrFading);
        Game.HandOutInputDevices();
        return Game.activeHumanPlayers.ConvertAll(static player => player.creature!);
    }

    [Test]
    public void AFriendWhoHoldsTheKeyLongEnoughHelpsUp()
    {
        var party = EnterWithAFriend();
        var (reviver, fallen) = (party[0], party[1]);
        Slay(fallen);
        Run(seconds: 0.5f);
        Assert.That((fallen.IsAlive, fallen.body!.Object.Angle), Is.EqualTo((false, -90f)));

        Engine.Devices.Hold(KeyCode.E);
        Run(seconds: 2.5f);
        Assert.That(reviver.StateStackContains(CreatureStateID.RevivingCreature));
        Engine.Devices.Release(KeyCode.E);
        Run(seconds: 1f);
        Assert.That((fallen.IsAlive, reviver.StateStackCount), Is.EqualTo((false, 1)), "he must begin anew");

        Engine.Devices.Hold(KeyCode.E);
        Run(seconds: 3.2f);
        Engine.Devices.Release(KeyCode.E);
        Assert.That((fallen.creatureStruct.CurrentHealth, reviver.StateStackCount), Is.EqualTo((fallen.creatureStruct.AmountOfHealthToRegainOnRevival, 1)));
        Assert.That(fallen.body.Object.Angle, Is.Zero);
    }

    [Test]
    public void HowToHelpIsReadWhereTheFriendLies()
    {
        var party = EnterWithAFriend();
        party[1].body!.Object.Position = party[0].body!.Object.Position.PlusX(5f);
        Slay(party[1]);
        var prompt = party[0].HUD!.interactableTooltip!;
        Run(seconds: 3f);
        Assert.That(prompt.IsRead, Is.False, "nobody can reach him");
        party[1].body!.Object.Position = party[0].body!.Object.Position.PlusX(2f);
        Engine.RunUntil(() => prompt.IsRead);
        Assert.That(party[0].HUD!.LastInteractableObject, Is.Null, "from here he only reads it");
        Assert.That(prompt.panel.PixelBox.Centre.X, Is.EqualTo(Camera.Main!.ToPixel(party[1].body!.CenterPointPosition).X).Within(20f));
        Assert.That(prompt.text.Text, Does.Contain("revive"));
    }

    [Test]
    public void TheFallenAreCarriedToTheNextRoomAndCanStandUpThere()
    {
        var party = EnterWithAFriend();
        Slay(party[1]);
        Run(seconds: 0.3f);
        Game.dungeonRoomTransitioner.BeginTransitioningToRoom(
            NetID.zero, 1, LoadingSpeed.Regular, repositionPlayerCreatures: true, saveGameWhenDone: false, DungeonRoomLoadType.DevCommandWarp);
        Engine.RunUntil(static () => Game.dungeonRoom.IsReady && !Game.dungeonRoomTransitioner.IsActiveOrFading);
        Run(seconds: 0.5f);
        var fallen = Game.activeHumanPlayers[1].creature!;
        Assert.That((fallen.IsAlive, fallen.body!.Object.Angle), Is.EqualTo((false, -90f)));
        Engine.Devices.Hold(KeyCode.E);
        Run(seconds: 3.3f);
        Assert.That(fallen.IsAlive);
    }

    [Test]
    public void APartyWithLivesLeftComesBackHaleWhereItCameIn()
    {
        var party = EnterWithAFriend();
        Game.currentGameStruct.difficultyID = DifficultyID.Cuddly;
        foreach (var hero in party)
        {
            hero.body!.Object.Position += new Vector2(3f, 0f);
            Slay(hero);
            Step();
        }

        Assert.That(Database.gameState_singleplayer_respawning.IsOnStack);
        Run(seconds: 8f);
        foreach (var hero in party)
        {
            Assert.That((hero.IsAlive, hero.IsHurtAndAlive, hero.body!.IsGrounded, hero.body.Object.Angle), Is.EqualTo((true, false, true, 0f)));
            Assert.That(Vector2.Distance(hero.body.Object.Position, Game.dungeonRoom.PlayerCreatureSpawnPosition), Is.LessThan(1f), "They stand beside each other.");
        }

        Assert.That(Game.GameState, Is.EqualTo(Database.gameState_rompingThroughDungeon));
        Assert.That(Game.gameCamera.objectsPreventingMovement, Is.Empty);
    }

    [Test]
    public void NothingSticksToTheDead()
    {
        var hero = EnterWithAFriend()[0];
        hero.creatureStruct.ApplyDebuff(DamageProfile_Debuff.Stun, beingAppliedForFirstTime: true, InventoryItemID.Null, tellServer: false);
        Slay(hero); // by somebody else of the same crowd, in the same frame
        hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth; // somebody helps him up
        Step(2);
        Assert.That(hero.IsAffectedByStunDebuff, Is.False);
    }

    /// <summary>One that bursts sets off the next: it mustn't strike a hero whom the first has stunned.</summary>
    [Test]
    public void ABloatHurtsAndStunsWhoeverStandsAround([Values] bool isHeroStunned)
    {
        var ground = new TrainingGround("########", "#......#", "#.hba..#", "########");
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var bystander = ground.AddCreature(CreatureTemplateID.Enemy_Archer, ground.CellOf('a'), allowAI: false);
        var bloat = ground.AddCreature(CreatureTemplateID.Enemy_Bloat, ground.CellOf('b'), allowAI: false);
        Run(seconds: 0.3f);
        if (isHeroStunned)
            CreatureState.AffectCreature(Database.creatureState_stunned, hero, duration: 1.8f);
        Slay(bloat); // nobody has thrown it away
        Run(BloatModule.Fuse + 0.1f);
        Assert.That((hero.IsHurtAndAlive, hero.IsAffectedByStunDebuff), Is.EqualTo((!isHeroStunned, true)));
        Assert.That((bystander.IsHurtAndAlive, bystander.IsAffectedByStunDebuff), Is.EqualTo((true, true)));
        Assert.That(Game.currentGameStruct.TotalEnemiesSlain, Is.EqualTo(1), "and it is written down");
    }

    /// <summary>Who fights whom is seen beside its ring, not in it.</summary>
    [TestCase("#....hba.......#")]
    [TestCase("#.........ahb#", Description = "the wall throws it back over them")]
    public void ASlainBloatFliesClearOfTheFightBeforeItBursts(string floor)
    {
        string rock = new('#', floor.Length), air = $"#{new string('.', floor.Length - 2)}#";
        var ground = new TrainingGround(rock, air, air, floor, rock);
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Archer, ground.CellOf('a'), allowAI: false);
        var bloat = ground.AddCreature(CreatureTemplateID.Enemy_Bloat, ground.CellOf('b'), allowAI: false);
        Run(seconds: 0.3f);
        Slay(bloat, hero);
        Vector2 place = default;
        for (; bloat.Exists(); Step())
            place = bloat.body!.CenterPointPosition;
        Assert.That(Vector2.Distance(hero.body!.CenterPointPosition, place), Is.GreaterThan(BloatModule.Reach));
        Assert.That(Vector2.Distance(foe.body!.CenterPointPosition, place), Is.GreaterThan(BloatModule.Reach));
    }

    [Test]
    public void WhoeverHasSlainABloatBeforeAWallCanStillWalkOutOfItsBurst()
    {
        var ground = new TrainingGround("#########", "#.......#", "#.....hb#", "#########");
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        var bloat = ground.AddCreature(CreatureTemplateID.Enemy_Bloat, ground.CellOf('b'), allowAI: false);
        Run(seconds: 0.3f);
        hero.body!.Object.Position = bloat.body!.Object.Position.PlusX(-0.8f);
        Slay(bloat, hero);
        Run(seconds: 0.2f);
        Engine.Devices.Hold(KeyCode.A);
        Run(seconds: 0.5f);
        Assert.That((bloat.Exists(), hero.IsHurtAndAlive, hero.IsAffectedByStunDebuff), Is.EqualTo((false, false, false)));
    }

    /// <summary>Nobody threatens whoever has slain it, from then on. If it bursts by itself, that is only a hero's merit, and news, if he has struck it before.</summary>
    [TestCase(true, false, 0f)]
    [TestCase(false, true, 0f)]
    [TestCase(false, false, 0f)]
    [TestCase(false, false, 0.05f)] // online, others hear of it before their own time is up
    public void OnlyWhatHeroesDoToAGreatBloatIsATriumph(bool isSlain, bool isStruck, float heardEarlier)
    {
        var ground = new TrainingGround("########", "#......#", "#.h..b.#", "########");
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        var bloat = ground.AddCreature(CreatureTemplateID.Enemy_Bloat, ground.CellOf('b'), allowAI: false, isElite: true);
        Run(seconds: 0.3f);
        if (isStruck)
            bloat.creatureStruct.ReceiveDamage(hero, hero.body!.CenterPointPosition, new DamageBlob(1), null, new LastHitInfo(InventoryItemID.Weapon_Axe, ElementID.Physical, FactionID.Light));
        if (isSlain)
            Slay(bloat, hero);
        else
            BloatModule.AffectCreatureAndBeginSequence(bloat);
        if (heardEarlier > 0f)
        {
            Engine.RunUntil(() => bloat.creatureStruct is { bloatState: BloatState.Chirping, bloatTimer: { } timer } && timer.SecondsRemaining < heardEarlier);
            bloat.SlayOrFallOver(default, forceZavivuExplosionNow: false);
        }

        Engine.RunUntil(() => !bloat.Exists());
        Assert.That(hero.attackAnnouncedTimer.SecondsRemaining, isSlain || isStruck ? Is.InRange(0.1f, 0.5f) : Is.Negative);
    }

    /// <summary>However large he was.</summary>
    [Test]
    public void TheHeadOfOneOfTheGreatLiesOnTheFloor()
    {
        var ground = new TrainingGround("###########", "#.........#", "#.........#", "#.h...e...#", "###########");
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        var great = ground.AddCreature(CreatureTemplateID.Enemy_FlailKnight, ground.CellOf('e'), allowAI: false, isElite: true);
        Step();
        great.creatureStruct.CurrentHealth = 1;
        great.body!.BreakIfNeeded(from: null);
        Run(seconds: 3f);
        float feet = great.body.ColliderBottomWorldPosition.Y;
        Slay(great, hero);
        Run(seconds: 4f);
        var head = Game.dungeonRoom.instantiatedGibs.OfType<Gib_BodyPart>().Single(static gib => gib.profile.isHead);
        Assert.That(head.spriteRenderer.WorldBounds.Min.Y, Is.EqualTo(feet).Within(0.6f), "neither in the floor nor above it");
    }

    /// <summary>One sees the blow in him, the picture holds its breath, he comes down once, and then all is light. Nothing harms the victor before that.</summary>
    [TestCase(CreatureTemplateID.Enemy_FlailKnight)]
    [TestCase(CreatureTemplateID.Enemy_Bloat)] // which swells first, and bursts
    [TestCase(CreatureTemplateID.Enemy_Zavivu)] // which falls first
    public void OneOfTheGreatEndsInThreeBeats(CreatureTemplateID kind)
    {
        var ground = new TrainingGround("########", "#......#", "#.h.e..#", "########");
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        var great = ground.AddCreature(kind, ground.CellOf('e'), allowAI: false, isElite: true);
        Run(seconds: 0.3f);
        Slay(great, hero);
        Step(2);
        Assert.That((Camera.Main!.Flat != null, Game.greatEnd.IsLight, hero.IsSpared), Is.EqualTo((false, false, true)));
        Run(seconds: 0.1f);
        Assert.That((Camera.Main.Flat != null, Game.greatEnd.IsLight, hero.IsSpared), Is.EqualTo((true, false, true)));
        Run(seconds: 0.3f);
        Assert.That(Camera.Main.Flat, Is.Null);
        Engine.RunUntil(static () => Game.greatEnd.IsLight);
        Run(seconds: 2f);
        Assert.That(Game.greatEnd.IsOn, Is.False);
    }

    /// <summary>What is left of it lies there until he does. Then it bursts, and harms only his friends.</summary>
    [TestCase(CreatureTemplateID.Enemy_Bloat)]
    [TestCase(CreatureTemplateID.Enemy_Zavivu)]
    public void NothingBurstsWhileOneOfTheGreatFalls(CreatureTemplateID kind)
    {
        var ground = new TrainingGround("############", "#..........#", "#.hbe......#", "############");
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        var great = ground.AddCreature(CreatureTemplateID.Enemy_FlailKnight, ground.CellOf('e'), allowAI: false, isElite: true);
        var small = ground.AddCreature(kind, ground.CellOf('b'), allowAI: false);
        Run(seconds: 0.3f);
        Slay(small);
        Run(seconds: 0.2f);
        Slay(great, hero);
        for (Step(); !Game.greatEnd.IsLight; Step())
        {
            Assert.That(small.Exists());
            small.body!.Object.Position = hero.body!.Object.Position.PlusX(0.8f);
        }

        Run(seconds: 0.1f);
        Assert.That((small.Exists(), hero.creatureStruct.HasFullHealth, hero.IsAffectedByStunDebuff), Is.EqualTo((false, true, false)));
    }

    [TestCase(CreatureTemplateID.Enemy_CrescentWarrior)]
    [TestCase(CreatureTemplateID.Enemy_FlailKnight)]
    [TestCase(CreatureTemplateID.Enemy_Archer)]
    public void WhoeverThreatensLetsItBeAsOneOfTheGreatFalls(CreatureTemplateID kind)
    {
        var ground = new TrainingGround("############", "#..........#", "#..h.b..e..#", "############");
        Camera.Main = Make("camera", new Vector2(11f, 4f), new Camera { Size = 6f }).Get<Camera>();
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        var great = ground.AddCreature(CreatureTemplateID.Enemy_Bandit, ground.CellOf('e'), allowAI: false, isElite: true);
        var small = ground.AddCreature(kind, ground.CellOf('b'));
        Engine.RunUntil(() => small.body!.tell is { IsUrgent: true }, 10f);
        Slay(great, hero);
        Step(2);
        Assert.That((small.body!.tell!.IsShowing, small.CurrentWeapon!.IsBusySwinging), Is.EqualTo((false, false)));
        Run(seconds: 1.2f);
        Assert.That(hero.creatureStruct.HasFullHealth);
    }

    /// <summary>Also where no player of this machine sees it: it may lead them for a friend.</summary>
    [TestCase(11f), TestCase(200f)]
    public void AllAroundOneOfTheGreatSeeStarsOnceHeLies(float camera)
    {
        var ground = new TrainingGround("############", "#..........#", "#.h.e..b...#", "############");
        Camera.Main = Make("camera", new Vector2(camera, 4f), new Camera { Size = 6f }).Get<Camera>();
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var great = ground.AddCreature(CreatureTemplateID.Enemy_FlailKnight, ground.CellOf('e'), allowAI: false, isElite: true);
        var small = ground.AddCreature(CreatureTemplateID.Enemy_Bandit, ground.CellOf('b'), allowAI: false);
        Run(seconds: 0.3f);
        Slay(great, hero);
        Engine.RunUntil(() => small.IsAffectedByStunDebuff, 3f);
    }

    [Test]
    public void TwoOfTheGreatWhoFallTogetherAreBothNamed()
    {
        var ground = new TrainingGround("############", "#..........#", "#.h.e.f....#", "############");
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        Creature[] great =
        [
            ground.AddCreature(CreatureTemplateID.Enemy_FlailKnight, ground.CellOf('e'), allowAI: false, isElite: true),
            ground.AddCreature(CreatureTemplateID.Enemy_Bandit, ground.CellOf('f'), allowAI: false, isElite: true),
        ];
        string[] names = [.. great.Select(static one => one.creatureStruct.Name.InCapitals())];
        Run(seconds: 0.3f);
        Slay(great[0], hero);
        Run(seconds: 0.4f);
        Slay(great[1], hero);
        Engine.RunUntil(static () => Game.greatEnd.IsLight);
        Run(seconds: 0.2f);
        Assert.That(Engine.Texts.Count(text => names.All(name => text.Contains(name, StringComparison.OrdinalIgnoreCase))), Is.EqualTo(1));
    }

    [Test]
    public void BehindAMenuThePictureHasItsColours()
    {
        var ground = new TrainingGround("########", "#......#", "#.h.e..#", "########");
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        var great = ground.AddCreature(CreatureTemplateID.Enemy_FlailKnight, ground.CellOf('e'), allowAI: false, isElite: true);
        Run(seconds: 0.3f);
        Slay(great, hero);
        Run(seconds: 0.12f);
        Assert.That(Camera.Main!.Flat, Is.Not.Null, "first one sees the blow");
        Clock.Scale = 0f;
        Step(2);
        Assert.That(Camera.Main.Flat, Is.Null);
        Clock.Scale = 1f;
        Step(2);
        Assert.That(Camera.Main.Flat, Is.Not.Null, "it goes on where it was");
    }

    /// <summary>Whichever way the blow throws him.</summary>
    [TestCase(1), TestCase(7)]
    public void OneOfTheGreatWhoFallsAtAnEdgeStaysUpThere(int cellOfHero)
    {
        var ground = new TrainingGround("##########", "#........#", "#..e.....#", "####.....#", "####.....#", "####.....#", "##########");
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('e'), isPlayed: true);
        var great = ground.AddCreature(CreatureTemplateID.Enemy_Archer, ground.CellOf('e'), allowAI: false, isElite: true);
        great.body!.Object.Position = great.body.Object.Position.PlusX(1.2f); // one foot is on it
        Run(seconds: 0.2f);
        float feet = great.body.ColliderBottomWorldPosition.Y;
        hero.body!.Object.Position = hero.body.Object.Position with { X = 2f * cellOfHero };
        Slay(great, hero);
        Engine.RunUntil(static () => Game.greatEnd.IsLight);
        var head = Game.dungeonRoom.instantiatedGibs.OfType<Gib_BodyPart>().Single(static gib => gib.profile.isHead);
        Assert.That(head.spriteRenderer.WorldBounds.Min.Y, Is.EqualTo(feet).Within(1f));
    }

    [Test]
    public void TheEndOfOneOfTheGreatStaysInHisRoom()
    {
        var ground = new TrainingGround("########", "#......#", "#.h.e..#", "########");
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        var great = ground.AddCreature(CreatureTemplateID.Enemy_FlailKnight, ground.CellOf('e'), allowAI: false, isElite: true);
        Run(seconds: 0.3f);
        Slay(great, hero);
        Run(seconds: 0.5f);
        Assert.That((Game.greatEnd.IsOn, Game.nightOfTriumph.Object.Active), Is.EqualTo((true, true)));
        Game.OnDungeonRoomTransitionerHasMadeScreenGoCompletelyBlack();
        Step();
        Assert.That((Game.greatEnd.IsOn, Game.nightOfTriumph.Object.Active), Is.EqualTo((false, false)));
    }

    [Test]
    public void NoKillOutshinesWhoeverStrikesNext()
    {
        var ground = new TrainingGround("########", "#......#", "#.h....#", "########");
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        var foes = new[] { 3f, 3.5f, 4.5f }.Select(x => ground.AddCreature(CreatureTemplateID.Enemy_Bandit, new Vector2(x, 1f), allowAI: false)).ToArray();
        Run(seconds: 0.3f);
        float usual = Shine(foes[0]);
        Run(seconds: 1f);
        foes[2].ai.StartTell(sendNetworkMessage: false);
        Run(seconds: 0.3f);
        Assert.That(Shine(foes[1]), Is.LessThan(usual - 0.5f), "units");

        float Shine(Creature slain)
        {
            Slay(slain, hero);
            Run(seconds: 0.1f);
            return Game.particles["fellingRays"].WorldBounds.Width;
        }
    }

    /// <summary>It is a bomb then: only whoever stands in its blast looks at it first.</summary>
    [TestCase(9f, true)]
    [TestCase(1f, false)]
    public void WhatIsLeftOfABloatHidesNobodysFlash(float away, bool flashes)
    {
        var ground = new TrainingGround("##################", "#................#", "#..h..e..........#", "##################");
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e')).body!;
        var bloat = ground.AddCreature(CreatureTemplateID.Enemy_Bloat, ground.CellOf('h') + new Vector2(12f, 0f), allowAI: false);
        Engine.RunUntil(() => foe.tell is { Threatens: true });
        Slay(bloat, hero);
        Step();
        float burstsFirst = foe.tell!.SecondsLeft - 0.1f;
        bloat.creatureStruct.bloatTimer.SetNewDuration(burstsFirst);
        bloat.body!.bloatModule!.StartEmittingParticles(burstsFirst);
        bloat.body.thisRigidbody.Velocity = Vector2.Zero; // it has come down there
        bloat.body.Object.Position = hero.body!.Object.Position.PlusX(away);
        Engine.RunUntil(() => foe.tell.HasFlashed);
        Step(2);
        Assert.That(foe.tell.Flash > 0f, Is.EqualTo(flashes));
    }

    [TestCase(false, 0.4f)]
    [TestCase(true, 0.8f)]
    public void ADeathIsFeltInTheHandsAndThatOfABossMore(bool isBoss, float felt)
    {
        var pad = Engine.Devices.AttachPad("Anybody's Pad");
        var ground = new TrainingGround("########", "#......#", "#.h..a.#", "########");
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Archer, ground.CellOf('a'), allowAI: false);
        Run(seconds: 0.5f);
        hero.player!.SetInputDevice(Game.inputDevices[^1]);
        foe.creatureStruct.isBoss = isBoss;
        Slay(foe, hero);
        Step(2);
        Assert.That(pad.Vibration, Is.EqualTo(felt).Within(0.001f));
    }
}
