/*
 * Holds the list of libraries against the dependency file that the build writes beside the tests,
 * and the rows of the About page against the addresses that are set.
 */
using System.Text.Json;

namespace Cindervale.Tests;

/// <summary>What the game says about itself.</summary>
public sealed class NotesTests : GameTest
{
    [TestCase("Cindervale2"), TestCase("Cindervale2Server")]
    public void EveryLibraryIsNamedWithItsVersionAndItsLicence(string program)
    {
        using var built = JsonDocument.Parse(System.IO.File.ReadAllText(Path.Combine(AppContext.BaseDirectory, $"{program}.deps.json")));
        // The keys of this object have the form name/version, which the check below puts together
        // from Package and Version. Projects are not of the type "package" and drop out.
        var used = built.RootElement.GetProperty("libraries").EnumerateObject()
            .Where(static library => library.Value.GetProperty("type").GetString() == "package"
                && !library.Name.Contains("NativeAssets", StringComparison.Ordinal))
            .Select(static library => library.Name);
        // The list may name more than is used, but nothing used may be missing.
        Assert.That(Library.All.Select(static library => $"{library.Package}/{library.Version}"), Is.SupersetOf(used));
        Assert.That(Library.All.Where(static library => library.LicenceText.Length < 500), Is.Empty);
    }

    [Test]
    public void PlacesWithoutAnAddressHaveNoRow()
    {
        Assert.That(Titles(), Is.EqualTo(["About", "Controllers", "Privacy"]));
        (Makers.IssueTracker, Makers.Chat, Makers.Website) = ("https://example.org/faults", "https://example.org/chat", "https://example.org");
        Assert.That(Titles(), Is.EqualTo(["About", "Controllers", "Privacy", "Known faults", "Help and contact", "Players' chat"]));

        static IEnumerable<string> Titles()
        {
            var page = Game.GetCategory(CategoryID.About)!;
            // Rows are made when the page is built, so changed addresses need a new build to show.
            page.RebuildItems();
            return page.items.Select(static item => item.action.Title);
        }
    }
}
