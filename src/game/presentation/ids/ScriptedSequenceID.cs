/*
 * Cutscene sends this number to the server, or Null without a sequence.
 */
namespace Cindervale;

public enum ScriptedSequenceID : ushort
{
    Null = 0,
    HomeRoomKittenSnatching = 1,
    HomeRoomIntro_v2 = 2,
    RescueKittenAndReceiveBlessing = 3,
    ActivatePedestalOffering = 4,
}
