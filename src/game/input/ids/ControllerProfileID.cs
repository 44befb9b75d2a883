/*
 * Numbers controller profiles one above their player: Player1 is 2, Player4 is 5.
 */
namespace Cindervale;

public enum ControllerProfileID : byte
{
    Null = 0,
    Player1 = 2,
    Player2 = 3,
    Player3 = 4,
    Player4 = 5,
}
