namespace Cindervale;

public sealed class NetworkMessage_SetPlayerName : NetworkMessage<NetworkStruct_Null, NetworkStruct_NetID_String>;

public sealed class NetworkMessage_CreateChatMessage : NetworkMessage<ChatPanelMessageStruct>;

public sealed class NetworkMessage_HandshakeWithRelayServer : NetworkMessage<NetworkHandshakeStruct, NetworkConfirmation_OkayToJoinGame>;

public sealed class NetworkMessage_PlayerJoinedGame : NetworkMessage<NetworkStruct_Null, NetworkPlayerJoinedGameStruct>;

public sealed class NetworkMessage_PlayerReconnected : NetworkMessage<NetworkStruct_Null, NetworkStruct<NetID>>;

public sealed class NetworkMessage_PlayerDisconnected : NetworkMessage<NetworkStruct_Null, NetworkStruct_NetID_Byte>;

public sealed class NetworkMessage_RestartGame : NetworkMessage<NetworkStruct_Int_Bool, NetworkStruct_Null>;

public sealed class NetworkMessage_StressTesting : NetworkMessage<NetworkStruct_NetID_UInt_Float_Vector2, NetworkStruct_Null>;

public sealed class NetworkMessage_SetCaptain : NetworkMessage<NetworkStruct_Null, NetworkStruct<NetID>>;

public sealed class NetworkMessage_GetOnlineCoopSavedGames : NetworkMessage<NetworkStruct_Null, NetworkStruct_ByteArray>;

public sealed class NetworkMessage_GetLog : NetworkMessage<NetworkStruct_Null, NetworkStruct_Null>;

public sealed class NetworkMessage_SyncGameStruct : NetworkMessage<NetworkStruct<NetID>, NetworkStruct<GameStruct>>;

public sealed class NetworkMessage_SubmitLeaderboardEntries : NetworkMessage<NetworkStruct_Null, NetworkStruct_Int_Int>;
