/*
 * Settles requests whose outcome the server decides itself: moving between rooms, doors and
 * chests, equipment, trade, choices of body, class and difficulty, chat, and what a player's own
 * record keeps. AnswerRequests fills the shared table of rows; Answer later picks a row by
 * message, and On, ByHero or ByCaptain read it and sort out the speaker before the lambda runs. A
 * row then checks the wish against game.Run, changes the record and sends the outcome. Tell
 * reaches the whole party, TellOthers leaves out the asker, and from.Tell carries a refusal to him
 * alone. Sell, OpenDoor and UseChest change the record but send no message about the result; their
 * callers do.
 */
namespace Cindervale.Server;

// What is decided once for everybody. Whoever asks always gets an answer, also a refusal: until then he cannot ask again.
internal static partial class Answers
{
    /// <summary>
    /// Runs once, from the static constructor. Rows are stored by header byte, so a second
    /// registration for the same message would silently replace the first.
    /// </summary>
    private static void AnswerRequests()
    {
        On(Network.message_dungeonRoomTransitionHelper, static (game, from, it) =>
        {
            // A case whose guard fails has no fallback. A wish for a corridor from somebody who
            // isn't captain, or with a netID that finds a waypoint instead, ends here without a
            // change and without a fault.
            switch (it.desire)
            {
                // Only the captain leads the party.
                case NetworkMessage_DungeonRoomTransitionHelper.Desire_EnterCorridor when from.IsCaptain
                    && game.Run.netIDDatabase.GetDungeonRoomObjectStruct(it.netID) is CorridorStruct corridor:
                    game.EnterCorridor(corridor);
                    break;
                case NetworkMessage_DungeonRoomTransitionHelper.Desire_EnterWaypoint when from.IsCaptain
                    && game.Run.netIDDatabase.GetDungeonRoomObjectStruct(it.netID) is WaypointStruct waypoint:
                    game.EnterWaypoint(waypoint);
                    break;
                // This and the next case are open to every seat, not just the captain's. Answer
                // lets this message through even while the seat IsElsewhere, so a machine can
                // report its progress between rooms.
                case NetworkMessage_DungeonRoomTransitionHelper.Desire_PlayerHasFadedToBlack:
                    game.OnBlack(from, it.loadType);
                    break;
                case NetworkMessage_DungeonRoomTransitionHelper.Desire_PlayerFinishedLoadingRoom:
                    game.OnRoomLoaded(from);
                    break;
            }
        });

        On(Network.message_spawnCreature, static (game, _, it) =>
        {
            var template = CreatureTemplate.Get((CreatureTemplateID)it.A);
            // Throws both for an unknown template (null fails the pattern) and for Custom. Past
            // this line template is not null, which is what the template! below relies on.
            Never(template is not { id: not CreatureTemplateID.Custom });
            game.Conjure(template!, it.B);
        });

        // The empty row is still needed: without one, Answer throws DamagedDataException for the
        // message. On also reads it and checks its tags before coming here.
        On(Network.message_stressTesting, static (_, _, _) => { }); // it wants nothing but to be read

        On(Network.message_syncGameStruct, static (game, from, _) => game.TellWholeRunAgain(from));

        On(Network.message_interactWithDungeonRoomObject, static (game, from, it) =>
        {
            // The arms are tried from the top, so doors, chests and kitten statues must stand
            // before the general BeUsedBy. A dead hero, or an it.A that isn't his, gives false and
            // so a refusal, not a fault as in ByHero.
            bool isDone = from.Hero is { IsAlive: true } hero && hero.netID == it.A && game.Run.netIDDatabase.GetDungeonRoomObjectStruct(it.B) switch
            {
                DungeonRoomObjectStruct_Door door => OpenDoor(game, hero, door),
                DungeonRoomObjectStruct_TreasureChest chest => UseChest(hero, chest),
                { IsKittenStatue: true } statue => game.EndWithEverybodyAlive(statue),
                { } thing => thing.BeUsedBy(hero),
                null => false,
            };
            // The asker hears of success together with everybody else. A refusal goes to him
            // alone, with NetID.zero in place of the hero and the same object, so that he can tell
            // which wish failed.
            if (isDone)
                game.Tell(Network.message_interactWithDungeonRoomObject, it);
            else
                from.Tell(Network.message_interactWithDungeonRoomObject, new(NetID.zero, it.B));
        });

        ByHero(Network.message_pickUpTemporaryItem, static it => it.A, static (game, _, hero, it) =>
        {
            if (game.Run.netIDDatabase.GetGibStruct(it.B) is { } key)
                game.PickUp(hero, key);
        });

        ByHero(Network.message_makeCreatureEquipItem, static it => it.A, static (game, from, hero, it) =>
        {
            // Being found in the database is not enough: merchants' goods and friends' things are
            // there, too. Only the parent inventory shows that it is his.
            if (game.Run.netIDDatabase.GetInventoryItemStruct(it.B) is not { IsEquippable: true } item || item.parentInventoryNetID != hero.netID)
            {
                // It was sold a moment ago. He holds something that is not his.
                foreach (var held in new[] { hero.inventoryStruct.currentMainItemNetID, hero.inventoryStruct.currentShieldNetID })
                    from.Tell(Network.message_makeCreatureEquipItem, new(hero.netID, held));
                return;
            }

            game.ThrowKey(hero, TemporaryItemThrowEvent.NewItemEquipped);
            hero.AcquireOrEquipInventoryItemStruct(item, equip: true, transferringFromOtherCreature: false);
            game.TellOthers(from, Network.message_makeCreatureEquipItem, it);
        });

        ByHero(Network.message_makeCreatureDrinkPotion, static it => it.A, static (game, from, hero, it) =>
        {
            // A second wish for the last potion finds nothing left to drink and is dropped, since
            // it may just have come late.
            if (game.Run.netIDDatabase.GetInventoryItemStruct(it.B) is not SimpleItemStruct { IsPotion: true, quantity: > 0 } potion
                || potion.parentInventoryNetID != hero.netID)
            {
                return;
            }

            game.ThrowKey(hero, TemporaryItemThrowEvent.DrinkingPotion);
            game.Reward(() => potion.OnConsumedElsewhere(hero));
            game.TellOthers(from, Network.message_makeCreatureDrinkPotion, it);
        });

        ByHero(Network.message_grantDemonStatueRewardToCreature, static it => it.A, static (game, from, hero, it) =>
        {
            // Set inside the lambda and read right after it, so this counts on Reward running its
            // action before it returns. Otherwise the reward would be reported to the asker only,
            // although it was given.
            bool isThere = false;
            game.Reward(() => isThere = hero.TakeRewardFromFirstPendingSet(it.B));
            if (isThere)
                game.Tell(Network.message_grantDemonStatueRewardToCreature, it);
            else
                from.Tell(Network.message_grantDemonStatueRewardToCreature, it); // he waits for it
        });

        ByHero(Network.message_purchaseItemFromMerchant, static it => it.A, static (game, from, hero, it) =>
        {
            var fault = Sell(hero, game.Run.netIDDatabase.GetInventoryItemStruct(it.B), out var sold, out bool adjustQuantityOnly);
            // Null is the code for success here. Sell returns it only with sold filled in, hence
            // sold! without a further check.
            if (fault == MerchantTransactionError.Null)
                game.Tell(Network.message_purchaseItemFromMerchant, new(hero.netID, it.B, sold!, adjustQuantityOnly));
            else
                from.Tell(Network.message_merchantTransactionFailed, new((byte)fault, it.B));
        });

        ByHero(Network.message_sellItemToMerchant, static it => it.A, static (game, from, hero, it) =>
        {
            var item = game.Run.netIDDatabase.GetInventoryItemStruct(it.B);
            var merchant = game.Creature(it.C);
            // The first check that fails names the fault, so a missing merchant hides a missing
            // item. Null comes out only if both were found, which makes item! and merchant! below
            // sound.
            var fault = merchant is not { IsMerchant: true } ? MerchantTransactionError.MerchantNotFound
                : item == null || item.parentInventoryNetID != hero.netID ? MerchantTransactionError.ItemNotFound
                : !item.CanBeSoldByPlayer ? MerchantTransactionError.ItemCantBeSoldByPlayer
                : MerchantTransactionError.Null;
            if (fault != MerchantTransactionError.Null)
            {
                from.Tell(Network.message_merchantTransactionFailed, new((byte)fault, it.B));
                return;
            }

            // What leaves a stack is a thing of its own; everybody must call it the same. Told before the merchant counts it among his.
            var one = item is SimpleItemStruct { quantity: > 1, vesselStruct: { } vessel } ? new SimpleItemStruct(vessel) : null;
            // From a stack of 3 potions one becomes a new struct; from a stack of 1, or for a
            // thing without a vessel, it stays null. It enters the database before the message
            // that carries it is built.
            if (one != null)
                game.Run.netIDDatabase.InsertNewStruct(one, NetIDType.Master);
            game.Tell(Network.message_sellItemToMerchant, new(hero.netID, it.B, it.C, one));
            item!.SellToMerchant(merchant!, SellingMethod.Single, out _, one);
        });

        ByHero(Network.message_sellAllJunk, static it => it.A, static (game, from, hero, it) =>
        {
            if (game.Creature(it.B) is not { IsMerchant: true } merchant)
            {
                from.Tell(Network.message_merchantTransactionFailed, new((byte)MerchantTransactionError.MerchantNotFound, it.B));
                return;
            }

            // The sale comes first because the message lists its result. If there was no junk, the
            // message still goes out, with false and a count of 0, so the asker isn't left
            // waiting.
            var (sold, gold) = Action_SellAllJunkToMerchant.SellAllJunk(hero, merchant);
            game.Tell(Network.message_sellAllJunk, new(sold.Count > 0, hero.netID, (ushort)sold.Count, gold, merchant.netID, sold));
        });

        ByHero(Network.message_setCreatureBody2, static it => it.A, static (game, _, hero, it) =>
        {
            // An unknown body and one that cannot be chosen both count as a fault. The class below
            // is treated more mildly: its wish may arrive just after the dungeon has begun, and is
            // then ignored.
            Never(CreatureBodyProfile.Get((CreatureBodyID)it.B) is not { canBeChosenDuringGameSetup: true });
            hero.creatureBodyID = (CreatureBodyID)it.B;
            game.Tell(Network.message_setCreatureBody2, it);
        });

        ByHero(Network.message_setCharacterClass2, static it => it.A, static (game, _, hero, it) =>
        {
            if (CharacterClass.Get((CharacterClassID)it.B) is not { } chosen || game.Run.DungeonHasBegun)
                return;
            // Chosen before telling, because the message carries the weapon's netID. Without a
            // weapon it carries NetID.zero.
            var weapon = Action_SelectStartingWeapon.SELECT_STARTING_WEAPON(hero, chosen, NetID.zero);
            game.Tell(Network.message_setCharacterClass2, new(hero.netID, weapon?.netID ?? NetID.zero, it.B));
        });

        On(Network.message_createChatMessage, static (game, from, it) =>
        {
            Never(it.type is not (ChatPanelMessageType.PlayerMessage or ChatPanelMessageType.PlayerCustomEmote));
            // The sender is overwritten with the netID of the seat, so whatever name the message
            // came with, nobody can write as somebody else.
            game.Tell(Network.message_createChatMessage, it with { fromPlayerNetID = from.PlayerNetID });
        });

        On(Network.message_showMiniWarning, static (game, from, it) =>
        {
            Never(it.B != from.PlayerNetID);
            if ((MiniWarningType)it.A == MiniWarningType.PlayerWantsToUseWaypoint) // all others are between a player and his own machine
                game.TellOthers(from, Network.message_showMiniWarning, it);
        });

        ByCaptain(Network.message_setWorldEvent, static (game, _, it) =>
        {
            // The check below looks at the whole record, not at it.A. Once the ritual has
            // happened, each later event calls EnsureHomeRoomDoorIsUp again, so that call must
            // bear repeating.
            game.Run.SetWorldEvent(it.A);
            if (game.Run.WorldEventHasHappened(WorldEventID.HomeRoomRitual))
                game.Run.EnsureHomeRoomDoorIsUp();
        });

        ByCaptain(Network.message_setDifficulty, static (game, _, it) =>
        {
            if (game.Run.DungeonHasBegun || DifficultyMode.Get((DifficultyID)it.A) is not { } difficulty)
                return;
            game.Reward(() => game.Run.SetDifficulty(difficulty, showMessage: false, recalculateAlterants: false));
            game.Tell(Network.message_setDifficulty, it);
        });

        // Only the player himself sees these; they wait in the record until he comes back.
        On(Network.message_setKeyboardWeaponShortcut, static (_, from, it) =>
        {
            // A key of 9 is stored, 10 is dropped without a fault.
            if (it.A <= 9 && from.Player is { } player)
                player.dict_keyboardWeaponShortcuts[it.A] = it.B;
        });
        On(Network.message_setItemMark, static (game, from, it) =>
        {
            if (game.Run.netIDDatabase.GetInventoryItemStruct(it.A) is { IsEquippable: true } item && item.parentInventoryNetID == from.Hero?.netID
                && Enum.IsDefined((ItemMark)it.B))
            {
                item.mark = (ItemMark)it.B;
            }
        });
        On(Network.message_setJournalPage, static (game, from, it) =>
        {
            // The slain are counted here: how many there were stands in everybody's records.
            if (it.A.roomNumber <= game.Run.highestRoomNumberReached && from.Hero?.Journal is { } journal)
                journal.SavePage(it.A with { enemiesSlain = journal.GetPage(it.A.roomNumber).enemiesSlain });
        });
        On(Network.message_setWeaponSelectorPrefs, static (_, from, it) => from.Player?.weaponSelectorPrefs.TakeOver(it, from.Player.weaponSelectorData));
        On(Network.message_setWeaponSelectorSlotData, static (_, from, it) =>
        {
            // With 4 slots, index 3 is written and 4 is ignored; without the check on Length it
            // would throw.
            if (from.Player?.weaponSelectorData.GetSlotDataArray((WeaponSelectorLayoutID)it.A) is { } slots && it.B < slots.Length)
                slots[it.B].itemNetID = it.C;
        });
    }

    /// <summary>
    /// Goes from check to price to preparation, and pays only in the last call. Each earlier return
    /// gives a fault other than Null, so the caller can take Null to mean that the purchase went
    /// through.
    /// </summary>
    private static MerchantTransactionError Sell(CreatureStruct buyer, InventoryItemStruct? item, out InventoryItemStruct? sold, out bool adjustQuantityOnly)
    {
        (sold, adjustQuantityOnly) = (null, false);
        if (item == null)
            return MerchantTransactionError.ItemNotFound;
        // A refusal may come without a reason, as Null. Passed on like that it would look like
        // success, and the caller would announce a sale with nothing sold.
        if (!buyer.PlayerCanPurchase(item, item.IsForBuyback, out var fault))
            return fault == MerchantTransactionError.Null ? MerchantTransactionError.PurchaseFromMerchant_MethodFailure : fault;
        // Taken from the item on offer, before the next call prepares what the buyer really gets.
        uint price = item.GetGoldValue(InventoryActionIntention.Buying, item.IsForBuyback, buyer.MerchantDiscount);
        buyer.PrepareAndGetFinalItemStructToPurchase(item, out sold, out adjustQuantityOnly);
        if (sold == null)
            return MerchantTransactionError.PurchaseFromMerchant_MethodFailure;
        buyer._PurchaseAndAcquireFinalItem(sold, price);
        return MerchantTransactionError.Null;
    }

    private static bool OpenDoor(OnlineGame game, CreatureStruct hero, DungeonRoomObjectStruct_Door door)
    {
        if (!door.CanBeActivatedByCreatureStruct(hero, out _))
            return false;
        door.OpenUnseen();
        // The key is used up. Both the gib and the hero's reference to it must go, or he would go
        // on holding a netID that the database no longer knows.
        game.Run.netIDDatabase.RemoveGibStruct(hero.holdingImportantGibNetID);
        hero.holdingImportantGibNetID = NetID.zero;
        if (door.scriptedSequenceIDToExecuteOnOpen != ScriptedSequenceID.Null)
            game.BeginScene();
        return true;
    }

    // Seconds; the lid is going up.
    private const float TimeToSeeWhatIsInChest = DungeonRoomObject_TreasureChest.ShakingDuration + DungeonRoomObject_TreasureChest.DelayDuration;

    /// <summary>The first wish opens it, a later one takes what lies in it. Two friends who reach for it at once both want to open it.</summary>
    private static bool UseChest(CreatureStruct hero, DungeonRoomObjectStruct_TreasureChest chest)
    {
        if (!chest.CanBeActivatedByCreatureStruct(hero, out _))
            return false;
        // Say two friends press together. The first finds it Closed, opens it and starts the
        // timer; the second finds it Open with the timer still running and gets false. Whoever
        // asks after that time takes the item.
        if (chest.chestState == TreasureChestState.Closed)
        {
            chest.chestState = TreasureChestState.Open;
            chest.timer.SetNewDuration(TimeToSeeWhatIsInChest);
            return true;
        }

        // The timer must be asked first, because acquiring already changes the inventory. If the
        // hero cannot take the item, the chest stays Open with it inside, and he or a friend may
        // try again.
        if (!chest.timer.IsDone || !hero.AcquireOrEquipInventoryItemStruct(chest.ItemStruct!, equip: false, transferringFromOtherCreature: false))
            return false;
        chest.currentItemNetID = NetID.zero;
        chest.chestState = TreasureChestState.ClosedAndEmpty;
        return true;
    }
}
