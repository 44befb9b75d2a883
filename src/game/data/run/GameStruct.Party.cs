namespace Cindervale;

// Questions about the party as a whole. Nothing is remembered: each answer is worked out when it is asked for.
public partial class GameStruct
{
    public bool IsSingleplayer => gameSetupMode == GameSetupMode.Singleplayer;
    public bool IsCouchCoop => gameSetupMode == GameSetupMode.CouchCoop;
    public bool IsOnlineCoop => gameSetupMode == GameSetupMode.NetworkCoop;
    public bool IsCoop => IsCouchCoop || IsOnlineCoop;

    public int TotalPlayers => netIDDatabase.playerStructs.Count;
    public bool IsFull => TotalPlayers >= playerLimit;

    /// <summary>The first player here who has a record.</summary>
    public PlayerStruct? PlayerStructThatBelongsToThisDevice => game?.activeHumanPlayers.Find(static player => player.playerStruct is { netID.HasValue: true })?.playerStruct;

    /// <summary>Only online runs have a captain.</summary>
    public PlayerStruct? CaptainPlayerStruct =>
        device is { isOnline: true } && netIDDatabase.playerStructs.TryGetValue(captainPlayerNetID, out var captain) ? captain : null;

    public bool CaptainIsOnline => CaptainPlayerStruct?.IsConnectedAndOnline == true;

    public void ResetOnlineCutsceneInfo() => playerNetIDsThatWantToSkipCutscene.Clear();

    private static bool IsLocal(PlayerStruct record) => game?.activeHumanPlayers.Exists(player => player.playerStruct == record) == true;

    /// <summary>0 if nobody is there.</summary>
    public ushort GetHighestCharacterLevel(PlayerLocationRequirement requirement)
    {
        ushort highest = 0;
        foreach (var player in netIDDatabase.playerStructs.Values)
        {
            if (player.CreatureStruct is { } creature && (requirement == PlayerLocationRequirement.LocalOrRemote || IsLocal(player) == (requirement == PlayerLocationRequirement.LocalOnly)))
                highest = Math.Max(highest, creature.level);
        }

        return highest;
    }

    /// <summary>Also when there are no players.</summary>
    public bool AllPlayerCreaturesAreAlive
    {
        get
        {
            foreach (var player in netIDDatabase.playerStructs.Values)
            {
                if (player.CreatureStruct is not { IsAlive: true })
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
