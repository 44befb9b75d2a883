/*
 * Remembers a player's last choices as an immutable value and stores them as tagged fields closed
 * by a stop byte. AddBytesToWriter and NewFromReader mirror each other; fields left out on writing
 * come back as Null or null.
 */
namespace Cindervale;

/// <summary>The body, class and name that someone last played with on this device.</summary>
public readonly record struct LastUsedPlayerInfo(CreatureBodyID creatureBodyID, CharacterClassID _characterClassID, string? couchCoopPlayerName)
{
    private const byte HeaderByte_CreatureBodyID = 1;
    private const byte HeaderByte_CharacterClassID = 2;
    private const byte HeaderByte_CouchCoopPlayerName = 3;

    /// <summary>
    /// Limits the name both on writing and on reading, so the two stay in agreement.
    /// </summary>
    public const int PlayerNameMaxLength = 16;

    /// <summary>
    /// Null becomes AxeMaster, but whether the class is unlocked is not checked here;
    /// CharacterClass does that.
    /// </summary>
    public CharacterClassID CharacterClassID_Unverified =>
        _characterClassID == CharacterClassID.Null ? CharacterClassID.AxeMaster : _characterClassID;

    /// <summary>What the account remembers may have been locked again since.</summary>
    public CharacterClass CharacterClass =>
        CharacterClass.Get(CharacterClassID_Unverified) is { IsUnlockedForWeaponSelection: true } known
            ? known
            : CharacterClass.Get(CharacterClassID.AxeMaster)!;

    /// <summary>
    /// A name alone does not count. AddBytesToWriter does not ask this, so it falls to the caller.
    /// </summary>
    public bool IsWorthWriting => creatureBodyID != CreatureBodyID.Null || _characterClassID != CharacterClassID.Null;

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.PutFieldIfSet(HeaderByte_CreatureBodyID, creatureBodyID);
        writer.PutFieldIfSet(HeaderByte_CharacterClassID, _characterClassID);
        writer.PutFieldIfSet(HeaderByte_CouchCoopPlayerName, couchCoopPlayerName, PlayerNameMaxLength);
        writer.Put(CinderClass.HeaderByte_Stop);
    }

    public static LastUsedPlayerInfo NewFromReader(DataReader reader)
    {
        // Starts from the default, so a record with no fields gives Null IDs and a null name. If a
        // tag came twice, the later value would win.
        var info = default(LastUsedPlayerInfo);
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_CreatureBodyID:
                    info = info with { creatureBodyID = reader.Get<CreatureBodyID>() };
                    break;
                case HeaderByte_CharacterClassID:
                    info = info with { _characterClassID = reader.Get<CharacterClassID>() };
                    break;
                case HeaderByte_CouchCoopPlayerName:
                    info = info with { couchCoopPlayerName = reader.CV2_GetString(PlayerNameMaxLength) };
                    break;
                default:
                    reader.OnUnknownTag();
                    break;
            }
        }

        return info;
    }
}
