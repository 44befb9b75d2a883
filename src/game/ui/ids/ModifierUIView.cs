/*
 * Chooses between the full list view, the zero default, and a truncated one.
 */
namespace Cindervale;

public enum ModifierUIView : byte
{
    Full = 0,
    Truncated = 1,
}
