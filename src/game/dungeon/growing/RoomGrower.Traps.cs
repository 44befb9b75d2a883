/*
 * Goes once through the dug cells and puts traps into them by chance. PlaceTraps draws a group and
 * a trap from it, and PlaceTrap looks for a position in the cell where it fits. Each trap can
 * narrow the choice for later cells through reservedRows, reservedColumns and
 * pathBlockingTrapCells, so the order of the cells matters. Whatever fills trapFreeRows and
 * bannedCells must have run before.
 */
namespace Cindervale;

internal sealed partial class RoomGrower
{
    // Seconds in which a pinwheel crosses the room.
    private const float PinwheelMinDuration = 2.5f;
    private const float PinwheelMaxDuration = 3.5f;

    private readonly HashSet<Vector2> pathBlockingTrapCells = [];

    /// <summary>Every cell may get one, in the order in which it was dug.</summary>
    private void PlaceTraps()
    {
        if (room.HasModifier(static modifier => modifier.NoTraps))
            return;
        var frequentGroup = ruleset.GetTrapGroup(room.FromModifiers(static modifier => modifier.HighChanceTrap));
        int chanceFactor = room.HasModifier(static modifier => modifier.ManyTraps) ? 2 : 1;
        foreach (var cell in room.wallVectors)
        {
            if (trapFreeRows.Contains((int)cell.Y))
                continue;
            var group = DrawTrapGroup(frequentGroup);
            // A cell that fails gets no second draw. Dangerous groups are barred from rooms 0 and
            // 1. A chance of 60 doubled is 120, which is cut to 100 before it becomes a byte.
            if (group.isDangerous && roomNumber < FirstRoomWithDangerousTraps || !sf.LuckyRoll((byte)Math.Min(group.chance * chanceFactor, 100)))
                continue;
            var trapID = group.GetRandomTrapTemplate(sf);
            if (!trapID.IsElementalSpinner() || !bannedCells.Contains(cell))
                PlaceTrap(trapID, cell);
        }
    }

    private TrapGroup DrawTrapGroup(TrapGroup? frequentGroup)
    {
        if (cheats.forceTrapGroup.Decides(out var forced))
            return forced;
        // The frequent group gets half of the draws outright and may come up in the other half as
        // well.
        return frequentGroup != null && sf.GetRandomInt(0, 2) == 0 ? frequentGroup : ruleset.GetRandomTrapGroup(sf);
    }

    private void PlaceTrap(DungeonRoomObjectID trapID, Vector2 cell)
    {
        var positions = trapID.ValidPositions()
            .Where(position => position.IsValidFromWallVector(cell, room, reservedColumns, reservedRows, trapID, pathBlockingTrapCells)).ToArray();
        if (positions.Length == 0)
            return;
        var chosen = DrawFrom(positions);
        var trap = trapID == DungeonRoomObjectID.Trap_Pinwheel ? NewPinwheel(cell, chosen) : TrapStruct.New(trapID, cell, chosen, sf);
        if (trap == null)
            return;
        blob.Add(trap);
        // Reserved only now that the trap exists; a pinwheel without a way to run must not block a
        // row or column.
        if (trapID.ShouldReserveColumnOrRow())
        {
            if (chosen.IsHorizontal())
                reservedRows.Add((int)cell.Y);
            else if (chosen.IsVertical())
                reservedColumns.Add((int)cell.X);
        }

        if (trapID.BlocksPath())
            pathBlockingTrapCells.Add(cell);
    }

    /// <summary>It runs to and fro between its block and the one on the other side. Null where there is no way to run.</summary>
    private TrapStruct? NewPinwheel(Vector2 cell, TrapPositionID position)
    {
        var step = position.IntoTheRoom();
        var end = cell;
        // Follows the dug cells until rock comes: from x = 2 going east, with 3 to 5 open, the end
        // is 5.
        while (room.wallVectors.Contains(end + step))
            end += step;
        if (end == cell)
            return null;
        // The duration does not depend on the distance, so a pinwheel with a longer way runs
        // faster.
        return TrapStruct.NewStructForPinwheel(
            cell, position, WorldPosition(cell.PlusY(0.5f)), WorldPosition(end.PlusY(0.5f)), sf.GetRandomFloat(PinwheelMinDuration, PinwheelMaxDuration));
    }
}
