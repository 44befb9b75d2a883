namespace Cindervale;

// Health is the same everywhere, and only the server says who dies.

public sealed class NetworkMessage_DealDamageToCreature : NetworkMessage<NetworkStruct_NetID_UInt_Float_Vector2, NetworkStruct_CreatureAndUInt>
{
    /// <summary>More than anybody has.</summary>
    public const uint Deadly = uint.MaxValue;

    protected override void Apply(NetworkStruct_CreatureAndUInt it, GameStruct run)
    {
        if (run.netIDDatabase.GetCreatureStruct(it.A) is { } record)
            Lose(record, it.B);
    }

    internal static void Lose(CreatureStruct record, uint newHealth)
    {
        record.CurrentHealth = newHealth;
        record.UpdateEliteHealthbarIfNeeded();
    }
}

public sealed class NetworkMessage_SlayOrFallCreature : NetworkMessage<NetworkStruct_Null, NetworkStruct_NetID_Float>
{
    protected override void Apply(NetworkStruct_NetID_Float it, GameStruct run)
    {
        if (run.netIDDatabase.GetCreatureStruct(it.A) is not { } record)
            return;
        if (record.BelongsToAPlayer && db.gameState_singleplayer_respawning is { IsOnStack: true } rising)
            rising.EndNow(); // on his machine the party stands already, or he could not fall again
        NetworkMessage_DealDamageToCreature.Lose(record, newHealth: 0);
        record.currentHealth_fromServer = 0; // or what was said before would raise him in the next room
        if (record.creature.Exists())
            record.creature.SlayOrFallOver(new Vector2(it.B, 0f), forceZavivuExplosionNow: false);
        else if (!record.BelongsToAPlayer)
            run.netIDDatabase.RemoveCreatureStruct(it.A, removeInventoryItemStructsToo: true, out _); // before the room is built
    }
}

public sealed class NetworkMessage_StartRevivingCreature : NetworkMessage<NetworkStruct_NetID_NetID_Byte>
{
    protected override void Apply(NetworkStruct_NetID_NetID_Byte it, GameStruct run)
    {
        if (run.BodyOf(it.A)?.creature is not { } reviver || run.BodyOf(it.B)?.reviveTrigger is not { } trigger)
            return;
        if (it.C == (byte)CreatureReviveAction.Starting)
            trigger.StartReceivingRevival(reviver, sendNetworkMessage: false);
        else if (it.C == (byte)CreatureReviveAction.StoppingPrematurely)
            trigger.StopPrematurelyFromNetworkMessage();
        else
            Log.Warn($"WARNING: NetworkMessage_StartRevivingCreature:\nNo case for reviveAction {it.C}");
    }
}

public sealed class NetworkMessage_HealCreature : NetworkMessage<NetworkStruct_NetID_UInt_Byte>
{
    protected override void Apply(NetworkStruct_NetID_UInt_Byte it, GameStruct run) =>
        run.netIDDatabase.GetCreatureStruct(it.A)?.ReceiveHealing(it.B, showFloatingText: false, tellServer: false, (HealingType)it.C);
}

/// <summary>Only the machine of whoever talked to her knows from whom that help came. Health is told by itself, but each machine cures its heroes.</summary>
public sealed class NetworkMessage_CountHealFromCindervale : NetworkMessage<NetworkStruct_Null>
{
    protected override void Apply(NetworkStruct_Null it, GameStruct run)
    {
        run.healsFromCindervale++;
        foreach (var player in run.netIDDatabase.playerStructs.Values)
            player.CreatureStruct?.RemoveBadDebuffs();
    }
}

public sealed class NetworkMessage_PerformYouHaveDiedSequence : NetworkMessage<NetworkStruct_Null, NetworkStruct_YouHaveDied>
{
    protected override void Apply(NetworkStruct_YouHaveDied it, GameStruct run)
    {
        // Also if its room is not yet open here, and nobody can read of the end before it is.
        if (it.gameOverEvent == GameOverEvent.PartyDied)
            run.OnAllPlayersDied();
        else
            run.OnPartyTouchedKittenStatue();
        OwnOnlineRuns.Forget(run);
        app.options.ClearRejoinGameStuff(); // there is nothing to come back to; the next run is joined anew
        game.youHaveDied.online_youHaveDiedStruct = it;
        if (!game.dungeonRoomTransitioner.IsActiveOrFading)
            game.youHaveDied.OnPartyDiedOrTouchedStatue(it);
    }
}

public sealed class NetworkMessage_ReviveCreature : NetworkMessage<NetworkStruct_NetID_NetID>
{
    protected override void Apply(NetworkStruct_NetID_NetID it, GameStruct run)
    {
        if (run.netIDDatabase.GetPlayerStruct(it.B) is not { } reviver || run.netIDDatabase.GetCreatureStruct(it.A) is not { } fallen)
            return;
        if (run.BodyOf(it.A) is { } body)
            body.creature!.StandUp(reviver);
        else if (!fallen.IsAlive)
            fallen.CurrentHealth = fallen.AmountOfHealthToRegainOnRevival; // before the room is built
    }
}

public sealed class NetworkMessage_ApplyDebuff : NetworkMessage<NetworkStruct_NetID_PendingDebuffData>
{
    protected override void Apply(NetworkStruct_NetID_PendingDebuffData it, GameStruct run) =>
        run.netIDDatabase.GetCreatureStruct(it.A)?.ApplyDebuff(it.B, tellServer: false);
}

public sealed class NetworkMessage_SyncCreatureHealth : NetworkMessage<NetworkStruct_Null, NetworkStruct_NetID_UInt_UInt>
{
    protected override void Apply(NetworkStruct_NetID_UInt_UInt it, GameStruct run) =>
        run.netIDDatabase.GetCreatureStruct(it.A)?.OnReceivedHealthFromServer(it.B, it.C);
}

/// <summary>Everybody lies on the floor, and gets another life.</summary>
public sealed class NetworkMessage_DoPartyRespawnSequence : NetworkMessage<NetworkStruct_Null, NetworkStruct_Null>
{
    protected override void Apply(NetworkStruct_Null it, GameStruct run)
    {
        if (run.Shows(run.currentDungeonRoomNetID))
        {
            if (db.gameState_singleplayer_respawning.AddToStack())
                db.gameState_singleplayer_respawning.SetRespawningVars(game.gameCamera.Position);
            return;
        }

        // Whoever still builds the room finds everybody hale.
        if (run is { difficultyMode.unlimitedLives: false, HasUnusedAnkh: true })
            run.UseAnkh();
        foreach (var player in run.netIDDatabase.playerStructs.Values)
        {
            player.CreatureStruct?.HealToFullHealth();
            run.BodyOf(player.creatureNetID)?.creature!.StandUp(revivingPlayer: null);
        }
    }
}
