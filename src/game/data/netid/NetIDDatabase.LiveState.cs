namespace Cindervale;

/// <summary>Records and the bodies in the scene that were made from them.</summary>
public sealed partial class NetIDDatabase
{
    /// <summary>Writes where everything in the scene is, and how it moves, into the records. Those without a body keep what they say.</summary>
    public void UpdateStructsWithBehaviourValues()
    {
        foreach (var record in creatureStructs.Values)
        {
            if (!record.creature.Exists() || record.creature.body is not { } body)
                continue;
            record.AddPendingDebuffs();
            record.CurrentBodyWorldPosition = body.Object.Position;
            record.velocity = body.thisRigidbody.Velocity;
            record.facingWest = body.IsFacingWest;
            if (record.IsZavivu)
                (record.rigidbodyRotation, record.rigidbodyAngularVelocity) = (body.Object.LocalAngle, body.thisRigidbody.Spin);
        }

        foreach (var projectile in projectileStructs.Values)
            projectile.UpdateWithBehaviourValues();
        foreach (var gib in gibStructs.Values)
            gib.UpdateWithBehaviourValues();
        if (parentGameStruct?.CurrentDungeonRoomStruct is { } room && game.dungeonRoom is { IsReady: true } live && live.runInScene == parentGameStruct)
            live.UpdateDecalStructs(room);
        foreach (var roomObject in dungeonRoomObjectStructs.Values)
        {
            if (roomObject is TrapStruct { trap: { } trap } record && record.id.UsesZRotation() && trap.Exists())
                record.spinningTrapZRotation = trap.CurrentZRotation;
        }
    }

    /// <summary>Parts bodies from their records when the scene of a room ends. The records stay.</summary>
    public void ReturnBehavioursToPools(bool returnPlayerCreatures)
    {
        game.dungeonRoom.ReturnAllProjectilesToPools();
        foreach (var record in creatureStructs.Values.ToList())
        {
            if (!record.creature.Exists() || record.BelongsToAPlayer && !returnPlayerCreatures)
                continue;
            bool isStillFalling = record.creature.hasBeenSlain && !record.BelongsToAPlayer;
            record.creature.ReturnCreatureToPool(reloadingScene: true);
            if (isStillFalling && device.isOnline)
                RemoveCreatureStruct(record.netID, removeInventoryItemStructsToo: true, out _); // the server buries flyers as soon as they are slain
        }
    }
}
