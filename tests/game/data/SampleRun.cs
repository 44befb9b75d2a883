/*
 * Builds a run straight in the netID database, for tests that need saved state but no scene. With
 * makes the run, adds the rooms through AddRoom, and then places a player, his creature and a
 * spawn point in the last room. Records refer to each other by netID, so the order matters: a
 * record goes into the database before another one takes its netID. The remaining methods look
 * things up in such a run or hand out items.
 */
namespace Cindervale.Tests;

/// <summary>A small run without a scene: numbered rooms in a row, each with two doors, one enemy with an axe, a key, and a loose bone.</summary>
public static class SampleRun
{
    /// <summary>
    /// Needs at least one room, as the last one becomes the current one. With 3 rooms the numbers
    /// are 0, 1 and 2, and both the current room and the highest reached are 2.
    /// </summary>
    public static GameStruct With(int rooms)
    {
        var run = new GameStruct
        {
            gameModeID = GameModeID.ClassicEndless,
            difficultyID = DifficultyID.Feral,
            gameSetupMode = GameSetupMode.Singleplayer,
            highestRoomNumberReached = (ushort)(rooms - 1),
        };
        run.seedFactory_roomCreation.InitSeedFactory("kitten");
        run.ApplyGameStructVersion();
        for (int i = 0; i < rooms; i++)
            AddRoom(run, (ushort)i);
        run.currentDungeonRoomNetID = run.RoomAt(rooms - 1).netID;

        var player = new PlayerStruct { name = "Mia" };
        run.netIDDatabase.InsertNewStruct(player, NetIDType.Master);
        var hero = new CreatureStruct { parentPlayerNetID = player.netID, parentDungeonRoomNetID = run.currentDungeonRoomNetID };
        run.netIDDatabase.InsertNewStruct(hero, NetIDType.Master);
        // Player and hero point at each other, so this half of the link has to wait until the hero
        // is inserted too.
        player.creatureNetID = hero.netID;
        run.netIDDatabase.InsertNewStruct(
            new DungeonRoomObjectStruct(DungeonRoomObjectID.SpawnPoint, default) { parentDungeonRoomNetID = run.currentDungeonRoomNetID }, NetIDType.Master);
        return run;
    }

    /// <summary>
    /// Numbers run from 0 to one less than the count given to With. The mark ! checks nothing, it
    /// only quiets the compiler.
    /// </summary>
    public static DungeonRoomStruct RoomAt(this GameStruct run, int number) =>
        run.netIDDatabase.GetDungeonRoomStructWithRoomNumber((ushort)number)!;

    private static void AddRoom(GameStruct run, ushort number)
    {
        var database = run.netIDDatabase;
        var room = new DungeonRoomStruct(number);
        room.AddWallVector(new Vector2(1f, 2f));
        database.InsertNewStruct(room, NetIDType.Master);

        var blob = new NetworkedRoomStructBlob(room);
        blob.creatureStructs.Add(new CreatureStruct());
        for (int x = 0; x < 2; x++)
            blob.objectStructs.Add(new DungeonRoomObjectStruct_Door(new Vector2(x, 0f)) { doorState = DoorState.Open });
        blob.gibStructs.Add(new GibStruct(GibID.Key_Yellow));
        blob.gibStructs.Add(new GibStruct(GibID.Catbeast_Head));
        database.ImportRoomBlob(blob, out _);
        // After the import, because the shield takes the creature's netID as its parent.
        run.GiveItem(blob.creatureStructs[0]);
    }

    public static CreatureStruct Hero(this GameStruct run) => run.netIDDatabase.GetFirstPlayerStruct()!.CreatureStruct!;

    /// <summary>Puts a plain weapon or shield into his hands.</summary>
    public static void Equip(this GameStruct run, CreatureStruct owner, InventoryItemStruct item, ushort droppedFromRoomNumber)
    {
        // The owner has to be in the database already. The item becomes the current shield or main
        // item; one that was current before stays in the list.
        item.rarityTierCombo = new RarityTierCombo(RarityTierComboID.Tier1_Rarity1);
        item.droppedFromRoomNumber = droppedFromRoomNumber;
        item.parentInventoryNetID = owner.netID;
        run.netIDDatabase.InsertNewStruct(item, NetIDType.Master);
        owner.inventoryStruct.itemNetIDs.Add(item.netID);
        if (item.IsShield)
            owner.inventoryStruct.currentShieldNetID = item.netID;
        else
            owner.inventoryStruct.currentMainItemNetID = item.netID;
    }

    public static InventoryItemStruct GiveItem(this GameStruct run, CreatureStruct owner)
    {
        // Unlike Equip, this sets the parent alone: the item is neither listed in the inventory
        // nor in use.
        var item = new ShieldStruct(InventoryItemID.Shield_Golden) { parentInventoryNetID = owner.netID };
        run.netIDDatabase.InsertNewStruct(item, NetIDType.Master);
        return item;
    }
}
