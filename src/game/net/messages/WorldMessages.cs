namespace Cindervale;

public sealed class NetworkMessage_InteractWithDungeonRoomObject : NetworkMessage<NetworkStruct_NetID_NetID>;

public sealed class NetworkMessage_SpawnCreature : NetworkMessage<NetworkStruct_UShort_Vector2, NetworkStruct_CreatureStruct_InventoryItemStruct>;

public sealed class NetworkMessage_SetDungeonRoomParams : NetworkMessage<NetworkStruct_Null, NetworkStruct<DungeonRoomParams>>;

public sealed class NetworkMessage_SetWorldEvent : NetworkMessage<NetworkStruct<WorldEvent>, NetworkStruct_Null>;

public sealed class NetworkMessage_GrantBlessing : NetworkMessage<NetworkStruct<NetID>, NetworkStruct_UShort_KittenShelfStruct>;

public sealed class NetworkMessage_SpawnPedestal : NetworkMessage<NetworkStruct_Null, NetworkStruct<PedestalStruct>>;

public sealed class NetworkMessage_SetDoorState : NetworkMessage<NetworkStruct_Null, NetworkStruct_NetID_Byte>;

public sealed class NetworkMessage_Vacuum : NetworkMessage<NetworkStruct_Null, NetworkStruct_Vacuum>;

public sealed class NetworkMessage_SetDifficulty : NetworkMessage<NetworkStruct_Byte>;

public sealed class NetworkMessage_StartGameModeFromPortal : NetworkMessage<NetworkStruct_UShort>;

public sealed class NetworkMessage_RescueBackerKitten : NetworkMessage<NetworkStruct<NetID>>;

public sealed class NetworkMessage_AddBackerKittenRewardInfo : NetworkMessage<NetworkStruct_Null, NetworkStruct_Byte_Reward>;
