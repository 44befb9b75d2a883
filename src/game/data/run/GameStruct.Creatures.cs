namespace Cindervale;

// The live creatures of the party.
public partial class GameStruct
{
    /// <summary>Friends do not push each other off ledges.</summary>
    public void MakePlayerCollidersIgnorePlayerCollisions()
    {
        foreach (var one in netIDDatabase.playerStructs.Values)
        {
            foreach (var other in netIDDatabase.playerStructs.Values)
            {
                if (one != other && one.CreatureStruct?.creature?.EngineCollider is { } mine && other.CreatureStruct?.creature?.EngineCollider is { } its)
                    mine.Ignore(its);
            }
        }
    }

    /// <summary>Somebody whose live creature stands.</summary>
    public bool AnyPlayerCreatureStands
    {
        get
        {
            foreach (var player in netIDDatabase.playerStructs.Values)
            {
                if (player.CreatureStruct is { IsAlive: true, creature: { } creature } && creature.Exists())
                    return true;
            }

            return false;
        }
    }
}
