/*
 * Gives Game its music player, which must be assigned before anything plays or fades a piece, as
 * the field starts out null.
 */
namespace Cindervale;

public sealed partial class Game
{
    public MusicPlayer musicPlayer = null!;
}
