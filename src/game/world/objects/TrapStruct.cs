namespace Cindervale;

/// <summary>A trap, where it is mounted and how far it has moved.</summary>
public sealed partial class TrapStruct(DungeonRoomObjectID id, Vector2 spawnVector) : DungeonRoomObjectStruct(id, spawnVector)
{
    public TrapPositionID positionID;

    // A pinwheel runs to and fro between two places.
    public readonly Timer timer = new();
    public Vector2 worldPositionA;
    public Vector2 worldPositionB;
    public LerpPhase lerpPhase;
    public float lerpDuration; // seconds

    /// <summary>The angle of a spinner, in degrees.</summary>
    public float spinningTrapZRotation;

    public bool UsesWorldPositions => id == DungeonRoomObjectID.Trap_Pinwheel;

    public static bool IsTrap(DungeonRoomObjectID id) => id is DungeonRoomObjectID.Trap_Spikes or DungeonRoomObjectID.Trap_FireTrap
        or DungeonRoomObjectID.Trap_LightningTrap or DungeonRoomObjectID.Trap_Pinwheel or DungeonRoomObjectID.Trap_ElementalSpinner_Fire
        or DungeonRoomObjectID.Trap_ElementalSpinner_Arcane or DungeonRoomObjectID.Trap_ElementalSpinner_Poison;
}
