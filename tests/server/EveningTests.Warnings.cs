/*
 * Checks that a foe's warning flame shows in both games at nearly the same time. The flames of
 * both are sampled side by side for some seconds in a room; each rise in the first game counts as
 * a blow and needs a flame in the second close to it. Rooms follow until at least eight blows are
 * counted.
 */
namespace Cindervale.Tests;

public sealed partial class EveningTests
{
    private const int Late = 9; // frames

    /// <summary>Also of the later blows of a row.</summary>
    [Test]
    public void FriendsSeeTheSameWarnings()
    {
        Meet(players: 2, GameTest.ChanceOr(4));
        games.ForEach(static game => game.LetFoesStrikeInRows());
        for (int blows = 0, room = 0; blows < 8;)
        {
            PlayUntil(() => Run.CurrentRoomNumber > room && games.TrueForAll(static game => game.IsInRun), heroesPlay: true);
            room = Run.CurrentRoomNumber;
            games.ForEach(static game => game.Rest());
            foreach (var (foe, seen) in WatchFlames(seconds: 15))
            {
                for (int i = 1; i < seen.Count - Late; i++)
                {
                    // Only the sample that crosses 0.5 upwards counts, so a flame that stays high
                    // is one blow.
                    if (seen[i].Here < 0.5f || seen[i - 1].Here >= 0.5f)
                        continue;
                    blows++;
                    // For i = 20 the samples 11 to 28 are searched, so the friend's flame may come
                    // earlier or later.
                    Assert.That(seen[Math.Max(0, i - Late)..(i + Late)].Max(static one => one.There), Is.GreaterThan(0.3f), $"blow {blows}, of {foe} in room {room}");
                }
            }
        }
    }

    private Dictionary<string, List<(float Here, float There)>> WatchFlames(int seconds)
    {
        var flames = new Dictionary<string, List<(float Here, float There)>>();
        for (int frame = 0; frame < seconds * 60; frame++)
        {
            if (frame % 300 == 0)
                games.ForEach(static game => game.StandBesideFoe());
            PlayFor(1, heroesPlay: false);
            Dictionary<string, float> here = games[0].Flames, there = games[1].Flames;
            foreach (string foe in here.Keys.Intersect(there.Keys))
            {
                flames.TryAdd(foe, []);
                flames[foe].Add((here[foe], there[foe]));
            }
        }

        return flames;
    }
}
