/*
 * Compares foes by the text of their pictures: Draw joins the pictures of a figure, recoloured,
 * into one string. One test looks in it for each colour that a wardrobe names, the other demands
 * that no two main enemies give the same string under any landscape's dress.
 */
namespace Cindervale.Tests;

public sealed class FoeDressTests
{
    /// <summary>
    /// A figure of the template's own goes before the one of its body.
    /// </summary>
    private static readonly CreatureFigure[] foes = [.. CreatureTemplate.All.Where(static template => template.isMainEnemy)
        .Select(static template => template.figure ?? CreatureBodyProfile.Get(template.creatureBodyID)!.figure)];

    /// <summary>
    /// The slash keeps out folders whose names merely begin alike. A figure without colours of its
    /// own gives the pictures as they are.
    /// </summary>
    private static string Draw(CreatureFigure figure) => string.Concat(
        Pictures.Names.Where(name => name.StartsWith(figure.folder + "/", StringComparison.Ordinal))
            .Select(name => Pictures.Read(name)).Select(text => figure.colors?.Apply(text) ?? text));

    [Test]
    public void EveryColourOfAWardrobeIsWorn()
    {
        foreach (var wardrobe in FoeDress.wardrobes)
        {
            string drawn = string.Concat(foes.Where(figure => figure.folder == wardrobe.Folder).Select(Draw));
            // Each part may name several colours with spaces between them, or none.
            foreach (string colour in $"{wardrobe.Coat} {wardrobe.Cloth} {wardrobe.Pale} {wardrobe.Metal}".Split(' ', StringSplitOptions.RemoveEmptyEntries))
                Assert.That(drawn, Does.Contain("#" + colour), wardrobe.Folder);
        }
    }

    /// <summary>Whatever an element has coloured on all of a kind stays.</summary>
    [Test]
    public void WhoIsOfAnotherElementLooksDifferentInEachLandscape()
    {
        // OfType leaves out the skins that have no dress.
        foreach (var dress in DungeonRoomSkin.All.Select(static skin => skin.dressOfFoes).OfType<FoeDress>())
            Assert.That(foes.Select(figure => Draw(dress.On(figure))), Is.Unique);
    }
}
