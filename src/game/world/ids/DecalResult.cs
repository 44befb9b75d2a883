/*
 * Reports whether a decal was made, or which setting prevented it.
 */
namespace Cindervale;

public enum DecalResult : byte
{
    Unknown = 0,
    DecalCreatedOkay = 1,
    NullBecauseBloodIsDisabled = 2,
    NullBecauseBullshotModeIsEnabled = 3,
}
