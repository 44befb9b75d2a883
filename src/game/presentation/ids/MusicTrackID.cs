/*
 * Numbers tracks in two runs, 1 to 10 and 1000 to 1008, so either can grow without renumbering the
 * other; zero is Null.
 */
namespace Cindervale;

public enum MusicTrackID : ushort
{
    Null = 0,
    Title = 1,
    CindervaleKeep = 2,
    GameOverSadHarp = 3,
    BlueDistrict = 4,
    FireGrotto = 5,
    Sewers = 6,
    Graveyard = 7,
    Sanctuary = 8,
    Cells = 9,
    Boss = 10,
    Ambience_AbandonedHall = 1000,
    AloneInTheDark = 1001,
    Demonic = 1002,
    HauntedChurch = 1003,
    HauntedCorridor = 1004,
    Horror = 1005,
    HospitalHorror = 1006,
    InTheVents = 1007,
    WarehouseHorror = 1008,
}
