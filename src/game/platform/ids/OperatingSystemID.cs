/*
 * Numbers the operating systems in one byte, with Null as the default.
 */
namespace Cindervale;

public enum OperatingSystemID : byte
{
    Null = 0,
    Android = 1,
    iOS = 2,
    Linux = 3,
    macOS = 4,
    NintendoSwitch = 5,
    tvOS = 6,
    Windows = 7,
}
