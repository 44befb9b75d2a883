using static Cindervale.DungeonRoomObjectID;

namespace Cindervale;

/// <summary>What the makers of rooms need to know of a trap.</summary>
public static class TrapTemplates
{
    // Nothing is mounted on floors but blades that rise from them: everybody stands there, and chests do, too.
    private static readonly TrapPositionID[] walls = [TrapPositionID.Ceiling, TrapPositionID.EastBlock, TrapPositionID.WestBlock];
    private static readonly TrapPositionID[] allSides = [TrapPositionID.Ceiling, TrapPositionID.EastBlock, TrapPositionID.Floor, TrapPositionID.WestBlock];

    // In the bend of a tunnel, the arm would bar the way; all of these leave room to pass.
    private static readonly TrapPositionID[] roundPivots =
    [
        TrapPositionID.SpinnerTrap_Top, TrapPositionID.SpinnerTrap_Right, TrapPositionID.SpinnerTrap_Bottom, TrapPositionID.SpinnerTrap_Left,
        TrapPositionID.SpinnerTrap_Center,
    ];

    /// <summary>Where it can be mounted. Draws pick by index.</summary>
    public static IReadOnlyList<TrapPositionID> ValidPositions(this DungeonRoomObjectID trapID) =>
        trapID.IsElementalSpinner() ? roundPivots : trapID == Trap_Pinwheel ? allSides : walls;

    public static bool IsElementalSpinner(this DungeonRoomObjectID trapID) =>
        trapID is Trap_ElementalSpinner_Fire or Trap_ElementalSpinner_Arcane or Trap_ElementalSpinner_Poison;

    /// <summary>Turns round a pivot and comes into the room at any angle.</summary>
    public static bool UsesZRotation(this DungeonRoomObjectID trapID) => trapID.IsElementalSpinner();

    /// <summary>Other traps keep a distance.</summary>
    public static bool BlocksPath(this DungeonRoomObjectID trapID) => trapID.IsElementalSpinner();

    /// <summary>It reaches across the room: a second one in the same line would leave nowhere to stand.</summary>
    public static bool ShouldReserveColumnOrRow(this DungeonRoomObjectID trapID) => trapID is Trap_FireTrap or Trap_LightningTrap or Trap_Pinwheel;
}

public static class TrapPosition
{
    // All eight neighbours of a cell, clockwise from the one above.
    private static readonly Vector2[] neighbours = [new(0, 1), new(1, 1), new(1, 0), new(1, -1), new(0, -1), new(-1, -1), new(-1, 0), new(-1, 1)];

    public static bool IsHorizontal(this TrapPositionID position) => position is TrapPositionID.EastBlock or TrapPositionID.WestBlock;
    public static bool IsVertical(this TrapPositionID position) => position is TrapPositionID.Ceiling or TrapPositionID.Floor;

    /// <summary>The way from the block on which a trap is mounted into the room.</summary>
    public static Vector2 IntoTheRoom(this TrapPositionID position) => position switch
    {
        TrapPositionID.Ceiling => new(0, -1),
        TrapPositionID.EastBlock => new(-1, 0),
        TrapPositionID.Floor => new(0, 1),
        TrapPositionID.WestBlock => new(1, 0),
        _ => default,
    };

    /// <summary>Whether a trap can be mounted there.</summary>
    /// <param name="position">Its place in the cell.</param>
    /// <param name="cell">An open cell.</param>
    /// <param name="room">Only its shape counts.</param>
    /// <param name="reservedColumns">For traps that reach across the room.</param>
    /// <param name="reservedRows">Likewise.</param>
    /// <param name="trapID">The trap.</param>
    /// <param name="pathBlockingTrapCells">Where something turns already.</param>
    public static bool IsValidFromWallVector(
        this TrapPositionID position, Vector2 cell, DungeonRoomStruct room, HashSet<int> reservedColumns, HashSet<int> reservedRows,
        DungeonRoomObjectID trapID, HashSet<Vector2> pathBlockingTrapCells)
    {
        switch (position)
        {
            case TrapPositionID.Ceiling or TrapPositionID.Floor:
                return IsSolid(-position.IntoTheRoom()) && !(trapID.ShouldReserveColumnOrRow() && reservedColumns.Contains((int)cell.X));
            case TrapPositionID.EastBlock or TrapPositionID.WestBlock:
                return IsSolid(-position.IntoTheRoom()) && !(trapID.ShouldReserveColumnOrRow() && reservedRows.Contains((int)cell.Y));
            case TrapPositionID.SpinnerTrap_Top:
                return IsSolid(new(0, 1)) && HasRoomAround(awayFrom: 0);
            case TrapPositionID.SpinnerTrap_Right:
                return IsSolid(new(1, 0)) && HasRoomAround(awayFrom: 2);
            case TrapPositionID.SpinnerTrap_Bottom:
                return IsSolid(new(0, -1)) && HasRoomAround(awayFrom: 4);
            case TrapPositionID.SpinnerTrap_Left:
                return IsSolid(new(-1, 0)) && HasRoomAround(awayFrom: 6);
            case TrapPositionID.SpinnerTrap_Center:
                for (int i = 0; i < neighbours.Length; i++)
                {
                    if (IsSolid(neighbours[i]) || i % 2 == 0 && pathBlockingTrapCells.Contains(cell + neighbours[i]))
                        return false;
                }

                return true;
            case TrapPositionID.SpinnerTrap_TopRight:
                return IsSolid(new(0, 1)) && IsSolid(new(1, 0));
            case TrapPositionID.SpinnerTrap_BottomRight:
                return IsSolid(new(1, 0)) && IsSolid(new(0, -1));
            case TrapPositionID.SpinnerTrap_BottomLeft:
                return IsSolid(new(0, -1)) && IsSolid(new(-1, 0));
            case TrapPositionID.SpinnerTrap_TopLeft:
                return IsSolid(new(-1, 0)) && IsSolid(new(0, 1));
            default:
                Log.Error($"ERROR: TrapPosition.IsValidWithWallVector does not have a case for TrapPositionID {position}");
                return false;
        }

        bool IsSolid(Vector2 offset) => !room.wallVectors.Contains(cell + offset);

        // The five neighbours that do not touch the block on which the trap is mounted.
        bool HasRoomAround(int awayFrom)
        {
            for (int i = 2; i <= 6; i++)
            {
                var neighbour = cell + neighbours[(awayFrom + i) % neighbours.Length];
                if (!room.wallVectors.Contains(neighbour) || pathBlockingTrapCells.Contains(neighbour))
                    return false;
            }

            return true;
        }
    }
}
