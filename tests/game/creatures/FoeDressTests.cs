namespace Cindervale.Tests;

public sealed class FoeDressTests
{
    [Test]
    public void ExchangesOnlyColoursThatAFigureHas()
    {
        foreach (var wardrobe in FoeDress.wardrobes.Concat(FoeDress.borrowedWardrobes))
        {
            var looks = CreatureTemplate.All.Where(template => template.figure?.folder == wardrobe.Folder).Select(static template => template.figure!.colors);
            string drawn = string.Concat(
                from picture in Pictures.Names.Where(name => name.StartsWith(wardrobe.Folder + "/", StringComparison.Ordinal))
                let text = Pictures.Read(Pictures.Get(picture).File!)
                from colours in looks.Append(null)
                select colours?.Apply(text) ?? text);
            foreach (string colour in $"{wardrobe.Coat} {wardrobe.Cloth} {wardrobe.Pale} {wardrobe.Metal} {wardrobe.Element}".Split(' ', StringSplitOptions.RemoveEmptyEntries))
                Assert.That(drawn, Does.Contain("#" + colour), wardrobe.Folder);
            foreach (string head in wardrobe.Heads ?? [])
                Assert.That(Pictures.Get($"{wardrobe.Folder}/{head}").Sockets, Is.EquivalentTo(Pictures.Get(wardrobe.Folder + "/head").Sockets), head);
        }
    }

    [Test]
    public void TheGreatOfEachKindAreKnownByACrestOfTheirOwn()
    {
        var kinds = CreatureTemplate.All.Where(static template => template.isMainEnemy).Select(static template => (template.figure ?? CreatureBodyProfile.Get(template.creatureBodyID)!.figure).folder);
        Assert.That(kinds.Distinct().Where(static folder => Pictures.Find(folder + "/crest") == null), Is.Empty);
    }

    [Test]
    public void NobodyHasTheColoursOfTheBodyThatHeHasBorrowed()
    {
        foreach (var body in Ruleset.Default.EnemyScrambleBodies.Select(static id => CreatureBodyProfile.Get(id)!))
        {
            string drawn = Pictures.Read(Pictures.Get(body.figure.folder + "/head").File!);
            foreach (var skin in DungeonRoomSkin.All.Where(static skin => skin.dressOfFoes != null))
            {
                var colours = Enumerable.Range(0, 6).Select(number => skin.dressOfFoes!.OnBorrowed(body.figure, number).colors!);
                var looks = colours.Select(colour => colour.Apply(drawn).Replace(colour.Covering!, "")).ToHashSet();
                Assert.That(looks, Has.Count.GreaterThan(2).And.No.Member(body.heroesColors?.Apply(drawn) ?? drawn), $"{body.id}, {skin.id}");
            }
        }
    }

    [Test]
    public void EveryCoatIsLighterThanAllStoneOfItsPlace()
    {
        const float LeastDifference = 0.04f;
        const int Coats = 7;

        var body = new CreatureFigure("hero/skeleton");
        string drawn = FoeDress.borrowedWardrobes.Single(wardrobe => wardrobe.Folder == body.folder).Coat.Split(' ')[1];
        foreach (var skin in DungeonRoomSkin.All.Where(static skin => skin.dressOfFoes != null))
        {
            float lightestStone = skin.Times.SelectMany(static rooms => rooms).Max(static room => Scenery.Lightness(room.Stone));
            var coats = Enumerable.Range(0, Coats).Select(number => skin.dressOfFoes!.OnBorrowed(body, number).colors!.Apply($"<svg viewBox=\"0 0 1 1\" fill=\"#{drawn}\"")[^7..^1]).Distinct().ToList();
            Assert.That(coats, Has.Count.EqualTo(Coats));
            Assert.That(coats.Where(coat => Scenery.Lightness(Color.Hex(coat)) < lightestStone + LeastDifference), Is.Empty, $"{skin.id}: {lightestStone}");
        }
    }

    [Test]
    public void ACrowdWithOneKindOfWeaponIsOfManyColours()
    {
        const int Crowd = 5;

        var body = new CreatureFigure("hero/skeleton");
        string coat = FoeDress.borrowedWardrobes.Single(wardrobe => wardrobe.Folder == body.folder).Coat.Split(' ')[1];
        foreach (var skin in DungeonRoomSkin.All.Where(static skin => skin.dressOfFoes != null))
        {
            foreach (var place in skin.Times.SelectMany(static rooms => rooms))
            {
                var crowd = Enumerable.Range(700, Crowd).Select(number => skin.dressOfFoes!.OnBorrowed(body, number, place).colors!.Apply($"<svg viewBox=\"0 0 1 1\" fill=\"#{coat}\""));
                Assert.That(crowd, Is.Unique, $"{skin.id}, {place}");
            }
        }
    }

    [Test]
    public void EveryFlyerLooksAtOneFromTheSamePlace()
    {
        foreach (var brood in FlyerBrood.All)
        {
            Assert.That(new[] { brood.Head, brood.Wing, brood.Blade }, Is.SubsetOf(Pictures.Names));
            Assert.That(Pictures.Get(brood.Head).Sockets, Is.EquivalentTo(Pictures.Get("enemy/zavivu/head").Sockets), brood.Head);
        }
    }

    [Test]
    public void NoFoeHasTheGoldenMoonOfTheSecondHero()
    {
        string head = Pictures.Read(Pictures.Get("enemy/crescent_warrior/head").File!).Replace("#ffe98a", ""); // its pupils
        Assert.That(Golden(head), Is.Not.Empty);
        foreach (var warrior in CreatureTemplate.All.Where(static template => template.figure?.folder == "enemy/crescent_warrior"))
        {
            foreach (var skin in DungeonRoomSkin.All.Where(static skin => skin.dressOfFoes != null))
            {
                var dress = skin.dressOfFoes!;
                foreach (var look in new[] { dress.On(warrior.figure!, choice: 0), dress.OnBorrowed(warrior.figure! with { colors = null }, number: 0) })
                    Assert.That(Golden(look.colors!.Apply(head)).Except(Golden(look.colors.Covering!)), Is.Empty, $"{warrior.id}, {skin.id}");
            }
        }

        static IEnumerable<Color> Golden(string svg) =>
            svg.Split('#').Where(static text => text.Length >= 6 && Color.TryHex(text.AsSpan(0, 6), out _)).Select(static text => Color.Hex(text[..6]))
                .Where(static color => MathF.Min(color.R, color.G) > 0.65f && color.B < 0.8f * MathF.Min(color.R, color.G));
    }
}
