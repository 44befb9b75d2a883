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
}
