namespace Cindervale;

/// <summary>Something whose distance is measured.</summary>
public interface IPingable
{
    string Address { get; }
    ushort Port_TCP { get; }

    /// <summary>Null until somebody asks.</summary>
    PingRequest? Ping { get; set; }

    void OnPingUpdated();
}

/// <summary>Measures how far away the entries of lists are, and tells each when it is known.</summary>
public sealed class PingUpdater : CinderBehaviour
{
    private readonly List<IPingable> pingables = [];

    public void BeginUpdatingPing(IPingable pingable)
    {
        pingable.Ping = Web.Ping(pingable.Address, pingable.Port_TCP);
        pingables.Add(pingable);
        Enabled = true;
    }

    public override void Frame()
    {
        for (int i = pingables.Count - 1; i >= 0; i--)
        {
            if (pingables[i].Ping is { IsDone: false })
                continue;
            var measured = pingables[i];
            pingables.RemoveAt(i);
            measured.OnPingUpdated();
        }

        Enabled = pingables.Count > 0;
    }
}

/// <summary>The nearest first; those who have not answered come last.</summary>
public sealed class PingSorter : IComparer<IPingable>
{
    public int Compare(IPingable? x, IPingable? y) => Distance(x).CompareTo(Distance(y));

    private static uint Distance(IPingable? pingable) => (uint)(pingable?.Ping?.Milliseconds ?? -1);
}
