/*
 * Fails with the list of faults that ContentCheck.Run finds, if any.
 */
namespace Cindervale.Tests;

public class ContentTests
{
    [Test]
    public void AllNamesLeadSomewhere() => Assert.That(ContentCheck.Run().Faults, Is.Empty);
}
