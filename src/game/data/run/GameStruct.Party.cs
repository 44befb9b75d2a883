namespace Cindervale;

public partial class GameStruct
{
    /// <summary>Somebody is left to play on: the party has neither died nor finished, and at least one player's creature lives.</summary>
    public bool PartyIsAlive
    {
        get
        {
            if (partyDiedInRoomNumber >= 0 || partyTouchedKittenStatue)
                return false;
            foreach (var player in netIDDatabase.playerStructs.Values)
            {
                if (netIDDatabase.GetCreatureStruct(player.creatureNetID) is { IsAlive: true })
                    return true;
            }

            return false;
        }
    }
}
