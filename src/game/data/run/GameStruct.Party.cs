namespace Cindervale;

// Questions about the party as a whole. Nothing is remembered: each answer is worked out when it is asked for.
public partial class GameStruct
{
    public bool IsCouchCoop => gameSetupMode == GameSetupMode.CouchCoop;
    public bool IsOnlineCoop => gameSetupMode == GameSetupMode.NetworkCoop;
    public bool IsCoop => IsCouchCoop || IsOnlineCoop;

    public int TotalPlayers => netIDDatabase.playerStructs.Count;
    public bool IsFull => TotalPlayers >= playerLimit;

    /// <summary>The first player here who has a record.</summary>
    public PlayerStruct? PlayerStructThatBelongsToThisDevice =>
        game?.activeHumanPlayers.Find(static player => player.playerStruct is { netID.HasValue: true })?.playerStruct;

    public void ResetOnlineCutsceneInfo() => playerNetIDsThatWantToSkipCutscene.Clear();

    /// <summary>All who are there; also when there are no players.</summary>
    public bool AllPlayerCreaturesAreAlive
    {
        get
        {
            foreach (var player in netIDDatabase.playerStructs.Values)
            {
                if (!player.HasLostConnection && player.CreatureStruct is not { IsAlive: true })
                    return false;
            }

            return true;
        }
    }

    public bool AnyPlayerCreatureIsAlive
    {
        get
        {
            foreach (var player in netIDDatabase.playerStructs.Values)
            {
                if (player.CreatureStruct is { IsAlive: true })
                    return true;
            }

            return false;
        }
    }

    /// <summary>Somebody is left to play on: the party has neither died nor finished, and at least one player's creature lives.</summary>
    public bool PartyIsAlive => !PartyHasDiedOrTouchedKittenStatue && AnyPlayerCreatureIsAlive;
}
