/*
 * Lays out the fixed room in which a run begins: it fills a blob and then imports it into the
 * run's net ID database. Cells are opened first, a hall above, a narrow way down at x 3 and a
 * corridor to the west; doors, furniture and people follow. All coordinates are written out here,
 * so whoever moves a row has to move what stands on it. The lady has a method of her own, because
 * she and her wand refer to each other by ID and need these IDs before the import.
 */
using static Cindervale.CreatureTemplateID;
using static Cindervale.DungeonRoomObjectID;

namespace Cindervale;

/// <summary>Where every run begins: Lady Cindervale, her kittens, and everybody who can be of use. Nothing in it is left to chance.</summary>
public sealed class DungeonRoomProfile_CindervalesKeep_Home() : DungeonRoomProfile(DungeonRoomID.HomeRoom)
{
    /// <summary>
    /// Lifts a kitten off its shelf: on the shelf at y 2 it sits at y 2.117.
    /// </summary>
    private const float HeightOfCushion = 0.117f;

    /// <summary>
    /// The order counts, as the index of a shelf becomes the tag of its kitten. Four hang at half
    /// cells above, five at whole cells below, both rows centred on x 3.
    /// </summary>
    private static readonly Vector2[] kittenShelves =
        [new(1.5f, 2f), new(2.5f, 2f), new(3.5f, 2f), new(4.5f, 2f), new(1f, 1f), new(2f, 1f), new(3f, 1f), new(4f, 1f), new(5f, 1f)];

    protected override void _PopulateStructsWithStuff(GameStruct gameStruct, NetworkedRoomStructBlob blob, in DungeonRoomParams roomParams)
    {
        // The hall, the way down, and where one wakes up.
        for (int y = 2; y >= 0; y--)
            blob.OpenRow(y, 0, 6);
        // Only the two ends of this row are opened. Cells 2 to 4 stay solid and carry the middle
        // of the hall, and one gets down on either side of them.
        blob.OpenRow(-1, 0, 1);
        blob.OpenRow(-1, 5, 6);
        blob.OpenRow(-2, 1, 5);
        blob.OpenRow(-3, 3, 3);
        blob.OpenRow(-4, 1, 5);
        for (int x = -1; x >= -5; x--)
            blob.OpenRow(-1, x, x);
        blob.Add(HomeRoomMysteryCorridorParticles, -5f, -1f);
        blob.Add(SpawnPoint, -2f, -1f);
        // Stands open from the start, since it lies between the spawn point at x -2 and the hall,
        // which begins at x 0.
        blob.AddNumbered(new DungeonRoomObjectStruct_Door(new Vector2(-1f, -1f)) { doorState = DoorState.Open });
        // Unlike the western door it is not set to open here: opening it is what starts the intro.
        blob.AddNumbered(new DungeonRoomObjectStruct_Door(new Vector2(7f, -1f))
        {
            tagID = TagID.Door_East_2,
            scriptedSequenceIDToExecuteOnOpen = ScriptedSequenceID.HomeRoomIntro_v2,
        });
        // One cell beyond the eastern door at x 7, so he is met only after that door.
        blob.AddNpc(NPC_Guard, new Vector2(8f, -1f), faceWest: false).conversationID = ConversationID.HomeGuard_HowToUseShield;

        for (int i = 0; i < kittenShelves.Length; i++)
        {
            blob.Add(KittenShelf, kittenShelves[i].X, kittenShelves[i].Y);
            var kitten = blob.AddNpc(NPC_Kitten, kittenShelves[i].PlusY(HeightOfCushion), faceWest: true);
            kitten.throatMode = ThroatMode.KittenHomeRoomSqueaks;
            // Shelf 0 gives Kitten01, shelf 8 the tag eight further on; a tenth shelf would need a
            // tenth tag in a row.
            kitten.tagID = TagID.Kitten01 + (ushort)i;
        }

        // Chains and torches hang in pairs mirrored at x 3, the middle of the hall: -0.15 and 6.15
        // are both 3.15 away from it. Move one and its partner has to follow.
        blob.Add(HomeRoomChain_Single, -0.15f, 1.5f);
        blob.Add(HomeRoomChain_Single, 0.4f, 2.15f);
        blob.Add(HomeRoomChain_Single, 6.15f, 1.5f);
        blob.Add(HomeRoomChain_Single, 5.6f, 2.15f);
        blob.Add(WallTorch, 0.215f, -0.15f);
        blob.Add(WallTorch, 5.785f, -0.15f);
        blob.AddKey(GibID.Key_Yellow, new Vector2(2f, 0f));
        blob.AddNumbered(new WaypointStruct(Waypoint, new Vector2(3f, 0f), NetID.zero)); // all others lead here; it must be the first of the two

        blob.Add(DungeonRoomObjectID.DemonStatue, 3f, -6f);
        blob.Add(DungeonRoomObjectID.MagicMirror, 4f, -4f);
        blob.Add(DungeonRoomObjectID.WeaponRack, 2f, -4f);
        PlaceLadyCindervale(gameStruct.netIDDatabase, blob);
        blob.AddNpc(NPC_MrBigguns, new Vector2(1f, -2f), faceWest: true);
        blob.AddNpc(NPC_BlacksmithVedevare, new Vector2(1f, -4f), faceWest: false);
        blob.AddNpc(NPC_OldManMazaar, new Vector2(5f, -4f), faceWest: true);
        blob.AddNpc(NPC_Punisher, new Vector2(4f, -2f), faceWest: false);
        blob.AddNpc(NPC_Merchant, new Vector2(5f, -2f), faceWest: true).tagID = TagID.HomeRoomMerchant;

        // The hall ends at x 6; this cell holds the eastern door and joins the hall to the
        // corridor at x 8.
        blob.OpenRow(-1, 7, 7);
        blob.AddNumbered(new CorridorStruct(CorridorEast, new Vector2(8f, -1f)));
        blob.OpenRow(-5, 3, 3);
        blob.OpenRow(-6, 1, 5);
        blob.AddNumbered(new TerminalStruct(DungeonRoomObjectID.Terminal, new Vector2(1.5f, -6f)));
        blob.AddNumbered(new WaypointStruct(Waypoint, new Vector2(4.5f, -6f), NetID.zero) { style = WaypointStyle.PurpleGameMode });
        // Comes last, when all cells, objects and people are in the blob.
        gameStruct.netIDDatabase.ImportRoomBlob(blob, out _);
    }

    private static void PlaceLadyCindervale(NetIDDatabase netIDDatabase, NetworkedRoomStructBlob blob)
    {
        var lady = blob.AddNpc(NPC_LadyCindervale, new Vector2(4f, 0f), faceWest: true);
        lady.tagID = TagID.LadyCindervale;
        // Has to come before the wand is made, which takes this ID as that of its owner.
        lady.AssignNewNetID(netIDDatabase, NetIDType.Master);
        var wand = new WeaponStruct(InventoryItemID.Weapon_CindervaleWand)
        {
            elementID = ElementID.Fire,
            rarityTierCombo = new(RarityTierComboID.Tier1_Rarity1),
            droppedFromRoomNumber = 1,
            parentInventoryNetID = lady.netID,
        };
        wand.AssignNewNetID(netIDDatabase, NetIDType.Master);
        // The inventory holds IDs and not the items themselves, so the wand must have its own by
        // now. Being carried and being in hand are separate entries, and she needs both.
        lady.inventoryStruct.itemNetIDs.Add(wand.netID);
        lady.inventoryStruct.currentMainItemNetID = wand.netID;
        // Without this her inventory would name an item that the blob does not contain.
        blob.itemStructs.Add(wand);
    }
}
