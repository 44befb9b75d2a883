/*
 * Carries out here what other machines or the server report about gibs, carried keys, potions,
 * souls, gold, equipment, rewards and levels. The base class reads the packet and hands its struct
 * to Apply, which finds the records by NetID in run.netIDDatabase. The records hold the state and
 * may exist before their room is built, so bodies are touched only where they exist. A struct that
 * arrives whole is adopted into the database before it is used. Demon statue rewards take two
 * messages: one appends a set to pendingRewardSets, and a later one takes from the front, so their
 * order matters.
 */
namespace Cindervale;

// Things that lie about, are carried, used and earned.

public sealed class NetworkMessage_SpawnGib : NetworkMessage<NetworkStruct_Null, NetworkStruct<GibStruct>>
{
    protected override void Apply(NetworkStruct<GibStruct> it, GameStruct run)
    {
        // Adoption comes first, so the record is kept even if its room is not shown here. A gib
        // that is refused, being known already, gets no second body.
        if (run.netIDDatabase.AdoptStruct(it.A) && run.Shows(it.A.parentDungeonRoomNetID))
            it.A.InstantiateGib();
    }
}

public sealed class NetworkMessage_PickUpTemporaryItem : NetworkMessage<NetworkStruct_NetID_NetID>
{
    protected override void Apply(NetworkStruct_NetID_NetID it, GameStruct run)
    {
        // The pattern also turns away a gib that is held already, so a second pickup of the same
        // key leaves the first holder in place.
        if (run.netIDDatabase.GetCreatureStruct(it.A) is not { } record
            || run.netIDDatabase.GetGibStruct(it.B) is not { isImportant: true, IsBeingHeld: false } key)
        {
            return;
        }

        (record.holdingImportantGibNetID, key.beingHeldByCreatureNetID) = (key.netID, record.netID);
        // Creature and key name each other by now, and without a body here that link is all there
        // is to do. With a body, the creature takes the item in hand too.
        if (record.creature.Exists())
        {
            record.creature.HoldTemporaryItemIfNeeded(MethodCaller.NetworkMessage_PickUpTemporaryItem);
            record.creature.player?.AddVibration_GenericInteraction();
        }

        // The gib leaves the floor once it is carried. If it has no body here, the link above
        // still stands, and only a warning is written.
        if (key.gib.Exists())
            key.gib.ReturnToPoolDueToBeingPickedUp();
        else
            Log.Warn("WARNING: NetworkMessage_PickUpTemporaryItem: gib is null");
    }
}

public sealed class NetworkMessage_ThrowTemporaryItem : NetworkMessage<NetworkStruct_Null, NetworkStruct_NetID_NetID_Byte>
{
    protected override void Apply(NetworkStruct_NetID_NetID_Byte it, GameStruct run)
    {
        // A cast to an enum accepts any number in C#, so the byte is checked against the named
        // throw events before anything is changed.
        if (run.netIDDatabase.GetCreatureStruct(it.A) is not { } record || run.netIDDatabase.GetGibStruct(it.B) is not { } key
            || !Enum.IsDefined((TemporaryItemThrowEvent)it.C))
        {
            return;
        }

        var throwEvent = (TemporaryItemThrowEvent)it.C;
        var item = run.BodyOf(it.A)?.creature!.instantiatedTemporaryItem;
        // With the item in his hands here, the gib is thrown from there. Otherwise the end of this
        // method sets it down where he stands.
        if (item.Exists())
        {
            var body = record.creature!.body!;
            body.online_frameNumber_messageReceivedToThrowKey = Clock.FrameNumber;
            item.CreateGibAndThrowGib(body, throwEvent);
        }

        // Undoes both ends of the link that NetworkMessage_PickUpTemporaryItem made, also when
        // there is no body here. If only one end were cleared, creature and key would disagree
        // about who holds what.
        key.beingHeldByCreatureNetID = record.holdingImportantGibNetID = NetID.zero;
        record.UnassignTemporaryItem(throwEvent.ShouldShowMainItem());
        // One of the two is enough: the throw has been done from his hands, or the gib has its
        // body already. Going on would set a second one beside it.
        if (item.Exists() || key.gib.Exists())
            return;
        key.position = record.CurrentBodyWorldPosition.PlusY(0.5f); // his hands were not seen here yet
        // The position is kept in the record in either case; a body is made only if the key's room
        // is shown.
        if (run.Shows(key.parentDungeonRoomNetID))
            key.InstantiateGib();
    }
}

public sealed class NetworkMessage_SetGibPosition : NetworkMessage<NetworkStruct_NetID_Vector2_Vector2>
{
    protected override void Apply(NetworkStruct_NetID_Vector2_Vector2 it, GameStruct run)
    {
        if (run.netIDDatabase.GetGibStruct(it.A) is not { } record)
            return;
        (record.position, record.velocity) = (it.B, it.C);
        // Position and velocity are in the record by now, so a gib without a body keeps them too.
        if (!record.gib.Exists())
            return;
        record.gib.Object.Position = it.B;
        // This takes no new values as arguments, so the record had to be filled before the call.
        record.ApplyRigidbodyValuesToGib(record.gib);
    }
}

public sealed class NetworkMessage_MakeCreatureDrinkPotion : NetworkMessage<NetworkStruct_NetID_NetID>
{
    protected override void Apply(NetworkStruct_NetID_NetID it, GameStruct run)
    {
        // Both records must be here, and the item must be a SimpleItemStruct; the NetID of a
        // weapon, for example, is passed over without a word.
        if (run.netIDDatabase.GetCreatureStruct(it.A) is { } drinker && run.netIDDatabase.GetInventoryItemStruct(it.B) is SimpleItemStruct potion)
            potion.OnConsumedElsewhere(drinker);
    }
}

public sealed class NetworkMessage_IncreaseSoulsForCreature : NetworkMessage<NetworkStruct_NetID_UInt>
{
    /// <summary>Souls are gathered one by one.</summary>
    public static uint Most => Database.Global.GetGibTemplateByID(GibID.Soul)!.soulsValue;

    protected override void Apply(NetworkStruct_NetID_UInt it, GameStruct run)
    {
        // Checked before the creature is looked up, so a refused message changes nothing. If a
        // soul gib were worth 5, then 5 would pass and 6 would throw.
        if (it.B > Most)
            throw new DamagedDataException($"{it.B} souls at once.");
        run.netIDDatabase.GetCreatureStruct(it.A)?.IncreaseSouls(it.B, run);
    }
}

/// <summary>A machine tells how much its hero has; the others hear how much that is more.</summary>
public sealed class NetworkMessage_SetGoldForCreature : NetworkMessage<NetworkStruct_NetID_UInt>
{
    protected override void Apply(NetworkStruct_NetID_UInt it, GameStruct run)
    {
        // Despite the name of the message, it.B is an addition and no total: 20 means 20 more.
        // Applying one message twice would count it twice.
        if (run.netIDDatabase.GetCreatureStruct(it.A) is { } record)
            record.IncreaseGold(it.B);
        else
            Log.Warn($"WARNING: No creatureStruct found with netID {it.A}");
    }
}

public sealed class NetworkMessage_MakeCreatureEquipItem : NetworkMessage<NetworkStruct_NetID_NetID>
{
    protected override void Apply(NetworkStruct_NetID_NetID it, GameStruct run)
    {
        if (run.netIDDatabase.GetCreatureStruct(it.A) is not { } record)
            return;
        if (run.netIDDatabase.GetInventoryItemStruct(it.B) is not { } item)
        {
            Log.Warn($"WARNING: MakeCreatureEquipItem:\nNo item found for {it.B}");
            return;
        }

        // Equipping never moves an item between creatures here: it must lie in this creature's own
        // inventory already, which is why transferringFromOtherCreature is false below.
        if (item.parentInventoryNetID != record.netID)
        {
            Log.Warn("WARNING: MakeCreatureEquipItem:\n" +
                $"Can't equip item: itemStruct.parentInventoryNetID {item.parentInventoryNetID} != creatureNetID {record.netID}");
            return;
        }

        // A held attack belongs to what was in hand until now, so it ends before the change and
        // does not pass to the new item.
        run.BodyOf(it.A)?.network_attackIsHeld = false;
        record.AcquireOrEquipInventoryItemStruct(item, equip: true, transferringFromOtherCreature: false);
        // CurrentShield is read after the change, so it is the shield carried from now on that is
        // lowered.
        if (record.creature.Exists())
            record.creature.CurrentShield?.Lower();
    }
}

public sealed class NetworkMessage_GiveItemToCreature : NetworkMessage<NetworkStruct_Null, NetworkStruct_NetID_InventoryItemStruct>
{
    protected override void Apply(NetworkStruct_NetID_InventoryItemStruct it, GameStruct run)
    {
        if (run.netIDDatabase.GetCreatureStruct(it.A) is not { } record)
            return;
        // The item comes whole in the message and must be in the database before an inventory
        // names it by NetID.
        run.netIDDatabase.AdoptStruct(it.B);
        // Weapons and shields go straight into the hand; anything else, such as a potion, is only
        // added.
        record.AcquireOrEquipInventoryItemStruct(it.B, equip: it.B is WeaponStruct or ShieldStruct, transferringFromOtherCreature: false);
    }
}

public sealed class NetworkMessage_AddRewardSetToCreature : NetworkMessage<NetworkStruct_Null, NetworkStruct_NetID_RewardSet>
{
    /// <summary>
    /// New sets go to the end and choices are taken from the front, so the index in a later grant
    /// always means the oldest set.
    /// </summary>
    protected override void Apply(NetworkStruct_NetID_RewardSet it, GameStruct run) => run.netIDDatabase.GetCreatureStruct(it.A)?.pendingRewardSets.Add(it.B);
}

/// <summary>A hero has chosen at a demon statue.</summary>
public sealed class NetworkMessage_GrantDemonStatueRewardToCreature : NetworkMessage<NetworkStruct_NetID_Byte>
{
    protected override void Apply(NetworkStruct_NetID_Byte it, GameStruct run)
    {
        var record = run.netIDDatabase.GetCreatureStruct(it.A);
        // && binds before ||, so the waiting ends if the record is gone, or if its body has a
        // player. It ends before the index is looked at, so a choice that can't be granted doesn't
        // keep the player waiting.
        if (record == null || record.creature.Exists() && record.creature.player.Exists()) // nobody waits for somebody who is gone
        {
            db.gameState_waitingToReceiveReward.RemoveFromStack();
            game.quasiModalCanvas.CloseQuasiModalCanvas(hardReset: false, resetAndUndoCreatureBody: false);
        }

        // The chat lines come before the reward is taken, because TakeRewardFromFirstPendingSet
        // removes the set they are read from. With three rewards, it.B may be 0 to 2.
        if (record is { ParentPlayerStruct: { } player, pendingRewardSets: [var set, ..] } && it.B < set.rewards.Length)
        {
            game.chatPanel.CreateSystemMessage(player, set.rewards[it.B]);
            game.chatPanel.CreateSystemMessage(player, set.GetBonusRewardFromRegularReward(set.rewards[it.B]));
        }

        if (record != null && !record.TakeRewardFromFirstPendingSet(it.B))
        {
            Log.Warn("WARNING: GrantDemonStatueRewardToCreature:\n" +
                $"creatureStruct with netID {it.A}: there is no reward {it.B} in {record.pendingRewardSets.Count} sets");
        }
    }
}

public partial class CreatureStruct
{
    /// <summary>
    /// The oldest choice is made: its reward and the bonus that belongs to it are received, and the others are lost. False if there is no such reward.
    /// </summary>
    public bool TakeRewardFromFirstPendingSet(int index)
    {
        // The cast makes a negative index huge (-1 becomes 4294967295), so one comparison refuses
        // both ends. The count is tested first, or an empty list would fail at [0].
        if (pendingRewardSets.Count == 0 || (uint)index >= pendingRewardSets[0].rewards.Length)
            return false;
        var set = pendingRewardSets[0];
        var reward = set.rewards[index];
        // The set leaves the list before anything is paid out, so it can't be taken again, and the
        // next oldest moves to the front. The bonus may be null and is then skipped.
        pendingRewardSets.RemoveAt(0);
        set.GetBonusRewardFromRegularReward(reward)?.RewardToCreature(this, rescuedBackerKitten: false);
        reward.RewardToCreature(this, rescuedBackerKitten: false);
        return true;
    }
}

public sealed class NetworkMessage_LevelUpCreature : NetworkMessage<NetworkStruct_Null, NetworkStruct<NetID>>
{
    protected override void Apply(NetworkStruct<NetID> it, GameStruct run) => run.netIDDatabase.GetCreatureStruct(it.A)?.LevelUp(run);
}

public sealed class NetworkMessage_LevelUpEnemies : NetworkMessage<NetworkStruct_Null, NetworkStruct_LevelUpEnemies>
{
    protected override void Apply(NetworkStruct_LevelUpEnemies it, GameStruct run)
    {
        // An empty list leaves the room number as it was, too.
        if (it.newEnemyLevelUpResults.Count == 0)
            return;
        run.enemyLevelUpResults.AddRange(it.newEnemyLevelUpResults);
        run.roomNumberEnemiesLastLeveledUpIn = it.roomNumberEnemiesLastLeveledUpIn;
    }
}

public sealed class NetworkMessage_AddItemModifierToItem : NetworkMessage<NetworkStruct_Null, NetworkStruct_AddItemModifierToItem>
{
    protected override void Apply(NetworkStruct_AddItemModifierToItem it, GameStruct run)
    {
        if (run.netIDDatabase.GetInventoryItemStruct(it.B) is not { } item)
            return;
        item.AddOrReplaceItemModifier(it.A);
        // The owner takes up the same item again now that its modifier has changed, and it.C says
        // whether it is equipped. An item without an owner only gets the modifier.
        item.ParentCreatureStruct?.AcquireOrEquipInventoryItemStruct(item, it.C, transferringFromOtherCreature: false);
    }
}
