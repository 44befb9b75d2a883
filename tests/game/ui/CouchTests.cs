/*
 * Checks what two heroes on one screen can read, and how they are told apart by outline, name and
 * who is drawn in front. SitDown builds a small room with a camera, puts both on one cell and
 * gives them their displays. The tests then move bodies by hand, often made static so that nothing
 * else moves them, and let the game run until labels have moved or faded. Then they compare boxes
 * in pixels. ToPixel and ToWorld of the main camera lead from one measure to the other; pixels
 * count upwards, so Max.Y is an upper edge.
 */
namespace Cindervale.Tests;

/// <summary>Two friends before one screen read what they need, and each of them is seen.</summary>
public sealed class CouchTests : GameTest
{
    private TrainingGround ground = null!;
    private Creature hero = null!, friend = null!;

    [SetUp]
    public void SitDown()
    {
        ground = new TrainingGround("##########", "#........#", "#........#", "#...h....#", "##########");
        // Set before the heroes are added and get their displays, so that both steps already find
        // a game for two.
        Game.currentGameStruct.gameSetupMode = GameSetupMode.CouchCoop;
        Camera.Main = Make("camera", new Vector2(9f, 4f), new Camera { Size = 10f }).Get<Camera>();
        // Both start on the same cell. Tests that need them apart move one of them.
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        friend = ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('h'));
        // Comes after both heroes are there, as the displays are handed out to those who play.
        Game.AssignPlayerHUDs();
        Game.UpdatePlayerHuds();
    }

    private void LeaveNoRoomBesideDisplays()
    {
        // A screen of 4 to 3 is narrow enough that news find no place beside the displays and have
        // to stand elsewhere. The step lets the layout follow.
        Screen.Set(new ScreenMode(1024, 768, 60), fullScreen: false);
        Step();
    }

    /// <summary>With steel as with magic: by that, both see at once who has struck whom.</summary>
    [TestCase(InventoryItemID.Weapon_Axe, ElementID.Physical)]
    [TestCase(InventoryItemID.Weapon_ElementalBall, ElementID.Fire)]
    public void WhatAHeroDoesHasTheColourOfHisOutline(InventoryItemID weapon, ElementID elementID)
    {
        // Without AI the foe only stands there, so the blows below are the only ones.
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('h'), allowAI: false);
        Run(seconds: 0.5f);
        foreach (var one in new[] { hero, friend })
        {
            ground.Arm(one, weapon, elementID);
            // The blow carries its attacker, and by him the foe is lit in the colour of the
            // outline, whatever the element is.
            foe.creatureStruct.ReceiveDamage(one, one.body!.CenterPointPosition, new DamageBlob(1, weapon, elementID), null, new LastHitInfo(weapon, elementID, FactionID.Light));
            Assert.That(foe.LightOfLastHit, Is.EqualTo(one.body.rim!.Color));
        }

        Assert.That(hero.body!.rim!.Color, Is.Not.EqualTo(friend.body!.rim!.Color));
        // With an axe of steel both hold the same picture. With fire each has one of his own, so
        // the comparison has to fail there.
        Assert.That(hero.CurrentWeapon!.look.Picture == friend.CurrentWeapon!.look.Picture, Is.EqualTo(elementID == ElementID.Physical), "also what he holds, if it is magic");
    }

    [TestCase(DungeonRoomObjectID.CorridorEast, "wants to go on")]
    [TestCase(DungeonRoomObjectID.CorridorWest, "wants to go back")]
    public void WhoeverWaitsAtAWayOutSaysSoUntilHeComesBack(DungeonRoomObjectID way, string words)
    {
        var corridor = (DungeonRoomObject_Corridor)ground.Add(new CorridorStruct(way, ground.CellOf('h')));
        // He isn't in the way out yet, so the words found later come from his waiting.
        Assert.That(Engine.Texts.Any(text => text.Contains(words, StringComparison.Ordinal)), Is.False);
        // Static, so that he doesn't fall or slide out of the trigger while the second passes.
        hero.body!.thisRigidbody.Kind = BodyKind.Static;
        hero.body.Object.Position = corridor.triggerBox.Bounds.Centre;
        Run(seconds: 1f);
        // Exactly one text: the words must not appear once for each player.
        Assert.That(Engine.Texts, Has.One.Contains(words));
        // Thirty units are three times the size of the camera, so he is far below the picture, and
        // his label has to stay at its edge.
        Camera.Main!.Object.Position = Camera.Main.Object.Position.PlusY(30f);
        Step();
        Assert.That(hero.NameLabel!.IsVisibleOnScreen, "also while the picture is with a friend high above him");
        // A cell is counted in tiles; the scale of the room makes a position in the world of it.
        hero.body.Object.Position = ground.CellOf('h') * DungeonRoom.Scale;
        Run(seconds: 0.2f);
        Assert.That(Engine.Texts.Any(text => text.Contains(words, StringComparison.Ordinal)), Is.False);
    }

    [Test]
    public void WhoeverIsAwaitedOutsideOfThePictureReadsItOverHisOwnHead()
    {
        var corridor = (DungeonRoomObject_Corridor)ground.Add(new CorridorStruct(DungeonRoomObjectID.CorridorEast, ground.CellOf('h')));
        hero.body!.thisRigidbody.Kind = friend.body!.thisRigidbody.Kind = BodyKind.Static;
        hero.body.Object.Position = corridor.triggerBox.Bounds.Centre;
        // Twelve units apart, so that the nearer of the two is never in doubt when the place of
        // the words is measured.
        friend.body.Object.Position = hero.body.Object.Position.PlusX(-12f);
        Run(seconds: 1f);
        Assert.That(WhoReadsIt(), Is.EqualTo(hero), "both see him");
        // Otherwise it would move the picture back while the test holds it elsewhere.
        Game.gameCamera.Enabled = false;
        // The moves add up: 30 up, then 30 down, which is where the picture began. So the second
        // round also checks that the words return to the hero.
        foreach (var (up, reader) in new[] { (30f, friend), (-30f, hero) })
        {
            Camera.Main!.Object.Position = Camera.Main.Object.Position.PlusY(up);
            Run(seconds: 0.5f);
            Assert.That(WhoReadsIt(), Is.EqualTo(reader), $"the picture went {up} units up");
        }

        Creature WhoReadsIt()
        {
            Assert.That(Engine.Texts, Has.One.Contains("wants to go on"));
            float place = Engine.FindText("wants to go on")!.Rect.PixelBox.Centre.X;
            // Only the distance from side to side counts. Once the picture has moved up, both are
            // far below it, and the height would tell nothing.
            return new[] { hero, friend }.MinBy(one => MathF.Abs(Camera.Main!.ToPixel(one.body!.CenterPointPosition).X - place))!;
        }
    }

    [Test]
    public void WhatBothLackIsSaidOnceBelowTheirNames()
    {
        ground.Add(new DungeonRoomObjectStruct_Door(new Vector2(4f, 1f)));
        // Both stand at the same distance from the door, so it offers itself to both. Only X is
        // set; the height stays that of the floor.
        hero.body!.Object.Position = friend.body!.Object.Position = new Vector2(7.2f, hero.body.Object.Position.Y);
        Run(seconds: 1f);
        // Each display has its own prompt. Those that aren't read drop out, and one has to remain
        // for the two.
        var prompts = new[] { hero, friend }.Select(static reader => reader.HUD!.interactableTooltip!).Where(static prompt => prompt.IsRead).ToList();
        Assert.That(prompts, Has.Count.EqualTo(1));
        foreach (var reader in new[] { hero, friend })
        {
            Assert.That(reader.NameLabel!.Object.Active);
            Assert.That(reader.NameLabel.PixelBox.Overlaps(prompts[0].panel.PixelBox), Is.False);
        }
    }

    [Test]
    public void WordsStepAsideForAFriendWhoStandsBeforeThem()
    {
        ground.Add(new DungeonRoomObjectStruct_Door(new Vector2(4f, 1f)));
        hero.body!.Object.Position = new Vector2(7.2f, hero.body.Object.Position.Y);
        // Away from the hero and his prompt, so that its usual place can be measured first.
        friend.body!.Object.Position = new Vector2(2.5f, friend.body.Object.Position.Y);
        Run(seconds: 1f);
        var prompt = hero.HUD!.interactableTooltip!;
        Assert.That(prompt.IsRead);
        var usual = prompt.panel.PixelBox.Centre;
        friend.body.thisRigidbody.Kind = BodyKind.Static;
        // The position of a body isn't its centre, so it is moved by the difference. Afterwards
        // his centre lies just where the prompt was.
        friend.body.Object.Position += Camera.Main!.ToWorld(usual) - friend.body.CenterPointPosition;
        Run(seconds: 1f);
        var figure = friend.body.ColliderBounds;
        // The collider is measured in the world, the prompt in pixels, so both corners are
        // converted before they are compared.
        Assert.That(prompt.panel.PixelBox.Overlaps(new Box(Camera.Main.ToPixel(figure.Min), Camera.Main.ToPixel(figure.Max))), Is.False);
        friend.body.Object.Position = friend.body.Object.Position.PlusY(4f);
        Run(seconds: 2f);
        // Once he is out of the way the words go back, to within a pixel from side to side.
        Assert.That(prompt.panel.PixelBox.Centre.X, Is.EqualTo(usual.X).Within(1f));
    }

    [Test]
    public void OfTwoInOnePlaceWhoeverFightsStandsBeforeTheOther()
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Bandit, ground.CellOf('h') + new Vector2(3f, 0f), allowAI: false);
        Run(seconds: 0.5f);
        // Done in both orders, so that the result can't come from who was added first.
        foreach (var (fighter, other) in new[] { (hero, friend), (friend, hero) })
        {
            Strike(null, fighter);
            Assert.That(IsBefore(fighter, other), "he was struck");
            // Comes at once after the first blow: the other fights now too, but whoever is in
            // front keeps his place.
            Strike(other, foe);
            Assert.That(IsBefore(fighter, other), "they don't change places with each blow");
            // With a pause of 0.7 seconds the first one counts as out of the fight, and the next
            // blow brings the other forward.
            Run(seconds: 0.7f);
            Strike(other, foe);
            Assert.That(IsBefore(other, fighter), "now only he fights");
        }

        void Strike(Creature? attacker, Creature struck)
        {
            // Filled up each time, so that the foe and the heroes outlast the repeated blows.
            struck.creatureStruct.CurrentHealth = struck.creatureStruct.MaxHealth;
            // The blow has to be accepted. If it were refused, the order of the two would be
            // checked without a fight.
            Assert.That(struck.creatureStruct.ReceiveDamage(attacker, struck.body!.CenterPointPosition, new DamageBlob(1), trap: null, default));
            Step(2);
        }

        static bool IsBefore(Creature one, Creature other) => one.body!.Object.Get<SortGroup>()!.IsBefore(other.body!.Object.Get<SortGroup>()!);
    }

    [Test]
    public void WhoeverWasJustHelpedUpStandsBeforeHisHelper()
    {
        foreach (var (fallen, helper) in new[] { (hero, friend), (friend, hero) })
        {
            // The health has to be gone first; the call after it only carries out the fall.
            fallen.creatureStruct.CurrentHealth = 0;
            fallen.SlayOrFallOver(default, forceZavivuExplosionNow: false);
            Run(seconds: 0.5f);
            fallen.StandUp(helper.PlayerStruct);
            // The helper is brought forward as if he had been struck just now. Whoever was helped
            // up has to stay before him even so.
            helper.body!.rim!.ComeForward(isStruck: true);
            Step(2);
            Assert.That(fallen.body!.Object.Get<SortGroup>()!.IsBefore(helper.body.Object.Get<SortGroup>()!));
            // Time for the order to settle before the two change roles.
            Run(seconds: 2.5f);
        }
    }

    [Test]
    public void TheNameOfARoomLeavesThoseOfFriendsFree()
    {
        // Moves the camera by the distance between the hero and the point now seen at pixel (960,
        // 800). After that he is seen at that pixel, high up where the name of a room appears.
        Camera.Main!.Object.Position = hero.body!.CenterPointPosition + Camera.Main.Object.Position - Camera.Main.ToWorld(new Vector2(960f, 800f));
        Run(seconds: 0.5f);
        Game.bigRoomName.RevealWithRoomName("Cellar", Color.White);
        Run(seconds: 0.5f);
        var words = Engine.FindText("Cellar")!;
        // The box of a text can be larger than what is written in it, so the letters are measured.
        // They are given relative to the text and still have to be converted to pixels.
        var letters = GivesWay.LettersOf(words);
        var covered = new Box(words.Rect.ToPixel(letters.Min), words.Rect.ToPixel(letters.Max));
        foreach (var one in new[] { hero, friend })
            Assert.That(one.NameLabel!.PixelBox.Overlaps(covered), Is.False);
    }

    [Test]
    public void AHeartBeatsAtTheNameOfWhoeverHasFallenUntilHeStands()
    {
        var name = hero.NameLabel!;
        friend.body!.Object.Position = hero.body!.Object.Position.PlusX(6f); // or he reads how to help
        Run(seconds: 1f);
        // The width without the heart, needed twice: to see it grow and to see it return to
        // exactly this.
        float usual = name.PixelBox.Width;
        hero.creatureStruct.CurrentHealth = 0;
        hero.SlayOrFallOver(default, forceZavivuExplosionNow: false);
        Run(seconds: 0.5f);
        // Other names may have a heart too, so the one that hangs at this name is taken.
        var heart = Engine.All<HeartbeatThumper>().First(one => one.Object.Parent == name.Object).Object;
        var sizes = new HashSet<float>();
        // One look could catch it at any size. Sixty steps give its smallest and its largest, and
        // these have to differ by more than 0.3.
        for (int i = 0; i < 60; i++)
        {
            Step();
            sizes.Add(heart.LocalScale.X);
        }

        Assert.That(heart.ActiveInTree);
        Assert.That(sizes.Max(), Is.GreaterThan(sizes.Min() + 0.3f));
        Assert.That(name.PixelBox.Width, Is.GreaterThan(usual + 10f), "it lies beside the name");
        hero.StandUp(revivingPlayer: null);
        Step(2);
        Assert.That((heart.ActiveInTree, name.PixelBox.Width), Is.EqualTo((false, usual)));
    }

    [Test]
    public void WhoeverHasHisFriendOnHisHeadIsKnownByTheNameBelowHisFeet()
    {
        friend.body!.thisRigidbody.Kind = BodyKind.Static;
        // Raised by the height of the hero, so that he stands on his head, where the name would
        // be. Static, or he might slide off.
        friend.body.Object.Position = hero.body!.Object.Position.PlusY(hero.body.ColliderBounds.Size.Y);
        Run(seconds: 0.3f);
        var (name, other) = (hero.NameLabel!, friend.NameLabel!);
        Assert.That((name.IsVisibleOnScreen, other.IsVisibleOnScreen), Is.EqualTo((true, true)));
        // The upper edge of the name lies below the feet.
        Assert.That(name.PixelBox.Max.Y, Is.LessThan(Camera.Main!.ToPixel(hero.body.ColliderBounds.Min).Y));
        friend.body.Object.Position = friend.body.Object.Position.PlusX(5f);
        // After 0.9 seconds the name is still below, after 1.8 it is above. The delay keeps it
        // from jumping to and fro when a friend only passes.
        Run(seconds: 0.9f);
        Assert.That(name.PixelBox.Max.Y, Is.LessThan(Camera.Main.ToPixel(hero.body.ColliderBounds.Min).Y), "it stays for a while");
        Run(seconds: 0.9f);
        Assert.That(name.PixelBox.Min.Y, Is.GreaterThan(Camera.Main.ToPixel(hero.body.ColliderBounds.Max).Y), "and above his head once there is room");
    }

    [Test]
    public void InAFightTheNumberStaysAtHisHeadWhereverHisFriendIs()
    {
        // Even a foe without AI makes it a fight, and by that the label becomes a number.
        ground.AddCreature(CreatureTemplateID.Enemy_Bandit, ground.CellOf('h') + new Vector2(3f, 0f), allowAI: false);
        friend.body!.thisRigidbody.Kind = BodyKind.Static;
        var (head, name) = (hero.body!.Object.Position.PlusY(hero.body.ColliderBounds.Size.Y), hero.NameLabel!);
        Run(seconds: 0.5f);
        float width = name.PixelBox.Width;
        // Leads the friend from right to left across his head in steps of a tenth, so each place
        // he could stand in the way is tried.
        for (float aside = 2f; aside > -2f; aside -= 0.1f)
        {
            friend.body.Object.Position = head.PlusX(aside);
            Run(seconds: 0.05f);
            // Checked at each step: the number may neither fade nor change its width on the way.
            Assert.That((name.IsSeen, name.Object.Get<UIGroup>()!.Alpha, name.PixelBox.Width), Is.EqualTo((true, 1f, width)));
            Assert.That(Vector2.Distance(name.PixelBox.Centre, Camera.Main!.ToPixel(hero.body.Face!.Value.Centre)), Is.LessThan(name.HeightOfHero), $"{aside} units beside him");
        }
    }

    [Test]
    public void NoNumberLiesOnAFoeWhoBurns()
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Bandit, ground.CellOf('h') + new Vector2(3f, 0f), allowAI: false).body!;
        // Both are held, so that only the test decides whether the foe lies over the number.
        foe.thisRigidbody.Kind = hero.body!.thisRigidbody.Kind = BodyKind.Static;
        var number = hero.NameLabel!.Object.Get<UIGroup>()!;
        var beside = foe.Object.Position;
        foe.tell!.StartTell(null);
        Run(seconds: 0.3f);
        // The foe already burns but stands beside him. So it is his place that hides the number
        // later, not the burning alone.
        Assert.That(number.Alpha, Is.EqualTo(1f));
        // Above the head of the hero is where the number has been until now.
        foe.Object.Position = hero.body.Object.Position.PlusY(hero.body.ColliderBounds.Height);
        Run(seconds: 0.2f);
        Assert.That(number.Alpha, Is.Zero);
        foe.Object.Position = beside;
        Run(seconds: 0.3f);
        Assert.That(number.Alpha, Is.EqualTo(1f));
    }

    [Test]
    public void WhoeverFightsBelowAFriendHasHisNumberBesideHisOwnHead()
    {
        ground.AddCreature(CreatureTemplateID.Enemy_Bandit, ground.CellOf('h') + new Vector2(3f, 0f), allowAI: false);
        friend.body!.thisRigidbody.Kind = hero.body!.thisRigidbody.Kind = BodyKind.Static;
        // Low enough over him that there is no room for the number above his head.
        friend.body.Object.Position = hero.body.Object.Position.PlusY(1.8f);
        Run(seconds: 0.5f);
        var (number, face) = (hero.NameLabel!.PixelBox, Camera.Main!.ToPixel(hero.body.Face!.Value.Centre));
        // It stands at the height of the face, off by less than its own height, and may cover
        // neither the face nor the label of the friend.
        Assert.That(MathF.Abs(number.Centre.Y - face.Y), Is.LessThan(number.Height));
        Assert.That(number.Contains(face) || number.Overlaps(friend.NameLabel!.PixelBox), Is.False);
    }

    [Test]
    public void ANameStaysWithWhoeverFallsPastTheNameBelowHisFriend()
    {
        var (body, name) = (friend.body!, friend.NameLabel!);
        Camera.Main!.Size = 8f;
        body.thisRigidbody.Kind = hero.body!.thisRigidbody.Kind = BodyKind.Static;
        // Raised first, so that there is room for a name below his feet and for the fall that
        // follows.
        hero.body.Object.Position = hero.body.Object.Position.PlusY(2.7f);
        body.Object.Position = hero.body.Object.Position.PlusY(hero.body.ColliderBounds.Size.Y);
        Run(seconds: 0.5f);
        // The case needs this: only then does the friend fall past a name that hangs below the
        // hero.
        Assert.That(hero.NameLabel!.IsBelowFeet);
        hero.body.Object.Position = hero.body.Object.Position.PlusY(1.5f);
        // The gap between head and name before the fall. The largest gap on the way is measured
        // against it.
        float usual = AboveHead(), farthest = 0f;
        // Twenty-four steps of 0.2 make a fall of 4.8 units, looked at after each step so that no
        // jump of the name is missed.
        for (int i = 0; i < 24; i++)
        {
            body.Object.Position = body.Object.Position.PlusY(-0.2f);
            Step();
            farthest = MathF.Max(farthest, AboveHead());
        }

        // It may rise over the other name, which takes some room, but not by more than two and a
        // half times its own height.
        Assert.That(farthest, Is.LessThan(usual + 2.5f * name.PixelBox.Height), "it passes above the other");
        Run(seconds: 0.1f);
        Assert.That(AboveHead(), Is.EqualTo(usual).Within(1f));

        // From the top of the collider to the lower edge of the name, in pixels.
        float AboveHead() => name.PixelBox.Min.Y - Camera.Main!.ToPixel(body.ColliderBounds.Max).Y;
    }

    [Test]
    public void NewsComeOneAfterTheOtherWhereNoHeroStands()
    {
        LeaveNoRoomBesideDisplays();
        // Two of the three share a title. They wait behind the first and are later shown together
        // as one.
        foreach (var (title, what) in new[] { ("Found", "Pear"), ("Lost", "Plum"), ("Lost", "Fig") })
            NotificationSystem.CreateNotification(null, title, what, NotificationSystem.colorProfile_default);
        Run(seconds: 1f);
        // Titles are shown in capitals, so they are looked for that way.
        Assert.That(Engine.FindText("LOST"), Is.Null);
        hero.body!.thisRigidbody.Kind = BodyKind.Static;
        // He is put right onto the news while they are shown, and they have to move away from him.
        hero.body.Object.Position = Camera.Main!.ToWorld(Engine.FindText("FOUND")!.Rect.PixelBox.Centre);
        Run(seconds: 0.7f);
        var bounds = hero.body.ColliderBounds;
        var figure = new Box(Camera.Main.ToPixel(bounds.Min), Camera.Main.ToPixel(bounds.Max));
        Assert.That(Engine.FindText("FOUND")!.Rect.PixelBox.Overlaps(figure), Is.False);
        Run(seconds: 2f);
        Assert.That(Engine.FindText("FOUND"), Is.Null);
        // Both lines in one text show that the two with the same title have been joined, in the
        // order in which they came.
        Assert.That(Engine.FindText("Plum\nFig"), Is.Not.Null);
    }

    [Test]
    public void WhyAKeyDoesNothingIsReadWhereNoHeroStands()
    {
        hero.body!.thisRigidbody.Kind = BodyKind.Static;
        // In the middle of the width and about a quarter up, before the warning appears, so that
        // it has to choose its first place around him.
        hero.body.Object.Position = Camera.Main!.ToWorld(new Vector2(0.5f, 0.24f) * Screen.Size);
        Step();
        Game.ShowMiniWarning("Potion_NoPotionChargesAvailable");
        // The words have to give way anew each time he follows them, and they have to stay
        // readable throughout.
        for (int i = 0; i < 3; i++)
        {
            Run(seconds: 0.5f);
            var words = Engine.FindText("No potions left")!;
            Assert.That(HudGround.HeroIsBehind(words.Rect, GivesWay.LettersOf(words)), Is.False);
            hero.body.Object.Position = Camera.Main.ToWorld(words.Rect.PixelBox.Centre); // he goes there
        }
    }

    [Test]
    public void WhatAPlayerHasFoundIsReadBesideHisDisplay()
    {
        // Each of them belongs to one player, unlike news for all, and so has its place at the
        // display of that player.
        foreach (var (finder, title) in new[] { (hero, "Pear"), (friend, "Plum") })
            NotificationSystem.CreateNotification(null, title, "", NotificationSystem.colorProfile_default, player: finder.player);
        var display = (HUD_Singleplayer)hero.HUD!;
        Run(seconds: 1f);
        var words = Engine.FindText("PEAR")!.Rect.PixelBox;
        // Left of the display and not above its upper edge: beside it, then, and not on top of it.
        Assert.That((words.Max.X < display.LeftPixel, words.Max.Y < display.TopPixel), Is.EqualTo((true, true)));
        Run(seconds: 3f);
        // The friend's stand at the right of his display.
        Assert.That(Engine.FindText("PLUM")!.Rect.PixelBox.Min.X, Is.GreaterThan(((HUD_Singleplayer)friend.HUD!).RightPixel));
    }

    /// <summary>In the corner of the room it would lie over ways out.</summary>
    [Test]
    public void TheNameOfTheRoomStandsBesideTheDisplaysUntilThereAreNews()
    {
        var room = Game.dungeonRoom.CurrentDungeonRoomStruct!;
        // Set before the first step of the test, so the display finds a name when it first looks.
        room.roomID = DungeonRoomID.TrainingRoom; // it has a name
        string name = room.GetLocalisedRoomName(Game.currentGameStruct).ToUpperInvariant();
        Run(seconds: 1f);
        // One pixel more is allowed for rounding. The name must not rise above the display.
        Assert.That(Engine.FindText(name)!.Rect.PixelBox.Max.Y, Is.LessThan(((HUD_Singleplayer)friend.HUD!).TopPixel + 1f));
        NotificationSystem.CreateNotification(null, "Plum", "", NotificationSystem.colorProfile_default, player: friend.player);
        Run(seconds: 1f);
        // News take the place of the name, so it has to be gone while they are read.
        Assert.That((Engine.FindText(name) == null, Engine.FindText("PLUM") != null), Is.EqualTo((true, true)));
    }

    [Test]
    public void NewsOfASceneStandBelowTheNameOfTheRoomThatComesBack()
    {
        LeaveNoRoomBesideDisplays();
        Game.dungeonRoom.CurrentDungeonRoomStruct!.roomID = DungeonRoomID.TrainingRoom; // it has a name
        Run(seconds: 0.5f);
        // As in a scene, the display is hidden while the news arrive, so they can settle where the
        // name of the room stands otherwise.
        hero.HUD!.SetCanvasEnabled(false);
        Step(2);
        NotificationSystem.CreateNotification(null, "Found", "Pear", NotificationSystem.colorProfile_default);
        Run(seconds: 0.5f);
        hero.HUD.SetCanvasEnabled(true);
        Step(2);
        // A panel without height would overlap nothing, and the next assertion would hold for no
        // reason.
        Assert.That(Game.roomInfoPanel.PixelBox.Size.Y, Is.Positive);
        Assert.That(Engine.FindText("FOUND")!.Rect.PixelBox.Overlaps(Game.roomInfoPanel.PixelBox), Is.False);
    }

    [Test]
    public void NewsThatGaveWayAreReadInTheMenu()
    {
        LeaveNoRoomBesideDisplays();
        NotificationSystem.CreateNotification(null, "Found", "Pear", NotificationSystem.colorProfile_default);
        Run(seconds: 1f);
        var title = Engine.FindText("FOUND")!;
        hero.body!.thisRigidbody.Kind = BodyKind.Static;
        hero.body.Object.Position = Camera.Main!.ToWorld(title.Rect.PixelBox.Centre);
        // Three steps are enough for the news to begin giving way to him; the menu opens in the
        // midst of that.
        Step(3);
        new Action_ShowCanvasMenuWithCategory(ForceCategoryType.Options).ExecuteAction();
        Run(seconds: 0.5f);
        // The group around the title carries how visible the news are. In the menu they have to be
        // fully there again, though the hero still stands behind them.
        Assert.That(title.Object.GetAbove<UIGroup>()!.Alpha, Is.EqualTo(1f));
    }
}
