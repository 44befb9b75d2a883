namespace Cindervale;

// The records of those who begin a run.
public partial class GameStruct
{
    /// <summary>A player and a hero without anything in hand.</summary>
    /// <param name="playerIndex">0 for the first.</param>
    /// <param name="totalHumanPlayers">Whoever plays alone needs no number.</param>
    /// <param name="last">What this player was in the last run.</param>
    public PlayerStruct AddNewPlayer(int playerIndex, int totalHumanPlayers, LastUsedPlayerInfo last)
    {
        bool needsNumber = totalHumanPlayers > 1 && !last.couchCoopPlayerName.HasLength();
        var player = new PlayerStruct(needsNumber ? GetString("COMMON_PlayerX").Replace("[x]", $"{playerIndex + 1}") : "", last);
        netIDDatabase.InsertNewStruct(player, NetIDType.Master);

        // What the account remembers may have been locked again since.
        var body = CreatureBodyProfile.Get(last.creatureBodyID) is { IsUnlockedForMagicMirror: true }
            ? last.creatureBodyID
            : CreatureBodyProfile.All[playerIndex].id;
        CreatureStruct.CreateInsertAndLinkNakedCreatureStructForPlayer(player, body, last.CharacterClass.id, this);
        return player;
    }
}
