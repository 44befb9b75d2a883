/*
 * Names the segment that RoomGrower looks up with DungeonRoomSegment.Get and lets rework the room
 * late in Grow.
 */
namespace Cindervale;

public enum DungeonRoomSegmentID : ushort
{
    Null = 0,
    Graveyard_Raven = 1,
    Vials = 2,
    CaptureTheFlag = 3,
    KingOfTheHill = 4,
    FaerieFountain = 5,
    Payload = 6,
    Sewers_HydraBoss = 7,
    Sewers_HydraBoss_v2 = 8,
    Graveyard_Entrance = 100,
    Sewers_Entrance = 120,
    Sanctuary_Entrance = 130,
    Sanctuary_EventRoom = 131,
}
