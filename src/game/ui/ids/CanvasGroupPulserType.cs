/*
 * Tells whether a pulser runs automatically, the zero default, or manually.
 */
namespace Cindervale;

public enum CanvasGroupPulserType : byte
{
    Automatic = 0,
    Manual = 1,
}
