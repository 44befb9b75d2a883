using System.Runtime.CompilerServices;

namespace Cindervale;

// Rules and curses let foes begin in twos and fours, all in one place, and some begin where a trap comes by. Before anybody sees them, each has ground of its own.
public sealed partial class DungeonRoom
{
    private const int CellsToLookAt = 400; // those nearest to the group
    private const int FromEntrance = 4; // cells

    // While groups part.
    private readonly HashSet<Vector2> taken = [];
    private readonly HashSet<Vector2> full = []; // ground on which nobody finds a place any more
    private readonly OrderedSet<Vector2> around = new();

    /// <summary>The first of each group stays where it is, unless a trap comes by there. Whoever finds no free floor stays, too.</summary>
    private void PartGroups(DungeonRoomStruct room)
    {
        foreach (var record in creaturesToCome)
            taken.Add(CellOf(record));
        foreach (var record in creaturesToCome)
        {
            if (full.Contains(CellOf(record)) || !IsBehindOther(record) && !BeginsInWayOfTrap(record, room) || FindFreeFloor(CellOf(record), room) is not { } cell)
                continue;
            taken.Add(cell);
            record.CurrentBodyWorldPosition = SpawnVector.ToWorldPositionWithTiltApplied(cell, room.TiltedAngle);
        }

        taken.Clear();
        full.Clear();
    }

    private static Vector2 CellOf(CreatureStruct record) => new(MathF.Round(record.SpawnVector.X), MathF.Round(record.SpawnVector.Y));

    /// <summary>What turns there would strike it before it could take a step. Online, whoever joins later would see it elsewhere than the others do.</summary>
    private bool BeginsInWayOfTrap(CreatureStruct record, DungeonRoomStruct room)
    {
        var place = record.CurrentBodyWorldPosition;
        return device.IsOffline && MayBeginElsewhere(record) && place == SpawnVector.ToWorldPositionWithTiltApplied(CellOf(record), room.TiltedAngle)
            && FindTrapInWay(Box.Around(place, new Vector2(Scale * 0.5f))) != null;
    }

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
    private Vector2? FindFreeFloor(Vector2 from, DungeonRoomStruct room)
    {
        float toEntrance = MathF.Min(FromEntrance, DistanceToEntrance(from));
        Vector2? found = null;
        around.Clear();
        around.Add(from);
        for (int i = 0; i < around.Count && found == null; i++)
        {
            var cell = around.At(i);
            if (IsBlock(cell + south) && (IsOpen(cell + east) || IsOpen(cell + west)) && !taken.Contains(cell) && DistanceToEntrance(cell) >= toEntrance && IsSafe(cell))
                found = cell;
            foreach (var step in (ReadOnlySpan<Vector2>)[east, west, south, north])
            {
                if (around.Count < CellsToLookAt && IsOpen(cell + step) && !around.Contains(cell + step) && !game.HasBlockOnPoint(InWorld(cell + step)))
                    around.Add(cell + step);
            }
        }

        if (found == null && around.Count < CellsToLookAt)
            full.UnionWith(around);
        else if (found == null)
            full.Add(from);
        around.Clear();
        return found;

        bool IsSafe(Vector2 cell) => !LeadsOut(InWorld(cell)) && !Endangers(Box.Around(InWorld(cell), new Vector2(Scale * 0.5f)));

        Vector2 InWorld(Vector2 cell) => RoomTilt.TiltAboutRoom(cell * Scale, room.TiltedAngle);

        float DistanceToEntrance(Vector2 cell) => spawnPoint.Exists() ? Vector2.Distance(cell, spawnPoint.spawnVector) : FromEntrance;
    }
}
