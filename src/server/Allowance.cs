namespace Cindervale.Server;

/// <summary>What each network may use of something that all share: so much at once, and with time as much again. Bears calls from any thread.</summary>
internal sealed class Allowance(double most, double perSecond)
{
    private const int MostNetworks = 10_000; // before those are forgotten that have all of it again

    private readonly Dictionary<string, (double Left, double At)> used = [];

    /// <summary>Letters in the log. Of a network that gives cause for pages and pages, the rest is left out: its owner needs the disk for runs.</summary>
    public static Allowance OfLog() => new(most: 200_000, perSecond: 1000.0);

    /// <summary>False if that network has used up its own.</summary>
    /// <param name="place">The network.</param>
    /// <param name="amount">What it wants.</param>
    /// <param name="isGone">It has had it already, and gets that much less later on.</param>
    public bool Take(string place, double amount = 1.0, bool isGone = false)
    {
        lock (used)
        {
            double now = Clock.Uptime;
            if (used.Count >= MostNetworks)
            {
                foreach (string rested in used.Where(network => LeftOf(network.Value, now) >= most).Select(static network => network.Key).ToList())
                    used.Remove(rested);
            }

            double left = used.TryGetValue(place, out var before) ? LeftOf(before, now) : most;
            if (left < amount && !isGone)
                return false;
            used[place] = (Math.Max(left - amount, -most), now);
            return left >= amount;
        }
    }

    private double LeftOf((double Left, double At) before, double now) => Math.Min(before.Left + (now - before.At) * perSecond, most);
}
