/*
 * Turns a player's record into tagged bytes and back. A single table pairs each tag with the way
 * its field is written and read, so AddBytesToWriter and the reading constructor cannot drift
 * apart. The keyboard shortcuts need a layout of their own, which PutShortcuts and GetShortcuts
 * share.
 */
namespace Cindervale;

public partial class PlayerStruct
{
    /// <summary>
    /// Entries with a condition are written only when it holds; on reading, a field whose tag is
    /// missing keeps the value from its initializer. A tag is how the reader recognises a field, so
    /// it must keep its meaning.
    /// </summary>
    private static readonly RecordFields<PlayerStruct> fields = new()
    {
        { 1, static it => ref it.netID, Written.Always },
        { 2, static it => ref it.name, MaxNameLength },
        { 3, static it => ref it.creatureNetID },
        { 4, static it => ref it.connectionStatus },
        {
            5, static it => it.lastUsedPlayerInfo.IsWorthWriting, static (it, to) => it.lastUsedPlayerInfo.AddBytesToWriter(to),
            static (it, from) => it.lastUsedPlayerInfo = LastUsedPlayerInfo.NewFromReader(from)
        },
        { 6, static it => it.steamAccountID != 0, static (it, to) => to.Put(it.steamAccountID), static (it, from) => it.steamAccountID = from.GetULong() },
        { 7, static it => ref it.playerColorID },
        { 9, static (it, to) => it.weaponSelectorPrefs.AddBytesToWriter(to), static (it, from) => it.weaponSelectorPrefs = new(from) },
        { 10, static (it, to) => it.weaponSelectorData.AddBytesToWriter(to), static (it, from) => it.weaponSelectorData = new(from) },
        { 11, static it => it.dict_keyboardWeaponShortcuts.Count > 0, static (it, to) => it.PutShortcuts(to), static (it, from) => it.GetShortcuts(from) },
        {
            12, static it => it.chestItemTypeRoller.IsWorthAddingToWriter, static (it, to) => it.chestItemTypeRoller.AddBytesToWriter(to),
            static (it, from) => it.chestItemTypeRoller = new(from)
        },
    };

    public void AddBytesToWriter(DataWriter writer) => fields.Write(this, writer);

    /// <summary>Nobody plays on with friends whom his game cannot read.</summary>
    /// <param name="reader">Stands at the record.</param>
    /// <param name="debug_calledFrom">For the log.</param>
    public PlayerStruct(DataReader reader, string debug_calledFrom)
    {
        // A ref cannot be taken of this, so a local passes the same object on, and the table fills
        // it in place.
        var player = this;
        byte tag = fields.ReadKnown(ref player, reader, out byte previousTag);
        if (tag is 0 or HeaderByte_Stop)
            return;
        // Any other tag leaves the record only partly filled, so an online game is left before the
        // reader is told.
        if (device is { isOnline: true })
            new Action_Disconnect(DisconnectReason.INTERNAL_InvalidPlayerStructData).ExecuteAction();
        reader.OnUnknownTag($"ERROR: PlayerStruct constructor (NetDataReader):\nNo case for headerByte {tag}\ndebug_calledFrom: {debug_calledFrom}" +
            $"\nhasReadPreviousHeaderByte: {(previousTag == 0 ? "false" : $"true\npreviousHeaderByte: {previousTag}")}");
    }

    private void PutShortcuts(DataWriter writer)
    {
        // The count goes first because the pairs have no end mark: two shortcuts give 2, key, ID,
        // key, ID.
        writer.Put((byte)dict_keyboardWeaponShortcuts.Count);
        foreach (var (numberKey, itemNetID) in dict_keyboardWeaponShortcuts)
        {
            writer.Put(numberKey);
            itemNetID.AddBytesToWriter(writer);
        }
    }

    private void GetShortcuts(DataReader reader)
    {
        dict_keyboardWeaponShortcuts.Clear();
        // C# evaluates the index before the right-hand side, so the key is read before the ID,
        // just as PutShortcuts wrote them.
        for (int left = reader.GetByte(); left > 0; left--)
            dict_keyboardWeaponShortcuts[reader.GetByte()] = reader.GetNetID();
    }
}
