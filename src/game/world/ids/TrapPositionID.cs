namespace Cindervale;

/// <summary>Where a trap is mounted. The spinners' places lie around a block.</summary>
public enum TrapPositionID : byte
{
    Null = 0,
    Ceiling = 1,
    EastBlock = 2,
    Floor = 3,
    WestBlock = 4,
    SpinnerTrap_Top = 5,
    SpinnerTrap_TopRight = 6,
    SpinnerTrap_Right = 7,
    SpinnerTrap_BottomRight = 8,
    SpinnerTrap_Bottom = 9,
    SpinnerTrap_BottomLeft = 10,
    SpinnerTrap_Left = 11,
    SpinnerTrap_TopLeft = 12,
    SpinnerTrap_TopRightRight = 13,
    SpinnerTrap_BottomRightRight = 14,
    SpinnerTrap_BottomLeftLeft = 15,
    SpinnerTrap_TopLeftLeft = 16,
    SpinnerTrap_Center = 17,
}
