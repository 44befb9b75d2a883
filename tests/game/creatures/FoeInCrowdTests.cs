namespace Cindervale.Tests;

/// <summary>However many foes stand around a hero, players see who strikes next.</summary>
public sealed class FoeInCrowdTests : GameTest
{
    [Test]
    public void WhoeverStrikesNextStandsBeforeTheOthers()
    {
        var ground = new TrainingGround("######", "#....#", "#....#", "#.h..#", "######"); // no room to part
        ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('h'));
        var foes = Enumerable.Range(0, 4).Select(i => ground.AddCreature(CreatureTemplateID.Enemy_Bandit, new Vector2(3f + i * 0.4f, 1f), allowAI: false)).ToArray();
        Run(seconds: 0.5f);
        foes[1].ai.StartTell(sendNetworkMessage: false);
        Run(seconds: 0.3f);
        foes[0].ai.StartTell(sendNetworkMessage: false);
        Run(seconds: 0.3f);
        Assert.That(foes.Select(static foe => foe.body!.inCrowd!.Waits), Is.EqualTo(new[] { false, false, true, true }));
        Assert.That(foes.OrderByDescending(Order).Take(2), Is.EqualTo(new[] { foes[1], foes[0] }), "the first to strike is the first in the picture");
        Assert.That(foes.Select(static foe => foe.body!.squisher.size > 0.95f), Is.EqualTo(new[] { true, true, false, false }), "who fights is large, and the others are small");
        Assert.That(foes.Select(static foe => Group(foe).Size), Is.All.LessThan(1.2f), "no warning is larger than its blow");
        Assert.That(foes[2].body!.glider.Way.Y, Is.GreaterThan(0.2f), "higher, as in a second row");
        Assert.That(foes.Where(IsBeforeEverything), Is.EqualTo(new[] { foes[1] }), "no light of a blow hides him, and no other flame is as bright");

        Assert.That(Group(foes[1]).Veil.A, Is.Zero);
        Assert.That(Group(foes[2]).Veil.A, Is.Positive, "whoever stands in him is background");

        foes[1].body!.tell!.GoDark();
        Run(seconds: 0.05f);
        Assert.That(foes.Select(static foe => Group(foe).Size > 1.3f), Is.EqualTo(new[] { false, true, false, false }), "he throws himself into it");
        Run(seconds: 0.4f);
        Assert.That(foes.Where(IsBeforeEverything), Is.EqualTo(new[] { foes[0] }), "now he is next");
        Assert.That(Order(foes[1]), Is.LessThan(Order(foes[0])).And.GreaterThan(Order(foes[3])), "his blow has landed, but he doesn't jump behind those who only wait");

        foes[2].lastHit = new LastHitInfo(InventoryItemID.Weapon_Axe, ElementID.Physical, FactionID.Light);
        foes[2].body!.spriteHitFlasher.FlashSprites_RedHit();
        Step();
        Assert.That(foes.Where(static foe => Group(foe).LiftedTo == SortingLayers.Struck), Is.EqualTo(new[] { foes[2] }), "no light of that blow hides how he takes it");
        Assert.That(foes.OrderByDescending(Order).Take(2), Is.EqualTo(new[] { foes[0], foes[2] }), "one sees whom a blow has met, but first who strikes");
        Run(seconds: 0.3f);
        Assert.That((Group(foes[2]).Veil.A, Group(foes[2]).Light, foes[2].body!.squisher.size), Is.EqualTo((0f, 1f, 1f)), "no blow meets a shadow, also beside a flame");

        static bool IsBeforeEverything(Creature foe) => Group(foe).LiftedTo == SortingLayers.Danger && foe.body!.tell!.IsNext;
        static SortGroup Group(Creature foe) => foe.body!.Object.Get<SortGroup>()!;
        static int Order(Creature foe) => Group(foe).SortingOrder;
    }

    [Test]
    public void OfSeveralWhomOneBlowStrikesTheNearestLightsUpAndTheyFlyApart()
    {
        var ground = new TrainingGround("##############", "#............#", "#............#", "#.h..........#", "##############");
        var hero = ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('h'));
        var foes = new[] { 5f, 4f, 4.5f }.Select(x => ground.AddCreature(CreatureTemplateID.Enemy_Bandit, new Vector2(x, 1f), allowAI: false)).ToArray();
        Run(seconds: 0.5f);
        StrikeAll();
        Run(seconds: 0.4f); // each number has been read
        StrikeAll();
        Assert.That(Game.floatingTextFactory.currentFloatingTexts.Select(static text => text.Victim), Is.EquivalentTo(foes.Select(static foe => foe.NetID)), "no number lies on an older one");

        var (lights, heights) = (new float[3], new float[3]);
        for (int frame = 0; frame < 15; frame++)
        {
            Step();
            if (frame == 0)
                Assert.That(foes.Select(static foe => Light(foe) > 0f), Is.EqualTo(new[] { false, true, false }), "the others follow him");
            lights = [.. foes.Select((foe, i) => MathF.Max(lights[i], Light(foe)))];
            heights = [.. foes.Select((foe, i) => MathF.Max(heights[i], foe.body!.puppet!.Body.LocalPosition.Y))];
        }

        Assert.That(new[] { lights[0], lights[2] }, Is.All.InRange(0.1f, 0.6f * lights[1]), "and keep their colours");
        Assert.That(new[] { heights[0] - heights[1], heights[2] - heights[1] }, Is.All.GreaterThan(0.2f), "units");

        void StrikeAll()
        {
            foreach (var foe in foes)
                foe.creatureStruct.ReceiveDamage(hero, hero.body!.CenterPointPosition, new DamageBlob(1, InventoryItemID.Weapon_Axe), null, default);
        }

        static float Light(Creature foe) => foe.body!.headRenderer!.Flash.A;
    }

    [Test]
    public void WhoeverIsNotInTheFightIsAClearStepDarkerUntilHeThreatens()
    {
        var ground = new TrainingGround("############", "#..........#", "#..........#", "#.h........#", "############");
        ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('h'));
        var foes = new[] { 3f, 5.5f, 6.5f, 4.5f }.Select((x, i) => ground.AddCreature(CreatureTemplateID.Enemy_Bandit, new Vector2(x, 1f), allowAI: false, isElite: i == 3)).ToArray();
        foes[0].ai.StartTell(sendNetworkMessage: false);
        Run(seconds: 2f);
        Assert.That(new[] { Light(foes[0]), Light(foes[3]) }, Is.All.EqualTo(1f).Within(0.03f), "one burns, and the other is one of the great");
        Assert.That(new[] { Light(foes[1]), Light(foes[2]) }, Is.All.InRange(0.4f, 0.85f));
        Assert.That(foes.Select(static foe => foe.body!.Object.Get<SortGroup>()!.Veil.A > 0.3f), Is.EqualTo(new[] { false, true, true, false }), "one glance tells them apart");

        foes[2].ai.StartTell(sendNetworkMessage: false);
        Run(seconds: 0.3f);
        Assert.That(Light(foes[2]), Is.EqualTo(1f));
        foes[2].body!.tell!.GoOut();
        Run(seconds: 0.3f);
        Assert.That(Light(foes[2]), Is.GreaterThan(0.9f), "nobody flickers between two blows");

        static float Light(Creature foe) => foe.body!.Object.Get<SortGroup>()!.Light;
    }

    [Test]
    public void WhoeverWaitsStandsStillOnGuard()
    {
        var ground = new TrainingGround("############", "#..........#", "#..........#", "#.h........#", "############");
        ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('h'));
        var foes = new[] { 3f, 6f, 8f }.Select(x => ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, new Vector2(x, 1f), allowAI: false, faceWest: true)).ToArray();
        foes[0].ai.StartTell(sendNetworkMessage: false);
        Run(seconds: 2f);
        var (least, most) = (Arm(), Arm());
        for (int frame = 0; frame < 120; frame++)
        {
            Step();
            (least, most) = (MathF.Min(least, Arm()), MathF.Max(most, Arm()));
        }

        Assert.That(most - least, Is.LessThan(6f), "degrees: he only breathes");

        float Arm() => foes[2].body!.puppet![PuppetPart.Arm]!.LocalAngle;
    }

    [Test]
    public void OfTwoInOnePlaceOnlyWhoeverStrikesHasColours()
    {
        var ground = new TrainingGround("#######", "#.....#", "#.h...#", "###.###", "#######"); // a pit for one
        ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('h'));
        var foes = new[] { 2.9f, 3.1f }.Select(x => ground.AddCreature(CreatureTemplateID.Enemy_Bandit, new Vector2(x, 1f), allowAI: false)).ToArray();
        foreach (int striker in new[] { 0, 1 })
        {
            foes[striker].ai.StartTell(sendNetworkMessage: false);
            Run(seconds: 1f);
            Assert.That(foes.Select(static foe => foe.body!.Object.Get<SortGroup>()!.Veil.A > 0.6f), Is.EqualTo(new[] { striker != 0, striker != 1 }));
            Assert.That(foes.Select(static foe => foe.body!.StandsInFlame), Is.EqualTo(new[] { striker != 0, striker != 1 }), "first he steps out, and then he burns himself");
            foes[striker].body!.tell!.GoOut();
            foes[striker].body!.tell!.FadeOut();
            Run(seconds: 0.6f);
        }
    }

    [Test]
    public void NobodyIsHiddenByOneOfTheGreat()
    {
        var ground = new TrainingGround("############", "#..........#", "#..........#", "#.h........#", "############");
        ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('h'));
        var great = Add(4f, isElite: true);
        var flag = great.standard!.Object.Get<Sprite>()!;
        Run(seconds: 1f);
        Assert.That(flag.Tint.A, Is.EqualTo(1f).Within(0.01f), "alone he is known by it");

        var small = new[] { Add(3.9f), Add(4.1f) };
        Engine.RunUntil(() => flag.Tint.A < 0.4f);
        Run(seconds: 1f);
        Assert.That(small.Select(one => MathF.Abs(Seen(one) - Seen(great))), Is.All.GreaterThan(1.5f), "units");

        CreatureBody Add(float x, bool isElite = false) =>
            ground.AddCreature(CreatureTemplateID.Enemy_Bandit, new Vector2(x, 1f), allowAI: false, isElite: isElite).body!;
        static float Seen(CreatureBody one) => one.CenterPointPosition.X + one.glider.Way.X;
    }

    [Test]
    public void FiguresRestOutOfSightAndMoveBeforeAnythingOfThemIsSeen()
    {
        var ground = new TrainingGround("######", "#....#", "#..a.#", "######");
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('a'), allowAI: false, isElite: true).body!;
        Game.gameCamera.engineCamera.Enabled = false; // it looks at the whole ground
        var camera = Camera.Main = Make("camera", foe.CenterPointPosition.PlusX(-30f), new Camera { Size = 4f }).Get<Camera>()!;
        Step(2);
        var (breath, arm) = Pose();
        Step(5);
        Assert.That(Pose(), Is.EqualTo((breath, arm)), "nobody sees him");

        while (!foe.visiblitySpriteRenderers.Exists(static part => part.IsVisible))
        {
            (breath, arm) = Pose();
            camera.Object.Position += new Vector2(0.2f, 0f);
            Step();
        }

        Assert.That(Pose().Breath, Is.Not.EqualTo(breath));
        Assert.That(Pose().Arm, Is.Not.EqualTo(arm));

        (Vector2 Breath, float Arm) Pose() => (foe.squisher.Object.LocalScale, foe.puppet![PuppetPart.Arm]!.LocalAngle);
    }

    [TestCase(false, ExpectedResult = true, TestName = "A blow leaves an arc of light")]
    [TestCase(true, ExpectedResult = false, TestName = "A blow that is broken off leaves none")]
    public bool ShowsArc(bool isStunned)
    {
        var ground = new TrainingGround("######", "#....#", "#.h..#", "######");
        var hero = ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('h'));
        ground.Arm(hero, InventoryItemID.Weapon_Axe, ElementID.Physical);
        Run(seconds: 0.5f);
        hero.body!.requests.attackIsDown = true;
        Step();
        if (isStunned)
            CreatureState.AffectCreature(Database.creatureState_stunned, hero, duration: 1f);

        bool isShown = false;
        for (int frame = 0; frame < 20; frame++)
        {
            Step();
            isShown |= ((MeleeWeapon)hero.CurrentWeapon!).swoosh.IsShown;
        }

        return isShown;
    }
}
