namespace Cindervale;

public sealed class NetworkMessage_SpawnGib : NetworkMessage<NetworkStruct_Null, NetworkStruct<GibStruct>>;

public sealed class NetworkMessage_PickUpTemporaryItem : NetworkMessage<NetworkStruct_NetID_NetID>;

public sealed class NetworkMessage_ThrowTemporaryItem : NetworkMessage<NetworkStruct_Null, NetworkStruct_NetID_NetID_Byte>;

public sealed class NetworkMessage_SetGibPosition : NetworkMessage<NetworkStruct_NetID_Vector2_Vector2>;

public sealed class NetworkMessage_MakeCreatureDrinkPotion : NetworkMessage<NetworkStruct_NetID_NetID>;

public sealed class NetworkMessage_IncreaseSoulsForCreature : NetworkMessage<NetworkStruct_NetID_UInt>;

public sealed class NetworkMessage_SetGoldForCreature : NetworkMessage<NetworkStruct_NetID_UInt>;

public sealed class NetworkMessage_MakeCreatureEquipItem : NetworkMessage<NetworkStruct_NetID_NetID>;

public sealed class NetworkMessage_GiveItemToCreature : NetworkMessage<NetworkStruct_Null, NetworkStruct_NetID_InventoryItemStruct>;

public sealed class NetworkMessage_AddRewardSetToCreature : NetworkMessage<NetworkStruct_Null, NetworkStruct_NetID_RewardSet>;

public sealed class NetworkMessage_GrantDemonStatueRewardToCreature : NetworkMessage<NetworkStruct_NetID_Byte>;

public sealed class NetworkMessage_LevelUpCreature : NetworkMessage<NetworkStruct_Null, NetworkStruct<NetID>>;

public sealed class NetworkMessage_LevelUpEnemies : NetworkMessage<NetworkStruct_Null, NetworkStruct_LevelUpEnemies>;

public sealed class NetworkMessage_AddItemModifierToItem : NetworkMessage<NetworkStruct_Null, NetworkStruct_AddItemModifierToItem>;
