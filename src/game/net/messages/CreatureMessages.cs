namespace Cindervale;

public sealed class NetworkMessage_MakeCreatureFaceDirection : NetworkMessage<NetworkCreatureDirectionStruct>;

public sealed class NetworkMessage_MakeCreatureJump : NetworkMessage<NetworkStruct_NetID_Vector2_Vector2>;

public sealed class NetworkMessage_SetCreatureAttackState : NetworkMessage<NetworkCreatureAttackStateStruct>;

public sealed class NetworkMessage_SetCreatureMovementState : NetworkMessage<NetworkCreatureMovementStateStruct>;

public sealed class NetworkMessage_SetShieldState : NetworkMessage<NetworkShieldStateStruct>;

public sealed class NetworkMessage_SetCreatureTellState : NetworkMessage<NetworkStruct_NetID_Byte_Vector2>
{
    public const byte Start = 1;
    public const byte Stop = 2;
}

public sealed class NetworkMessage_AffectCreatureWithCreatureState : NetworkMessage<NetworkStruct_NetID_UShort_Float>;

public sealed class NetworkMessage_MakeCreatureExclaim : NetworkMessage<NetworkStruct_NetID_Byte_Vector2>;

public sealed class NetworkMessage_SetCreaturePosition : NetworkMessage<NetworkStruct_NetID_Vector2>;

public sealed class NetworkMessage_SetCreatureRotationAndAngularVelocity : NetworkMessage<NetworkStruct_NetID_Float_Float_Vector2_Vector2>;

public sealed class NetworkMessage_SetCreatureAIState : NetworkMessage<NetworkStruct_NetID_Byte>;
