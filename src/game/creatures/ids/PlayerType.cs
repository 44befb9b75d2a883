/*
 * Tells human players from the system's own; zero means neither.
 */
namespace Cindervale;

public enum PlayerType : byte
{
    Null = 0,
    SystemPlayer = 1,
    HumanPlayer = 2,
}
