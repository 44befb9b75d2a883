namespace Cindervale;

public sealed class NetworkMessage_DealDamageToCreature : NetworkMessage<NetworkStruct_NetID_UInt_Float_Vector2, NetworkStruct_CreatureAndUInt>;

public sealed class NetworkMessage_SlayOrFallCreature : NetworkMessage<NetworkStruct_Null, NetworkStruct_NetID_Float>;

public sealed class NetworkMessage_StartRevivingCreature : NetworkMessage<NetworkStruct_NetID_NetID_Byte>;

public sealed class NetworkMessage_HealCreature : NetworkMessage<NetworkStruct_NetID_UInt_Byte>;

public sealed class NetworkMessage_PerformYouHaveDiedSequence : NetworkMessage<NetworkStruct_Null, NetworkStruct_YouHaveDied>;

public sealed class NetworkMessage_ReviveCreature : NetworkMessage<NetworkStruct_NetID_NetID>;

public sealed class NetworkMessage_ApplyDebuff : NetworkMessage<NetworkStruct_NetID_PendingDebuffData>;

public sealed class NetworkMessage_SyncCreatureHealth : NetworkMessage<NetworkStruct_Null, NetworkStruct_NetID_UInt_UInt>;

public sealed class NetworkMessage_DoPartyRespawnSequence : NetworkMessage<NetworkStruct_Null, NetworkStruct_Null>;
