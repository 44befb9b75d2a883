/*
 * Builds set pieces into a room that is being made. A ManipulateRoomStructSetup gets a
 * SegmentSite, opens cells in it and then places doors, creatures and objects. OpenRow takes the
 * height first, then the western and the eastern end. The order of these calls counts, since a
 * room keeps its cells in the order in which they were opened and later seeded steps walk them so.
 * The two entrances open their passage through site.blob and add site.west to each cell
 * themselves.
 */
namespace Cindervale;

/// <summary>A basin with the hydra in it, behind a second door.</summary>
public sealed class DungeonRoomSegment_HydraBoss(DungeonRoomSegmentID id, DungeonRoomSkinID roomSkinOverride) : DungeonRoomSegment(id, roomSkinOverride)
{
    private const int Width = 10;

    public override void ManipulateRoomStructSetup(in SegmentSite site)
    {
        site.OpenRow(0, -2, -1);
        // Column by column from the west, six cells down each: x from 0 to 9 and y from 2 to -3,
        // 60 cells. Row by row would open the same cells in another order.
        for (int x = 0; x < Width; x++)
        {
            for (int y = 2; y >= -3; y--)
                site.OpenRow(y, x, x);
        }

        // Two columns past the last open one: x ends at 9, so the door goes to 11. The other
        // chambers keep that gap, 5 to 7 and 7 to 9.
        site.MoveEasternDoor(Width + 1);
        site.AddDoor(-1f, 0f);
        site.AddBoss(CreatureTemplateID.Boss_Hydra, 7f, -3f, GibID.Key_Yellow);
        for (int x = 2; x <= 6; x += 2)
            site.Add(DungeonRoomObjectID.WallTorch, x, 1f);
        site.Add(DungeonRoomObjectID.HydraBossWaterContainer, 4.5f, -3f);
    }
}

/// <summary>The basin, carved into the room itself. Still without a shape.</summary>
public sealed class DungeonRoomSegment_HydraBoss_v2(DungeonRoomSegmentID id, DungeonRoomSkinID roomSkinOverride) : DungeonRoomSegment(id, roomSkinOverride)
{
    public override bool Carves => true;
}

/// <summary>The raven, a kitten and a key, all for the asking.</summary>
public sealed class DungeonRoomSegment_Raven(DungeonRoomSegmentID id, DungeonRoomSkinID roomSkinOverride) : DungeonRoomSegment(id, roomSkinOverride)
{
    public override void ManipulateRoomStructSetup(in SegmentSite site)
    {
        site.OpenRow(1, 1, 5);
        // This row alone reaches west past the chamber: its cells at -2, -1 and 0 are the way in,
        // and the door at (0, 0) stands in the last of them.
        site.OpenRow(0, -2, 5);
        site.OpenRow(-1, 1, 5);
        site.MoveEasternDoor(7);
        site.AddDoor(0f, 0f);
        site.AddNpc(CreatureTemplateID.NPC_Raven, 3f, -1f, faceWest: false);
        site.Add(DungeonRoomObjectID.WallTorch, 1.5f, 0.5f);
        site.Add(DungeonRoomObjectID.WallTorch, 4.5f, 0.5f);
        site.AddNpc(CreatureTemplateID.NPC_Kitten, 3f, 1f, faceWest: true);
        site.AddYellowKey(4f, -1f);
    }
}

/// <summary>Two monks, a kitten between them, and what they are praying to.</summary>
public sealed class DungeonRoomSegment_SanctuaryEventRoom(DungeonRoomSegmentID id, DungeonRoomSkinID roomSkinOverride)
    : DungeonRoomSegment(id, roomSkinOverride)
{
    public override void ManipulateRoomStructSetup(in SegmentSite site)
    {
        site.OpenRow(1, 1, 7);
        site.OpenRow(0, -2, 7);
        site.OpenRow(-1, 1, 7);
        site.OpenRow(-2, 1, 7);
        site.MoveEasternDoor(9);
        site.AddDoor(0f, 0f);
        site.AddBoss(CreatureTemplateID.Boss_Wisp, 5f, -2f);
        // Each monk stands 0.6 from the kitten at 3 and faces it. Both come from one template, so
        // their tags tell them apart.
        site.AddNpc(CreatureTemplateID.NPC_HydraCultist, 2.4f, -2f, faceWest: false).tagID = TagID.Cultist01;
        site.AddNpc(CreatureTemplateID.NPC_Kitten, 3f, -2f, faceWest: false);
        site.AddNpc(CreatureTemplateID.NPC_HydraCultist, 3.6f, -2f, faceWest: true).tagID = TagID.Cultist02;
        site.Add(DungeonRoomObjectID.WallTorch, 1.5f, 0.5f);
        site.Add(DungeonRoomObjectID.WallTorch, 4.5f, 0.5f);
        site.AddYellowKey(6f, -2f);
    }
}

/// <summary>The party comes in through a passage from above.</summary>
public class DungeonRoomSegment_SewersEntrance(DungeonRoomSegmentID id, DungeonRoomSkinID roomSkinOverride) : DungeonRoomSegment(id, roomSkinOverride)
{
    private static readonly Vector2[] passage = [new(-1, 0), new(-2, 0), new(-2, 1), new(-2, 2), new(-2, 3), new(-3, 3), new(-4, 3), new(-5, 3), new(-6, 3)];
    /// <summary>
    /// The last cell but one of the passage: (-6, 3) lies open behind whoever appears here.
    /// </summary>
    private static readonly Vector2 upperEnd = new(-5, 3);

    public override void ManipulateRoomStructSetup(in SegmentSite site)
    {
        foreach (var cell in passage)
            site.blob.roomStruct.AddWallVector(site.west + cell);
        // Corridor and spawn point must be in the blob already; one that was added later would not
        // be moved. Both go to the same cell: with west at (4, 0), to (-1, 3).
        foreach (var roomObject in site.blob.objectStructs)
        {
            if (roomObject.id is DungeonRoomObjectID.CorridorWest or DungeonRoomObjectID.SpawnPoint)
                roomObject.spawnVector = site.west + upperEnd;
        }
    }
}

/// <summary>The same passage, and a monk who has something to say.</summary>
public sealed class DungeonRoomSegment_SanctuaryEntrance(DungeonRoomSegmentID id, DungeonRoomSkinID roomSkinOverride)
    : DungeonRoomSegment_SewersEntrance(id, roomSkinOverride)
{
    public override void ManipulateRoomStructSetup(in SegmentSite site)
    {
        // The passage comes first, as the monk's cell (-3, 3) is part of it. His conversation can
        // be set after he was added, because AddNpc returns the very object that it put into the
        // blob.
        base.ManipulateRoomStructSetup(site);
        site.blob.AddNpc(
            CreatureTemplateID.NPC_HydraCultist, site.west.Plus(-3f, 3f), faceWest: false).conversationID = ConversationID.Sewers_Cultist_RoomSegment1;
    }
}
