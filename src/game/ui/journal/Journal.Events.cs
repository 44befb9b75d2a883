/*
 * Counts jumps and slain enemies on the page of a room; a room without a page is left out.
 */
namespace Cindervale;

public sealed partial class Journal
{
    public void RecordEvent_Jumped(ushort roomNumber)
    {
        // The page is a struct copy, so the changed one must be stored again.
        if (pages.TryGetValue(roomNumber, out var page))
            pages[roomNumber] = page with { jumpCount = page.jumpCount + 1 };
    }

    public void RecordEvent_SlainEnemy(ushort roomNumber)
    {
        // The sum is an int: at 65535 it becomes 65536 and is cut back to 65535 instead of
        // wrapping to 0.
        if (pages.TryGetValue(roomNumber, out var page))
            pages[roomNumber] = page with { enemiesSlain = (ushort)Math.Min(page.enemiesSlain + 1, ushort.MaxValue) };
    }
}
