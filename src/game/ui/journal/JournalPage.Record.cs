/*
 * Turns the counters of one room into tagged fields and back, so that Journal can store its pages
 * one after another. The writer goes through the fields and closes with a stop byte; the
 * constructor reads a tag, lets it choose the field and the width of the value, and goes on until
 * there is no further tag. Both sides share the tag constants, so a new field needs a constant, a
 * line in the writer and a case in the reader.
 */
namespace Cindervale;

public partial record struct JournalPage
{
    /// <summary>
    /// These numbers are part of the stored form. Changing or reusing one would put a value that
    /// was written earlier into another field, or read it with the wrong width.
    /// </summary>
    private const byte HeaderByte_RoomNumber = 1;
    private const byte HeaderByte_SecondsElapsedWhenFirstEnteredRoom = 2;
    private const byte HeaderByte_EnemiesSlain = 3;
    private const byte HeaderByte_JumpCount = 4;
    private const byte HeaderByte_SoulsCollected = 5;
    private const byte HeaderByte_DeathstrikesLanded = 6;
    private const byte HeaderByte_AttacksLaunched = 7;
    private const byte HeaderByte_AttacksLanded = 8;
    private const byte HeaderByte_DamageDealt = 9;
    private const byte HeaderByte_HighestHit = 10;
    private const byte HeaderByte_CritsLanded = 11;
    private const byte HeaderByte_IncomingHitsBlocked = 12;
    private const byte HeaderByte_IncomingHitsReceived = 13;
    private const byte HeaderByte_IncomingDamageBlocked = 14;
    private const byte HeaderByte_IncomingDamageReceived = 15;
    private const byte HeaderByte_HeartsCollected = 16;
    private const byte HeaderByte_PotionsConsumed = 17;
    private const byte HeaderByte_HealthRecovered = 18;

    /// <summary>
    /// Being readonly, it can be called on the loop variable in Journal without a hidden copy of
    /// this large struct.
    /// </summary>
    public readonly void AddBytesToWriter(DataWriter writer)
    {
        // The type of the field decides what is written, so it must match the getter in the
        // constructor: a ushort that becomes a uint has to change in both places.
        writer.PutFieldIfSet(HeaderByte_RoomNumber, roomNumber);
        writer.PutFieldIfSet(HeaderByte_SecondsElapsedWhenFirstEnteredRoom, secondsElapsedWhenFirstEnteredRoom);
        writer.PutFieldIfSet(HeaderByte_EnemiesSlain, enemiesSlain);
        writer.PutFieldIfSet(HeaderByte_JumpCount, jumpCount);
        writer.PutFieldIfSet(HeaderByte_SoulsCollected, soulsCollected);
        writer.PutFieldIfSet(HeaderByte_DeathstrikesLanded, deathstrikesLanded);
        writer.PutFieldIfSet(HeaderByte_AttacksLaunched, attacksLaunched);
        writer.PutFieldIfSet(HeaderByte_AttacksLanded, attacksLanded);
        writer.PutFieldIfSet(HeaderByte_DamageDealt, damageDealt);
        writer.PutFieldIfSet(HeaderByte_HighestHit, highestHit);
        writer.PutFieldIfSet(HeaderByte_CritsLanded, critsLanded);
        writer.PutFieldIfSet(HeaderByte_IncomingHitsBlocked, incomingHitsBlocked);
        writer.PutFieldIfSet(HeaderByte_IncomingHitsReceived, incomingHitsReceived);
        writer.PutFieldIfSet(HeaderByte_IncomingDamageBlocked, incomingDamageBlocked);
        writer.PutFieldIfSet(HeaderByte_IncomingDamageReceived, incomingDamageReceived);
        writer.PutFieldIfSet(HeaderByte_HeartsCollected, heartsCollected);
        writer.PutFieldIfSet(HeaderByte_PotionsConsumed, potionsConsumed);
        writer.PutFieldIfSet(HeaderByte_HealthRecovered, healthRecovered);
        // Pages follow each other without a length, so this byte marks where one ends and the next
        // begins.
        writer.Put(CinderClass.HeaderByte_Stop);
    }

    /// <summary>
    /// A page for room 7 with 2 jumps is read as tag 1, ushort 7, tag 4, uint 2, and then the end.
    /// Order does not matter, since each tag names its own field; if a tag comes twice, the later
    /// value stays.
    /// </summary>
    public JournalPage(DataReader reader)
    {
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                // Journal files the page under this number once the constructor is done. Without
                // this tag it keeps its initial value, and the page is filed under that.
                case HeaderByte_RoomNumber:
                    roomNumber = reader.GetUShort();
                    break;
                case HeaderByte_SecondsElapsedWhenFirstEnteredRoom:
                    // The one value here that is a float; the others are whole numbers.
                    secondsElapsedWhenFirstEnteredRoom = reader.GetFloat();
                    break;
                case HeaderByte_EnemiesSlain:
                    // Two bytes, in line with the limit of 65535 that Journal keeps when it counts
                    // a slain enemy.
                    enemiesSlain = reader.GetUShort();
                    break;
                case HeaderByte_JumpCount:
                    // Jumps are read as four bytes, unlike slain enemies, and Journal counts them
                    // up without a limit of its own.
                    jumpCount = reader.GetUInt();
                    break;
                case HeaderByte_SoulsCollected:
                    soulsCollected = reader.GetUShort();
                    break;
                case HeaderByte_DeathstrikesLanded:
                    deathstrikesLanded = reader.GetUShort();
                    break;
                case HeaderByte_AttacksLaunched:
                    attacksLaunched = reader.GetUInt();
                    break;
                case HeaderByte_AttacksLanded:
                    attacksLanded = reader.GetUInt();
                    break;
                case HeaderByte_DamageDealt:
                    damageDealt = reader.GetUInt();
                    break;
                case HeaderByte_HighestHit:
                    highestHit = reader.GetUInt();
                    break;
                case HeaderByte_CritsLanded:
                    critsLanded = reader.GetUInt();
                    break;
                case HeaderByte_IncomingHitsBlocked:
                    incomingHitsBlocked = reader.GetUInt();
                    break;
                case HeaderByte_IncomingHitsReceived:
                    incomingHitsReceived = reader.GetUInt();
                    break;
                case HeaderByte_IncomingDamageBlocked:
                    incomingDamageBlocked = reader.GetUInt();
                    break;
                case HeaderByte_IncomingDamageReceived:
                    incomingDamageReceived = reader.GetUInt();
                    break;
                case HeaderByte_HeartsCollected:
                    heartsCollected = reader.GetUShort();
                    break;
                case HeaderByte_PotionsConsumed:
                    potionsConsumed = reader.GetUShort();
                    break;
                case HeaderByte_HealthRecovered:
                    healthRecovered = reader.GetUInt();
                    break;
                default:
                    // A tag without a case goes to the reader and changes no field; if the call
                    // returns, the loop goes on with the next tag.
                    reader.OnUnknownTag();
                    break;
            }
        }
    }
}
