/*
 * Numbers the rooms in 16 bits; Null is the unset value, and a second group begins at 1000.
 */
namespace Cindervale;

public enum DungeonRoomID : ushort
{
    Null = 0,
    HomeRoom = 1,
    GenericRoom = 2,
    TrainingRoom = 3,
    RozeraduBossRoom = 4,
    HydraBossRoom = 5,
    SuperSecretDevRoom_Treasure = 1000,
    ILikeTurtles = 1002,
    ACurseHasBeenCast = 1003,
    KittenSeemsSpooky = 1004,
    YouHaveDied = 1005,
}
