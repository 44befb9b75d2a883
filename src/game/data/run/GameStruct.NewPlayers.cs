namespace Cindervale;

// The records of those who begin a run.
public partial class GameStruct
{
    /// <summary>A player and a hero without anything in hand.</summary>
    /// <param name="playerIndex">0 for the first.</param>
    /// <param name="totalHumanPlayers">Whoever plays alone needs no name.</param>
    /// <param name="last">What this player was in the last run.</param>
    public PlayerStruct AddNewPlayer(int playerIndex, int totalHumanPlayers, LastUsedPlayerInfo last)
    {
        var player = new PlayerStruct { lastUsedPlayerInfo = last };
        if (totalHumanPlayers > 1)
            player.name = last.couchCoopPlayerName.HasLength() ? last.couchCoopPlayerName : GetString("COMMON_PlayerX").Replace("[x]", $"{playerIndex + 1}");
        netIDDatabase.InsertNewStruct(player, NetIDType.Master);

        Unfinished.Note("bodies and classes that a player has not unlocked yet are refused");
        var body = last.creatureBodyID != CreatureBodyID.Null ? last.creatureBodyID : db.creatureBodies[playerIndex].id;
        CreatureStruct.CreateInsertAndLinkNakedCreatureStructForPlayer(player, body, last.CharacterClassID_Unverified, this);
        return player;
    }
}
