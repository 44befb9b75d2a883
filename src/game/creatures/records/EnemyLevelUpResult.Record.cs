/*
 * Writes and reads one level-up as tagged groups, closed by a stop byte. The groups are told apart
 * by their tags, but values under the same tag must be read in the order in which they were
 * written.
 */
namespace Cindervale;

public readonly partial record struct EnemyLevelUpResult
{
    private const byte HeaderByte_All = 1;
    private const byte HeaderByte_TrapObjectID = 2;
    private const byte HeaderByte_RoomNumber = 3;

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(HeaderByte_All);
        writer.Put(creatureTemplateID);
        writer.Put(healthIncrease);
        writer.Put(attackPowerIncrease);
        // Left out when no trap is set; the property then reads back as its default.
        writer.PutFieldIfSet(HeaderByte_TrapObjectID, trapObjectID);
        writer.Put(HeaderByte_RoomNumber);
        writer.Put(roomNumber);
        writer.Put(CinderClass.HeaderByte_Stop);
    }

    public EnemyLevelUpResult(DataReader reader)
    {
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                // One tag covers three values, so a value put between them would shift what is
                // read from older records.
                case HeaderByte_All:
                    creatureTemplateID = reader.GetKnown<CreatureTemplateID>();
                    healthIncrease = reader.GetKnown<StatIncreaseAmount>();
                    attackPowerIncrease = reader.GetKnown<StatIncreaseAmount>();
                    break;
                case HeaderByte_TrapObjectID:
                    trapObjectID = reader.GetKnown<DungeonRoomObjectID>();
                    break;
                case HeaderByte_RoomNumber:
                    roomNumber = reader.GetUShort();
                    break;
                default:
                    reader.OnUnknownTag();
                    break;
            }
        }
    }
}
