/*
 * Checks the ordered map by changing it during a walk, and by playing thousands of random
 * operations on it beside a Dictionary, whose answers count as right. The random generator picks
 * those operations, and its own numbers are pinned for a fixed state and a fixed seed. Its state
 * is set before each series of draws, since the results depend on it.
 */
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
            // At 0 both 0 and 1 go, so the walk must reach 2 next; at 1000 the second removal
            // finds nothing.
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
        // Gives up the first place, so that adding 5 again puts it last and 4 moves to position 1.
        map.Remove(5);
        map.Add(5, "new five");
        Assert.That(map.Values, Is.EqualTo(new[] { "three", "four", "new five" }));
        Assert.That(map.At(1).Key, Is.EqualTo(4));
    }

    private enum Small : byte { }

    [Test]
    public void AnOrderedMapFindsWhatADictionaryFinds()
    {
        Compare(static number => (Small)number);
        Compare(static number => (ushort)(number * 257));
        Compare(static number => number * long.MaxValue / 256);
        Compare(static number => new Vector2(number, -number));
        // 5 and 133 both give "5" in separate string objects, so keys must match by content.
        Compare(static number => $"{number % 128}");

        static void Compare<T>(Func<int, T> keyOf) where T : notnull
        {
            var (map, dictionary) = (new OrderedMap<T, int>(), new Dictionary<T, int>());
            RandomGenerator.Seed(1);
            for (int i = 0; i < 5000; i++)
            {
                var key = keyOf(RandomGenerator.Range(0, 256));
                if (RandomGenerator.Range(0, 2) == 0)
                    Assert.That(map.Remove(key), Is.EqualTo(dictionary.Remove(key)));
                else
                    map[key] = dictionary[key] = i;
                Assert.That(map.Count, Is.EqualTo(dictionary.Count));
            }

            // Ignores order, which a Dictionary doesn't promise.
            Assert.That(map, Is.EquivalentTo(dictionary));
            foreach (var (key, value) in dictionary)
                Assert.That(map[key], Is.EqualTo(value));
        }
    }

    /// <summary>Runs are grown from these numbers: if they change, every shared seed means another dungeon.</summary>
    [Test]
    public void ASeedMeansTheSameForEver()
    {
        // Sets the state directly, leaving Seed and Range to the second check.
        RandomGenerator.State = new RandomState(1, 2, 3, 4);
        Assert.That(Enumerable.Range(0, 4).Select(_ => RandomGenerator.NextWord()), Is.EqualTo(new uint[] { 11520, 0, 5927040, 70819200 }));

        RandomGenerator.Seed(2026);
        Assert.That(Enumerable.Range(0, 5).Select(_ => RandomGenerator.Range(-500, 500)), Is.EqualTo(new[] { -166, -328, -96, -195, 131 }));
    }
}
