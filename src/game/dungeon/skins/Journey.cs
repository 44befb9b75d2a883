namespace Cindervale;

/// <summary>
/// What a party has seen on its way to a room, as far as it decides how the room looks: nothing shall repeat soon, even where one landscape comes twice running.
/// All follows from the plans of the run. So it is the same on all machines, and nobody saves it.
/// </summary>
public sealed class Journey
{
    private readonly Dictionary<string, int> lastSeen = []; // in which room

    /// <summary>How many rooms of its landscape come before it.</summary>
    public int Number { get; private set; }

    /// <summary>What its windows show.</summary>
    public string Window { get; private set; } = "";

    /// <summary>What is painted on the walls of its halls; null for nothing.</summary>
    public string? Mural { get; private set; }

    /// <param name="landscapes">Those of all rooms, from the first one of the run up to this.</param>
    /// <param name="start">As of <see cref="DungeonRoomSkin.GetScenery"/>.</param>
    public Journey(IEnumerable<DungeonRoomSkin> landscapes, int start)
    {
        var numbers = new Dictionary<DungeonRoomSkin, int>();
        foreach (var (room, landscape) in landscapes.Index())
        {
            Number = numbers.GetValueOrDefault(landscape);
            numbers[landscape] = Number + 1;
            bool looksEast = landscape.GetScenery(Number, start).LooksEast;
            Window = looksEast ? ChooseOldest(room, start, landscape.windowsAtNight, DungeonRoomSkin.windowsToTheEast)! : ChooseOldest(room, start, landscape.windows, DungeonRoomSkin.windowsToTheWest)!;
            Mural = ChooseOldest(room, start, landscape.murals, landscape.GetSeason(Number).murals);
        }
    }

    /// <summary>Whatever nobody has seen for the longest time; at first what belongs there.</summary>
    private string? ChooseOldest(int room, int start, params ReadOnlySpan<string[]> choices)
    {
        string? oldest = null;
        int seen = room;
        foreach (string[] choice in choices)
        {
            for (int i = 0; i < choice.Length; i++)
            {
                string next = choice[(i + start) % choice.Length];
                if (lastSeen.GetValueOrDefault(next, -1) < seen)
                    (oldest, seen) = (next, lastSeen.GetValueOrDefault(next, -1));
            }
        }

        if (oldest != null)
            lastSeen[oldest] = room;
        return oldest;
    }
}
