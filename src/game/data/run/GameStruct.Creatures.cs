namespace Cindervale;

// The live creatures of the party.
public partial class GameStruct
{
    /// <summary>Friends do not push each other off ledges, neither with their bodies nor with their shields.</summary>
    public void MakePlayerCollidersIgnorePlayerCollisions()
    {
        var players = netIDDatabase.playerStructs;
        if (players.Count < 2)
            return;
        foreach (var one in players.Values)
        {
            if (one.CreatureStruct?.creature is not { } creature || !creature.Exists())
                continue;
            if (creature.instantiatedShield.Exists())
                creature.instantiatedShield.IgnorePlayerCollisions(true);
            foreach (var other in players.Values)
            {
                if (one != other && creature.EngineCollider is { } mine && other.CreatureStruct?.creature?.EngineCollider is { } its)
                    mine.Ignore(its);
            }
        }
    }

    /// <summary>
    /// Somebody whose live creature stands. Online, whoever has no health left here may still have some on the server; but it also heals those who still lie
    /// there, some seconds before they rise.
    /// </summary>
    public bool AnyPlayerCreatureStands
    {
        get
        {
            foreach (var player in netIDDatabase.playerStructs.Values)
            {
                if (player.CreatureStruct is { creature: { } creature } record && creature.Exists()
                    && (record.IsAlive || record.currentHealth_fromServer > 0 && !creature.hasBeenSlain))
                {
                    return true;
                }
            }

            return false;
        }
    }
}
