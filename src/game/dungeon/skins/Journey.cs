namespace Cindervale;

/// <summary>
/// What a party has seen on its way to a room, as far as it decides how the room looks: nothing shall repeat soon, even where one landscape comes twice running.
/// All follows from the plans of the run. So it is the same on all machines, and nobody saves it.
/// </summary>
public sealed class Journey
{
    private const int RoomsOfAge = 10;
    private const int SightsOfRoom = 2; // with all that there are, they last for 36 rooms

    private readonly Dictionary<string, int> lastSeen = []; // in which room
    private readonly Dictionary<DungeonRoomSkin, Queue<(string Sight, int LastSeen)>> sightsToCome = [];
    private readonly uint seed;

    /// <summary>Which of the places of its landscape it is.</summary>
    public Scenery Place { get; private set; } = null!;

    /// <summary>How many rooms of its landscape come before it.</summary>
    public int Number { get; private set; }

    /// <summary>
    /// What has come over its landscape: nothing if the party came there in the first rooms, something else if it was deeper then, and something else each time that it comes again.
    /// </summary>
    public Age? Age { get; private set; }

    /// <summary>What one sees in place of a wall; null where there is one.</summary>
    public Vista? Vista { get; private set; }

    /// <summary>What its windows show; null under the open sky.</summary>
    public string? Window { get; private set; }

    /// <summary>What is painted on the walls of its halls; null for nothing.</summary>
    public string? Mural { get; private set; }

    /// <summary>The large things that are carved beside its way: <c>prop/sight_[tile set]_[shape]</c>.</summary>
    public string[] Sights { get; } = new string[SightsOfRoom];

    /// <param name="landscapes">Those of all rooms, from the first one of the run up to this.</param>
    /// <param name="seed">Of the run: in each, everything comes in another order.</param>
    public Journey(IEnumerable<DungeonRoomSkin> landscapes, int seed)
    {
        int start = StartOf(seed);
        this.seed = (uint)seed;
        foreach (var landscape in DungeonRoomSkin.All.Where(static landscape => landscape.Sights.Length > 0))
            sightsToCome.Add(landscape, new(landscape.Sights.OrderBy(TurnOf).Select(static sight => (sight, -1))));
        var (numbers, firstRooms) = (new Dictionary<DungeonRoomSkin, int>(), new Dictionary<DungeonRoomSkin, int>());
        foreach (var (room, landscape) in landscapes.Index())
        {
            Number = numbers.GetValueOrDefault(landscape);
            numbers[landscape] = Number + 1;
            firstRooms.TryAdd(landscape, room);
            Age = landscape.GetAge(firstRooms[landscape] / RoomsOfAge + landscape.VisitOf(Number), start);
            Place = landscape.GetScenery(Number, start);
            Vista = Place.Vista == null ? null : DungeonRoomSkin.Vistas[ChooseOldest(room, landscape.Skies)!];
            Window = Place.Vista != null ? null
                : Place.LooksEast ? ChooseOldest(room, landscape.windowsAtNight, landscape.windowsToTheEast)
                : ChooseOldest(room, landscape.windows, landscape.windowsToTheWest);
            Mural = ChooseOldest(room, landscape.murals, landscape.GetSeason(Age).murals);
            for (int i = 0; i < SightsOfRoom && sightsToCome.TryGetValue(landscape, out var own); i++)
                Sights[i] = NextSight(room, own);
        }
    }

    /// <summary>Each run walks through the looks of its landscapes from another one on.</summary>
    public static int StartOf(int seed) => (int)((uint)seed % 300);

    /// <summary>One of its own as long as there are new ones, then whatever nobody has seen for the longest time.</summary>
    private string NextSight(int room, Queue<(string Sight, int LastSeen)> own)
    {
        var from = own;
        foreach (var others in sightsToCome.Values)
        {
            if (others.Peek().LastSeen < from.Peek().LastSeen)
                from = others;
        }

        string sight = from.Dequeue().Sight;
        from.Enqueue((sight, room));
        return sight;
    }

    /// <summary>Whatever nobody has seen for the longest time. Where that is true of many, each run begins with another one.</summary>
    private string? ChooseOldest(int room, params ReadOnlySpan<string[]> choices)
    {
        var (oldest, seen, turn) = (default(string), room, 0u);
        foreach (string[] choice in choices)
        {
            foreach (string next in choice)
            {
                int last = lastSeen.GetValueOrDefault(next, -1);
                if (last > seen || last == room)
                    continue;
                uint turnOfNext = TurnOf(next);
                if (last < seen || turnOfNext < turn)
                    (oldest, seen, turn) = (next, last, turnOfNext);
            }
        }

        if (oldest != null)
            lastSeen[oldest] = room;
        return oldest;
    }

    /// <summary>The same on all machines.</summary>
    private uint TurnOf(string thing)
    {
        uint turn = seed;
        foreach (char letter in thing)
            turn = (turn ^ letter) * 16777619;
        return (turn ^ turn >> 15) * 0x5bd1e995;
    }
}
