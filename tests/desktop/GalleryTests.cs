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
        Run(seconds: 6f); // lets lists and pools grow to their size

        long before = GC.GetAllocatedBytesForCurrentThread();
        Run(seconds: 6f);
        Assert.That(GC.GetAllocatedBytesForCurrentThread() - before, Is.Zero, "bytes of garbage");
    }
}
