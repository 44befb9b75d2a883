namespace Cindervale;

// Rooms can lean to one side, and their walls can throw back what hits them.
public sealed partial class DungeonRoom
{
    /// <summary>How far the room leans, in degrees.</summary>
    public float CurrentAngle => shape.LocalAngle;

    public void SetRoomRotation(float angle) => shape.LocalAngle = angle;

    private void ApplyRoomModifiers(DungeonRoomStruct room)
    {
        SetRoomRotation(room.TiltedAngle);
        SetPhysicsMaterial(room.FromModifiers(static rule => rule.PhysicsMaterial));
    }
}
