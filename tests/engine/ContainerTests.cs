namespace Cindervale.Tests;

public sealed class ContainerTests
{
    [Test]
    public void AnOrderedMapKeepsItsOrderWhileItIsChangedDuringAWalk()
    {
        var map = new OrderedMap<int, string>();
        for (int i = 0; i < 100; i++)
            map.Add(i, "");

        var walked = new List<int>();
        foreach (var (key, _) in map)
        {
            walked.Add(key);
            map.Remove(key);
            map.Remove(key + 1);
            if (key == 50)
                map.Add(1000, "");
        }

        Assert.That(walked, Is.EqualTo(Enumerable.Range(0, 50).Select(i => i * 2).Append(1000)));
        Assert.That(map, Is.Empty);
        map.Add(5, "five");
        map.Add(3, "three");
        map.Add(4, "four");
        map.Remove(5);
        map.Add(5, "new five");
        Assert.That(map.Values, Is.EqualTo(new[] { "three", "four", "new five" }));
        Assert.That(map.At(1).Key, Is.EqualTo(4));
    }

    /// <summary>Runs are grown from these numbers: if they change, every shared seed means another dungeon.</summary>
    [Test]
    public void ASeedMeansTheSameForEver()
    {
        RandomGenerator.State = new RandomState(1, 2, 3, 4);
        Assert.That(Enumerable.Range(0, 4).Select(_ => RandomGenerator.NextWord()), Is.EqualTo(new uint[] { 11520, 0, 5927040, 70819200 }));

        RandomGenerator.Seed(2026);
        Assert.That(Enumerable.Range(0, 5).Select(_ => RandomGenerator.Range(-500, 500)), Is.EqualTo(new[] { -166, -328, -96, -195, 131 }));
    }
}
