namespace Cindervale;

/// <summary>Puts people and things into the room in which the run goes on. Commands and training grounds do it alike.</summary>
public static class Conjuring
{
    private static NetIDDatabase Records => game.currentGameStruct.netIDDatabase;
    private static NetID Room => game.currentGameStruct.currentDungeonRoomNetID;

    /// <summary>Whoever it is, he comes as an enemy.</summary>
    public static CreatureStruct NewFoe(CreatureTemplate template, Vector2 position)
    {
        var foe = template.CreateNpcCreatureStruct(Vector2.Zero, faceWest: true);
        (foe.CurrentBodyWorldPosition, foe.factionID, foe.isElite) = (position, FactionID.Dark, cheats.forceElites.isEnabled);
        if (template.id == CreatureTemplateID.Enemy_GoldenZavivu)
            foe.gibIDsToSpawnOnDeath.Add(GibID.SkullToken);
        return foe;
    }

    /// <summary>Appears where its record says.</summary>
    /// <returns>Null if it has no body.</returns>
    public static Creature? Summon(CreatureStruct record, bool allowAI)
    {
        record.parentDungeonRoomNetID = Room;
        if (!record.netID.HasValue)
        {
            Records.InsertNewStruct(record, NetIDType.Master);
            record.CreateInsertAndEquipStartingWeaponStruct();
        }

        return Creature.InstantiateCreature(record, allowAI);
    }

    /// <summary>A thing that stands in its cell.</summary>
    public static DungeonRoomObject? Place(DungeonRoomObjectStruct roomObject)
    {
        roomObject.parentDungeonRoomNetID = Room;
        Records.InsertNewStruct(roomObject, NetIDType.Master);
        if (roomObject is DungeonRoomObjectStruct_TreasureChest chest && Records.GetInventoryItemStruct(chest.currentItemNetID) is { } item)
            item.parentInventoryNetID = chest.netID;
        return game.dungeonRoom.InstantiateDungeonRoomObjectFromStruct(roomObject);
    }

    /// <summary>A key or any other piece, and its record.</summary>
    public static Gib? Drop(GibID id, Vector2 position, NetID birthingCreatureNetID = default)
    {
        var piece = GibStruct.New(id);
        (piece.position, piece.birthingCreatureNetID, piece.parentDungeonRoomNetID) = (position, birthingCreatureNetID, Room);
        Records.InsertNewStruct(piece, NetIDType.Master);
        return piece.InstantiateGib();
    }

    /// <summary>Something new for somebody.</summary>
    public static void Give(CreatureStruct owner, InventoryItemStruct item, bool equip)
    {
        Records.InsertNewStruct(item, NetIDType.Master);
        owner.AcquireOrEquipInventoryItemStruct(item, equip, transferringFromOtherCreature: false);
    }
}
