/*
 * Gives heroes their body and starting class on this machine. Both changes are applied when the
 * server's message arrives, and only if the hero's record is here. The other four messages go to
 * the server alone: what they receive is NetworkStruct_Null, so their Apply has nothing to do.
 */
namespace Cindervale;

// How heroes look and what lies ready for them. The server keeps what only their own players see.

public sealed class NetworkMessage_SetCreatureBody2 : NetworkMessage<NetworkStruct_NetID_UShort>
{
    protected override void Apply(NetworkStruct_NetID_UShort it, GameStruct run)
    {
        // Any ushort can be cast to the enum, so a number without a named body is dropped here.
        if (run.netIDDatabase.GetCreatureStruct(it.A) is { } hero && Enum.IsDefined((CreatureBodyID)it.B))
            QuasiModalCanvas.SetCreatureBody_Part2((CreatureBodyID)it.B, hero);
    }
}

public sealed class NetworkMessage_SetCharacterClass2 : NetworkMessage<NetworkStruct_NetID_UShort, NetworkStruct_NetID_NetID_UShort>
{
    protected override void Apply(NetworkStruct_NetID_NetID_UShort it, GameStruct run)
    {
        // A class that CharacterClass.Get doesn't know is ignored. The second NetID, it.B, is in
        // the server's message only; what the device sends has just one NetID and the class.
        if (run.netIDDatabase.GetCreatureStruct(it.A) is { } hero && CharacterClass.Get((CharacterClassID)it.C) is { } chosen)
            Action_SelectStartingWeapon.SELECT_STARTING_WEAPON(hero, chosen, it.B);
    }
}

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
