namespace Cindervale;

public sealed class NetworkMessage_MakeCreatureDoKatanaTeleport : NetworkMessage<NetworkStruct_NetID_Vector2_Bool>;

public sealed class NetworkMessage_MakeBoomerangAboutFace : NetworkMessage<NetworkStruct<NetID>>;

public sealed class NetworkMessage_SetCreatureAimTargets : NetworkMessage<NetworkStruct_AimTargets>;

public sealed class NetworkMessage_SetNextBoomerangTarget : NetworkMessage<NetworkStruct_NetID_NetID>;

public sealed class NetworkMessage_DoStormCloudAttack : NetworkMessage<NetworkStruct_StormCloudAttack>;
