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

    /// <summary>Somebody whose live creature stands. Online, nobody falls before the server says so, whatever health he has left here.</summary>
    public bool AnyPlayerCreatureStands
    {
        get
        {
            foreach (var player in netIDDatabase.playerStructs.Values)
            {
                if (player.Creature is { } creature && creature.Exists() && (creature.IsAlive || device.isOnline && !creature.hasBeenSlain))
                    return true;
            }

            return false;
        }
    }
}
