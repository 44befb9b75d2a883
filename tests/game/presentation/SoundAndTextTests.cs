namespace Cindervale.Tests;

public sealed class SoundAndTextTests : GameTest
{
    [Test]
    public void AProfileWithAnIntervalStaysAwayInAShower()
    {
        var profile = new SoundEffectProfile("menu_refused") { intervalBetweenSounds = 0.5f };
        Assert.That(profile.PlaySoundEffect(), Is.Not.Null);
        Run(seconds: 0.3f);
        Assert.That(profile.PlaySoundEffect(), Is.Null);
        Run(seconds: 0.3f);
        Assert.That(profile.PlaySoundEffect(), Is.Not.Null);
    }

    [Test]
    public void OnlyWhatAlertsSayIsHeardDuringAPause()
    {
        var step = new SoundEffectProfile("door_open").PlaySoundEffect()!;
        var alert = new SoundEffectProfile("notification") { type = SoundEffectType.AlertBox }.PlaySoundEffect()!;
        Game.soundEffectPlayer.PauseCurrentSoundEffects();
        Assert.That((step.IsPaused, alert.IsPaused), Is.EqualTo((true, false)));
        Run(seconds: 0.1f);
        Game.soundEffectPlayer.UnpauseCurrentSoundEffects();
        Assert.That(step.IsPlaying);
    }

    [Test]
    public void SpokenLinesWaitForEachOther()
    {
        var line = new SpeechTrack("first", new Dictionary<LanguageID, string> { [LanguageID.English] = "door_open" });
        line.PlaySpeechTrack();
        (line with { Recordings = new Dictionary<LanguageID, string> { [LanguageID.English] = "notification" } }).PlaySpeechTrack();
        (line with { Recordings = new Dictionary<LanguageID, string> { [LanguageID.French] = "menu_refused" } }).PlaySpeechTrack();
        Run(seconds: 0.3f);
        Assert.That(Engine.SoundsPlayed, Does.Not.Contain("door_open"), "He breathes in.");
        Run(seconds: 0.3f);
        Assert.That((Engine.SoundsPlayed.Contains("door_open"), Engine.SoundsPlayed.Contains("notification")), Is.EqualTo((true, false)));
        Run(seconds: 10f);
        Assert.That(Engine.SoundsPlayed, Does.Contain("notification").And.Not.Contain("menu_refused"));
    }

    [Test]
    public void ANewPieceWaitsUntilTheLastHasFaded()
    {
        _ = new TrainingGround("###", "#.#", "###"); // in place of the title, which has its own music
        Game.musicPlayer.StopImmediately();
        Play(MusicTrackID.CindervaleKeep);
        Run(seconds: 0.1f); // what nobody has heard yet needs no fading
        Play(MusicTrackID.Sewers);
        Run(seconds: 1f);
        Assert.That(Sounds.Music.Piece!.Name, Is.EqualTo("keep"));
        Play(MusicTrackID.CindervaleKeep); // the party has turned back
        Run(seconds: 4f);
        Assert.That(Sounds.Music.Piece!.Name, Is.EqualTo("keep"));
        Play(MusicTrackID.Sewers);
        Run(seconds: 3.2f);
        Assert.That(Sounds.Music.Piece!.Name, Is.EqualTo("sewers"));

        static void Play(MusicTrackID track) => Game.musicPlayer.PlayMusicTrack(track);
    }

    [Test]
    public void NumbersPopUpStayForAMomentAndAreUsedAgain()
    {
        _ = new TrainingGround("####", "#..#", "####");
        Game.ShowFloatingNumber(new Vector2(2f, 2f), "goldCollected", '+', 5);
        var text = Game.floatingTextFactory.currentFloatingTexts.Single();
        Assert.That(Engine.Texts, Does.Contain("+5"));
        Run(seconds: 3f);
        Assert.That(Game.floatingTextFactory.currentFloatingTexts, Is.Empty);
        Game.ShowFloatingText(new Vector2(2f, 2f), "stunned", "Ouch");
        Assert.That(Game.floatingTextFactory.currentFloatingTexts, Is.EqualTo([text]));

        Game.floatingTextFactory.ReturnAllFloatingTexts();
        App.Global.options.showFloatingText.SetEnabled(false, saveToDisk: false);
        Game.ShowFloatingText(new Vector2(2f, 2f), "stunned", "Ouch");
        Assert.That(Game.floatingTextFactory.currentFloatingTexts, Is.Empty);
    }

    [Test]
    public void EachFoeHasNumbersOfHisOwn()
    {
        var foes = AddFoes(2);
        Strike(foes[0], "enemyReceivedDamage", 3);
        Strike(foes[0], "enemyReceivedDamage_crit", 8);
        Strike(foes[1], "enemyReceivedDamage", 4);
        Run(seconds: 0.2f);
        Strike(foes[0], "enemyReceivedDamage", 5);
        Assert.That(Game.floatingTextFactory.currentFloatingTexts.Select(static text => text.Amount), Is.EquivalentTo(new[] { 5, 4 }), "each blow, too");
    }

    [Test]
    public void WhatHasBeenReadIsGoneWithTheNextNumber()
    {
        var foes = AddFoes(2);
        Strike(foes[0], "enemyReceivedDamage_crit", 3);
        Game.ShowFloatingNumber(new Vector2(4f, 3f), "creatureReceivedHealing", '+', 1);
        Game.ShowFloatingText(new Vector2(9f, 3f), "shieldBlocked", "Held");
        Run(seconds: 0.4f);
        Assert.That(Game.floatingTextFactory.currentFloatingTexts, Has.Count.EqualTo(3));
        Strike(foes[1], "enemyReceivedDamage", 4);
        Run(seconds: 0.15f);
        Assert.That(Game.floatingTextFactory.currentFloatingTexts.Select(static text => text.Amount), Is.EqualTo(new[] { 4 }));
    }

    [Test]
    public void EveryBlowOfAHeroIsToldHoweverFullThePictureIs()
    {
        var foes = AddFoes(8);
        Game.ShowFloatingText(new Vector2(2f, 2f), "shieldBlocked", "Held");
        Game.ShowFloatingNumber(new Vector2(2f, 2f), "goldCollected", '+', 100);
        for (uint round = 1; round <= 3; round++)
        {
            foreach (var foe in foes)
                Strike(foe, "enemyReceivedDamage", round);
            Run(seconds: 0.15f);
            var told = Game.floatingTextFactory.currentFloatingTexts.Where(static text => text is { IsNumber: true, IsMinor: false });
            Assert.That(told.Select(static text => text.Victim).Distinct().Count(), Is.EqualTo(8), $"round {round}");
            Assert.That(told.Select(static text => text.Amount), Is.All.GreaterThanOrEqualTo(round), "a new number, or the last one counts on");
        }
    }

    /// <summary>A blow throws him past his friends.</summary>
    [Test]
    public void WhatAFoeLosesGoesWithHim()
    {
        var foes = AddFoes(3);
        float before = foes[0].CenterPointPosition.X;
        Strike(foes[0], "enemyReceivedDamage", 7);
        foes[0].thisRigidbody.Velocity = new Vector2(12f, 7f);
        var number = Game.floatingTextFactory.currentFloatingTexts.Single();
        for (int frame = 0; frame < 20; frame++)
        {
            Step();
            Assert.That(foes[0].ColliderBounds.Enlarged(0.8f).Overlaps(number.Room), $"frame {frame}");
        }

        Assert.That(foes[0].CenterPointPosition.X, Is.GreaterThan(before + 2f));
    }

    /// <summary>"-19" beside "-20" is not "-1920".</summary>
    [Test]
    public void TwoNumbersNeverTouchWhereverABlowThrowsThoseWhoHaveLostThem()
    {
        var foes = AddFoes(2);
        Strike(foes[0], "enemyReceivedDamage", 19);
        Strike(foes[1], "enemyReceivedDamage", 20);
        (foes[0].thisRigidbody.Velocity, foes[1].thisRigidbody.Velocity) = (new Vector2(10f, 5f), new Vector2(-6f, 6f)); // past each other
        var numbers = Game.floatingTextFactory.currentFloatingTexts.ToArray();
        for (int frame = 0; frame < 15; frame++)
        {
            Step();
            Assert.That(numbers[0].Room.Overlaps(numbers[1].Room), Is.False, $"frame {frame}");
        }
    }

    private List<CreatureBody> AddFoes(int count)
    {
        var ground = new TrainingGround("####################", "#..................#", "#..................#", "#..................#", "####################");
        ground.AddHero(CreatureBodyID.GoatLord, new Vector2(18f, 1f));
        var foes = Enumerable.Range(0, count).Select(i => ground.AddCreature(CreatureTemplateID.Enemy_Bandit, new Vector2(3f + i * 1.5f, 1f), allowAI: false).body!).ToList();
        Run(seconds: 0.3f);
        return foes;
    }

    private static void Strike(CreatureBody foe, string kind, uint amount) =>
        Game.ShowFloatingNumber(foe.CenterPointPosition - Vector2.UnitX, kind, '-', amount, foe.CreatureNetID, foe);

    [Test]
    public void WhatOneSeesAnywayIsNotSaidAgainAndAgain()
    {
        _ = new TrainingGround("############", "#..........#", "#..........#", "############");
        Game.ShowFloatingText(new Vector2(2f, 2f), "stunned", "Ouch");
        Game.ShowFloatingText(new Vector2(9f, 2f), "shieldBlocked", "Held");
        Game.ShowFloatingText(new Vector2(6f, 2f), "keyReceived", "A key");
        Assert.That(Engine.Texts, Does.Contain("Ouch").And.Contain("A key").And.Not.Contain("Held"));
        Run(seconds: 2.5f);
        Game.ShowFloatingText(new Vector2(9f, 2f), "shieldBlocked", "Held");
        Assert.That(Engine.Texts, Does.Contain("Held"));
    }

    [Test]
    public void NothingHangsBeforeWhoeverIsAboutToStrike()
    {
        var ground = new TrainingGround("########", "#......#", "#......#", "#.h....#", "########");
        ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('h'));
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Bandit, new Vector2(4f, 1f));
        foe.ai.Enabled = false;
        Run(seconds: 0.5f);
        foe.body!.tell!.StartTell(null);
        var figure = foe.body.ColliderBounds;
        for (int blow = 0; blow < 12; blow++)
        {
            Game.ShowFloatingNumber(figure.Centre + new Vector2(blow % 3 - 1f, blow % 4 - 2f) * 0.6f, "creatureReceivedHealing", '+', 12);
            Run(seconds: 0.25f);
            foreach (var text in Game.floatingTextFactory.currentFloatingTexts)
            {
                bool isFaint = text.Object.Get<UIGroup>()!.Alpha < 0.9f;
                Assert.That(isFaint || !new Box(Camera.Main!.ToPixel(figure.Min), Camera.Main.ToPixel(figure.Max)).Contains(text.Object.Position), $"blow {blow}");
            }
        }
    }

    /// <summary>He leaps over the foe whose blow it was.</summary>
    [Test]
    public void WhatAHeroLosesStaysBesideHim()
    {
        var ground = new TrainingGround("############", "#..........#", "#..........#", "#..........#", "#...h......#", "############");
        var hero = ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('h')).body!;
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Bandit, ground.CellOf('h') + Vector2.UnitX, allowAI: false).body!;
        Run(seconds: 0.3f);
        Game.ShowFloatingNumber(foe.CenterPointPosition, "heroReceivedDamage", '-', 5, hero.CreatureNetID, hero);
        hero.thisRigidbody.Velocity = new Vector2(5f, 10f);
        var number = Game.floatingTextFactory.currentFloatingTexts.Single();
        for (int frame = 0; frame < 30; frame++)
        {
            Step();
            var place = Camera.Main!.ToWorld(number.Object.Position);
            Assert.That(hero.ColliderBounds.Enlarged(1.5f).Contains(place), $"frame {frame}");
            Assert.That(hero.ColliderBounds.Contains(place) || foe.ColliderBounds.Contains(place), Is.False, $"on somebody in frame {frame}");
        }
    }

    /// <summary>Over the hero it would look like his own loss.</summary>
    [TestCase('h', 'f', 1), TestCase('f', 'h', -1)]
    public void WhatAFoeLosesIsWrittenBehindHim(char heroSign, char foeSign, int side)
    {
        var ground = new TrainingGround("##############", "#............#", "#............#", "#.....hf.....#", "##############");
        var hero = ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf(heroSign));
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_TrainingDummy, ground.CellOf(foeSign), allowAI: false, isElite: true);
        Run(seconds: 0.3f);
        for (int blow = 0; blow < 4; blow++)
        {
            foe.creatureStruct.ReceiveDamage(hero, hero.body!.CenterPointPosition, new DamageBlob(1, InventoryItemID.Weapon_Axe), null, default);
            Run(seconds: 0.2f);
            var number = Game.floatingTextFactory.currentFloatingTexts[^1];
            Assert.That((number.Room.Centre.X - foe.body!.CenterPointPosition.X) * side, Is.GreaterThan(0f), $"blow {blow}");
        }
    }

    [Test]
    public void WhoeverWasWorthItIsNamedAboveAllWhoFightOn()
    {
        var ground = new TrainingGround("############", "#..........#", "#..........#", "#....b.....#", "#....#.....#", "#...ha.....#", "############");
        var hero = ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('h'));
        var foes = new[] { 'a', 'b' }.Select(sign => ground.AddCreature(CreatureTemplateID.Enemy_Bandit, ground.CellOf(sign), allowAI: false)).ToList();
        Run(seconds: 0.3f);
        Game.ShowFloatingText(foes[0].body!.ExclamationPointPosition, "eliteSlain", "Somebody slain");
        Run(seconds: 0.5f);
        var words = Game.floatingTextFactory.currentFloatingTexts.Single();
        Assert.That(foes.Append(hero).Select(one => one.body!.ColliderBounds.Overlaps(words.Room)), Is.All.False);
    }

    [Test]
    public void ANameStaysInThePictureThatLeavesItsPlace()
    {
        _ = new TrainingGround("####", "#..#", "####");
        Game.ShowFloatingText(new Vector2(2f, 2f), "eliteSlain", "Somebody slain");
        Run(seconds: 0.3f);
        var words = Game.floatingTextFactory.currentFloatingTexts.Single();
        Game.gameCamera.Enabled = false;
        Camera.Main!.Object.Position += words.Room.Centre - Camera.Main.ToWorld(Screen.Size);
        Run(seconds: 0.1f);
        Assert.That(Camera.Main.ToPixel(words.Room.Max).Y, Is.LessThanOrEqualTo(Screen.Height));
        Assert.That(words.Object.Get<UIGroup>()!.Alpha, Is.EqualTo(1f));
    }

    [TestCase("keyReceived", ExpectedResult = true, TestName = "News are told nowhere else, and stay before foes")]
    [TestCase("stunned", ExpectedResult = false, TestName = "All other words make way for them")]
    public bool IsReadBeforeAFoe(string kind)
    {
        var ground = new TrainingGround("########", "#......#", "#......#", "#.h....#", "########");
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Bandit, ground.CellOf('h'), allowAI: false);
        Run(seconds: 0.3f);
        Game.ShowFloatingText(new Vector2(10f, 3f), kind, "Oh");
        Run(seconds: 0.25f);
        var words = Game.floatingTextFactory.currentFloatingTexts.Single();
        foe.body!.Object.Position += words.Room.Centre - foe.body.eyePoint.Position;
        Run(seconds: 0.1f);
        return words.Object.Active && words.Object.Get<UIGroup>()!.Alpha == 1f;
    }

    [Test]
    public void ABombThatFallsOnAHeroShinesThroughWords()
    {
        var ground = new TrainingGround("########", "#......#", "#......#", "#.h...f#", "########");
        var hero = ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('h'));
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Bandit, ground.CellOf('f'), allowAI: false);
        ground.Arm(foe, InventoryItemID.Weapon_StunBomb, ElementID.Arcane);
        Run(seconds: 0.3f);
        Game.ShowFloatingText(hero.body!.CenterPointPosition + new Vector2(0f, 1.5f), "keyReceived", "A key");
        Run(seconds: 0.4f);
        var words = Game.floatingTextFactory.currentFloatingTexts.Single();
        Assert.That(words.Object.Get<UIGroup>()!.Alpha, Is.EqualTo(1f));
        var bomb = Projectile.CreateProjectile(foe.CurrentWeapon, ProjectileProfile.Get(ProjectileID.StunBomb), Game.seedFactory_generic, words.Room.Centre, 0f)!;
        bomb.Velocity = Vector2.Zero;
        Run(seconds: 0.1f);
        Assert.That(words.Object.Get<UIGroup>()!.Alpha, Is.LessThan(0.5f));
    }
}
