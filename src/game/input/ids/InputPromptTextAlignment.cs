/*
 * Chooses how prompt text is aligned; an unset value means Centered.
 */
namespace Cindervale;

public enum InputPromptTextAlignment : byte
{
    Centered = 0,
    Left = 1,
}
