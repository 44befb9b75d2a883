/*
 * Chooses how a render texture is set up; ForceReset must be named explicitly.
 */
namespace Cindervale;

public enum RenderTextureInitFlow : byte
{
    Regular = 0,
    ForceReset = 1,
}
