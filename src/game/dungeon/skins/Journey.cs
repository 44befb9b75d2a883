namespace Cindervale;

/// <summary>
/// What a party has seen on its way to a room, as far as it decides how the room looks: nothing shall repeat soon, even where one landscape comes twice running.
/// All follows from the plans of the run. So it is the same on all machines, and nobody saves it.
/// </summary>
public sealed class Journey
{
    private const int RoomsOfAge = 10;

    private readonly Dictionary<string, int> lastSeen = []; // in which room

    /// <summary>How many rooms of its landscape come before it.</summary>
    public int Number { get; private set; }

    /// <summary>
    /// What has come over its landscape: nothing if the party came there in the first rooms, something else if it was deeper then, and something else each time that it comes again.
    /// </summary>
    public Age? Age { get; private set; }

    /// <summary>What its windows show.</summary>
    public string Window { get; private set; } = "";

    /// <summary>What is painted on the walls of its halls; null for nothing.</summary>
    public string? Mural { get; private set; }

    /// <param name="landscapes">Those of all rooms, from the first one of the run up to this.</param>
    /// <param name="start">As of <see cref="DungeonRoomSkin.GetScenery"/>.</param>
    public Journey(IEnumerable<DungeonRoomSkin> landscapes, int start)
    {
        var (numbers, firstRooms) = (new Dictionary<DungeonRoomSkin, int>(), new Dictionary<DungeonRoomSkin, int>());
        foreach (var (room, landscape) in landscapes.Index())
        {
            Number = numbers.GetValueOrDefault(landscape);
            numbers[landscape] = Number + 1;
            firstRooms.TryAdd(landscape, room);
            Age = landscape.GetAge(firstRooms[landscape] / RoomsOfAge + landscape.VisitOf(Number), start);
            Window = landscape.GetScenery(Number, start).LooksEast
                ? ChooseOldest(room, start, landscape.windowsAtNight, landscape.windowsToTheEast)!
                : ChooseOldest(room, start, landscape.windows, landscape.windowsToTheWest)!;
            Mural = ChooseOldest(room, start, landscape.murals, landscape.GetSeason(Age).murals);
        }
    }

    /// <summary>Whatever nobody has seen for the longest time. Where that is true of many, its own and others come in turn: its own resemble each other.</summary>
    private string? ChooseOldest(int room, int start, string[] own, string[] others)
    {
        string? oldest = null;
        int seen = room;
        for (int i = 0; i < Math.Max(own.Length, others.Length); i++)
        {
            foreach (string[] choice in (ReadOnlySpan<string[]>)[own, others])
            {
                if (i < choice.Length && choice[(i + start) % choice.Length] is var next && lastSeen.GetValueOrDefault(next, -1) is var last && last < seen)
                    (oldest, seen) = (next, last);
            }
        }

        if (oldest != null)
            lastSeen[oldest] = room;
        return oldest;
    }
}
