/*
 * Names the phases of a canvas group's pulse, from revealing to hidden; zero means none.
 */
namespace Cindervale;

public enum CanvasGroupPulserState : byte
{
    Null = 0,
    Revealing = 1,
    Visible = 2,
    Hiding = 3,
    Hidden = 4,
}
