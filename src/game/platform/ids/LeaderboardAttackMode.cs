/*
 * Tells room attack from time attack on leaderboards; the default is neither.
 */
namespace Cindervale;

public enum LeaderboardAttackMode : byte
{
    None = 0,
    RoomAttack = 1,
    TimeAttack = 2,
}
