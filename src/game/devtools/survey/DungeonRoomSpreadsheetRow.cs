/*
 * Holds the expected figures of one room, fixed once constructed, and turns them into one line of
 * labelled text. Nothing is checked or calculated here, so the caller answers for the values.
 */
namespace Cindervale;

/// <summary>What a party may expect in one room: a line of the sheet by which the game is balanced.</summary>
public sealed class DungeonRoomSpreadsheetRow(
    ushort roomNumber, ushort playerLevelAtStartOfRoom, ushort maxItemLevel, ItemTier? tier, RarityID maxRarity, byte roomModifiers, byte eliteModifiers)
    : CinderClass
{
    public readonly ushort roomNumber = roomNumber;
    public readonly ushort playerLevelAtStartOfRoom = playerLevelAtStartOfRoom;
    public readonly ushort maxItemLevel = maxItemLevel;
    public readonly ItemTier? tier = tier;
    public readonly RarityID maxRarity = maxRarity;
    public readonly byte roomModifiers = roomModifiers;
    public readonly byte eliteModifiers = eliteModifiers;

    /// <summary>
    /// A null tier is printed as NULL instead of failing. The cast prints the rarity as its number,
    /// not its name.
    /// </summary>
    public override string ToString() =>
        $"Room Number: {roomNumber}.  Player Level @ Start of Room: {playerLevelAtStartOfRoom}.  Max Item Level: {maxItemLevel}.  " +
        $"Tier: {tier?.id.ToString() ?? "NULL"}.  " +
        $"Max Rarity: {(byte)maxRarity}.  Room Modifiers: {roomModifiers}.  Elite Modifiers: {eliteModifiers}.  ";
}
