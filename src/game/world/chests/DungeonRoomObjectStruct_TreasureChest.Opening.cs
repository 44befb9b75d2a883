namespace Cindervale;

// What a chest does for a creature. Online, everybody's machine runs this when the server says so.
public sealed partial class DungeonRoomObjectStruct_TreasureChest
{
    private const string Here = "WARNING: DungeonRoomObjectStruct_TreasureChest.DoOpeningSequence:\n";
    private const float OpeningVibration = 0.2925f; // seconds

    private DungeonRoomObject_TreasureChest? chest => roomObject.Exists() ? (DungeonRoomObject_TreasureChest)roomObject : null;

    /// <param name="creatureStruct">Who asks.</param>
    /// <param name="failReason">For the log; empty if he may.</param>
    public bool CanBeActivatedByCreatureStruct(CreatureStruct? creatureStruct, out string failReason)
    {
        failReason = creatureStruct == null ? "creatureStruct is null"
            : IsLockedDueToElite ? "locked due to elite"
            : chestState is not (TreasureChestState.Closed or TreasureChestState.Open) ? "chestState is not Closed nor Open"
            : ItemStruct is not { } item ? "this.ItemStruct is null"
            : item.IsReservedForSomeoneElse(creatureStruct.ParentPlayerStruct) ? "this.ItemStruct is reserved for someone else"
            : "";
        return failReason.Length == 0;
    }

    /// <summary>Opens a closed chest. An open one first shows its item, and gives it when asked again.</summary>
    public void DoOpeningSequence(CreatureStruct? creatureStruct)
    {
        switch (chestState)
        {
            case TreasureChestState.Closed:
                Open(creatureStruct);
                break;
            case TreasureChestState.Open:
                ShowOrGive(creatureStruct);
                break;
        }
    }

    /// <summary>The server has decided it: the chest opens for whom it names, or gives him its item at once, however far its lid has come here.</summary>
    public void FollowServer(CreatureStruct? creatureStruct)
    {
        if (creatureStruct == null)
            return; // it was refused
        if (chestState == TreasureChestState.Closed)
            Open(creatureStruct);
        else if (ItemStruct is { } item)
            Give(item, creatureStruct);
    }

    private void Open(CreatureStruct? creatureStruct)
    {
        if (chest == null)
        {
            chestState = TreasureChestState.Open; // its room is still being built here
            return;
        }

        chest.SetChestState(TreasureChestState.Shaking, newTimerData: null);
        if (creatureStruct == null)
            Log.Warn(Here + "creatureStruct is null");
        else if (!creatureStruct.creature.Exists())
            Log.Warn(Here + "creature is null");
        else if (creatureStruct.creature.body is not { } body)
            Log.Warn(Here + "creatureBody is null");
        else
            OnOpenedBy(creatureStruct.creature, body);
    }

    private static void OnOpenedBy(Creature creature, CreatureBody body)
    {
        body.currentInteractable = null;
        if (creature.player.Exists())
            creature.player.AddVibration_OpenTreasureChest(OpeningVibration);
    }

    private void ShowOrGive(CreatureStruct? creatureStruct)
    {
        if (creatureStruct == null)
            Log.Warn(Here + "creatureStruct is null");
        else if (!creatureStruct.creature.Exists())
            Log.Warn(Here + "creature is null");
        else if (ItemStruct is not { } item)
            Log.Warn(Here + "itemStruct is null");
        else if (!creatureStruct.creature.IsInspectingTreasureChest)
            CreatureState.AffectCreature(db.creatureState_inspectingTreasureChest, creatureStruct.creature, duration: 0f);
        else
            Give(item, creatureStruct);
    }

    private void Give(InventoryItemStruct item, CreatureStruct creatureStruct)
    {
        var creature = creatureStruct.creature.Exists() ? creatureStruct.creature : null; // nobody stands yet in a room that is being built
        bool isLocal = creature?.player.Exists() == true;
        bool autoEquip = isLocal && app.options.autoEquipLoot.IsEnabled && item.IsEquippable && item.IsWorthEquippingFor(creatureStruct);
        if (!creatureStruct.AcquireOrEquipInventoryItemStruct(item, autoEquip, transferringFromOtherCreature: false))
            return; // it stays in the chest, or it would be lost
        if (autoEquip && device.isOnline)
            // Everybody hears who takes it, but not what he likes to wear.
            Network.message_makeCreatureEquipItem.SendToServer(new(creatureStruct.netID, item.netID));
        currentItemNetID = NetID.zero;
        creature?.RemoveCreatureState(CreatureStateID.InspectingTreasureChest);
        if (isLocal)
            NotificationSystem.CreateNotification(item.NotificationSprite, GetString("COMMON_ItemAcquired"), item.Name, NotificationSystem.colorProfile_green);
        if (creature?.body is { } body)
            body.currentInteractable = null;
        if (chest == null)
            chestState = TreasureChestState.ClosedAndEmpty; // its room is still being built here
        else
            chest.GiveItemTo(creature);
    }

    #region Its time while nobody sees it

    private TimerData? timerAtRest;

    /// <summary>Null while it does nothing that takes time.</summary>
    internal TimerData? TimerDataToResume => timerAtRest ?? (timer.IsDone ? null : timer.TimerData);

    internal void RememberTimer()
    {
        if (!timer.IsDone)
            timerAtRest ??= timer.TimerData;
    }

    public override void Arrive()
    {
        chestState = chestState switch
        {
            TreasureChestState.Shaking or TreasureChestState.DelayBeforeOpening or TreasureChestState.LidGoingUp => TreasureChestState.Open,
            TreasureChestState.Closing => TreasureChestState.ClosedAndEmpty,
            var state => state,
        };
        timerAtRest = null;
        timer.Reset();
    }

    /// <summary>True while it waits to be seen; from then on its time runs.</summary>
    internal bool TimerStandsStill(bool isHidden)
    {
        if (timerAtRest == null)
            return false;
        timer.ImportTimerData(timerAtRest);
        if (!isHidden)
            timerAtRest = null;
        return isHidden;
    }

    #endregion
}
