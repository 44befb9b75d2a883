namespace Cindervale;

/// <summary>Records and the bodies in the scene that were made from them.</summary>
public sealed partial class NetIDDatabase
{
    /// <summary>Writes where everything in the scene is, and how it moves, into the records. Those without a body keep what they say.</summary>
    public void UpdateStructsWithBehaviourValues()
    {
        foreach (var projectile in projectileStructs.Values)
            projectile.UpdateWithBehaviourValues();
        Unfinished.Note("positions in the scene reach the records before a save");
    }

    /// <summary>Parts bodies from their records when the scene of a room ends. The records stay.</summary>
    public void ReturnBehavioursToPools(bool returnPlayerCreatures)
    {
        game.dungeonRoom.ReturnAllProjectilesToPools();
        Unfinished.Note($"creatures leave the scene when their room does (those of players: {returnPlayerCreatures})");
    }
}
