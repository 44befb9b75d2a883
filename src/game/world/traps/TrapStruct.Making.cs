namespace Cindervale;

public sealed partial class TrapStruct
{
    /// <summary>A new trap, not filed yet. What turns begins at an angle drawn from the stream.</summary>
    public static TrapStruct New(DungeonRoomObjectID trapID, Vector2 cell, TrapPositionID positionID, SeedFactory seedFactory) => new(trapID, cell)
    {
        positionID = positionID,
        spinningTrapZRotation = trapID.UsesZRotation() ? seedFactory.GetRandomFloat(0f, 360f) : 0f,
    };

    /// <param name="from">In the world.</param>
    /// <param name="to">Likewise.</param>
    /// <param name="lerpDuration">Seconds for one way.</param>
    public static TrapStruct NewStructForPinwheel(Vector2 cell, TrapPositionID positionID, Vector2 from, Vector2 to, float lerpDuration) =>
        new(DungeonRoomObjectID.Trap_Pinwheel, cell)
        {
            positionID = positionID,
            worldPositionA = from,
            worldPositionB = to,
            lerpPhase = LerpPhase.AToB,
            lerpDuration = lerpDuration,
        };
}
