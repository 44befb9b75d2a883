/*
 * Tells apart what ended the game: the party's death or its touching a statue.
 */
namespace Cindervale;

public enum GameOverEvent : byte
{
    Null = 0,
    PartyDied = 1,
    PartyTouchedStatue = 2,
}
