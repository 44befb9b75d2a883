namespace Cindervale;

/// <summary>Who asked for another body or a held item.</summary>
public enum MethodCaller : byte
{
    Other = 0,
    MagicMirror_ApplyCreatureBody = 1,
    DevCommand_HoldTemporaryItem = 2,
    NetworkMessage_PickUpTemporaryItem = 3,
    Key = 4,
    ScriptedSequence_HomeRoomKittenSnatching = 5,
    Creature_InstantiateCreature_ApplyBody = 6,
    Creature_InstantiateCreature_EquipWeaponsAndItems = 7,
    DevCommand_ApplyCreatureBody = 8,
}
