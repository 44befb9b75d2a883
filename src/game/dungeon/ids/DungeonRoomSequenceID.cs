/*
 * Names the sequences of rooms by fixed numbers; unset is Null.
 */
namespace Cindervale;

public enum DungeonRoomSequenceID : ushort
{
    Null = 0,
    Sewers = 1,
    MoaningFountain = 2,
    Graveyard = 3,
    FireGrotto = 4,
    BlueDungeon = 5,
    Sanctuary = 6,
    Cells = 7,
    SuperSecretDevArea = 1000,
}
