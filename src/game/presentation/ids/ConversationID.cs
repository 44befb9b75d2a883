/*
 * Numbers conversations explicitly, with a gap from 4 to 9; zero is Null.
 */
namespace Cindervale;

public enum ConversationID : ushort
{
    Null = 0,
    HydraIsInRoom10 = 1,
    Sewers_Cultist_RoomSegment1 = 2,
    Wisp = 3,
    HomeGuard_HowToUseShield = 4,
    KittenCollectathon_Guard01 = 9,
}
