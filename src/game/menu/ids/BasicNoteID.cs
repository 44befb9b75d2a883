/*
 * Tells the basic notes apart; an unset value is Generic.
 */
namespace Cindervale;

public enum BasicNoteID : byte
{
    Generic = 0,
    Engine = 1,
    GamepadKit = 2,
    LanewireLib = 3,
    DiscordRPC = 4,
}
