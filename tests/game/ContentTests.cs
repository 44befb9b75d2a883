namespace Cindervale.Tests;

public class ContentTests
{
    [Test]
    public void AllNamesLeadSomewhere() => Assert.That(ContentCheck.Run(), Is.Empty);
}
