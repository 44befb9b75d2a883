namespace Cindervale;

/// <summary>The steps from one room to the next, in order.</summary>
public enum DungeonRoomTransitionerState : byte
{
    Null = 0,
    FadingToBlack = 1,
    Offline_ApplyNewGameMode = 2,
    Online_WaitingForServer = 3,
    UpdatingCurrentDungeonRoomStructWithInstantiatedData = 4,
    LevelingUpEnemyCreatures = 5,
    CreatingNewRoomStructIfNeeded = 6,
    UpdatingPlayerCreatureStructs = 7,
    LoadingRoom = 8,
    WaitingForRoomToLoad = 9,
    SavingGame = 10,
    RevealingRoom = 11,
}
