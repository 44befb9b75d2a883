/*
 * Keeps one shared object for each kind of network message and finds it again by its number. The
 * static fields create the objects when the class is initialised; ByID then collects them by
 * reflection into dict_messages, with HeaderByte as the index. Sending code names a field
 * directly, as an argument to GameClient.Send, while code that has just a number asks GetMessage,
 * which returns the same object. The table is built once, after the fields above it, and this
 * order has to stay.
 */
namespace Cindervale;

// Every message that exists. Its class says what it carries, there and back, and what it does on arrival.
public sealed partial class Network
{
    /// <summary>
    /// These objects live as long as the process and are shared by whoever sends or looks up that
    /// kind, so anything stored in one would be seen by all of its users. What belongs to a single
    /// packet travels in the payload, which GameClient.Send hands to PrepWriter together with the
    /// message. Being listed here as a public static field is all the registration a message needs.
    /// </summary>
    public static readonly NetworkMessage_SetPlayerName message_setPlayerName = new();
    public static readonly NetworkMessage_CreateChatMessage message_createChatMessage = new();
    public static readonly NetworkMessage_MakeCreatureFaceDirection message_makeCreatureFaceDirection = new();
    public static readonly NetworkMessage_MakeCreatureJump message_makeCreatureJump = new();
    public static readonly NetworkMessage_SetCreatureAttackState message_setCreatureAttackState = new();
    public static readonly NetworkMessage_SetCreatureMovementState message_setCreatureMovementState = new();
    public static readonly NetworkMessage_SetShieldState message_setShieldState = new();
    public static readonly NetworkMessage_HandshakeWithRelayServer message_handshakeWithRelayServer = new();
    public static readonly NetworkMessage_PlayerJoinedGame message_playerJoinedGame = new();
    public static readonly NetworkMessage_DealDamageToCreature message_dealDamageToCreature = new();
    public static readonly NetworkMessage_SlayOrFallCreature message_slayOrFallCreature = new();
    public static readonly NetworkMessage_SpawnGib message_spawnGib = new();
    public static readonly NetworkMessage_PickUpTemporaryItem message_pickUpTemporaryItem = new();
    public static readonly NetworkMessage_ThrowTemporaryItem message_throwTemporaryItem = new();
    public static readonly NetworkMessage_InteractWithDungeonRoomObject message_interactWithDungeonRoomObject = new();
    public static readonly NetworkMessage_SpawnCreature message_spawnCreature = new();
    public static readonly NetworkMessage_SetCreatureTellState message_setCreatureTellState = new();
    public static readonly NetworkMessage_AffectCreatureWithCreatureState message_affectCreatureWithCreatureState = new();
    public static readonly NetworkMessage_SetGibPosition message_setGibPosition = new();
    public static readonly NetworkMessage_MakeCreatureExclaim message_makeCreatureExclaim = new();
    public static readonly NetworkMessage_StartRevivingCreature message_startRevivingCreature = new();
    public static readonly NetworkMessage_HealCreature message_healCreature = new();
    public static readonly NetworkMessage_MakeCreatureDrinkPotion message_makeCreatureDrinkPotion = new();
    public static readonly NetworkMessage_PlayerReconnected message_playerReconnected = new();
    public static readonly NetworkMessage_PlayerDisconnected message_playerDisconnected = new();
    public static readonly NetworkMessage_PerformYouHaveDiedSequence message_performYouHaveDiedSequence = new();
    public static readonly NetworkMessage_RestartGame message_restartGame = new();
    public static readonly NetworkMessage_StressTesting message_stressTesting = new();
    public static readonly NetworkMessage_IncreaseSoulsForCreature message_increaseSoulsForCreature = new();
    public static readonly NetworkMessage_SetGoldForCreature message_setGoldForCreature = new();
    public static readonly NetworkMessage_PurchaseItemFromMerchant message_purchaseItemFromMerchant = new();
    public static readonly NetworkMessage_SellItemToMerchant message_sellItemToMerchant = new();
    public static readonly NetworkMessage_MakeCreatureEquipItem message_makeCreatureEquipItem = new();
    public static readonly NetworkMessage_SetCaptain message_setCaptain = new();
    public static readonly NetworkMessage_GiveItemToCreature message_giveItemToCreature = new();
    public static readonly NetworkMessage_MakeCreatureDoKatanaTeleport message_makeCreatureDoKatanaTeleport = new();
    public static readonly NetworkMessage_ReviveCreature message_reviveCreature = new();
    public static readonly NetworkMessage_SetCreaturePosition message_setCreaturePosition = new();
    public static readonly NetworkMessage_AddRewardSetToCreature message_addRewardSetToCreature = new();
    public static readonly NetworkMessage_GrantDemonStatueRewardToCreature message_grantDemonStatueRewardToCreature = new();
    public static readonly NetworkMessage_SetDungeonRoomParams message_setDungeonRoomParams = new();
    public static readonly NetworkMessage_SetCreatureRotationAndAngularVelocity message_setCreatureRotationAndAngularVelocity = new();
    public static readonly NetworkMessage_SetCreatureAIState message_setCreatureAIState = new();
    public static readonly NetworkMessage_SetCreatureBody2 message_setCreatureBody2 = new();
    public static readonly NetworkMessage_SetCharacterClass2 message_setCharacterClass2 = new();
    public static readonly NetworkMessage_ManageCutscene message_manageCutscene = new();
    public static readonly NetworkMessage_SetWorldEvent message_setWorldEvent = new();
    public static readonly NetworkMessage_GrantBlessing message_grantBlessing = new();
    public static readonly NetworkMessage_MakeBoomerangAboutFace message_makeBoomerangAboutFace = new();
    public static readonly NetworkMessage_ShowMiniWarning message_showMiniWarning = new();
    public static readonly NetworkMessage_SpawnPedestal message_spawnPedestal = new();
    public static readonly NetworkMessage_LevelUpCreature message_levelUpCreature = new();
    public static readonly NetworkMessage_ApplyDebuff message_applyDebuff = new();
    public static readonly NetworkMessage_MerchantTransactionFailed message_merchantTransactionFailed = new();
    public static readonly NetworkMessage_DungeonRoomTransitionHelper message_dungeonRoomTransitionHelper = new();
    public static readonly NetworkMessage_SyncCreatureHealth message_syncCreatureHealth = new();
    public static readonly NetworkMessage_GetOnlineCoopSavedGames message_getOnlineCoopSavedGames = new();
    public static readonly NetworkMessage_GetLog message_getLog = new();
    public static readonly NetworkMessage_SetItemMark message_setItemMark = new();
    public static readonly NetworkMessage_SellAllJunk message_sellAllJunk = new();
    public static readonly NetworkMessage_SetWeaponSelectorPrefs message_setWeaponSelectorPrefs = new();
    public static readonly NetworkMessage_SetWeaponSelectorSlotData message_setWeaponSelectorSlotData = new();
    public static readonly NetworkMessage_SetKeyboardWeaponShortcut message_setKeyboardWeaponShortcut = new();
    public static readonly NetworkMessage_LevelUpEnemies message_levelUpEnemies = new();
    public static readonly NetworkMessage_SetDoorState message_setDoorState = new();
    public static readonly NetworkMessage_SyncGameStruct message_syncGameStruct = new();
    public static readonly NetworkMessage_SubmitLeaderboardEntries message_submitLeaderboardEntries = new();
    public static readonly NetworkMessage_Vacuum message_vacuum = new();
    public static readonly NetworkMessage_SetCreatureAimTargets message_setCreatureAimTargets = new();
    public static readonly NetworkMessage_SetNextBoomerangTarget message_setNextBoomerangTarget = new();
    public static readonly NetworkMessage_AddItemModifierToItem message_addItemModifierToItem = new();
    public static readonly NetworkMessage_DoStormCloudAttack message_doStormCloudAttack = new();
    public static readonly NetworkMessage_SetDifficulty message_setDifficulty = new();
    public static readonly NetworkMessage_StartGameModeFromPortal message_startGameModeFromPortal = new();
    public static readonly NetworkMessage_RescueBackerKitten message_rescueBackerKitten = new();
    public static readonly NetworkMessage_DoPartyRespawnSequence message_doPartyRespawnSequence = new();
    public static readonly NetworkMessage_AddBackerKittenRewardInfo message_addBackerKittenRewardInfo = new();
    public static readonly NetworkMessage_SetJournalPage message_setJournalPage = new();
    /// <summary>
    /// A further message can stand anywhere in this list, since its slot comes from HeaderByte and
    /// not from its place. It must stay above dict_messages, though, and have a HeaderByte that no
    /// other message uses.
    /// </summary>
    public static readonly NetworkMessage_CountHealFromCindervale message_countHealFromCindervale = new();

    /// <summary>
    /// Static initialisers run from top to bottom, so the messages above exist by the time ByID
    /// reads them. Were this line moved to the top, the fields would still be null, the table would
    /// stay empty without any error, and GetMessage would find nothing. For the same reason a
    /// message's constructor can't call GetMessage: the table is still null then.
    /// </summary>
    private static readonly NetworkMessage?[] dict_messages = ByID();

    /// <summary>
    /// Runs once, as part of initialising the class. An exception here or in a message's
    /// constructor would surface as a TypeInitializationException wherever Network's static members
    /// are used, not just where messages are looked up.
    /// </summary>
    private static NetworkMessage?[] ByID()
    {
        // Byte.MaxValue + 1 makes 256 slots, for indices 0 to 255. Any byte is therefore a valid
        // index, and GetMessage needs no range check: 255 lands in the last slot.
        var byID = new NetworkMessage?[byte.MaxValue + 1];
        // Without binding flags GetFields returns public fields only. A message declared private
        // or internal would be left out silently, and its number would look unknown; dict_messages
        // itself is private and so isn't visited.
        foreach (var field in typeof(Network).GetFields())
        {
            // IsStatic has to be tested first, because GetValue(null) throws for an instance
            // field. The type test then passes over static fields that hold something else or are
            // still null. If two messages had the same HeaderByte, the one visited later would
            // replace the other without a word, and GetFields promises no order, so which one
            // stays would not be certain.
            if (field is { IsStatic: true } && field.GetValue(null) is NetworkMessage message)
                byID[message.HeaderByte] = message;
        }

        // Slots that no message claimed are still null, and GetMessage passes that null on. Its
        // callers have to expect it, above all with a number that came from another machine.
        return byID;
    }

    /// <summary>Null for a number that nobody speaks.</summary>
    public static NetworkMessage? GetMessage(NetworkMessageID messageID) => dict_messages[(byte)messageID];
}
