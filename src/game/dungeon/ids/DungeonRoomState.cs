/*
 * Tells how far a room has come, from its loaded structs through blocks, creatures and projectiles
 * to Ready.
 */
namespace Cindervale;

/// <summary>The stages of building a room, in order.</summary>
public enum DungeonRoomState : byte
{
    Null = 0,
    PromptingUserToOptIntoSharingAnalytics = 1,
    CreatingObjectsUsingLoadedStructs = 2,
    CreatingBlocks = 3,
    CreatingWallDecals = 4,
    CreatingFades = 5,
    CreatingOuterBlockFades = 6,
    CreatingSkirting = 7,
    ApplyingRoomModifiers = 8,
    CreatingCreatures = 9,
    CreatingDecals = 10,
    CreatingGibs = 11,
    CreatingProjectiles = 12,
    CreatingAstarGrid = 13,
    PlacingPlayerCreatures = 14,
    LinkingObjectsWithStructs = 15,
    RecalculatingAlterants = 16,
    /// <summary>
    /// Not the highest number: a test for "at least Ready" would let Emptying through as well.
    /// </summary>
    Ready = 17,
    Emptying = 18,
}
