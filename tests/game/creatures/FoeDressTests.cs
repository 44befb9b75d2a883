namespace Cindervale.Tests;

public sealed class FoeDressTests
{
    [Test]
    public void ExchangesOnlyColoursThatAFigureHas()
    {
        foreach (var wardrobe in FoeDress.wardrobes)
        {
            var looks = CreatureTemplate.All.Where(template => template.figure?.folder == wardrobe.Folder).Select(static template => template.figure!.colors);
            string drawn = string.Concat(
                from picture in Pictures.Names.Where(name => name.StartsWith(wardrobe.Folder + "/", StringComparison.Ordinal))
                let text = System.IO.File.ReadAllText(Pictures.Get(picture).File!)
                from colours in looks.Append(null)
                select colours?.Apply(text) ?? text);
            foreach (string colour in $"{wardrobe.Coat} {wardrobe.Cloth} {wardrobe.Pale} {wardrobe.Metal}".Split(' ', StringSplitOptions.RemoveEmptyEntries))
                Assert.That(drawn, Does.Contain("#" + colour), wardrobe.Folder);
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
        string head = System.IO.File.ReadAllText(Pictures.Get("enemy/crescent_warrior/head").File!).Replace("#ffe98a", ""); // its pupils
        Assert.That(Golden(head), Is.Not.Empty);
        foreach (var warrior in CreatureTemplate.All.Where(static template => template.figure?.folder == "enemy/crescent_warrior"))
        {
            foreach (var skin in DungeonRoomSkin.All.Where(static skin => skin.dressOfFoes != null))
            {
                var colours = skin.dressOfFoes!.On(warrior.figure!, choice: 0).colors!;
                Assert.That(Golden(colours.Apply(head)).Except(Golden(colours.Covering!)), Is.Empty, $"{warrior.id}, {skin.id}");
            }
        }

        Assert.That(Golden("#" + CreatureBodyProfile.Get(CreatureBodyID.CrescentWarrior2)!.LightOfCopy.ToHex()), Is.Empty);

        static IEnumerable<Color> Golden(string svg) =>
            svg.Split('#').Where(static text => text.Length >= 6 && Color.TryHex(text.AsSpan(0, 6), out _)).Select(static text => Color.Hex(text[..6]))
                .Where(static color => MathF.Min(color.R, color.G) > 0.65f && color.B < 0.8f * MathF.Min(color.R, color.G));
    }
}
