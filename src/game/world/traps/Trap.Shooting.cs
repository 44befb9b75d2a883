namespace Cindervale;

// What shots need to know of the trap that launches them.
public partial class Trap
{
    public SceneObject? projectileSpawnPoint;

    public bool IsOnCeiling => trapStruct is { positionID: TrapPositionID.Ceiling };

    /// <summary>It hangs on a wall to the east.</summary>
    public bool IsFacingWest => trapStruct is { positionID: TrapPositionID.EastBlock };
}
