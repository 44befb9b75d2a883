/*
 * Names the looks of rooms; the numbers also feed ChooseShapeOfGate, so changing one changes its
 * gates.
 */
namespace Cindervale;

public enum DungeonRoomSkinID : ushort
{
    Null = 0,
    Generic = 1,
    FireGrotto = 2,
    RozeraduLair = 3,
    BlueDungeon = 4,
    RavenLair = 5,
    Sewers = 6,
    Sanctuary = 7,
}
