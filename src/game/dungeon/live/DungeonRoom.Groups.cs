using System.Runtime.CompilerServices;

namespace Cindervale;

// Rules and curses let foes begin in twos and fours, all in one place, some begin where a trap comes by, and others fill a pit to its edge. Before anybody sees them, each
// has ground of its own.
public sealed partial class DungeonRoom
{
    private const int CellsToLookAt = 400; // those nearest to the group
    private const int FromEntrance = 4; // cells
    private const int MostInVain = 4; // searches for other ground

    // While groups part.
    private readonly Dictionary<Vector2, int> taken = []; // how many places on its floor whoever stands there needs
    private readonly HashSet<Vector2> full = []; // ground on which nobody finds a place any more
    private readonly OrderedSet<Vector2> around = new();

    /// <summary>
    /// The first of each group stays where it is, unless a trap comes by there. Then some leave the floors on which nobody could tell them apart, as long as there is room
    /// elsewhere. Whoever finds no free floor stays, too.
    /// </summary>
    private void PartGroups(DungeonRoomStruct room)
    {
        foreach (var record in creaturesToCome)
            Take(CellOf(record), CreatureAI.PlacesFor(record));
        foreach (var record in creaturesToCome)
        {
            if (IsBehindOther(record) || BeginsInWayOfTrap(record, room))
                FindGround(record, room, mayBeCrowded: true);
        }

        int inVain = 0;
        foreach (var record in creaturesToCome)
        {
            int places = CreatureAI.PlacesFor(record);
            var cell = CellOf(record);
            if (record.aiOverride == CreatureAIOverride.Null && !full.Contains(cell) && BeginsWhereItMay(record, room) && CountTooMany(cell, -places, places) is > 0 and var tooMany
                && !FindGround(record, room, mayBeCrowded: false, tooMany) && ++inVain == MostInVain)
            {
                break; // looking for it takes time
            }
        }

        taken.Clear();
        full.Clear();
    }

    /// <param name="tooMany">Where it is: in a full room it goes to where fewer stand.</param>
    private bool FindGround(CreatureStruct record, DungeonRoomStruct room, bool mayBeCrowded, int tooMany = 1)
    {
        var from = CellOf(record);
        int places = CreatureAI.PlacesFor(record);
        if (full.Contains(from) || FindFreeFloor(from, room, places, mayBeCrowded, tooMany) is not { } cell)
            return false;
        Take(from, -places);
        Take(cell, places);
        record.CurrentBodyWorldPosition = SpawnVector.ToWorldPositionWithTiltApplied(cell, room.TiltedAngle);
        return true;
    }

    private void Take(Vector2 cell, int places) => taken[cell] = taken.GetValueOrDefault(cell) + places;

    /// <summary>On so little floor that nobody could tell them apart.</summary>
    /// <param name="cell">On that floor.</param>
    /// <param name="others">Places that are taken besides.</param>
    /// <param name="own">Places for whoever asks.</param>
    private int CountTooMany(Vector2 cell, int others, int own)
    {
        int cells = 0;
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            for (var next = side < 0 ? cell : cell + east; cells <= CreatureAI.LongestPit && IsOpen(next) && IsBlock(next + south); next.X += side, cells++)
                others += taken.GetValueOrDefault(next);
        }

        return CreatureAI.CountTooMany(cells, others, own);
    }

    private static Vector2 CellOf(CreatureStruct record) => new(MathF.Round(record.SpawnVector.X), MathF.Round(record.SpawnVector.Y));

    /// <summary>What turns there would strike it before it could take a step.</summary>
    private bool BeginsInWayOfTrap(CreatureStruct record, DungeonRoomStruct room) =>
        BeginsWhereItMay(record, room) && FindTrapInWay(Box.Around(record.CurrentBodyWorldPosition, new Vector2(Scale * 0.5f))) != null;

    /// <summary>Online, whoever joins later would see it elsewhere than the others do.</summary>
    private static bool BeginsWhereItMay(CreatureStruct record, DungeonRoomStruct room) => device.IsOffline && MayBeginElsewhere(record)
        && record.CurrentBodyWorldPosition == SpawnVector.ToWorldPositionWithTiltApplied(CellOf(record), room.TiltedAngle);

    private static bool MayBeginElsewhere(CreatureStruct record) =>
        record is { factionID: FactionID.Dark, isBoss: false } && CreatureTemplate.Get(record.creatureTemplateID) is { fliesTowardsTarget: false };

    /// <summary>Nobody who has ever taken a step stands exactly where another one does.</summary>
    private bool IsBehindOther(CreatureStruct record)
    {
        if (!MayBeginElsewhere(record))
            return false;
        foreach (var other in creaturesToCome)
        {
            if (other == record)
                return false;
            if (other.CurrentBodyWorldPosition == record.CurrentBodyWorldPosition)
                return true;
        }

        return false;
    }

    /// <summary>No door and no trap is between or there, and it is no closer to whoever comes in.</summary>
    [MethodImpl(FastFromTheStart)]
    private Vector2? FindFreeFloor(Vector2 from, DungeonRoomStruct room, int places, bool mayBeCrowded, int tooMany)
    {
        float toEntrance = MathF.Min(FromEntrance, DistanceToEntrance(from));
        Vector2? found = null, crowded = null;
        around.Clear();
        around.Add(from);
        for (int i = 0; i < around.Count && found == null; i++)
        {
            var cell = around.At(i);
            if (IsBlock(cell + south) && (IsOpen(cell + east) || IsOpen(cell + west)) && taken.GetValueOrDefault(cell) == 0 && DistanceToEntrance(cell) >= toEntrance
                && CountTooMany(cell, 0, places) >= tooMany is var isCrowded && !(isCrowded && (crowded != null || !mayBeCrowded)) && IsSafe(cell))
            {
                if (isCrowded)
                    crowded = cell;
                else
                    found = cell;
            }

            foreach (var step in (ReadOnlySpan<Vector2>)[east, west, south, north])
            {
                if (around.Count < CellsToLookAt && IsOpen(cell + step) && !around.Contains(cell + step) && !game.HasBlockOnPoint(InWorld(cell + step)))
                    around.Add(cell + step);
            }
        }

        found ??= crowded;
        if (found == null && mayBeCrowded && around.Count < CellsToLookAt)
            full.UnionWith(around);
        else if (found == null && mayBeCrowded)
            full.Add(from);
        around.Clear();
        return found;

        bool IsSafe(Vector2 cell) => !LeadsOut(InWorld(cell)) && !Endangers(Box.Around(InWorld(cell), new Vector2(Scale * 0.5f)));

        Vector2 InWorld(Vector2 cell) => RoomTilt.TiltAboutRoom(cell * Scale, room.TiltedAngle);

        float DistanceToEntrance(Vector2 cell) => spawnPoint.Exists() ? Vector2.Distance(cell, spawnPoint.spawnVector) : FromEntrance;
    }
}
