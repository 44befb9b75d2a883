/*
 * Numbers the kinds of journal record, from totals to the derived accuracy. These numbers are not
 * the tags of JournalPage: Jumps is 12 here, but its tag there is 4.
 */
namespace Cindervale;

public enum JournalRecordType : ushort
{
    Null = 0,
    Character = 1,
    RoomReached = 2,
    TimeElapsed = 3,
    EnemiesSlain = 4,
    SoulsCollected = 5,
    AttacksLaunched = 6,
    AttacksLanded = 7,
    Accuracy = 8,
    DamageDealt = 9,
    HighestHit = 10,
    DeathstrikesLanded = 11,
    Jumps = 12,
    CritsLanded = 13,
    IncomingHitsBlocked = 14,
    IncomingHitsReceived = 15,
    IncomingDamageBlocked = 16,
    IncomingDamageReceived = 17,
    HeartsCollected = 18,
    PotionsConsumed = 19,
    HealsFromCindervale = 20,
    HealthRecovered = 21,
}
