namespace Cindervale;

public partial class PlayerStruct
{
    private const byte HeaderByte_NetID = 1;
    private const byte HeaderByte_Name = 2;
    private const byte HeaderByte_CreatureNetID = 3;
    private const byte HeaderByte_ConnectionStatus = 4;
    private const byte HeaderByte_LastUsedPlayerInfo = 5;
    private const byte HeaderByte_SteamAccountID = 6;
    private const byte HeaderByte_PlayerColorID = 7;
    private const byte HeaderByte_WeaponSelectorPrefs = 9;
    private const byte HeaderByte_WeaponSelectorData = 10;
    private const byte HeaderByte_KeyboardWeaponShortcuts = 11;
    private const byte HeaderByte_ChestItemTypeRoller = 12;

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(HeaderByte_NetID);
        netID.AddBytesToWriter(writer);
        writer.PutFieldIfSet(HeaderByte_Name, name, MaxNameLength);
        writer.PutFieldIfSet(HeaderByte_CreatureNetID, creatureNetID);
        writer.PutFieldIfSet(HeaderByte_ConnectionStatus, connectionStatus);
        if (lastUsedPlayerInfo.IsWorthWriting)
        {
            writer.Put(HeaderByte_LastUsedPlayerInfo);
            lastUsedPlayerInfo.AddBytesToWriter(writer);
        }

        if (steamAccountID != 0)
        {
            writer.Put(HeaderByte_SteamAccountID);
            writer.Put(steamAccountID);
        }

        writer.PutFieldIfSet(HeaderByte_PlayerColorID, playerColorID);
        writer.Put(HeaderByte_WeaponSelectorPrefs);
        weaponSelectorPrefs.AddBytesToWriter(writer);
        writer.Put(HeaderByte_WeaponSelectorData);
        weaponSelectorData.AddBytesToWriter(writer);
        if (dict_keyboardWeaponShortcuts.Count > 0)
        {
            writer.Put(HeaderByte_KeyboardWeaponShortcuts);
            writer.Put((byte)dict_keyboardWeaponShortcuts.Count);
            foreach (var (numberKey, itemNetID) in dict_keyboardWeaponShortcuts)
            {
                writer.Put(numberKey);
                itemNetID.AddBytesToWriter(writer);
            }
        }

        if (chestItemTypeRoller.IsWorthAddingToWriter)
        {
            writer.Put(HeaderByte_ChestItemTypeRoller);
            chestItemTypeRoller.AddBytesToWriter(writer);
        }

        writer.Put(HeaderByte_Stop);
    }

    /// <param name="debug_calledFrom">Tells the log where the bytes came from.</param>
    public PlayerStruct(DataReader reader, string debug_calledFrom)
    {
        byte previousTag = 0;
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_NetID:
                    netID = reader.GetNetID();
                    break;
                case HeaderByte_Name:
                    name = reader.CV2_GetString(MaxNameLength);
                    break;
                case HeaderByte_CreatureNetID:
                    creatureNetID = reader.GetNetID();
                    break;
                case HeaderByte_ConnectionStatus:
                    connectionStatus = reader.GetKnown<ConnectionStatus>();
                    break;
                case HeaderByte_LastUsedPlayerInfo:
                    lastUsedPlayerInfo = LastUsedPlayerInfo.NewFromReader(reader);
                    break;
                case HeaderByte_SteamAccountID:
                    steamAccountID = reader.GetULong();
                    break;
                case HeaderByte_PlayerColorID:
                    playerColorID = reader.GetKnown<PlayerColorID>();
                    break;
                case HeaderByte_WeaponSelectorPrefs:
                    weaponSelectorPrefs = new WeaponSelectorPrefs(reader);
                    break;
                case HeaderByte_WeaponSelectorData:
                    weaponSelectorData = new WeaponSelectorData(reader);
                    break;
                case HeaderByte_KeyboardWeaponShortcuts:
                    dict_keyboardWeaponShortcuts.Clear();
                    for (int left = reader.GetByte(); left > 0; left--)
                        dict_keyboardWeaponShortcuts[reader.GetByte()] = reader.GetNetID();
                    break;
                case HeaderByte_ChestItemTypeRoller:
                    chestItemTypeRoller = new ChestItemTypeRoller(reader);
                    break;
                default:
                    reader.OnUnknownTag($"ERROR: PlayerStruct constructor (NetDataReader):\nNo case for headerByte {tag}\n" +
                        $"debug_calledFrom: {debug_calledFrom}\nhasReadPreviousHeaderByte: {previousTag != 0}" +
                        (previousTag == 0 ? "" : $"\npreviousHeaderByte: {previousTag}"));
                    return;
            }

            previousTag = tag;
        }
    }
}
