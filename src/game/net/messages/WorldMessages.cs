namespace Cindervale;

// The room and the world around the heroes. A machine only asks; the answer changes it everywhere.

public sealed class NetworkMessage_InteractWithDungeonRoomObject : NetworkMessage<NetworkStruct_NetID_NetID>
{
    protected override void Apply(NetworkStruct_NetID_NetID it, GameStruct run)
    {
        device.objectStructNetIDsWeAreWaitingFor.Remove(it.B);
        var creature = run.netIDDatabase.GetCreatureStruct(it.A);
        switch (run.netIDDatabase.GetDungeonRoomObjectStruct(it.B))
        {
            // The server has seen the key in his hands, whatever is known of them here.
            case DungeonRoomObjectStruct_Door { doorState: DoorState.Closed } door when creature != null:
                door.DoOpeningSequence(creature, consumeTempItem: true);
                break;
            case DungeonRoomObjectStruct_TreasureChest chest:
                chest.FollowServer(creature);
                break;
            case not DungeonRoomObjectStruct_Door and { } thing:
                thing.BeUsedAndShowIt(creature);
                break;
        }
    }
}

/// <summary>For developers, on servers that let them. Whoever plays along has a run that counts for nothing.</summary>
public sealed class NetworkMessage_SpawnCreature : NetworkMessage<NetworkStruct_UShort_Vector2, NetworkStruct_CreatureStruct_InventoryItemStruct>
{
    protected override void Apply(NetworkStruct_CreatureStruct_InventoryItemStruct it, GameStruct run)
    {
        if (!run.netIDDatabase.AdoptStruct(it.creatureStruct))
            return;
        if (it.itemStruct != null)
            run.netIDDatabase.AdoptStruct(it.itemStruct);
        game.cheatLinesCanvas.ShowCheatLines();
        if (run.Shows(it.creatureStruct.parentDungeonRoomNetID))
            Creature.InstantiateCreature(it.creatureStruct, game.dungeonRoom.allowAI);
    }
}

public sealed class NetworkMessage_SetDungeonRoomParams : NetworkMessage<NetworkStruct_Null, NetworkStruct<DungeonRoomParams>>
{
    protected override void Apply(NetworkStruct<DungeonRoomParams> it, GameStruct run) => run.dict_roomNumbers_roomParams[it.A.roomNumber] = it.A;
}

public sealed class NetworkMessage_SetWorldEvent : NetworkMessage<NetworkStruct<WorldEvent>, NetworkStruct_Null>
{
    protected override void Apply(NetworkStruct_Null it, GameStruct run) { }
}

public sealed class NetworkMessage_GrantBlessing : NetworkMessage<NetworkStruct<NetID>, NetworkStruct_UShort_KittenShelfStruct>
{
    protected override void Apply(NetworkStruct_UShort_KittenShelfStruct it, GameStruct run)
    {
        if (Blessing.Get((BlessingID)it.A) is { } blessing)
            run.ReceiveBlessing(blessing, out _);
        if (it.B.leftToRightIndex is >= 0 and < GameStruct.TotalKittenShelves and var shelf)
            run.kittenShelfStructs[shelf] = it.B;
    }
}

public sealed class NetworkMessage_SpawnPedestal : NetworkMessage<NetworkStruct_Null, NetworkStruct<PedestalStruct>>
{
    protected override void Apply(NetworkStruct<PedestalStruct> it, GameStruct run)
    {
        if (run.netIDDatabase.AdoptStruct(it.A) && game.PlayerIsRompingThroughDungeon && it.A.parentDungeonRoomNetID == run.currentDungeonRoomNetID)
            game.dungeonRoom.InstantiateDungeonRoomObjectFromStruct(it.A);
    }
}

public sealed class NetworkMessage_SetDoorState : NetworkMessage<NetworkStruct_NetID_Byte>
{
    protected override void Apply(NetworkStruct_NetID_Byte it, GameStruct run)
    {
        if (run.netIDDatabase.GetDungeonRoomObjectStruct(it.A) is not DungeonRoomObjectStruct_Door door || !Enum.IsDefined((DoorState)it.B))
            return;
        door.doorState = (DoorState)it.B;
        if (door.roomObject is DungeonRoomObject_Door shown && shown.Exists())
            shown.SetDoorState((DoorState)it.B, newTimerData: null);
    }
}

/// <summary>What lies far behind is forgotten everywhere.</summary>
public sealed class NetworkMessage_Vacuum : NetworkMessage<NetworkStruct_Null, NetworkStruct_Vacuum>
{
    protected override void Apply(NetworkStruct_Vacuum it, GameStruct run)
    {
        var database = run.netIDDatabase;
        foreach (ushort number in it.ushorts_creatures)
            database.RemoveCreatureStruct(new NetID(NetIDType.Master, number), removeInventoryItemStructsToo: false, out _);
        foreach (ushort number in it.ushorts_items)
            database.RemoveInventoryItemStruct(new NetID(NetIDType.Master, number), out _);
        foreach (ushort number in it.ushorts_objects)
            database.RemoveDungeonRoomObjectStruct(new NetID(NetIDType.Master, number));
        database.Tidy();
    }
}

public sealed class NetworkMessage_SetDifficulty : NetworkMessage<NetworkStruct_Byte>
{
    protected override void Apply(NetworkStruct_Byte it, GameStruct run)
    {
        if (run.DungeonHasBegun || DifficultyMode.Get((DifficultyID)it.A) is not { } difficulty || difficulty.id == run.difficultyID)
            return;
        run.SetDifficulty(difficulty, showMessage: true, recalculateAlterants: true);
        if (db.gameState_usingQuasiModalCanvas is { IsOnStack: true, Place: Terminal })
            game.quasiModalCanvas.CloseQuasiModalCanvas(hardReset: false, resetAndUndoCreatureBody: false);
    }
}

public sealed class NetworkMessage_StartGameModeFromPortal : NetworkMessage<NetworkStruct_UShort>
{
    protected override void Apply(NetworkStruct_UShort it, GameStruct run)
    {
        if (GameMode.Get((GameModeID)it.A) is not { } mode)
            return;
        run.SetGameMode(mode.id);
        run.gameMode.InitGameModeForGameStruct(run);
        run.ManipulateHomeRoom_HomeRoomRitualHappened();
        if (db.gameState_usingGameModePortalMenu.IsOnStack)
            canvasMenu.SlideDownIfActive();
        game.chatPanel.CreateSystemMessage(GetString("GameMode_StartingGameMode") + Language.Current.ColonAndSpace + run.gameMode.Name);
    }
}

public sealed class NetworkMessage_RescueBackerKitten : NetworkMessage<NetworkStruct<NetID>>
{
    protected override void Apply(NetworkStruct<NetID> it, GameStruct run) => Kitten.OnRescuedByCreature(run.netIDDatabase.GetCreatureStruct(it.A));
}

public sealed class NetworkMessage_AddBackerKittenRewardInfo : NetworkMessage<NetworkStruct_Null, NetworkStruct_Byte_Reward>
{
    protected override void Apply(NetworkStruct_Byte_Reward it, GameStruct run) => run.backerKittenData?.AddRewardFromRoomGeneration(it.A, it.B);
}
