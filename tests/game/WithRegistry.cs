/*
 * Builds Database.Global once before a fixture's tests and drops it after the last, so the tests
 * of a derived fixture share one database and whatever they change in it.
 */
namespace Cindervale.Tests;

/// <summary>Tests that need to look things up, but no scene.</summary>
public abstract class WithRegistry
{
    [OneTimeSetUp]
    public void Register()
    {
        Database.Global = new Database();
        Database.Global.RebuildDatabase();
    }

    [OneTimeTearDown]
    public void Forget() => Database.Global = null!;

    protected static Database Registry => Database.Global;

    protected static SeedFactory Seed(int seed)
    {
        var seedFactory = new SeedFactory();
        seedFactory.InitSeedFactory(seed);
        return seedFactory;
    }
}
