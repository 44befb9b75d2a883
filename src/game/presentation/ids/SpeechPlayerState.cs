/*
 * Holds the step a speech player is in, with Null as zero.
 */
namespace Cindervale;

public enum SpeechPlayerState : byte
{
    Null = 0,
    DelayBetweenTracks = 1,
    Playing = 2,
}
