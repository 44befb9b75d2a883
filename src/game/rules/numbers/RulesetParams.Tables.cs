/*
 * Builds the maps that the properties of RulesetParams start with, from bare lists of values or
 * from a simple rule. The methods are static because property initializers can't call instance
 * methods, and protected so that derived rulesets can use them too. Where keys come from
 * positions, the first value belongs to ID 1, so order matters and no place can be skipped.
 */
namespace Cindervale;

// Short ways to write tables.
public partial class RulesetParams
{
    /// <summary>Closes a table whose last entry holds for every higher number.</summary>
    protected const ushort AnyHigher = ushort.MaxValue;

    protected static OrderedMap<ItemTierID, T> ByTier<T>(params ReadOnlySpan<T> values)
    {
        var map = new OrderedMap<ItemTierID, T>();
        for (int i = 0; i < values.Length; i++)
            map.Add((ItemTierID)(i + 1), values[i]);
        return map;
    }

    protected static OrderedMap<RarityID, T> ByRarity<T>(params ReadOnlySpan<T> values)
    {
        var map = new OrderedMap<RarityID, T>();
        for (int i = 0; i < values.Length; i++)
            map.Add((RarityID)(i + 1), values[i]);
        return map;
    }

    /// <summary>
    /// The rarity goes into the key and into the row, so a RarityCap still knows its rarity once it
    /// is taken out of the map.
    /// </summary>
    protected static OrderedMap<RarityID, RarityCap> FirstRooms(params ReadOnlySpan<ushort> roomNumbers)
    {
        var map = new OrderedMap<RarityID, RarityCap>();
        for (int i = 0; i < roomNumbers.Length; i++)
            map.Add((RarityID)(i + 1), new((RarityID)(i + 1), roomNumbers[i]));
        return map;
    }

    /// <summary>
    /// Covers intensities 1 to 17, as the room thresholds for potions do. With 5 and 10 it runs 5,
    /// 15, up to 5 + 16 * 10 = 165; the last value has to stay within 255 to fit a byte.
    /// </summary>
    protected static OrderedMap<byte, byte> ByIntensity(int first, int step)
    {
        var map = new OrderedMap<byte, byte>();
        for (int i = 0; i < 17; i++)
            map.Add((byte)(i + 1), (byte)(first + i * step));
        return map;
    }

    /// <summary>
    /// Includes both room 0, with 0, and upTo itself: 30 makes 31 entries. The counter is an int
    /// because a byte could never pass an upTo of 255.
    /// </summary>
    protected static OrderedMap<ushort, byte> OneMoreInEachRoom(byte upTo)
    {
        var map = new OrderedMap<ushort, byte>();
        for (int room = 0; room <= upTo; room++)
            map.Add((ushort)room, (byte)room);
        return map;
    }

    protected static OrderedMap<VesselExtensionID, SpecialPotionData> PotionEffects(params ReadOnlySpan<SpecialPotionData> effects)
    {
        var map = new OrderedMap<VesselExtensionID, SpecialPotionData>();
        foreach (var effect in effects)
            map.Add(effect.extensionID, effect);
        return map;
    }
}
