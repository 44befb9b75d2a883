namespace Cindervale;

// How heroes look and what lies ready for them. The server keeps what only their own players see.

public sealed class NetworkMessage_SetCreatureBody2 : NetworkMessage<NetworkStruct_NetID_UShort>;

public sealed class NetworkMessage_SetCharacterClass2 : NetworkMessage<NetworkStruct_NetID_UShort, NetworkStruct_NetID_NetID_UShort>;

public sealed class NetworkMessage_SetItemMark : NetworkMessage<NetworkStruct_NetID_Byte, NetworkStruct_Null>
{
    protected override void Apply(NetworkStruct_Null it, GameStruct run) { }
}

public sealed class NetworkMessage_SetWeaponSelectorPrefs : NetworkMessage<NetworkStruct_WeaponSelectorPrefs, NetworkStruct_Null>
{
    protected override void Apply(NetworkStruct_Null it, GameStruct run) { }
}

public sealed class NetworkMessage_SetWeaponSelectorSlotData : NetworkMessage<NetworkStruct_Byte_Byte_NetID, NetworkStruct_Null>
{
    protected override void Apply(NetworkStruct_Null it, GameStruct run) { }
}

public sealed class NetworkMessage_SetKeyboardWeaponShortcut : NetworkMessage<NetworkStruct_Byte_NetID, NetworkStruct_Null>
{
    protected override void Apply(NetworkStruct_Null it, GameStruct run) { }
}
