namespace Cindervale;

/// <summary>Whoever stands at the weapon rack gives back what he holds, and begins with another weapon.</summary>
public sealed class Action_SelectStartingWeapon(CharacterClass characterClass) : Action
{
    public override void ExecuteAction()
    {
        if (db.gameState_usingQuasiModalCanvas.Player?.CreatureStruct is not { } hero || hero.characterClassID == characterClass.id)
            return;
        if (!Others.Decide(Network.message_setCharacterClass2, new(hero.netID, (ushort)characterClass.id)))
            SELECT_STARTING_WEAPON(hero, characterClass, default);
    }

    /// <param name="hero">His record.</param>
    /// <param name="newClass">What he is from now on.</param>
    /// <param name="forcedNetID">Online, the server has numbered the weapon already.</param>
    public static WeaponStruct? SELECT_STARTING_WEAPON(CreatureStruct hero, CharacterClass newClass, NetID forcedNetID)
    {
        if (hero.inventoryStruct is { } inventory)
            inventory.RemoveItemNetID(inventory.currentMainItemNetID, hero, equipAdjacentItemIfNeeded: false, removeFromNetIDDatabase: true, out _);
        hero.characterClassID = newClass.id;
        var weapon = hero.CreateInsertAndEquipWeaponStruct(newClass.startingWeapon, newClass.startingWeaponElement, forcedNetID);
        if (hero.ParentPlayerStruct is { } player)
            player.lastUsedPlayerInfo = player.lastUsedPlayerInfo with { _characterClassID = newClass.id };
        return weapon;
    }
}
