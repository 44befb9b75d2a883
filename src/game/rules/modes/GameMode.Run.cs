namespace Cindervale;

// What a mode does to the record of a run.
public abstract partial class GameMode
{
    /// <summary>The party has just been made, or starts again.</summary>
    public virtual void InitGameModeForGameStruct(GameStruct gameStruct) { }

    /// <summary>Plans the home room. The rooms behind it follow as they are needed, a whole area at a time.</summary>
    public void PopulateGameStructWithRoomSequences(GameStruct gameStruct) =>
        PopulateGenericRoomParams(0, gameStruct.dict_roomNumbers_roomParams, DungeonRoomID.HomeRoom, default, default, gameStruct.Ruleset);

    public virtual bool AllowsPartyTouchedStatueLeaderboardEntries(GameStruct gameStruct) => false;
}
