/*
 * Names sizes and the changes between them; Condensed is 4 and Condensing 5, so numeric order is
 * not progress.
 */
namespace Cindervale;

public enum MinimizerState : byte
{
    Maximized = 0,
    Minimizing = 1,
    Minimized = 2,
    Maximizing = 3,
    Condensed = 4,
    Condensing = 5,
}
