using Cindervale.Desktop;

namespace Cindervale.Tests;

public sealed class GalleryTests : EngineTest
{
    private static IEnumerable<TestCaseData> Pages => Gallery.Pages.Select(static page => new TestCaseData(page).SetArgDisplayNames(page.Name));

    /// <summary>An exception or an error in the log fails it as well.</summary>
    [TestCaseSource(nameof(Pages))]
    public void EveryPagePlaysWithoutGarbage(GalleryPage page)
    {
        page.Build();
        Run(seconds: 30f); // lets lists and pools grow to their size

        Assert.That(Garbage.Of(() => Run(seconds: 6f)), Is.Zero, "bytes of garbage");
    }

    [Test]
    public void ASoundIsHeardWhenItsNameIsClicked()
    {
        Gallery.Pages.Single(static page => page.Name == "sounds").Build();
        Step(2); // the board fills, then it is laid out
        Click("mage_hit");
        Assert.That(Engine.SoundsPlayed, Does.Contain("mage_hit"));
    }
}
